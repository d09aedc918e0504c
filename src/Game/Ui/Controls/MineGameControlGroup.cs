// The panel of the games with cells: while a round runs, the play button gives way to one that takes what was won so far.
using System.Globalization;
using Orvel.Ui.Stating;
using Orvel.Ui.Widgets;

namespace Orvel.Ui.Controls;

public class MineGameControlGroup : GameControlGroup
{
    private StateBy<PayoutState> _payoutState = [];
    private Label _payoutAmountText = null!, _payoutAmountTextDisabled = null!, _gemCountText = null!, _mineCountText = null!;

    public enum PayoutState { NotPlaying = 0, Ready = 1, Awaiting = 2 }

    /// <summary>The ladder of multipliers over the bet.</summary>
    public HitController HitController { get; private set; } = null!;

    /// <summary>How many keys were found, for the games that have them: they show the icon's object.</summary>
    public Label KeyCountText { get; private set; } = null!;

    public SceneObject KeyIconTransform { get; private set; } = null!;

    protected internal override float HeadHeight => 124;

    /// <summary>The player takes the win.</summary>
    public Action? PayoutClicked { get; set; }

    /// <summary>Without a multiplier the amount stays as it is.</summary>
    public void UpdatePayoutButton(bool gameInProgress, bool canPayout, float? multiplier = null)
    {
        _payoutState.State = !gameInProgress ? PayoutState.NotPlaying : canPayout ? PayoutState.Ready : PayoutState.Awaiting;
        if (multiplier is not { } factor)
            return;
        long amount = canPayout ? Gems.WinRounded(RoundBet, factor) : 0;
        _payoutAmountText.Text = _payoutAmountTextDisabled.Text =
            LocalizationUtils.GetLocalizedString("MINE.TAKE", LocalizationUtils.Gem + amount.ToString(CultureInfo.InvariantCulture));
    }

    public void UpdateBoardInfo(int gemCount, int bombCount)
    {
        _gemCountText.Text = gemCount.ToString(CultureInfo.InvariantCulture);
        _mineCountText.Text = bombCount.ToString(CultureInfo.InvariantCulture);
    }

    protected internal override void Dress(SceneObject panel, SceneObject playButton)
    {
        SceneObject ready = Payout(playButton, Look.Gold, out _payoutAmountText), awaiting = Payout(playButton, Look.Gold, out _payoutAmountTextDisabled);
        ready.Require<Button>().Clicked = () => PayoutClicked?.Invoke();
        awaiting.Require<Button>().Interactable = false;
        KeyIconTransform = Count("key", -284, out Label keys);
        KeyIconTransform.Active = false;
        KeyCountText = keys;
        SceneObject ladder = HitController.Build(panel.Size.X - 64).Top(26).Out(out HitController hits);
        HitController = hits;
        panel.With(ready, awaiting, ladder, KeyIconTransform, Count("gem", -150, out _gemCountText), Count("bomb", -16, out _mineCountText));
        _payoutState = new() { { PayoutState.NotPlaying, playButton }, { PayoutState.Ready, ready }, { PayoutState.Awaiting, awaiting } };
        _payoutState.State = PayoutState.NotPlaying;
    }

    private static SceneObject Payout(SceneObject playButton, ButtonLook look, out Label text)
    {
        SceneObject button = Make.Button(" ", look, null, playButton.Width, playButton.Height).Named("Payout").Out(out text);
        (button.Anchor, button.Position) = (playButton.AnchorMin, playButton.Position);
        return button;
    }

    // At the upper right of the panel, beside the caption of the bets.
    private SceneObject Count(string icon, float right, out Label text) =>
        new SceneObject(icon + " count") { Size = new Vector2(120, 48) }.Pin(1, 1, right - 60, -46 - HeadHeight)
            .With(Make.Icon(icon, 44).Left(0), Make.Text("0", 36, null, 800, Align.Left).Stretch(54).Out(out text));
}
