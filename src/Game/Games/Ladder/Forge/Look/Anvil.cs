// The anvil, which shakes and throws sparks or smoke at each strike.
using static Orvel.Games.Ladder.Forge.ForgeArt;

namespace Orvel.Games.Ladder.Forge;

/// <summary>
/// Build makes the anvil and, apart from it, the effects layer; one component drives both.
/// ForgeMachine calls Strike when the hammer lands and Clear when a new sword is laid down.
/// </summary>
public sealed class Anvil : Component
{
    /// <summary>Board coordinates of the anvil's top and of the hammer's impact.</summary>
    public static readonly Vector2 Face = new(560, 716), HitPoint = new(520, 690);

    private static readonly Picture s_flash = Art.Light("forge-flash", [0, 0.22f, 0.5f, 1], 0xFFFFFFFF, 0xE6FFF0A0, 0x66FF9A2C, 0x00FF7A14);

    private SceneObject _shaken = null!, _flash = null!, _mark = null!;
    private Label _worth = null!;
    private Sparks _sparks = null!;
    private Burst _smoke = null!;

    /// <param name="shaken">The object to shake at each strike.</param>
    /// <param name="effects">Flash, sparks and smoke. Add them in front of the smith's arms but outside `shaken`: moving them is slow.</param>
    public static SceneObject Build(SceneObject shaken, out SceneObject effects)
    {
        var anvil = new Anvil
        {
            _shaken = shaken,
            _flash = new SceneObject("Flash") { Size = new Vector2(760), Alpha = 0, Components = { new Image(s_flash) } },
            _sparks = new Sparks(),
            _smoke = new Burst
            {
                Picture = Drawing("smoke"), Colors = [new(0xE6463A40), new(0xE66A5A5E), new(0xE62A2026)], Count = 9,
                Spread = 60, Speed = (200, 560), Gravity = 160, Drag = 2.4f,
                Life = (0.5f, 0.95f), Size = (110, 190), Area = new Vector2(110, 10),
            },
        };
        effects = new SceneObject("Blow") { Position = HitPoint.ToScene() }.With(
            new SceneObject("Smoke").With(anvil._smoke), anvil._flash, new SceneObject("Sparks").With(anvil._sparks));
        SceneObject worth = Make.Text("", 116, weight: 800, outline: 9, outlineColor: Soot).Named("Worth").At(0, -126).Out(out anvil._worth);
        return new SceneObject("Anvil") { Position = Face.ToScene() }
            .With(Part("anvil", 410, 44), anvil._mark = Part("anvil-mark").At(0, -122), worth)
            .With(anvil);
    }

    /// <param name="multiplier">The sword's new multiplier; 0 if it broke.</param>
    public void Strike(float multiplier)
    {
        // Finish the last strike's tweens first, or a new shake would start from a displaced
        // position.
        Clear();
        // The multiplier alone tells the outcome, so a successful strike must have one above 0.
        bool isSuccess = multiplier > 0;
        _worth.Text = NumberUtils.ToMultiplier(multiplier);
        _mark.Active = false;
        _worth.Gradient = isSuccess ? (new(0xFFFFFBD8), new(0xFFFFB01E)) : (new(0xFFFFB0B0), new(0xFFF0304A));
        _worth.Object.Scale = new Vector2(0.3f);
        _worth.Object.ScaleTo(1, 0.35f).Ease(Ease.OutBack, 3);
        _flash.Alpha = isSuccess ? 1 : 0.6f;
        _flash.FadeTo(0, 0.35f).Ease(Ease.OutQuad);
        _shaken.PunchPosition(new Vector2(isSuccess ? 0 : 12, -16), isSuccess ? 0.28f : 0.5f, isSuccess ? 14 : 18);
        // A success throws all 54 sparks, a failure 18.
        _sparks.Throw(isSuccess ? Sparks.MaxCount : Sparks.MaxCount / 3);
        if (!isSuccess)
            _smoke.Play();
    }

    public void Clear()
    {
        // Completing these two puts the shaken object back in place and the flash at alpha 0. The
        // label's tween can stop halfway, since its text is emptied and Strike sets its scale
        // anew.
        Tween.Kill(_shaken, complete: true);
        Tween.Kill(_flash, complete: true);
        Tween.Kill(_worth.Object);
        _worth.Text = "";
        _mark.Active = true;
    }

    /// <summary>Sparks that fly in arcs and cool from white to red.</summary>
    private sealed class Sparks : Graphic
    {
        public const int MaxCount = 54;

        private const float Seconds = 0.85f;

        private readonly Vector2[] _speeds = new Vector2[MaxCount];
        private int _count;
        /// <summary>
        /// Starts as already burnt out, so nothing is repainted before the first Throw.
        /// </summary>
        private float _age = Seconds;

        /// <summary>
        /// Sparks fly far outside the object's own area. Drag limits their sideways reach to 2100 /
        /// 3 = 700.
        /// </summary>
        public override float Overflow => 800;

        public void Throw(int count)
        {
            _count = count;
            _age = 0;
            for (int i = 0; i < count; i++)
            {
                // Most sparks fly off to the sides, because the hammer blocks their way up.
                float angle = Rng.Range(-0.15f, 1.25f);
                // Angles run from about 9 degrees below the horizontal to 72 above it. Y points
                // down here, hence the minus before the sine; even sparks go right, odd ones left.
                _speeds[i] = Rng.Range(500f, 2100f) * new Vector2(i % 2 == 0 ? MathF.Cos(angle) : -MathF.Cos(angle), -MathF.Sin(angle));
            }
        }

        protected override void OnUpdate()
        {
            // The update that passes Seconds still repaints once. By then each spark has expired,
            // so that last paint leaves the area empty.
            if (_age >= Seconds)
                return;
            _age += Time.Delta;
            Invalidate();
        }

        protected override void Paint(SKCanvas canvas, float width, float height)
        {
            for (int i = 0; i < _count; i++)
            {
                // Sparks burn out one after another: the first lives half of Seconds, 0.425, and
                // later ones longer, but less than the full 0.85. With 18 sparks, number 9 lives
                // 0.64 seconds.
                float progress = _age / (Seconds * (0.5f + 0.5f * i / _count));
                if (progress >= 1)
                    continue;
                // The streak spans 0.06 seconds of flight. Its tail is held at age 0, because a
                // negative age would put it behind the point of impact.
                Vector2 head = PositionAt(_speeds[i], _age + 0.02f);
                Vector2 tail = PositionAt(_speeds[i], Math.Max(0, _age - 0.04f));
                // Each half of the life has its own blend: progress 0.25 is midway from white to
                // yellow, 0.75 midway from yellow to orange.
                Color heat = progress < 0.5f
                    ? SKColors.White.Mix(new(0xFFFFD23E), 2 * progress)
                    : new Color(0xFFFFD23E).Mix(new(0xFFFF5A14), 2 * progress - 1);
                canvas.Line(head.X, head.Y, tail.X, tail.Y, heat, (8 + 3 * (i % 3)) * (1 - progress * progress));
            }
        }

        /// <summary>
        /// Speed decays as exp(-3 * age), and its integral gives the distance; the second term is
        /// the fall. At speed 900 and age 0.2, a spark has flown 135 instead of 180 and dropped by
        /// 25.
        /// </summary>
        private static Vector2 PositionAt(Vector2 speed, float age) =>
            speed * (1 - MathF.Exp(-3 * age)) / 3 + new Vector2(0, 620 * age * age);
    }
}
