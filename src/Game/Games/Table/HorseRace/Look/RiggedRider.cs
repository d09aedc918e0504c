// A rider in its parts: it stands and fidgets, gallops, or is held still for the photo.
using static Orvel.Engine.Animation.Posing;

namespace Orvel.Games.Table.HorseRace;

public sealed class RiggedRider : Rider
{
    private const float Puffs = 5;

    private static readonly Picture s_shadow = Brush.Picture("shadow", new SKRect(-120, -16, 120, 16), static brush => brush.Oval(0, 0, 120, 15, new(0x40123A10)));
    private static readonly Picture s_dust = Brush.Picture("dust", new SKRect(-30, -30, 30, 30), static brush =>
    {
        brush.Oval(-10, 6, 18, 18, new(0xFFEFE6B8));
        brush.Oval(12, 8, 16, 16, new(0xFFEFE6B8));
        brush.Oval(0, -6, 20, 20, new(0xFFFFFAE0));
    });

    private readonly Image _body = new(), _head = new(), _tail = new(), _jockey = new(), _number = new();
    private readonly Sprites _dust = new(s_dust) { SharpSize = 60, Beyond = 400 };
    private readonly SceneObject _rig = new("Rig");

    // From 0 at rest to 1 at full stretch: neck, tail and jockey take a moment to follow the legs.
    private float _effort;

    public static SceneObject Build(int lane)
    {
        var rider = new RiggedRider();
        rider.Animator.States.AddRange(new("idle", 4.37f + 0.37f * lane, rider.Stand) { Loops = true }, new("run", StrideSeconds, rider.Gallop) { Loops = true });
        rider._rig.With(
            Part(rider._tail, HorseArt.TailArea, -86, -134),
            Part(rider._body, HorseArt.BodyArea, 0, 0),
            new SceneObject("Number").With(rider._number).At(-20, 120),
            Part(rider._head, HorseArt.HeadArea, 56, -126),
            Part(rider._jockey, JockeyArt.RidingArea, 12, -140));
        SceneObject figure = new SceneObject("Figure") { Scale = new Vector2(Size) }.At(-Nose * Size, 0)
            .With(Make.Drawing(s_shadow).At(0, 0), new SceneObject("Dust").With(rider._dust), rider._rig);
        return new SceneObject($"Horse_{lane}").With(rider).With(rider.Animator.Switch("isRunning", "run", "idle")).With(figure);
    }

    public override void SetColor(HorseColor color, Picture defaultSprite)
    {
        base.SetColor(color, defaultSprite);
        (_tail.Picture, _jockey.Picture, _number.Picture, _number.Object.Size) = (Data.Horse.Tail, Data.Jockey.Riding, Data.Horse.Number, Data.Horse.Number.Size);
    }

    public override void SetAnimation(bool isRunning)
    {
        Animator.SetBool("isRunning", isRunning);
        // No two keep in step.
        Animator.Speed = 0.94f + 0.025f * (Data.Number * 5 % 6);
    }

    // It turns about a joint.
    private static SceneObject Part(Image image, SKRect area, float x, float y) =>
        new SceneObject("Part") { Size = new Vector2(area.Width, area.Height), Pivot = new Vector2((x - area.Left) / area.Width, (area.Bottom - y) / area.Height) }.With(image).At(x, -y);

    private void Stand(float time)
    {
        time = (time + 0.29f * Data.Number) % 1;
        _effort = 0;
        (_body.Picture, _head.Picture) = (Data.Horse.Standing, time is > 0.5f and < 0.53f ? Data.Horse.Blinking : Data.Horse.Head);
        (_rig.Rotation, _rig.Position) = (0, default);
        _head.Object.Rotation = 3 * Wave(time) + (time < 0.2f ? 5 * Wave(10 * time) * Wave(2.5f * time) : 0);
        _tail.Object.Rotation = -8 - 9 * Wave(2 * time);
        _jockey.Object.Rotation = 10 + 2.5f * Wave(2 * time);
        _dust.Clear();
    }

    private void Gallop(float time)
    {
        float phase = (time + 0.382f * Data.Number) % 1;
        _effort = Math.Min(1, _effort + 5 * Time.Delta);
        (_body.Picture, _head.Picture) = (Data.Horse.Gallop[(int)(phase * HorseArt.Poses)], Data.Horse.Head);
        (_rig.Rotation, _rig.Position) = (_effort * 4.5f * Wave(phase - 0.02f), new Vector2(0, _effort * (1 + 8 * Wave(phase + 0.33f))));
        _head.Object.Rotation = _effort * (-13 + 6 * Wave(phase + 0.1f));
        _tail.Object.Rotation = _effort * (-58 + 13 * Wave(phase - 0.2f));
        _jockey.Object.Rotation = float.Lerp(10, -7 - 6 * Wave(phase), _effort);
        _dust.Clear();
        for (int i = 0; i < Puffs; i++)
        {
            float age = (phase + i / Puffs) % 1;
            _dust.Add(new Vector2(-60 - 240 * age, 8 + (14 + 16 * (i % 3)) * age), 26 + 56 * age, _effort * (1 - age * age));
        }
    }
}
