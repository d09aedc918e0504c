// The planet that moves along a ring and shows how far the player has got.
using static Orvel.Engine.Animation.Posing;

namespace Orvel.Games.Quick.Rivar;

public sealed class RingPlanet : Component
{
    private const float Size = 194, PullSeconds = 1.1f;

    private readonly float _ringRadius;
    private readonly SceneObject _planet;
    private readonly ElementFace _face;
    private float _lastRotation, _speed, _pullProgress = 1;

    private RingPlanet(ElementType planet, float ringRadius)
    {
        _ringRadius = ringRadius;
        _planet = Make.Icon(RivarArt.PictureOf(planet), Size).With(_face = new ElementFace { ElementType = planet });
    }

    /// <summary>The planet with its shadow and effects, kept from turning as it moves around the ring.</summary>
    public SceneObject Figure { get; } = new("Figure");

    /// <summary>Rotation in degrees that undoes the ring's own rotation, so that the planet is upright.</summary>
    public float Upright { get; set; }

    public static SceneObject Build(ElementType planet, float ringRadius, Burst sparks)
    {
        var self = new RingPlanet(planet, ringRadius);
        self.Figure.With(
            Make.Drawing(RivarArt.HaloOf(planet)),
            Make.Drawing(RivarArt.Shade).At(8, -14),
            self._planet,
            new SceneObject("Burst") { Components = { sparks } });
        return new SceneObject("Planet")
        {
            Position = new Vector2(0, ringRadius),
            Scale = new Vector2(SizeAt(ringRadius)),
            Components = { self },
        }.With(self.Figure);
    }

    /// <summary>Distance that a label must keep from the planet's centre.</summary>
    public static float GetLabelClearance(float ringRadius) => 0.35f * Size * SizeAt(ringRadius);

    public void SetMood(Mood mood, float seconds) => _face.SetMood(mood, seconds);

    public void Pop(float size) => _planet.PopFrom(size, 0.4f);

    public void Pull()
    {
        _pullProgress = 0;
        SetMood(Mood.Scared, 1.5f);
    }

    protected override void OnUpdate()
    {
        float turn = Object.Parent!.Rotation;
        _speed += ((turn - _lastRotation) / Math.Max(Time.Delta, 0.001f) / 360 - _speed) * SmoothingFactor(18);
        _lastRotation = turn;
        _pullProgress = Math.Min(1, _pullProgress + Time.Delta / PullSeconds);
        float pulled = MathF.Sin(MathF.PI * MathF.Pow(_pullProgress, 0.7f));
        float stretch = Math.Min(0.28f, 0.5f * Math.Abs(_speed));
        Object.Position = new Vector2(0, _ringRadius - 34 * pulled);
        Object.Scale = SizeAt(_ringRadius) * new Vector2(1 + stretch - 0.22f * pulled, 1 - 0.6f * stretch + 0.34f * pulled);
        _planet.Rotation = Upright + 5 * Wave((float)(Time.Game / 4.2 % 1) + _ringRadius / 300) + 40 * _speed;
    }

    // Scales the planet down on inner rings, to leave room for the multiplier labels.
    private static float SizeAt(float ringRadius) => Math.Min(1, 0.58f + ringRadius / 1000);
}
