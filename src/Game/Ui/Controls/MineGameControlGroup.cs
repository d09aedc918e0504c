// Controls of the games in which the player opens cells one by one.
using System.Globalization;
using Orvel.Ui.Stating;
using Orvel.Ui.Widgets;

namespace Orvel.Ui.Controls;

/// <summary>
/// Swaps the play button for a payout button while a round runs. Customize lays two gold payout
/// buttons over the play button, one clickable and one disabled, and registers the three with a
/// state switch. UpdatePayoutButton then picks the state from its two flags and writes the same
/// amount on both payout buttons, so Customize has to run first.
/// </summary>
public class MineGameControlGroup : GameControlGroup
{
    private StateBy<PayoutState> _payoutState = [];
    private Label _payoutAmountText = null!, _payoutAmountTextDisabled = null!;
    private SceneObject _disabledButton = null!;

    public enum PayoutState { NotPlaying = 0, Ready = 1, Awaiting = 2 }

    /// <summary>True shows the next multipliers above the bet selector.</summary>
    public bool HasMultiplierRow { get; init; } = true;

    public HitController? HitController { get; private set; }

    public Label? GemCountText { get; init; }

    public Label? MineCountText { get; init; }

    protected internal override float HeadHeight => HasMultiplierRow ? 106 : 0;

    /// <summary>
    /// Read at the moment of the click, so it can be set or replaced after Customize.
    /// </summary>
    public Action? PayoutClicked { get; set; }

    /// <summary>If <paramref name="multiplier"/> is null, the button keeps the amount that it shows.</summary>
    public virtual void UpdatePayoutButton(bool gameInProgress, bool canPayout, float? multiplier = null)
    {
        PayoutState previous = _payoutState.State;
        _payoutState.State = (gameInProgress, canPayout) switch
        {
            (false, _) => PayoutState.NotPlaying,
            (true, true) => PayoutState.Ready,
            (true, false) => PayoutState.Awaiting,
        };
        // Dims only on the step from Ready to Awaiting; repeated calls while awaiting don't
        // restart the fade.
        if (_payoutState.State == PayoutState.Awaiting && previous == PayoutState.Ready)
            DimDisabledButton();
        if (multiplier is not { } factor)
            return;
        // Without a possible payout the amount is 0, whatever the factor. So going from Ready to
        // (true, false, 2) starts the dimming and then undoes it below, while (true, false) with
        // no multiplier returns earlier and leaves the old amount dimmed.
        long amount = canPayout ? Gems.WinRounded(ShownBet, factor) : 0;
        _disabledButton.Require<ButtonFace>().KeepsColorWhenDisabled = amount > 0;
        if (amount == 0)
            UndimDisabledButton();
        _payoutAmountText.Text = _payoutAmountTextDisabled.Text =
            Text("MINE.TAKE", LocalizationUtils.Gem + amount.ToString(CultureInfo.InvariantCulture));
    }

    public void UpdateBoardInfo(int gemCount, int bombCount)
    {
        GemCountText?.Text = gemCount.ToString(CultureInfo.InvariantCulture);
        MineCountText?.Text = bombCount.ToString(CultureInfo.InvariantCulture);
    }

    protected internal override void Customize(SceneObject panel, SceneObject playButton)
    {
        SceneObject ready = BuildPayoutButton(playButton, Look.Gold, out _payoutAmountText);
        SceneObject awaiting = BuildPayoutButton(playButton, Look.Gold, out _payoutAmountTextDisabled);
        _disabledButton = awaiting;
        ready.Require<Button>().Clicked = () => PayoutClicked?.Invoke();
        awaiting.Require<Button>().Interactable = false;
        panel.With(ready, awaiting);
        // Without the row, HitController stays null and HeadHeight reserves no space for it.
        if (HasMultiplierRow)
            HitController = panel.Add(HitController.Build(panel.Size.X - 64).Top(18)).Require<HitController>();
        _payoutState = new() { { PayoutState.NotPlaying, playButton }, { PayoutState.Ready, ready }, { PayoutState.Awaiting, awaiting } };
        _payoutState.State = PayoutState.NotPlaying;
    }

    // The disabled payout button replaces the enabled one: fade it from full opacity, so that the change isn't abrupt.
    private void DimDisabledButton()
    {
        _disabledButton.Alpha = 1;
        // Fades to 0.4 within 0.3 seconds and sets Cached, which UndimDisabledButton has to clear
        // again.
        _disabledButton.DimUnlessUsable(false);
    }

    // Without a win, the disabled payout button is already grey; only a gold one needs dimming.
    private void UndimDisabledButton()
    {
        // Stop the fade before setting the opacity, or it would go on lowering it.
        Tween.Kill(_disabledButton);
        _disabledButton.Alpha = 1;
        _disabledButton.Cached = false;
    }

    private static SceneObject BuildPayoutButton(SceneObject playButton, ButtonLook look, out Label text)
    {
        // Takes size, anchor and position from the play button, so that switching states doesn't
        // move the button. The blank text lasts until the first call with a multiplier.
        SceneObject button = Make.Button(" ", look, width: playButton.Width, height: playButton.Height).Named("Payout").Out(out text);
        button.Anchor = playButton.AnchorMin;
        button.Position = playButton.Position;
        return button;
    }
}
