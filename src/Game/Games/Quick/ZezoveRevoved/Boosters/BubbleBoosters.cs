// Popups and buttons of Zezove Revoved's two boosters: the golden pin and the growing bubble.
using Orvel.App.Models;
using Orvel.Meta.Boosters;
using Orvel.Play;
using Orvel.Play.Popups;
using Orvel.Services.Ads;
using Orvel.Ui;

namespace Orvel.Games.Quick.ZezoveRevoved;

/// <summary>
/// Builds the popups and buttons of both boosters. Register supplies the popups and their timed
/// offers, and BuildButtons makes the buttons for a given machine. The golden pin runs on time, so
/// its button counts down from the account's remaining milliseconds. The growing bubble lasts as
/// long as its bubbles, so its button asks the machine for its state and follows
/// GrowingBubbleStateChanged instead.
/// </summary>
internal static class BubbleBoosters
{
    private static readonly Color s_pin = new(0xFF14A9D8), s_growing = new(0xFFE8559F);

    public static void Register()
    {
        // The popup is built inside a function, not here. For the growing bubble this matters:
        // Stages needs the game's model, which is read only when that function runs.
        MenuTemplates.Add(MenuType.GoldenPin, static () => BoosterPopup.Build(
            new GoldenPinMenu(), "ZEZOVE_REVOVED.GOLDEN_PIN.TITLE", AdPlaces.golden_pin_rewarded, s_pin,
            Floating("X2", ReefArt.Pink, 0.75f, -280, 110),
            Floating(BubbleRules.Format(1.5f), ReefArt.Mint, 0.65f, 280, -130),
            Floating("X5", ReefArt.Lilac, 1.7f, -50, -45),
            BoosterPopup.Floating(new SceneObject("Stab").At(150, 95).With(new SceneObject("Pin") { Rotation = 125 }.With(ReefArt.Part("pin", 1.35f))))));
        TimedOffers.Add<GoldenPinModel>(AutoLBReason.GoldenPin, MenuType.GoldenPin);
        MenuTemplates.Add(MenuType.GrowingBubble, static () => BoosterPopup.Build(
            new GrowingBubbleMenu(), "ZEZOVE_REVOVED.GROWING_BUBBLE.TITLE", AdPlaces.growing_bubble_rewarded, s_growing, Stages()));
        TimedOffers.Add<GrowingBubbleFeatureModel>(AutoLBReason.GrowingBubble, MenuType.GrowingBubble);
    }

    public static SceneObject[] BuildButtons(BubbleMachine machine)
    {
        // The button's component drives these digits, while the digits themselves are added to the
        // button's "Button" child below.
        SceneObject digits = CountdownDigitAnimator.Build(76).Out(out CountdownDigitAnimator animator);
        SceneObject pin = BoosterButton.Build(new GoldenPinButton(animator), "ZezoveRevoved/pin-icon", s_pin);
        pin.Child("Button")!.Add(digits.At(0, 8));
        return [pin, BoosterButton.Build(new GrowingBubbleButton(machine), "ZezoveRevoved/growing-icon", s_growing)];
    }

    // Pictures for the popup that offers the growing bubble: its first three sizes, with their multipliers.
    private static SceneObject[] Stages()
    {
        var model = (BubbleModel)GameConfigs.Instance.MachineModel!;
        (float Scale, float X, float Y)[] places = [(0.7f, -295, -120), (1.15f, -130, -55), (1.9f, 175, 20)];
        // Taken from the first board of the first risk and segment, whichever board the player has
        // selected.
        List<BubbleKind> stages = model.GetStages(model.Segments[0].ModelsByRisk[0].Boards[0]);
        // Zip stops at the shorter list, so a board with two stages gives two pictures.
        return [.. places.Zip(stages, static (place, stage) => Floating(stage.Name, stage.Color, place.Scale, place.X, place.Y))];
    }

    private static SceneObject Floating(string text, Color color, float scale, float x, float y) =>
        BoosterPopup.Floating(ReefArt.Sample(text, color, scale).At(x, y));
}

public sealed class GoldenPinMenu : BaseTimedFeatureMenu<GoldenPinModel, GoldenPinEarnedEvent>
{
    public override MenuType MenuType => MenuType.GoldenPin;
    protected override GoldenPinModel Config => Configs.GoldenPinModel;
    protected override string DescriptionKey => "ZEZOVE_REVOVED.GOLDEN_PIN.INFO";
}

public sealed class GrowingBubbleMenu : BaseTimedFeatureMenu<GrowingBubbleFeatureModel, GrowingBubbleEarnedEvent>
{
    public override MenuType MenuType => MenuType.GrowingBubble;
    protected override GrowingBubbleFeatureModel Config => Configs.GrowingBubbleModel;
    protected override string DescriptionKey => "ZEZOVE_REVOVED.GROWING_BUBBLE.DESCRIPTION";
}

/// <summary>Button of the golden pin booster, with a countdown while it is active.</summary>
public sealed class GoldenPinButton(CountdownDigitAnimator digitAnimator) : BaseTimedFeatureButton<GoldenPinModel, GoldenPinEarnedEvent>
{
    /// <summary>
    /// -1 means that no countdown is shown, so OnUpdate has nothing to do until one starts.
    /// </summary>
    private int _lastShownSecond = -1;

    public override MenuType TargetMenu => MenuType.GoldenPin;
    protected override GoldenPinModel Config => Configs.GoldenPinModel;
    protected override long LastUsageTime => Account.GetUsage(Config).LastUsageTime;
    protected override string LastUsageTimeDataKey => Config.Key;

    // Update the booster's countdown here, because the base class's timer sometimes skips a second.
    protected override void OnUpdate()
    {
        long left = Timer.IsRunning ? Account.GetUsage(Config).ActiveRemainingMs : 0;
        // Subtracting 1 makes whole seconds belong to the second that is about to pass: 5000 and
        // 4001 ms give 4, 4000 gives 3, and 1 gives 0. The last second thus shows 0, and -1 is
        // left for the end.
        int second = left > 0 ? (int)((left - 1) / 1000) : -1;
        if (second == _lastShownSecond)
            return;
        // Must be stored before OnTimeElapsed is called below, which calculates the bar from it.
        _lastShownSecond = second;
        if (second >= 0)
            digitAnimator.Show(second);
        else
            digitAnimator.ResetVisuals();
        // Dims the icon behind the digits, and restores it when they are gone.
        Container.Child("Icon")!.Alpha = second >= 0 ? 0.3f : 1;
        if (Timer.IsRunning)
            OnTimeElapsed(Timer);
    }

    protected override void OnTimeElapsed(Timer timer)
    {
        // The base class goes first, because the text and bar set below must replace its own.
        base.OnTimeElapsed(timer);
        // Without an active booster, what the base class has shown stays.
        if (_lastShownSecond < 0)
            return;
        TimerText.Text = Text("ZEZOVE_REVOVED.ACTIVE");
        // Adds the 1 that OnUpdate took off, so the bar starts full: for a duration of 10 seconds,
        // second 9 gives 1 and second 4 gives 0.5.
        Cooldown?.Value = (_lastShownSecond + 1) * 1000f / Config.DurationMs;
    }
}

/// <summary>Shows no countdown, because the booster lasts until its bubbles are gone.</summary>
public sealed class GrowingBubbleButton(BubbleMachine machine) : BaseTimedFeatureButton<GrowingBubbleFeatureModel, GrowingBubbleEarnedEvent>
{
    public override MenuType TargetMenu => MenuType.GrowingBubble;
    protected override GrowingBubbleFeatureModel Config => Configs.GrowingBubbleModel;
    /// <summary>
    /// Hides the offer on boards whose configuration has no growing bubbles.
    /// </summary>
    protected override bool IsFeatureEnabled => base.IsFeatureEnabled && machine.IsGrowingBubbleConfigured;
    protected override long LastUsageTime => Account.GetUsage(Config).LastUsageTime;
    protected override string LastUsageTimeDataKey => Config.Key;

    public override void OnClick()
    {
        // A click does nothing while growing bubbles are still on the board.
        if (!machine.HasActiveGrowingBubble)
            base.OnClick();
    }

    protected override void OnActivated()
    {
        // Paired with the removal in OnDeactivated; without it, each activation would add another
        // handler.
        machine.GrowingBubbleStateChanged += OnGrowingBubbleStateChanged;
        // The board may have changed to one without growing bubbles.
        ListenWhileActive<MachineReadyEvent>(_ => UpdateVisibility());
        base.OnActivated();
    }

    protected override void OnDeactivated()
    {
        machine.GrowingBubbleStateChanged -= OnGrowingBubbleStateChanged;
        base.OnDeactivated();
    }

    // Wait until the menu has added the growing bubbles; only then can this button show them as active.
    protected override void OnFeatureEarned(GrowingBubbleEarnedEvent earned) => Frame.Post(UpdateVisibility);

    /// <summary>
    /// Has two cases: without active bubbles the base class decides what to show, and with them the
    /// button is forced into the running state.
    /// </summary>
    protected override void UpdateVisibility()
    {
        if (!machine.HasActiveGrowingBubble)
        {
            // A running countdown would keep the button on a board that has no growing bubbles.
            if (!machine.IsGrowingBubbleConfigured)
                Timer.Stop();
            base.UpdateVisibility();
            return;
        }
        // The bubbles, not the clock, decide when this state ends, so the timer mustn't go on
        // updating the button.
        Timer.Stop();
        ConfigureLayout(true);
        SetState(TimedFeatureState.Running);
        TimerText.Text = Text("ZEZOVE_REVOVED.ACTIVE");
        // Stays full, because there is no remaining time to measure.
        Cooldown?.Value = 1;
    }

    /// <summary>
    /// The argument isn't needed: UpdateVisibility asks the machine for the current state.
    /// </summary>
    private void OnGrowingBubbleStateChanged(bool isActive) => UpdateVisibility();
}
