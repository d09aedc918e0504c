// The football, with its shadow on the grass and its trail in flight.
using static Orvel.Games.Quick.PenaltyShoot.PenaltyArt;

namespace Orvel.Games.Quick.PenaltyShoot;

/// <summary>
/// Sits on the moving ball object, whose position, scale and rotation drive the shadow and trail
/// after each frame's updates. Whether the ball is behind the keeper is stored nowhere but in the
/// order of the two siblings.
/// </summary>
public sealed class Football : Component
{
    /// <summary>Scale of the ball on the goal line, relative to the penalty spot.</summary>
    public const float EndScale = 0.65f;

    public static readonly Vector2 Spot = new(0, -385);

    private const float Radius = 62;
    private const int TrailLength = 12;

    private readonly Vector2[] _trail = new Vector2[TrailLength];
    private SceneObject _layer = null!, _keeper = null!, _floor = null!;
    private SceneObject _body = null!, _shade = null!, _shadow = null!;
    private Image _patches = null!;

    public bool HasTrail { get; set; }

    public ShootPointVisuals Visuals
    {
        get;
        set
        {
            field = value;
            _patches.Picture = Named(value == ShootPointVisuals.Golden ? "ball-gold" : "ball");
        }
    }

    /// <summary>Returns the ball's layer: add it to the keeper's parent, so the ball can go behind.</summary>
    public static SceneObject Build(SceneObject keeper, SceneObject floor)
    {
        var ball = new Football { _keeper = keeper, _floor = floor, _shade = Part("ball-shade"), _shadow = GroundShadow(170) };
        ball._body = new SceneObject("Body").With(Part("ball").Out(out ball._patches), ball._shade);
        return ball._layer = new SceneObject("BallLayer").With(
            Part("spot").At(Spot.X, Spot.Y - Radius + 4),
            ball._shadow,
            new SceneObject("Trail") { Components = { new Painter(ball.PaintTrail) { MaxOverflow = 600 } } },
            new SceneObject("Ball") { Components = { ball } }.At(Spot.X, Spot.Y).With(ball._body));
    }

    public void PutOnSpot()
    {
        // The ball pops up only if it was away, so repeated calls don't replay the effect.
        if (Object.Position != Spot)
            _body.ScaleTo(1, 0.25f).From(Vector2.Zero).Ease(Ease.OutBack);
        Object.Position = Spot;
        Object.Scale = Vector2.One;
        Object.Rotation = 0;
        HasTrail = false;
        // Gathers the trail at the spot, or the next shot would drag a streak from where the last
        // one ended.
        Array.Fill(_trail, Spot);
        // Taking the keeper's index from below moves the layer in front: 2 and 3 become 3 and 2.
        // Without the check, a layer already in front would go behind.
        if (_layer.SiblingIndex < _keeper.SiblingIndex)
            _layer.SiblingIndex = _keeper.SiblingIndex;
    }

    /// <summary>
    /// Expects the layer in front of the keeper, as `PutOnSpot` leaves it. Taking the keeper's
    /// index then pushes the keeper forward.
    /// </summary>
    public void GoBehindKeeper() => _layer.SiblingIndex = _keeper.SiblingIndex;

    protected override void OnLateUpdate()
    {
        // Cancels the ball's spin, so the shading stays put while the patches turn.
        _shade.Rotation = -Object.Rotation;
        float scale = Object.Scale.X;
        // The scale tells how far the ball has flown: 1 is the spot, 0.825 is halfway and 0.65 is
        // the goal line.
        float distance = Math.Clamp((1 - scale) / (1 - EndScale), 0, 1);
        bool isBehindKeeper = _layer.SiblingIndex < _keeper.SiblingIndex;
        float goalFloor = _layer.ToLocal(_floor.WorldPosition).Y - Radius * EndScale;
        // The ground shifts from below the spot to the goal's floor during the flight. Behind the
        // keeper, the floor counts at once, whatever the scale.
        float ground = float.Lerp(Spot.Y - Radius, goalFloor, isBehindKeeper ? 1 : distance);
        _shadow.Position = new Vector2(Object.Position.X + 8, ground + 4);
        _shadow.Scale = _body.Scale * scale;
        // Full strength on the ground, half at 390 units above it and gone from 690.
        _shadow.Alpha = Math.Clamp(1.15f - (Object.Position.Y - ground) / 600, 0, 1);

        // Each point of the trail follows the one before it, and the first one follows the ball.
        _trail[0] = HasTrail ? Object.Position : _trail[0];
        // Runs from the tail, so each point follows its neighbour's place from the previous frame.
        // The cap stops points from overshooting in frames longer than 1/50 second.
        for (int i = TrailLength - 1; i > 0; i--)
            _trail[i] = Vector2.Lerp(_trail[i], _trail[i - 1], Math.Min(1, 50 * Time.Delta));
    }

    private void PaintTrail(SKCanvas canvas, float width, float height)
    {
        Color color = Visuals == ShootPointVisuals.Golden ? Look.Bright : SKColors.White;
        for (int i = 1; i < TrailLength; i++)
        {
            // Skips pieces shorter than 3 units, so a resting ball shows no trail.
            if (Vector2.DistanceSquared(_trail[i], _trail[i - 1]) < 9)
                continue;
            float strength = 1 - (float)i / TrailLength;
            canvas.Line(_trail[i].X, -_trail[i].Y, _trail[i - 1].X, -_trail[i - 1].Y, color.Fade(0.4f * strength), 76 * strength);
        }
    }
}
