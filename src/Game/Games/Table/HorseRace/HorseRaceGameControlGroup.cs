// Control panel of Horse Race, which slides away during the race.
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;

namespace Orvel.Games.Table.HorseRace;

public sealed class HorseRaceGameControlGroup : GameControlGroup
{
    private readonly SlidingPanel _slide = new();
    private Label _total = null!;

    /// <summary>Ready: a chip is placed and the race can start. Run: anything else, despite its name.</summary>
    public enum ButtonStates { Ready = 0, Run = 1 }

    public ButtonStates PlayButtonState { get; private set; } = ButtonStates.Run;
    public bool IsPlayButtonReady => PlayButtonState == ButtonStates.Ready;

    public Button PlayButton { get; private set; } = null!;

    public CarouselBetController Carousel => (CarouselBetController)BetController;

    public void Show(long totalBet, bool isBetting)
    {
        PlayButtonState = isBetting && totalBet > 0 ? ButtonStates.Ready : ButtonStates.Run;
        BetGameControlGroup.ShowPlay(PlayButton.Object, totalBet > 0, isBetting);
        _slide.SetHidden(!isBetting);
        _total.Text = totalBet > 0 ? Text("TABLE.TOTAL", $"{LocalizationUtils.Gem} {StringUtils.ToDotNumber(totalBet)}") : "";
    }

    protected internal override void Customize(SceneObject panel, SceneObject playButton)
    {
        PlayButton = playButton.Require<Button>();
        panel.With(_slide).Add(Make.Text("", 36, weight: 800, align: Align.Right).Named("Total").Pin(1, 1, -38, -48).Out(out _total));
    }
}
