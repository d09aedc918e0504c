// The screen on the desk, where the line of the price chart grows and the outcome appears.
using System.Globalization;
using Orvel.Ui.Widgets;
using static Orvel.Games.Nerve.DuridEzoroz.ChartWindow;

namespace Orvel.Games.Nerve.DuridEzoroz;

/// <summary>
/// Shows one round's price line growing from left to right in a clipped window, with a percentage
/// bubble at its tip and the outcome stamped over it. Build makes the component and its scene tree.
/// Open and Clear both go through Reset, which forgets the last round and then calls Show; during a
/// round, Show is called again for each new tip position. Show hands over to ShowPercent and
/// ApplyPointerColors, which remember what they last displayed, so text, colours and sounds change
/// only when the value does. ShowSale and ShowCrash add a stamp that stays until the next Reset.
/// </summary>
public sealed class ChartScreen : Component
{
    private const float Gutter = 140, SmallScale = 0.9f, BubbleX = 30;

    // Keep the bubble with the percentage on the screen, above the bull's horns.
    private const float MinBubbleY = -110, MaxBubbleY = 226;

    private readonly UILineRenderer _line = new() { LineThickness = 9, GlowThickness = 26, LineSmoothness = Smoothness, FillArea = true };
    private readonly ChartAxis _axis = new();
    private readonly Burst _sparks = new()
    {
        Count = 14,
        Speed = (180, 520),
        Gravity = -500,
        Life = (0.25f, 0.55f),
        Size = (8, 18),
        Colors = [TraderArt.Neon(Sign.Positive), SKColors.White],
    };

    private readonly Digits _value = new(86);
    private SceneObject _reveal = null!, _pointer = null!, _hint = null!, _stamp = null!, _past = null!, _up = null!, _down = null!;
    private Image _halo = null!, _lamp = null!;
    private Surface _bubble = null!, _zeroFlash = null!, _alarm = null!;
    private Label _max = null!, _status = null!, _stampText = null!;
    /// <summary>
    /// _scale is the chart's height units per percent, and must be set by Setup before Show divides
    /// by it. _shift is the vertical scroll that Show carries over from call to call.
    /// </summary>
    private float _scale = 1, _shift;
    /// <summary>
    /// Null after a reset. A comparison with null is false, so the first percentage of a round is
    /// shown without a tick.
    /// </summary>
    private int? _percent;
    /// <summary>
    /// Null after a reset, which forces the first colours to be applied but keeps CrossZero from
    /// running for them.
    /// </summary>
    private bool? _lastPositive;

    public bool IsLarge
    {
        get;
        set
        {
            // The control group assigns this on each refresh, so without this check the scaling
            // would start over again and again.
            if (field == value)
                return;
            field = value;
            Tween.Kill(this);
            Object.ScaleTo(value ? 1 : SmallScale, 0.25f).Ease(Ease.OutBack).For(this);
        }
    }

    public static SceneObject Build() => new ChartScreen().BuildParts();

    public void Setup(long maxPercent, float scale)
    {
        _scale = scale;
        _axis.RebuildIndicators(maxPercent, scale);
        string text = $"{Text("STOCK_TRADER.MAX_MULTIPLIER")} {maxPercent}%";
        // Stop a pop that's still running, or its delayed call could put an older text over the
        // new one. The text is swapped while the label is at its largest.
        Tween.Kill(_max);
        new Sequence().Append(_max.Object.ScaleTo(1.2f, 0.1f).Ease(Ease.OutBack)).Call(() => _max.Text = text).Interval(0.1f)
            .Append(_max.Object.ScaleTo(1, 0.1f).Ease(Ease.OutBack)).For(_max);
    }

    public void Clear() => Reset([], Vector2.Zero, isLive: false);

    /// <param name="start">Where the tip of the line waits until the price starts to move.</param>
    public void Open(List<Vector2> points, Vector2 start)
    {
        Reset(points, start, isLive: true);
        Sounds.Play(StockTraderSounds.Bell);
    }

    /// <summary>Moves the line's tip to this point, and hides the prices still to come.</summary>
    public void Show(Vector2 point)
    {
        // The tip moves right only as far as the middle; after that the line slides left beneath
        // it. If Width were 800, a point at 500 would give x = 400 and move the line by -100.
        float x = Math.Min(point.X, Width / 2);
        // Scroll only when the tip would leave the band of FollowOffsetY around the middle. With
        // an offset of 100, a point at 150 makes the shift -50 and puts the tip at 100; if the
        // price then falls to 120, the shift stays -50 and the tip sinks to 70.
        _shift = Math.Clamp(_shift, -FollowOffsetY - point.Y, FollowOffsetY - point.Y);
        float y = point.Y + _shift;
        // The box clips its content, so ending it at x cuts off the points to the right of the
        // tip.
        _reveal.Size = new Vector2(x, Height);
        _line.Object.Position = new Vector2(x - point.X, _shift);
        // The axis follows the vertical scroll only, so its labels stay at the left while the line
        // slides.
        _axis.Object.Position = new Vector2(Gutter, _shift);
        _pointer.Position = new Vector2(Gutter + x, y);
        _bubble.Object.Position = new Vector2(Gutter + x + BubbleX, Math.Clamp(y, MinBubbleY, MaxBubbleY));
        // The cast drops the fraction towards zero: 7.9 shows as 7% and -0.6 as 0%. The colours go
        // by the exact height instead, and count zero as positive.
        ShowPercent((int)(point.Y / _scale));
        ApplyPointerColors(point.Y >= 0);
    }

    public void ShowSale(bool isGain)
    {
        Stamp("STOCK_TRADER.SOLD", Look.Bright);
        Sounds.Play(StockTraderSounds.Till);
        if (isGain)
            _sparks.Play();
    }

    public void ShowCrash()
    {
        Stamp("STOCK_TRADER.CRASH", TraderArt.Neon(Sign.Negative));
        Flash(_alarm.Object, 1.2f);
        Object.ShakePosition(18, 0.5f);
        Sounds.Play(StockTraderSounds.Crash);
    }

    protected override void OnUpdate()
    {
        // The sine runs from -1 to 1, so the halo's alpha swings between 0.6 and 1 and the lamp's
        // between 0.4 and 1, three times as fast on the enlarged screen.
        float beat = (float)Math.Sin(Time.Game * (IsLarge ? 9 : 3));
        _halo.Object.Alpha = 0.8f + 0.2f * beat;
        _lamp.Object.Alpha = 0.7f + 0.3f * beat;
    }

    private static void Flash(SceneObject light, float seconds)
    {
        // End the previous fade first, or two fades would set the same alpha when flashes follow
        // each other closely.
        Tween.Kill(light);
        light.Alpha = 1;
        light.FadeTo(0, seconds);
    }

    /// <summary>
    /// Fills the fields that start as null!, so it must run before any other method. The component
    /// is attached to the outer "Screen" object, so scaling or shaking Object moves the entire
    /// screen.
    /// </summary>
    private SceneObject BuildParts()
    {
        // The pivot on the left edge makes the box widen to the right only when Show changes its
        // size.
        _reveal = new SceneObject("Reveal") { Clip = true, Pivot = new Vector2(0, 0.5f) }.Pin(0, 0.5f, Gutter)
            .With(new SceneObject("Line").With(_line).Pin(0, 0.5f));
        _pointer = new SceneObject("Pointer").Pin(0, 0.5f).With(
            new SceneObject("Halo") { Size = new Vector2(190), Components = { new Image(TraderArt.Glow) } }.Out(out _halo),
            Make.Box(SurfaceLook.Plain(SKColors.White, 15), 30, 30, "Dot"),
            new SceneObject("Sparks").With(_sparks));
        SceneObject bubble = Make.Box(ChartVisual.Positive.Label, 368, 120, "Value").Pin(0, 0.5f).Out(out _bubble).With(
            _up = TraderArt.Part("arrow").Left(22),
            _down = TraderArt.Part("arrow").Left(22),
            new SceneObject("Percent").With(_value).At(26, 0));
        // Grow the bubble to the right, away from the line's tip.
        bubble.Pivot = new Vector2(0, 0.5f);
        _down.Rotation = 180;
        _up.Require<Image>().Color = ChartVisual.Positive.Line;
        _down.Require<Image>().Color = ChartVisual.Negative.Line;
        _hint = Make.Text(Text("STOCK_TRADER.HINT"), 54, weight: 800, outline: 6, outlineColor: TraderArt.Ink).Named("Hint").At(Gutter / 2, 170);
        _stamp = Make.Text("", 170, weight: 800, outline: 14, outlineColor: TraderArt.Ink).Named("Stamp").Out(out _stampText);
        _stamp.Rotation = 7;
        SurfaceLook zeroLine = SurfaceLook.Plain(SKColors.White, 5) with { Glow = SKColors.White, GlowSize = 22 };
        // This becomes a child of the axis, so it scrolls along with it and stays on the zero
        // line.
        SceneObject zeroFlash = Make.Box(zeroLine, Width, 10, "ZeroFlash").At(Width / 2, 0).Out(out _zeroFlash);
        SceneObject alarm = Make.Box(SurfaceLook.Plain(new(0x70FF2A4A)), 0, 0, "Alarm").Stretch().Out(out _alarm);
        zeroFlash.Alpha = alarm.Alpha = 0;

        _past = new SceneObject("Past") { Size = new Vector2(Width, Height), Components = { new Image(TraderArt.Past) } }.At(Gutter / 2, 0);

        SceneObject screen = TraderArt.Part("screen").Named("Screen").With(this).With(
            new SceneObject("Lamp") { Size = new Vector2(64), Components = { new Image(TraderArt.Glow) } }.Put(46, 36).Out(out _lamp),
            Make.Text("", 40, TraderArt.Cyan, weight: 800, Align.Left).Named("Status").Pin(0, 1, 114, -68).Out(out _status),
            Make.Text("", 46, Look.Bright, weight: 800).Named("Max").Pin(1, 1, -170, -68).Out(out _max),
            new SceneObject("Window") { Size = new Vector2(Gutter + Width, Height), Clip = true }.Top(112).With(
                _past, alarm, new SceneObject("Axis").Pin(0, 0.5f).With(_axis).With(zeroFlash), _reveal, _hint, _pointer, bubble, _stamp));
        // With the pivot at the bottom centre, the screen's foot stays in place while its size
        // changes. The starting scale has to match IsLarge being false, since the setter ignores
        // an unchanged value.
        screen.Pivot = new Vector2(0.5f, 0);
        screen.Scale = new Vector2(SmallScale);
        return screen;
    }

    /// <summary>
    /// The order matters: the remembered state is cleared and the points are set before Show, which
    /// then places the tip and applies the colours afresh, without the effects of crossing zero.
    /// </summary>
    private void Reset(List<Vector2> points, Vector2 start, bool isLive)
    {
        _shift = 0;
        _percent = null;
        _lastPositive = null;
        _stamp.Active = false;
        _line.SetPoints(points);
        Show(start);
        _status.Text = Text(isLive ? "STOCK_TRADER.LIVE" : "STOCK_TRADER.READY");
        _lamp.Color = _status.Color = isLive ? TraderArt.Pink : TraderArt.Cyan;
        Tween.Kill(_hint);
        _hint.FadeTo(isLive ? 0 : 1, 0.2f);
        Tween.Kill(_past);
        _past.FadeTo(isLive ? 0.4f : 1, 0.4f);
    }

    private void ShowPercent(int percent)
    {
        if (percent == _percent)
            return;
        // Tick for each new ten percent on the way up: 19 to 20 ticks with step 2, but 20 to 19
        // and -15 to -5 are silent. The step stops rising at 9, from 90% on.
        if (percent / 10 > _percent / 10 && percent > 0)
            Sounds.Play(StockTraderSounds.Tick, Sounds.Step(Math.Min(percent / 10, 9)));
        _percent = percent;
        // Formatting on the stack avoids a new string for each change. The longest int with its
        // sign and "%" takes 12 characters, so 16 are enough.
        Span<char> text = stackalloc char[16];
        text.TryWrite(CultureInfo.InvariantCulture, $"{percent}%", out int length);
        _value.Show(text[..length]);
    }

    private void ApplyPointerColors(bool isPositive)
    {
        if (isPositive == _lastPositive)
            return;
        ChartVisual visual = isPositive ? ChartVisual.Positive : ChartVisual.Negative;
        _line.Color = visual.Line;
        _line.FillColor = visual.Fill;
        _line.BottomFillColor = visual.FillBottom;
        _halo.Color = visual.Line;
        _zeroFlash.Color = visual.Line;
        _bubble.Look = visual.Label;
        _up.Active = isPositive;
        _down.Active = !isPositive;
        _value.Color = visual.Line.Mix(SKColors.White, 0.7f);
        // Only a real change of side counts as a crossing, so this must be read before
        // _lastPositive is overwritten.
        if (_lastPositive != null)
            CrossZero(isPositive);
        _lastPositive = isPositive;
    }

    private void CrossZero(bool isUp)
    {
        Flash(_zeroFlash.Object, 0.5f);
        _bubble.Object.PopFrom(isUp ? 1.1f : 0.9f, 0.25f);
        Sounds.Play(isUp ? StockTraderSounds.Up : StockTraderSounds.Down);
        if (isUp)
            _sparks.Play();
    }

    // Shows the outcome in large letters, away from the line's tip.
    private void Stamp(string key, Color color)
    {
        _stampText.Text = Text(key);
        _stampText.Gradient = (color.Mix(SKColors.White, 0.6f), color);
        _stamp.Active = true;
        _stamp.Scale = new Vector2(1.8f);
        // Uses the pointer's position from the last Show: a tip above the middle sends the letters
        // to the lower half, any other tip to the upper half.
        _stamp.Position = new Vector2(40, _pointer.Position.Y > 0 ? -140 : 165);
        _stamp.ScaleTo(1, 0.2f).Ease(Ease.OutBack);
    }
}
