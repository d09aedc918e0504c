// Animates a wheel's spin to a prize that is already decided.
using Orvel.App.Models;
using Orvel.Tutorial;

namespace Orvel.Meta.Wheels;

/// <summary>
/// Holds the scene of one wheel and takes it through a spin. Show must come first, since it sets
/// the model that the angles and the celebration depend on; Enter then lets the parts pop up. Spin
/// hands the angle of the chosen slice to the controller, and when the wheel stops, it celebrates
/// that slice before it calls back. The next Show clears away what the celebration left.
/// </summary>
internal sealed class WheelView
{
    private const float CheerSeconds = 2.4f, FoxScale = 0.62f;

    /// <summary>
    /// Grows to the largest number of slices shown so far; slices that a smaller wheel does not
    /// need are hidden and kept for reuse.
    /// </summary>
    private readonly List<FortuneWheelItem> _spinItems = [];
    private readonly SceneObject _wheel, _disc, _rays, _fox, _sign, _treasure;
    private readonly WheelControllerV2 _controller;
    private readonly WheelSpinSfx _pin;
    private readonly WheelArt.BlackFilter _blackFilter = new();
    private readonly TutorialHost _host;
    private readonly Burst _gems = WheelArt.Gems(), _confetti;
    private readonly Label _praise;
    private readonly GemAmount _amount;
    private WheelModel? _model;
    private double _cheersUntil;

    public WheelView(WheelTheme theme)
    {
        Theme = theme;
        SceneObject lights = WheelArt.Lights().Out(out LightBlinkerV2 blinker);
        _controller = new WheelControllerV2(blinker);
        _pin = new WheelSpinSfx(_controller);
        _disc = new SceneObject("Disc") { Size = new Vector2(2 * WheelArt.Radius), Components = { new Image { RendersInBackground = true }, _controller } };
        _rays = Make.Rays(color: Look.Bright.WithAlpha(0x2C), count: 12, degreesPerSecond: 22).At(0, WheelArt.CenterY);
        _wheel = new SceneObject("Wheel").At(0, WheelArt.CenterY).With(
            _disc,
            new SceneObject("BlackFilter") { Size = _disc.Size }.With(_blackFilter),
            Make.Large(theme.Part("rim").Name),
            lights,
            Make.Drawing(theme.Part("hub")),
            WheelArt.Pin().With(_pin),
            Make.Sparkles(960, 960, 6));
        // The condition is read again later, so Celebrate makes the fox cheer just by moving
        // _cheersUntil ahead.
        _fox = TutorialHost.Build(() => Time.Game < _cheersUntil).Out(out _host);
        _fox.Pivot = new Vector2(0.5f, 0);
        Prize = WheelArt.Prize(out _praise, out _amount).At(0, -250);
        Object = new SceneObject("Show").With(
            _rays,
            Make.Large(theme.Part("stand").Name).At(0, -445),
            _wheel,
            _treasure = Make.Icon(theme.Treasure, 240).At(410, -478),
            _fox.At(-400, -590),
            _sign = WheelArt.Sign(theme).At(0, 594),
            new SceneObject("Gems").At(0, WheelArt.CenterY + 260).With(_gems),
            Prize,
            Make.Confetti(110).At(0, 200).Out(out _confetti));
    }

    public WheelTheme Theme { get; }
    public SceneObject Object { get; }

    /// <summary>The panel that shows the prize after a spin.</summary>
    public SceneObject Prize { get; }

    /// <summary>
    /// Needs a model, so Show must have run. An empty wheel counts as one slice of 360 degrees,
    /// which avoids dividing by zero.
    /// </summary>
    private float AngleInterval => 360f / Math.Max(1, _model!.Items.Count);

    /// <summary>Resets the wheel before a spin, and rebuilds its slices if they have changed.</summary>
    public void Show(WheelModel model, Func<int, Color> colorOf)
    {
        // Stops a celebration that is still running, as its sequence is registered for this view.
        // Otherwise it would go on scaling the parts that are reset below.
        Tween.Kill(this);
        _rays.Active = Prize.Active = _blackFilter.Object.Active = false;
        _wheel.Scale = Vector2.One;
        _host.Aim = 20;
        // The slices are costly to rebuild. As a consequence, changes made inside the same model
        // object are not picked up here.
        if (_model == model)
            return;
        _model = model;
        _pin.AngleInterval = AngleInterval;
        // A colour set on the item itself takes precedence over the one the wheel chooses for its
        // position.
        Color[] colors = [.. model.Items.Select((item, i) => item.Color ?? colorOf(i))];
        _disc.Require<Image>().Picture = WheelArt.Disc(colors);
        while (_spinItems.Count < colors.Length)
            _spinItems.Add(_disc.Add(FortuneWheelItem.Build()).Require<FortuneWheelItem>());
        foreach ((int i, FortuneWheelItem slice) in _spinItems.Index())
        {
            // Surplus slices are skipped, because SetArgs would look up an item beyond the end of
            // the list.
            slice.Object.Active = i < colors.Length;
            if (slice.Object.Active)
                slice.SetArgs(model, i, colors[i]);
        }
    }

    /// <summary>Lets the parts appear one by one, because rendering all their images in one frame would stutter.</summary>
    public void Enter(SceneObject controls)
    {
        PopIn(controls, 1, 0.04);
        // Slices follow each other by 0.025 seconds, so the eighth begins after 0.235.
        foreach ((int i, FortuneWheelItem slice) in _spinItems.Index())
            PopIn(slice.Object, 1, 0.06 + 0.025 * i);
        PopIn(_sign, 1, 0.1);
        PopIn(_treasure, 1, 0.2);
        PopIn(_fox, FoxScale, 0.28);
    }

    public void Spin(int index, Action stopped)
    {
        Sounds.Play(Sounds.WheelPush);
        // On computers without a graphics card, RendersInBackground turns off smoothing, so a turning wheel looks jagged.
        _disc.Require<Image>().RendersInBackground = false;
        _host.Aim = 45;
        // Aims at the middle of the slice: with 8 slices, index 2 gives 112.5 degrees. Slices are
        // laid out clockwise and a positive rotation turns the other way, which brings that middle
        // under the pin.
        _controller.Run(AngleInterval * (index + 0.5f), () =>
        {
            Celebrate(_spinItems[index]);
            stopped();
        });
    }

    private static void PopIn(SceneObject target, float scale, double delay)
    {
        // Completes an earlier animation before the scale is set to zero, so that two of them do
        // not work on the same scale.
        Tween.Kill(target, complete: true);
        target.Scale = Vector2.Zero;
        target.ScaleTo(scale, 0.28f).Ease(Ease.OutBack, 1.2f).Delay(delay);
    }

    private void Celebrate(FortuneWheelItem won)
    {
        // Equal prizes share the top rank: of 10, 50 and 50, either 50 counts as the top prize.
        bool isTopPrize = _model!.Items.TrueForAll(item => item.Reward!.Value <= won.Value);
        Sounds.Play(isTopPrize ? Sounds.BigWin : Sounds.Success);
        _praise.Text = Text(isTopPrize ? "FORTUNE_WHEEL.TOP_PRIZE" : "FORTUNE_WHEEL.WON");
        _cheersUntil = Time.Game + CheerSeconds;
        _host.Aim = 70;
        _blackFilter.Show(AngleInterval);
        _rays.Active = Prize.Active = true;
        // Both start at zero because the sequence below lets them grow; at full size they would be
        // visible too early.
        _rays.Scale = Prize.Scale = Vector2.Zero;
        bool isGems = won.Type == ProductType.Gem;
        _amount.ShowsGem = isGems;
        _amount.Sign = isGems ? "" : LocalizationUtils.Sign(won.Type) + " ";
        _amount.Amount = 0;
        won.Celebrate();
        if (isGems)
            _gems.Play();
        _confetti.Play();
        _fox.MoveYTo(_fox.Position.Y + 46, 0.2f).Ease(Ease.OutQuad).Loops(6, LoopMode.Yoyo);
        // The panel begins to grow after 0.35 seconds and the amount starts counting at the same
        // moment, so the number is not already running while the panel is hidden.
        new Sequence()
            .Insert(0, _wheel.PunchScale(new Vector2(0.035f), 0.4f, 4, 0.5f))
            .Insert(0, _rays.ScaleTo(1, 0.5f).Ease(Ease.OutCubic))
            .Insert(0.35, Prize.ScaleTo(1, 0.4f).Ease(Ease.OutBack))
            .Insert(0.35, () => _amount.CountTo(won.Value, 0.8f))
            .For(this);
    }
}
