// Builds the playing area: the picnic, the balloon, the height bar and the multiplier.
using Orvel.Play.Flight;
using Orvel.Ui;
using static Orvel.Games.Nerve.BalloonCrash.BalloonArt;

namespace Orvel.Games.Nerve.BalloonCrash;

internal static class BalloonBoard
{
    /// <summary>
    /// Height of the ground in the board's coordinates, where Y points up. The ropes and the meadow
    /// in Countryside are placed from it too, so they move along when it changes.
    /// </summary>
    public const float GroundY = -486;
    /// <summary>
    /// Distance of each stake from the centre. Tethers ends its ropes here.
    /// </summary>
    public const float StakeX = 280;

    private const float NumberY = 424;

    /// <summary>
    /// Creates the shared pieces first, because the ropes and the machine both need references to
    /// them. The flying object is still empty here; the ropes only read its position.
    /// </summary>
    public static SceneObject Build(Countryside world)
    {
        SceneObject flyingObject = new("FlyingObject");
        SceneObject number = ClimbingNumber.Build(new(0xFF180A2C), "BALLOON_CRASH.POPPED").At(0, NumberY).Out(out MultiplierController multiplier);
        SceneObject ground = new SceneObject("Ground").With(
            Part("lemon-tree", 0.82f).At(-400, -215),
            Part("lamb", 0.8f).At(255, -368),
            Part("blanket").At(0, GroundY + 10),
            Part("hay", 0.85f).At(-440, -476),
            Part("chick", 0.9f).Swinging(new(0.5f, 0.05f), 9, 0.45f).At(-466, -444),
            Part("stake").At(-StakeX, GroundY + 4),
            Part("stake").At(StakeX, GroundY + 4),
            Part("sunflowers", 0.72f).Swinging(new(0.5f, 0.04f), 2.5f, 1.7f).At(425, -512));
        var tethers = new Tethers(flyingObject, ground);
        var board = new SceneObject("Board") { Size = new Vector2(1080, 1060), Components = { new FreeCorners { Size = new Vector2(190, 400) } } };
        board.With(
            ground,
            HeightBar.Build().Out(out HeightBar bar).At(436, -90),
            HintBanner.Build().Out(out HintBanner hint).At(0, NumberY - 64),
            new SceneObject("Flight").With(new SceneObject("Tethers").With(tethers), flyingObject),
            number,
            TopWarning.Build("BALLOON_CRASH.NEAR_TOP", SKColors.White, Ink).At(0, GroundY + 4),
            EarningPanel.Build().At(0, NumberY - 164));
        // The ground is a child of the board, but the landscape moves it. This has to happen
        // before the landscape's first late update, which reads the ground without a null check.
        world.SetGround(ground);
        return board.With(new BalloonCrashMachine
        {
            World = world,
            MultiplierController = multiplier,
            PlanePhaseController = number.Require<PlanePhaseController>(),
            FlyingObject = flyingObject,
            Tethers = tethers,
            HeightBar = bar,
            Hint = hint,
        });
    }
}

/// <summary>Shows how close the balloon is to the highest possible multiplier, where every balloon pops.</summary>
public sealed class HeightBar : Component
{
    private const float Height = 400;
    /// <summary>
    /// The top 60 units and the bottom 30 stay out of reach, so the marker stops below the "top"
    /// sign.
    /// </summary>
    private const float Travel = Height - 90;

    private readonly SceneObject _marker = new("Marker") { Size = new Vector2(76, 84), Components = { new Image() } };
    private readonly SceneObject _top = Part("top", 0.98f);
    private readonly Image _fill = new(Tube("balloon-bar-full", new(0xFFFFF08A), new(0xFFFFB020))) { Fill = ImageFill.Vertical };
    private Label _maximum = null!;
    /// <summary>
    /// Last share shown, from which Lower starts.
    /// </summary>
    private float _share;

    public static SceneObject Build()
    {
        var bar = new HeightBar();
        return new SceneObject("HeightBar").With(bar).With(
            Make.Drawing(Tube("balloon-bar", new(0xFF1C8478), new(0xFF0E5A58))).With(new SceneObject("Fill").With(bar._fill).Stretch()),
            bar._top.With(Make.Text("", 42, weight: 800, outline: 4, outlineColor: new(0xFF7A1030)).Out(out bar._maximum)).At(0, Height / 2 + 20),
            bar._marker);
    }

    /// <summary>
    /// The icon is replaced on every call, but the sign only jumps when the text of the maximum has
    /// changed.
    /// </summary>
    public void Setup(float maximum, Picture? icon)
    {
        string text = MultiplierController.MultiplierText(maximum);
        _marker.Require<Image>().Picture = icon;
        if (_maximum.Text == text)
            return;
        _maximum.Text = text;
        // Finishes a jump that is still running, so the next one starts from the sign's normal
        // size.
        Tween.Kill(_top, complete: true);
        _top.PunchScale(0.25f, 0.3f, 2, 0.5f);
    }

    /// <summary>
    /// Expects a share from 0 to 1. At 0, y is 30, so the marker is at -170 and the fill at 0.075;
    /// at 1, y is 340, which gives 140 and 0.85.
    /// </summary>
    public void Show(float share)
    {
        _share = share;
        float y = 30 + Travel * share;
        _marker.Position = new Vector2(0, y - Height / 2);
        _fill.FillAmount = y / Height;
    }

    /// <summary>
    /// Lets the bar sink to 0. Show stores each step in _share, so a second call halfway continues
    /// from the height reached.
    /// </summary>
    public void Lower()
    {
        Tween.Kill(this);
        Show(_share);
        Tween.Value(_share, 0, 0.3f, Show).Ease(Ease.OutQuad).For(this);
    }

    private static Picture Tube(string name, Color left, Color right) => Picture.From(52, Height, (canvas, width, height) =>
    {
        canvas.Scale(width / 52, height / Height);
        using SKShader gradient = SKShader.CreateLinearGradient(new(12, 0), new(40, 0), [left, right], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = gradient };
        canvas.Box(1, 1, 50, Height - 2, new(0xFF0E5A58), 25);
        canvas.Box(5, 5, 42, Height - 10, new(0xFFFFFBEA), 21);
        canvas.DrawRoundRect(12, 12, 28, Height - 24, 14, 14, paint);
        // Nine marks, 40 units apart. Those with an even number are 16 units long, the others 8.
        for (int i = 1; i < 10; i++)
            canvas.Line(14, i * Height / 10, i % 2 == 0 ? 30 : 22, i * Height / 10, new(0xAAFFFFFF), 4);
    }, name);
}

/// <summary>A banner with the game's rule, hidden during a flight.</summary>
public sealed class HintBanner : Component
{
    private static readonly Picture s_wingsUp = Art("bird-up");
    private static readonly Picture s_wingsDown = Art("bird-down");

    /// <summary>
    /// Carries the banner and the birds. It bobs inside the outer object, so the place that the
    /// board gave the banner stays untouched.
    /// </summary>
    private readonly SceneObject _carried = new("Carried");
    private Image _leftBird = null!, _rightBird = null!;

    public static SceneObject Build()
    {
        var hint = new HintBanner();
        SceneObject words = Make.Text(Text("BALLOON_CRASH.HINT"), 46, Ink, weight: 800);
        hint._carried.With(
            Part("banner").With(words.At(0, -12)),
            Part("bird-up", 0.9f).Out(out hint._leftBird).At(-326, 82),
            Part("bird-up", 0.9f).Out(out hint._rightBird).At(326, 82));
        // Mirrors the right bird, so one picture serves both sides.
        hint._rightBird.Object.Scale = new Vector2(-1, 1);
        return new SceneObject("Hint").With(hint).With(hint._carried);
    }

    /// <summary>
    /// Stops a running fade first, or two fades would pull the alpha in different directions.
    /// </summary>
    public void Show(bool isShown)
    {
        Tween.Kill(Object);
        Object.FadeTo(isShown ? 1 : 0, isShown ? 0.25f : 0.15f);
    }

    /// <summary>
    /// The height follows the alpha: the banner rises by 70 units while it fades out and comes down
    /// as it returns, with a bob of 7 units on top. The birds change wings every 0.18 seconds, in
    /// opposite phase.
    /// </summary>
    protected override void OnUpdate()
    {
        _carried.Position = new Vector2(0, 7 * (float)Math.Sin(2.2 * Time.Real) + 70 * (1 - Object.Alpha));
        (_leftBird.Picture, _rightBird.Picture) = Time.Real % 0.36 < 0.18 ? (s_wingsUp, s_wingsDown) : (s_wingsDown, s_wingsUp);
    }
}

/// <summary>Two ropes from the ground to the basket, with pennants in the multiplier's colour.</summary>
public sealed class Tethers(SceneObject basket, SceneObject ground) : Graphic
{
    private const float PennantGap = 52;
    private const int PennantCount = 10;

    // The ropes' lower ends sink with the ground, but only until they're off the screen.
    private const float MaxSinking = 1400;

    private static readonly SKPath s_pennant = Ui.Kit.Art.Polygon((-17, 0), (17, 0), (0, 38));

    /// <summary>
    /// Strength of the ropes' vibration. It falls from 1 to 0 in 0.625 seconds.
    /// </summary>
    private float _twang;

    public override float Overflow => 2000;

    public void Twang() => _twang = 1;

    protected override void OnUpdate()
    {
        _twang = Math.Max(0, _twang - 1.6f * Time.Delta);
        // The basket, the ground and the pennants can move in any frame, so the ropes are
        // repainted each time.
        Invalidate();
    }

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        // The canvas has Y pointing down, so positions from the scene change their sign.
        var top = new Vector2(102, -basket.Position.Y - 94);
        // At rest the foot is at 486 - 8 = 478. Once the ground has sunk 1400 units or more, it
        // stays at 1878.
        var foot = new Vector2(BalloonBoard.StakeX, -BalloonBoard.GroundY - 8 + Math.Min(MaxSinking, -ground.Position.Y));
        // Paints the right rope, then its mirror image. The second flip restores the canvas.
        for (int side = 0; side < 2; side++)
        {
            PaintRope(canvas, top, foot);
            canvas.Scale(-1, 1);
        }
    }

    private void PaintRope(SKCanvas canvas, Vector2 top, Vector2 foot)
    {
        // Distance between pennants as a share of the straight line from top to foot: 0.1 for a
        // rope 520 units long.
        float step = PennantGap / Vector2.Distance(top, foot);
        // The sines below use whole multiples of this time, so nothing jumps when it wraps at a
        // full turn.
        float time = (float)(Time.Game % Math.Tau);
        // At weights this by share * (1 - share), which is 0 at both ends and 0.25 in the middle.
        // A resting rope is thus shifted by -17.5 and 12.5 at its middle.
        var sag = new Vector2(-70 + 130 * _twang * MathF.Sin(40 * time), 50);
        // Each pass draws one piece of rope, with a pennant at its start except at the basket.
        // After the tenth pennant, a single piece runs to the foot; a short rope ends sooner.
        for (int i = 0; i * step < 1 && i <= PennantCount; i++)
        {
            Vector2 from = At(i * step);
            Vector2 to = At(i < PennantCount ? Math.Min(1, (i + 1) * step) : 1);
            if (i > 0)
            {
                // The pennant follows the slope of its piece of rope and flutters by 9 degrees,
                // each one a little out of step with the last.
                float degrees = float.RadiansToDegrees(MathF.Atan2(to.Y - from.Y, to.X - from.X)) + 9 * MathF.Sin(5 * time + i);
                PaintPennant(canvas, from, degrees, i % 2 == 1 ? Color : SKColors.White);
            }
            // Drawn after the pennant, so the rope covers the edge where it is attached.
            canvas.Line(from.X, from.Y, to.X, to.Y, new(0xFF7A5426), 6);
        }

        Vector2 At(float share) => Vector2.Lerp(top, foot, share) + share * (1 - share) * sag;
    }

    private static void PaintPennant(SKCanvas canvas, Vector2 position, float degrees, Color color)
    {
        canvas.Save();
        canvas.Translate(position.X, position.Y);
        canvas.RotateDegrees(degrees);
        canvas.Fill(s_pennant, color);
        Color edge = color.Mix(Ink, 0.6f);
        // Only the slanted sides get an outline, because the top edge lies on the rope.
        canvas.Line(-17, 0, 0, 38, edge, 3);
        canvas.Line(17, 0, 0, 38, edge, 3);
        canvas.Restore();
    }
}
