// A planet that flies from the reel to its ring after a spin.
namespace Orvel.Games.Quick.Rivar;

/// <summary>
/// Draws a planet icon and a tail of light along one curve from this object's centre to a goal.
/// FlyAsync fixes the curve and starts a tween that feeds Show, which moves the icon and stores the
/// progress that Paint reads for the tail. Progress 1 means that nothing is in flight: the icon is
/// inactive and Paint returns at once. Rest brings back that state at any moment.
/// </summary>
public sealed class FlyingPlanet : Graphic
{
    private const float Seconds = 0.36f, Large = 250, Small = 130;
    private const int Joints = 14;

    private readonly SceneObject _planet = Make.Icon(RivarArt.PictureOf(ElementType.Blue), Large);
    private Vector2 _bend, _goal;
    private ElementType _element;
    private float _progress = 1;

    public override float Overflow => Dial.Radius;

    protected override void OnCreated()
    {
        _planet.Active = false;
        Object.Add(_planet);
    }

    public async Task FlyAsync(ElementType planet, SceneObject goal, CancellationToken token)
    {
        _element = planet;
        _goal = Object.ToLocal(goal.ToWorld(Vector2.Zero));
        // Curve the path, so that the flying planet seems to push the ring's planet forward.
        _bend = new Vector2(-_goal.Y, _goal.X) * 0.75f + 0.45f * _goal;
        _planet.Require<Image>().Picture = RivarArt.DrawingOf(planet, Mood.Glad);
        Sounds.Play(RivarSounds.Fly);
        await Tween.Value(0f, 1f, Seconds, Show).Ease(Ease.InQuad).For(this).Wait(token);
        // Resting before the token check hides the planet even if the flight ends cancelled; the
        // exception then keeps the caller from acting as if it had landed.
        Rest();
        token.ThrowIfCancellationRequested();
    }

    public void Rest()
    {
        Tween.Kill(this);
        Show(1);
    }

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        if (_progress >= 1)
            return;
        canvas.Translate(width / 2, height / 2);
        Color light = RivarArt.LightOf(_element).Fade(0.5f);
        for (int joint = 0; joint < Joints; joint++)
        {
            // The tail spans the last 65 percent of the way flown: at progress 0.5 its pieces run
            // from 0.175 to 0.5.
            Vector2 from = PositionAt(_progress * (0.35f + 0.65f * joint / Joints));
            Vector2 to = PositionAt(_progress * (0.35f + 0.65f * (joint + 1) / Joints));
            canvas.Line(from.X, -from.Y, to.X, -to.Y, light, 6 + 70f * joint / Joints);
        }
    }

    private void Show(float progress)
    {
        _progress = progress;
        _planet.Active = progress < 1;
        _planet.Position = PositionAt(progress);
        _planet.Scale = new Vector2(float.Lerp(1, Small / Large, progress));
        _planet.Rotation = -360 * progress;
        Invalidate();
    }

    /// <summary>
    /// Quadratic Bézier curve whose start is zero and so drops out; _bend is the control point.
    /// </summary>
    private Vector2 PositionAt(float progress) => 2 * progress * (1 - progress) * _bend + progress * progress * _goal;
}
