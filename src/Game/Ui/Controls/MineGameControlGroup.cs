// The panel of the games with cells: while a round runs, the play button gives way to one that takes what was won so far.
using System.Globalization;
using Orvel.Ui.Stating;
using Orvel.Ui.Widgets;

namespace Orvel.Ui.Controls;

public class MineGameControlGroup : GameControlGroup
{
    private StateBy<PayoutState> _payoutState = [];
    private Label _payoutAmountText = null!, _payoutAmountTextDisabled = null!;
    private SceneObject _awaiting = null!;

    public enum PayoutState { NotPlaying = 0, Ready = 1, Awaiting = 2 }

    /// <summary>The ladder of multipliers stands over the bet.</summary>
    public bool HasLadder { get; init; } = true;

    public HitController? HitController { get; private set; }

    /// <summary>Where a game that counts them shows the gems that are left, and the mines.</summary>
    public Label? GemCountText { get; init; }

    public Label? MineCountText { get; init; }

    protected internal override float HeadHeight => HasLadder ? 106 : 0;

    /// <summary>The player takes the win.</summary>
    public Action? PayoutClicked { get; set; }

    /// <summary>Without a multiplier the amount stays as it is.</summary>
    public virtual void UpdatePayoutButton(bool gameInProgress, bool canPayout, float? multiplier = null)
    {
        PayoutState before = _payoutState.State;
        _payoutState.State = !gameInProgress ? PayoutState.NotPlaying : canPayout ? PayoutState.Ready : PayoutState.Awaiting;
        if (_payoutState.State == PayoutState.Awaiting && before == PayoutState.Ready)
            DimAwaiting();
        if (multiplier is not { } factor)
            return;
        long amount = canPayout ? Gems.WinRounded(RoundBet, factor) : 0;
        _awaiting.Require<ButtonFace>().KeepsColorDisabled = amount > 0;
        if (amount == 0)
            UndimAwaiting();
        _payoutAmountText.Text = _payoutAmountTextDisabled.Text =
            Text("MINE.TAKE", LocalizationUtils.Gem + amount.ToString(CultureInfo.InvariantCulture));
    }

    public void UpdateBoardInfo(int gemCount, int bombCount)
    {
        GemCountText?.Text = gemCount.ToString(CultureInfo.InvariantCulture);
        MineCountText?.Text = bombCount.ToString(CultureInfo.InvariantCulture);
    }

    protected internal override void Dress(SceneObject panel, SceneObject playButton)
    {
        SceneObject ready = Payout(playButton, Look.Gold, out _payoutAmountText);
        SceneObject awaiting = Payout(playButton, Look.Gold, out _payoutAmountTextDisabled);
        _awaiting = awaiting;
        ready.Require<Button>().Clicked = () => PayoutClicked?.Invoke();
        awaiting.Require<Button>().Interactable = false;
        panel.With(ready, awaiting);
        if (HasLadder)
            HitController = panel.Add(HitController.Build(panel.Size.X - 64).Top(18)).Require<HitController>();
        _payoutState = new() { { PayoutState.NotPlaying, playButton }, { PayoutState.Ready, ready }, { PayoutState.Awaiting, awaiting } };
        _payoutState.State = PayoutState.NotPlaying;
    }

    // What was won stays gold, and what was taken too.
    private void DimAwaiting()
    {
        _awaiting.Alpha = 1;
        _awaiting.FadeAsUsable(false);
    }

    // Where there is nothing to take, its grey says enough, in the first round as in the next.
    private void UndimAwaiting()
    {
        Tween.Kill(_awaiting);
        (_awaiting.Alpha, _awaiting.Cached) = (1, false);
    }

    private static SceneObject Payout(SceneObject playButton, ButtonLook look, out Label text)
    {
        SceneObject button = Make.Button(" ", look, width: playButton.Width, height: playButton.Height).Named("Payout").Out(out text);
        (button.Anchor, button.Position) = (playButton.AnchorMin, playButton.Position);
        return button;
    }
}
