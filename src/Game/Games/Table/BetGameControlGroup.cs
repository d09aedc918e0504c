// The panel of a table: the row of chips, the sum of the bets, undo and play.
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;

namespace Orvel.Games.Table;

public class BetGameControlGroup : GameControlGroup
{
    private const float UndoWidth = 176, Gap = 24, Height = 136;

    private Label _total = null!;

    public SceneObject PlayButton { get; private set; } = null!;
    public Button UndoButton { get; private set; } = null!;

    /// <summary>Usable only while bets are open, besides the chips.</summary>
    public List<SceneObject> BetCanvasGroups { get; } = [];

    public CarouselBetController Carousel => (CarouselBetController)BetController;

    /// <summary>A chip lies on the table. Without one the button is grey, but answers with a hint.</summary>
    public bool IsPlayActive { get; private set; }

    /// <summary>The whole panel, for <c>GameScreen.Build</c>.</summary>
    /// <param name="firstSpot">Where the hand points when the player does nothing and has no bet on the table.</param>
    public SceneObject Build(SceneObject firstSpot)
    {
        SceneObject panel = ControlPanel.Build(this, risks: null, boards: null, buildBets: CarouselBetController.Build, buildPlay: BuildPlayRow);
        ClickAssistProvider = new MainMenuClickAssistProvider(PlayButton, () => IsPlayActive ? null : firstSpot);
        return panel;
    }

    public void UpdateButtons(bool hasBet, bool isBetting)
    {
        IsPlayActive = hasBet;
        UndoButton.Interactable = hasBet && isBetting;
        ShowPlay(PlayButton, hasBet, isBetting);
        BetCanvasGroups.ForEach(panel => panel.Interactable = isBetting);
    }

    public static void ShowPlay(SceneObject button, bool hasBet, bool isBetting)
    {
        button.Require<ButtonFace>().Look = hasBet ? Look.Green : Look.Disabled;
        button.Require<Button>().Interactable = isBetting;
        button.Find<Shine>()!.Object.Child("Shine")?.Active = hasBet;
    }

    public void ShowTotal(long total) =>
        _total.Text = total > 0 ? Text("TABLE.TOTAL", $"{LocalizationUtils.Gem} {StringUtils.ToDotNumber(total)}") : "";

    /// <summary>The chosen chip flies to a stack.</summary>
    public void PlayBetChipAnimation(ChipStack stack)
    {
        if (Carousel.SelectedChip is { } chip)
            stack.FlyIn(chip);
    }

    public void PlayUndoChipAnimation(ChipStack stack, long amount)
    {
        if (Carousel.Bets.ToList().IndexOf(amount) is >= 0 and var index)
            stack.FlyOut(Carousel.Items[index].Require<BetCarouselItem>());
    }

    /// <summary>Undo at the left of play. A game with more buttons builds it narrower, or adds a row.</summary>
    protected virtual SceneObject BuildPlayRow(float width)
    {
        SceneObject undo = Make.IconButton("Table/undo", Look.Violet, width: UndoWidth, height: Height).Named("Undo").Left(0);
        (UndoButton, PlayButton) = (undo.Require<Button>(), ControlPanel.PlayButton(Look.Green, width - UndoWidth - Gap).Right(0));
        return new SceneObject("PlayRow") { Size = new Vector2(width, Height) }.With(undo, PlayButton);
    }

    protected internal override void Dress(SceneObject panel, SceneObject playButton) =>
        panel.Add(Make.Text("", 36, weight: 800, align: Align.Right).Named("Total").Pin(1, 1, -38, -HeadHeight - 48).Out(out _total));
}
