// The planet that rides on a ring: it rocks and blinks, leans into its way, and is drawn out long by the black hole.
using static Orvel.Engine.Animation.Posing;

namespace Orvel.Games.Quick.Rivar;

/// <summary>Its object lies on the ring and turns with it, so that down is where the reel is.</summary>
public sealed class Rider : Component
{
    private const float Size = 194, PullSeconds = 1.1f;

    private readonly float _distance;
    private readonly SceneObject _planet;
    private readonly ElementFace _face;
    private float _turned, _speed, _pull = 1;

    private Rider(ElementType planet, float distance)
    {
        _distance = distance;
        _planet = Make.Icon(RivarArt.PictureOf(planet), Size).With(_face = new ElementFace { ElementType = planet });
    }

    /// <summary>What always stands upright: a ring's handle turns it back.</summary>
    public SceneObject Tip { get; } = new("Tip");

    /// <summary>How far its ring is turned, in degrees clockwise.</summary>
    public float Upright { get; set; }

    public static SceneObject Build(ElementType planet, float distance, Burst sparks)
    {
        var rider = new Rider(planet, distance);
        rider.Tip.With(Make.Drawing(RivarArt.HaloOf(planet)), Make.Drawing(RivarArt.Shade).At(8, -14), rider._planet, new SceneObject("Burst") { Components = { sparks } });
        // The inner ring is short, and its planet leaves the numbers free.
        return new SceneObject("Rider") { Position = new Vector2(0, distance), Scale = new Vector2(SizeAt(distance)), Components = { rider } }.With(rider.Tip);
    }

    /// <summary>What its ring leaves a number beside it, as a distance from its middle.</summary>
    public static float GetRoom(float distance) => 0.35f * Size * SizeAt(distance);

    public void Feel(Mood mood, float seconds) => _face.Feel(mood, seconds);

    public void Pop(float size) => _planet.PopFrom(size, 0.4f);

    public void Pull()
    {
        _pull = 0;
        Feel(Mood.Scared, 1.5f);
    }

    protected override void OnUpdate()
    {
        float turn = Object.Parent!.Rotation;
        _speed += ((turn - _turned) / Math.Max(Time.Delta, 0.001f) / 360 - _speed) * SmoothingFactor(18);
        _turned = turn;
        _pull = Math.Min(1, _pull + Time.Delta / PullSeconds);
        float pulled = MathF.Sin(MathF.PI * MathF.Pow(_pull, 0.7f)), stretch = Math.Min(0.28f, 0.5f * Math.Abs(_speed));
        Object.Position = new Vector2(0, _distance - 34 * pulled);
        Object.Scale = SizeAt(_distance) * new Vector2(1 + stretch - 0.22f * pulled, 1 - 0.6f * stretch + 0.34f * pulled);
        _planet.Rotation = Upright + 5 * Wave((float)(Time.Game / 4.2 % 1) + _distance / 300) + 40 * _speed;
    }

    private static float SizeAt(float distance) => Math.Min(1, 0.58f + distance / 1000);
}
