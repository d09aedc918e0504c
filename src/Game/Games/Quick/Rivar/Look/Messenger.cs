// The drawn planet on its way from the reel to its ring, with a tail of light.
namespace Orvel.Games.Quick.Rivar;

/// <summary>
/// Moves a planet icon along a curved way to a goal and paints a tapering tail behind it. FlyAsync
/// sets the goal, the bend and the picture, activates the icon and lets a tween call Show, which
/// stores the way that Paint reads. Show never changes whether the icon is active: FlyAsync
/// switches it on and Rest switches it off.
/// </summary>
public sealed class Messenger : Graphic
{
    private const float Seconds = 0.36f, Large = 250, Small = 130;
    private const int Joints = 14;

    private readonly SceneObject _planet = Make.Icon(RivarArt.PictureOf(ElementType.Blue), Large);
    private Vector2 _bend, _goal;
    private ElementType _element;
    private float _way = 1;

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
        // It swings out against the clock and strikes its fellow from behind.
        _bend = new Vector2(-_goal.Y, _goal.X) * 0.75f + 0.45f * _goal;
        _planet.Require<Image>().Picture = RivarArt.DrawingOf(planet, Mood.Glad);
        _planet.Active = true;
        Sounds.Play(RivarSounds.Fly);
        await Tween.Value(0f, 1f, Seconds, Show).Ease(Ease.InQuad).For(this).Wait(token);
        Rest();
        token.ThrowIfCancellationRequested();
    }

    public void Rest()
    {
        // The tween is stopped first, so that it cannot set _way below 1 again and bring back the
        // tail.
        Tween.Kill(this);
        (_planet.Active, _way) = (false, 1);
        Changed();
    }

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        if (_way >= 1)
            return;
        canvas.Translate(width / 2, height / 2);
        Color light = RivarArt.LightOf(_element).Fade(0.5f);
        for (int joint = 0; joint < Joints; joint++)
        {
            Vector2 from = PlaceAt(_way * (0.35f + 0.65f * joint / Joints));
            Vector2 to = PlaceAt(_way * (0.35f + 0.65f * (joint + 1) / Joints));
            // Scene coordinates grow upwards and canvas coordinates downwards, so Y is negated;
            // the width grows from 6 at the tail's end to 71 at the planet.
            canvas.Line(from.X, -from.Y, to.X, -to.Y, light, 6 + 70f * joint / Joints);
        }
    }

    private void Show(float way)
    {
        _way = way;
        _planet.Position = PlaceAt(way);
        (_planet.Scale, _planet.Rotation) = (new Vector2(float.Lerp(1, Small / Large, way)), -360 * way);
        Changed();
    }

    private Vector2 PlaceAt(float way) => 2 * way * (1 - way) * _bend + way * way * _goal;
}
