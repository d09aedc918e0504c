// Control panel of the multi-bet tables: the chip row, the total bet, undo and play.
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;

namespace Orvel.Games.Table;

public class BetGameControlGroup : GameControlGroup
{
    private const float UndoWidth = 176;
    private const float Gap = 24;
    private const float Height = 136;

    private Label _total = null!;

    public SceneObject PlayButton { get; private set; } = null!;
    public Button UndoButton { get; private set; } = null!;

    /// <summary>Extra controls that a game adds to the panel. <see cref="UpdateButtons"/> disables them while betting is closed.</summary>
    public List<SceneObject> BetCanvasGroups { get; } = [];

    public CarouselBetController Carousel => (CarouselBetController)BetController;

    /// <summary>True if there is a chip on the table. Only then does the play button look enabled.</summary>
    public bool IsPlayActive { get; private set; }

    /// <summary>Builds the whole control panel.</summary>
    /// <param name="firstSpot">Spot to hint at while no chip is placed.</param>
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

    /// <summary>Flies the selected chip to a stack.</summary>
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

    /// <summary>Builds the row with undo and play; override it to add buttons.</summary>
    protected virtual SceneObject BuildPlayRow(float width)
    {
        SceneObject undo = Make.IconButton("Table/undo", Look.Violet, width: UndoWidth, height: Height).Named("Undo").Left(0);
        UndoButton = undo.Require<Button>();
        PlayButton = ControlPanel.PlayButton(Look.Green, width - UndoWidth - Gap).Right(0);
        return new SceneObject("PlayRow") { Size = new Vector2(width, Height) }.With(undo, PlayButton);
    }

    protected internal override void Customize(SceneObject panel, SceneObject playButton) =>
        panel.Add(Make.Text("", 36, weight: 800, align: Align.Right).Named("Total").Pin(1, 1, -38, -HeadHeight - 48).Out(out _total));
}
