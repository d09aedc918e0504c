// A short message in a speech bubble that points at something on the screen.
using Orvel.Ui.Animations;
namespace Orvel.Ui.Widgets;

public sealed class Tooltip : UserInterface
{
    private const float LongestLine = 560, Padding = 36, ArrowSize = 52;

    /// <summary>
    /// Belongs to the latest Setup, which cancels the one before it, so only one message runs at a
    /// time.
    /// </summary>
    private CancellationTokenSource _run = new();
    /// <summary>
    /// Game time in seconds at which the message closes. Leave sets it to 0, so the wait in Setup
    /// finds it already past.
    /// </summary>
    private double _end;

    /// <summary>Position of the bubble relative to its target.</summary>
    public enum Placement { Top = 0, TopLeft = 1, TopRight = 2, Bottom = 3, BottomLeft = 4, BottomRight = 5, Left = 6, Right = 7 }

    /// <param name="Message">The bubble's text; a message that is already on screen isn't shown again.</param>
    /// <param name="Placement">Preferred, if the bubble fits.</param>
    /// <param name="ShowTime">Seconds.</param>
    /// <param name="Offset">Extra distance to the target.</param>
    public sealed record Args(string Message, SceneObject Target, Placement Placement, float ShowTime, float Offset = 0);

    private SceneObject Box { get; init; } = null!;
    private Label MessageText { get; init; } = null!;

    /// <summary>The arrow's outline, and its filling, which covers the bubble's border.</summary>
    private SceneObject[] Arrow { get; init; } = [];

    public static SceneObject Build()
    {
        SceneObject text = Make.Text("", 34, Look.Ink, weight: 700).Out(out Label label);
        label.Wrap = true;
        SceneObject[] arrow =
        [
            .. s_arrow.Select(static layer => new SceneObject("Arrow") { Size = new Vector2(ArrowSize), Components = { new Image(layer) } }),
        ];
        // The order matters: the arrow's outline lies behind the bubble and its filling in front,
        // so the border is open where the arrow joins.
        SceneObject box = new SceneObject("Bubble").With(arrow[0], Make.Box(s_bubble, 0, 0).Stretch(), arrow[1], text);
        SceneObject result = new("Tooltip") { BlocksInput = false, Lift = new Lift(Layer.Popover, 10, Clickable: false), Children = { box } };
        var opening = new ScaleAnimation { TargetRect = box, Duration = 0.25f, Ease = Ease.OutBack };
        var closing = new ScaleAnimation { TargetRect = box, From = Vector2.One, To = Vector2.Zero, Duration = 0.15f, Ease = Ease.InQuad };
        result.Add(opening);
        result.Add(closing);
        // Setup makes the tooltip a child of its target, whose layout must not arrange it like the
        // other children.
        result.Add(new LayoutItem { Ignore = true });
        result.Add(new Tooltip { Box = box, MessageText = label, Arrow = arrow, InAnimation = opening, OutAnimation = closing });
        return result;
    }

    /// <summary>The task ends when the tooltip has closed, or shows another message.</summary>
    public async Task Setup(Args args, Action? onComplete)
    {
        CancellationTokenSource previous = _run;
        var run = new CancellationTokenSource();
        // Stored before the cancel below, which can run the rest of the earlier Setup at once.
        _run = run;
        previous.Cancel();
        // Read after the cancel: if the earlier Setup has already ended within it, the tooltip is
        // back at its usual parent, and not at the previous target.
        SceneObject? originalParent = Object.Parent;
        try
        {
            Object.Active = false;
            MessageText.Text = args.Message;
            // Has to come before Place, which uses the bubble's size to choose the side and to
            // position the bubble and arrow.
            FitBox();
            Object.SetParent(args.Target);
            // With this anchor and a zero position, the bubble's offset counts from the target's
            // own position, as Fits assumes.
            Object.Anchor = args.Target.Pivot;
            Object.Position = Vector2.Zero;
            Place(args);
            await Show(token: run.Token);
            // Set after the opening animation, which therefore doesn't use up the show time.
            _end = Time.Game + args.ShowTime;
            await Frame.Until(() => Time.Game >= _end, run.Token);
            await Hide(token: run.Token);
        }
        catch (OperationCanceledException)
        {
        }
        finally
        {
            // Reached after a normal end and after a cancellation. Either object may have been
            // destroyed during the waits, so both are checked.
            if (Object.IsAlive && originalParent is { IsAlive: true })
                Object.SetParent(originalParent);
            // Also called when another message or the tooltip's destruction cut this one short, so
            // it doesn't mean the full time has passed.
            onComplete?.Invoke();
        }
    }

    /// <summary>Hides the tooltip before its time is up.</summary>
    public void Leave() => _end = 0;

    protected override void OnAfterShow(object? param) => Sounds.Play(Sounds.Tooltip);

    protected override void OnDestroyed() => _run.Cancel();

    private static readonly SurfaceLook s_bubble = new()
    {
        Top = new(0xFFFAF8FF),
        Bottom = new(0xFFFAF8FF),
        Radius = 34,
        Rim = new(0xFF8F72FF),
        RimWidth = 5,
        RimInset = -2.5f,
        Shadow = 0.4f,
    };

    /// <summary>
    /// Must stay below s_bubble, as static fields are initialised in textual order. A stroke is
    /// centred on its path, so a width of 10 leaves 5 outside the shape, the same as the bubble's
    /// rim.
    /// </summary>
    private static readonly Picture[] s_arrow = [ArrowPicture(s_bubble.Rim, 2 * s_bubble.RimWidth), ArrowPicture(s_bubble.Top, 0)];

    // Draws the arrow pointing up, for ArrowAt to rotate.
    private static Picture ArrowPicture(Color color, float line) => Picture.From(ArrowSize, ArrowSize, (canvas, width, height) =>
    {
        // Lets the path below use coordinates from 0 to ArrowSize, whatever the picture's size in
        // pixels.
        canvas.Scale(width / ArrowSize, height / ArrowSize);
        using var path = new SKPathBuilder();
        path.MoveTo(5, 42);
        path.LineTo(ArrowSize / 2, 6);
        path.LineTo(ArrowSize - 5, 42);
        path.Close();
        using SKPath shape = path.Detach();
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Color = color,
            Style = line > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill,
            StrokeWidth = line,
            StrokeJoin = SKStrokeJoin.Round,
        };
        canvas.DrawPath(shape, paint);
    }, "tooltip arrow");

    private void FitBox()
    {
        SceneObject text = MessageText.Object;
        text.Size = Vector2.Zero;
        float width = Math.Min(MessageText.PreferredSize.X + 2, LongestLine);
        // The text wraps, so its height depends on its width, which has to be set before the
        // height is read. A preferred width of 300 gives 302 and a bubble of 374; one of 900 is
        // cut to 560, giving 632.
        text.Size = new Vector2(width, 0);
        float height = MessageText.PreferredSize.Y;
        text.Size = new Vector2(width, height);
        Box.Size = new Vector2(width + 2 * Padding, height + 1.4f * Padding);
    }

    // Uses the preferred placement, or the next one at which the bubble fits on the screen.
    private void Place(Args args)
    {
        Placement[] all = Enum.GetValues<Placement>();
        // Stays in use if the bubble fits nowhere.
        Placement placement = args.Placement;
        for (int i = 0; i < all.Length; i++)
        {
            // Wraps around at the end: Left is 6, so 6, 7, 0, 1 and so on to 5 are tried. This
            // needs the enum's values to run from 0 without gaps, so that each equals its index in
            // the array.
            Placement tried = all[((int)args.Placement + i) % all.Length];
            if (!Fits(args, tried))
                continue;
            placement = tried;
            break;
        }
        Box.Position = OffsetOf(args, placement);
        foreach (SceneObject part in Arrow)
            (part.Position, part.Rotation) = ArrowAt(placement);
    }

    /// <summary>
    /// Compares the bubble's rectangle with the screen in the root's coordinates, where y grows
    /// upwards. The arrow isn't taken into account.
    /// </summary>
    private bool Fits(Args args, Placement placement)
    {
        Rect canvas = Scene.Root.Rect;
        Vector2 middle = Scene.Root.ToLocal(args.Target.WorldPosition) + OffsetOf(args, placement);
        Vector2 half = Box.Size / 2;
        Vector2 low = middle - half, high = middle + half;
        return low.X >= canvas.X && low.Y >= canvas.Y && high.X < canvas.Right && high.Y < canvas.Top;
    }

    private Vector2 OffsetOf(Args args, Placement placement)
    {
        // Distance between the centres at which the edges just touch, plus the offset. A target
        // 100 wide and a bubble 300 wide are 200 apart, or 220 with an offset of 20. The signs
        // below then choose the direction, and a zero leaves that axis centred.
        Vector2 distance = new Vector2(args.Target.Width + Box.Width, args.Target.Height + Box.Height) / 2 + new Vector2(args.Offset);
        return distance * placement switch
        {
            Placement.Top => new Vector2(0, 1),
            Placement.TopLeft => new Vector2(-1, 1),
            Placement.TopRight => new Vector2(1, 1),
            Placement.Bottom => new Vector2(0, -1),
            Placement.BottomLeft => new Vector2(-1, -1),
            Placement.BottomRight => new Vector2(1, -1),
            Placement.Left => new Vector2(-1, 0),
            Placement.Right => new Vector2(1, 0),
            _ => Vector2.Zero,
        };
    }

    /// <summary>
    /// Puts the arrow on the side of the bubble that faces the target. For Top the bubble is above,
    /// so the arrow sits at the bottom edge, turned by 180 degrees to point down. Positive angles
    /// turn anticlockwise, so -90 points right.
    /// </summary>
    private (Vector2 Position, float Rotation) ArrowAt(Placement placement)
    {
        // Moves the arrow's centre 5.2 inside the edge, so that it overlaps the bubble: a width of
        // 374 gives x = 187 - 5.2 = 181.8.
        float inset = 0.1f * ArrowSize, x = Box.Width / 2 - inset, y = Box.Height / 2 - inset;
        // The bubble's corners are rounded, so an arrow at a corner sits further in.
        Vector2 corner = new Vector2(x, y) - new Vector2(0.25f * s_bubble.Radius);
        return placement switch
        {
            Placement.Top => (new Vector2(0, -y), 180),
            Placement.TopLeft => (corner * new Vector2(1, -1), -135),
            Placement.TopRight => (-corner, 135),
            Placement.Bottom => (new Vector2(0, y), 0),
            Placement.BottomLeft => (corner, -40),
            Placement.BottomRight => (corner * new Vector2(-1, 1), 40),
            Placement.Left => (new Vector2(x, 0), -90),
            Placement.Right => (new Vector2(-x, 0), 90),
            _ => (Arrow[0].Position, Arrow[0].Rotation),
        };
    }
}
