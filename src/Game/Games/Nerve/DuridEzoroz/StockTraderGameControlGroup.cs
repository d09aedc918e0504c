// The panel of Durid Ezoroz: play and take stand side by side, so that a double click never sells.
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Games.Nerve.DuridEzoroz;

public sealed class StockTraderGameControlGroup : GameControlGroup
{
    private const float Height = 136, PlayWidth = 370, Gap = 24;

    private Button _play = null!, _payout = null!;
    private Label _payoutRewardText = null!;
    private long? _shownReward;

    public required StockTraderHistoryController HistoryController { get; init; }

    /// <summary>It grows while a chart runs.</summary>
    public required ChartScreen Screen { get; init; }

    public SceneObject BuildButtons(float width, Action payout)
    {
        SceneObject play = Make.Button(LocalizationUtils.GetLocalizedString("CONTROLS.PLAY"), Look.Green, null, PlayWidth, Height).Named("Play").Out(out _play);
        play.Calls(static screen => screen.OnPlayButtonClick(false)).Require<ButtonFace>().Face.Add(new Shine(_play));
        SceneObject take = Make.Button(" ", Look.Gold, payout, width - PlayWidth - Gap, Height).Named("Payout").Out(out _payout).Out(out _payoutRewardText);
        return new SceneObject("Buttons") { Size = new Vector2(width, Height) }.With(take.Left(0), play.Right(0));
    }

    public void SetInGameControls(bool inGame, bool payoutInteractable, long reward)
    {
        Screen.IsLarge = inGame;
        (_play.Interactable, _payout.Interactable) = (!inGame, payoutInteractable);
        long shown = inGame ? reward : -1;
        if (shown == _shownReward)
            return;
        _shownReward = shown;
        _payoutRewardText.Text = LocalizationUtils.GetLocalizedString("MINE.TAKE", inGame ? LocalizationUtils.Gem + NumberUtils.ToAbbreviatedValue(reward) : "").TrimEnd();
    }
}
