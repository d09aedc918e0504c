// The anvil takes the blow: it gives a little, throws sparks or smoke, and shows on its side what the sword is worth.
using static Orvel.Games.Ladder.Forge.ForgeArt;

namespace Orvel.Games.Ladder.Forge;

public sealed class Anvil : Component
{
    /// <summary>The middle of its face on the sheet, and the point of the blade that the hammer hits.</summary>
    public static readonly Vector2 Face = new(560, 716), Spot = new(520, 690);

    private static readonly Picture s_flash = Art.Light("forge-flash", [0, 0.22f, 0.5f, 1], 0xFFFFFFFF, 0xE6FFF0A0, 0x66FF9A2C, 0x00FF7A14);

    private SceneObject _shaken = null!, _flash = null!, _mark = null!;
    private Label _worth = null!;
    private Sparks _sparks = null!;
    private Burst _smoke = null!;

    /// <param name="shaken">What trembles at a blow; it rests at its origin.</param>
    /// <param name="effects">To be laid over the smith's arms, and not shaken: a light that stands still costs nothing.</param>
    public static SceneObject Build(SceneObject shaken, out SceneObject effects)
    {
        var anvil = new Anvil
        {
            _shaken = shaken,
            _flash = new SceneObject("Flash") { Size = new Vector2(760), Alpha = 0, Components = { new Image(s_flash) } },
            _sparks = new Sparks(),
            _smoke = new Burst
            {
                Picture = Drawing("smoke"), Colors = [new(0xE6463A40), new(0xE66A5A5E), new(0xE62A2026)], Count = 9, Spread = 60,
                Speed = (200, 560), Gravity = 160, Drag = 2.4f, Life = (0.5f, 0.95f), Size = (110, 190), Area = new Vector2(110, 10),
            },
        };
        effects = new SceneObject("Blow") { Position = Spot.Up() }.With(
            new SceneObject("Smoke").With(anvil._smoke), anvil._flash, new SceneObject("Sparks").With(anvil._sparks));
        SceneObject worth = Make.Text("", 116, weight: 800, outline: 9, outlineColor: Soot).Named("Worth").At(0, -126).Out(out anvil._worth);
        return new SceneObject("Anvil") { Position = Face.Up() }.With(Part("anvil", 410, 44), anvil._mark = Part("anvil-mark").At(0, -122), worth).With(anvil);
    }

    /// <param name="multiplier">What the blow has made of the sword; 0 has broken it.</param>
    public void Strike(float multiplier)
    {
        Clear();
        bool holds = multiplier > 0;
        (_worth.Text, _mark.Active) = (NumberUtils.ToMultiplier(multiplier), false);
        _worth.Gradient = holds ? (new(0xFFFFFBD8), new(0xFFFFB01E)) : (new(0xFFFFB0B0), new(0xFFF0304A));
        _worth.Object.Scale = new Vector2(0.3f);
        _worth.Object.ScaleTo(1, 0.35f).Ease(Ease.OutBack, 3);
        _flash.Alpha = holds ? 1 : 0.6f;
        _flash.FadeTo(0, 0.35f).Ease(Ease.OutQuad);
        _shaken.PunchPosition(new Vector2(holds ? 0 : 12, -16), holds ? 0.28f : 0.5f, holds ? 14 : 18);
        _sparks.Throw(holds ? Sparks.Most : Sparks.Most / 3);
        if (!holds)
            _smoke.Play();
    }

    public void Clear()
    {
        Tween.Kill(_shaken, complete: true);
        Tween.Kill(_flash, complete: true);
        Tween.Kill(_worth.Object);
        (_worth.Text, _mark.Active) = ("", true);
    }

    /// <summary>Streaks that fly in arcs and cool from white to red. Each is a function of the time since the blow.</summary>
    private sealed class Sparks : Graphic
    {
        public const int Most = 54;

        private const float Seconds = 0.85f;

        private readonly Vector2[] _speeds = new Vector2[Most];
        private int _count;
        private float _age = Seconds;

        public override float Overflow => 800;

        public void Throw(int count)
        {
            (_count, _age) = (count, 0);
            for (int i = 0; i < count; i++)
            {
                // The hammer is in their way, so most of them leave by its sides.
                float angle = Rng.Range(-0.15f, 1.25f);
                _speeds[i] = Rng.Range(500f, 2100f) * new Vector2(i % 2 == 0 ? MathF.Cos(angle) : -MathF.Cos(angle), -MathF.Sin(angle));
            }
        }

        protected override void OnUpdate()
        {
            if (_age >= Seconds)
                return;
            _age += Time.Delta;
            Changed();
        }

        protected override void Paint(SKCanvas canvas, float width, float height)
        {
            for (int i = 0; i < _count; i++)
            {
                float spent = _age / (Seconds * (0.5f + 0.5f * i / _count));
                if (spent >= 1)
                    continue;
                Vector2 head = At(_speeds[i], _age + 0.02f), tail = At(_speeds[i], Math.Max(0, _age - 0.04f));
                Color heat = spent < 0.5f ? SKColors.White.Mix(new(0xFFFFD23E), 2 * spent) : new Color(0xFFFFD23E).Mix(new(0xFFFF5A14), 2 * spent - 1);
                canvas.Line(head.X, head.Y, tail.X, tail.Y, heat, (8 + 3 * (i % 3)) * (1 - spent * spent));
            }
        }

        private static Vector2 At(Vector2 speed, float age) => speed * (1 - MathF.Exp(-3 * age)) / 3 + new Vector2(0, 620 * age * age);
    }
}
