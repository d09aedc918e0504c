// Blackjack's control panel: the bet slider between rounds, the action buttons during one.
using Orvel.Services.Ads;
using Orvel.Ui.Controls;

namespace Orvel.Games.Cards.Blackjack;

/// <summary>
/// Connects the bet slider and the action buttons to the game. Customize has to run first, since it
/// creates the buttons and labels that the other methods change. Between rounds StoreSliderBet
/// copies the slider's amount to the selected slot of the BetSelectionGroup, which holds the bets.
/// During a round the menu sets which actions are possible, and clicks leave through ActionClicked;
/// the swap takes the same way out, but only after its video has been watched.
/// </summary>
public sealed class BlackjackGameControlGroup(BetSelectionGroup betSelectionGroup) : GameControlGroup
{
    private const float Padding = 32;
    private const float BigWidth = 472, BigHeight = 148;
    private const float SmallWidth = 306, SmallHeight = 132;
    private const float SmallRow = 228;

    /// <summary>
    /// Filled by Bind. Swap has no entry, because its video button raises the action; use
    /// SwapButton for it.
    /// </summary>
    private readonly Dictionary<BlackjackAction, Button> _buttons = [];
    /// <summary>
    /// The order matters: index 0 is the double's price, which SetActionStates dims, and index 1
    /// the split's.
    /// </summary>
    private readonly List<Label> _prices = [];
    private SceneObject _actionsGroup = null!;
    private Label _betCaption = null!;

    public event Action<BlackjackAction>? ActionClicked;

    public SceneObject PlayButton { get; private set; } = null!;
    public BaseRewardedVideoBtn SwapButton { get; private set; } = null!;
    /// <summary>
    /// Searches the panel on each read and builds a new list, so keep the result instead of reading
    /// it in a loop.
    /// </summary>
    public IReadOnlyList<SceneObject> ActionButtons => [.. _actionsGroup.FindAll<Button>().Select(static button => button.Object)];
    public BetSelectionGroup BetSelection => betSelectionGroup;
    public BetSlot SelectedSlot => betSelectionGroup.SelectedSlot;

    public void InitBetSelection() => betSelectionGroup.Init();

    public long GetBet(BetSlot slot) => betSelectionGroup.GetBet(slot);

    public List<long> GetSideBetOptions(BetSlot slot) => betSelectionGroup.GetBetOptions(slot);

    /// <summary>
    /// Switches the panel between betting and playing. The action buttons start a round disabled
    /// and stay so until SetActionStates enables them for the player's turn.
    /// </summary>
    public void SetHudState(bool awaiting)
    {
        PlayButton.Active = BetController.Root.Active = betSelectionGroup.Object.Active = awaiting;
        SetActionsState(visible: !awaiting, interactable: false);
    }

    /// <summary>Shows or hides the action buttons; `interactable` false disables them, true leaves them as they are.</summary>
    public void SetActionsState(bool visible, bool interactable)
    {
        _actionsGroup.Active = visible;
        // Hiding disables the buttons too, so those of the last hand can't show up enabled in the
        // next round.
        if (!visible || !interactable)
            SetActionStates(canHit: false, canStand: false, canDoubleDown: false, canSplit: false, canSwap: false);
    }

    public void SetActionStates(bool canHit, bool canStand, bool canDoubleDown, bool canSplit, bool canSwap)
    {
        _buttons[BlackjackAction.Hit].Interactable = canHit;
        _buttons[BlackjackAction.Stand].Interactable = canStand;
        _buttons[BlackjackAction.DoubleDown].Interactable = canDoubleDown;
        // The price is a separate label, so it is dimmed by hand along with the disabled button.
        // The split's price needs no such step, because that button is hidden when it isn't
        // possible.
        _prices[0].Object.Alpha = canDoubleDown ? 1 : 0.4f;
        Offer(_buttons[BlackjackAction.Split].Object, canSplit);
        Offer(SwapButton.Object, canSwap);
        // Ends the lock that the menu sets when an action is clicked. Without this the buttons
        // would stay blocked for the next decision.
        SetActionsLocked(false);
    }

    /// <summary>Blocks all action buttons while an action is carried out.</summary>
    public void SetActionsLocked(bool locked) => _actionsGroup.Interactable = !locked;

    /// <summary>Shows the price of a double or a split on their buttons.</summary>
    public void ShowExtraBet(long amount) => _prices.ForEach(price => price.Text = BlackjackArt.Amount(amount));

    /// <summary>Applies the slider's bet to the selected bet spot: the main bet or a side bet.</summary>
    public void StoreSliderBet()
    {
        // Writes to whichever slot is selected now, so change the selection and the slider's
        // amounts before calling this.
        betSelectionGroup.SetBet(SelectedSlot, BetController.CurrentBet);
        _betCaption.Text = SelectedSlot == BetSlot.Main
            ? Text("CONTROLS.BET")
            : Text("BLACKJACK.SIDE_BET", BlackjackArt.NameOf(SelectedSlot));
        // A side bet must not change these prices: doubling and splitting cost as much as the
        // hand's own bet.
        if (SelectedSlot == BetSlot.Main)
            ShowExtraBet(BetController.CurrentBet);
    }

    protected internal override void Customize(SceneObject panel, SceneObject playButton)
    {
        PlayButton = playButton;
        playButton.Require<ButtonFace>().Text = Text("BLACKJACK.DEAL");
        // Takes the last child of the slider's root as its caption; a child added after it would
        // break this lookup.
        _betCaption = BetController.Root.Children[^1].Require<Label>();

        SceneObject loading = Make.Spinner(80).At(0, 0);
        SceneObject swap = SmallButton("Swap", Look.Gold, out Label swapNote);
        loading.Active = false;
        swapNote.Text = Text("BLACKJACK.SWAP_NOTE");
        // The video button raises Swap on completion, so a video that isn't finished causes no
        // action. From there the swap is handled like the other actions.
        SwapButton = swap.With(Make.Icon("video-badge", 64).Pin(1, 1, -26, -6), loading).Add(new BaseRewardedVideoBtn
        {
            AdPlace = AdPlaces.swap_card_rewarded,
            LoadingObj = loading,
            VideoCompleted = _ => ActionClicked?.Invoke(BlackjackAction.Swap),
        });
        SceneObject doubleDown = SmallButton("Double", Look.Accent(new(0xFF1C9BF0)), out Label doublePrice);
        SceneObject split = SmallButton("Split", Look.Violet, out Label splitPrice);
        _prices.AddRange(doublePrice, splitPrice);

        // Half the width plus 12 leaves 24 between the two big buttons, which sit at -248 and 248.
        // The small ones are 331 apart, their width of 306 plus a gap of 25.
        const float SmallOffset = SmallWidth + 25, BigOffset = BigWidth / 2 + 12;
        // The buttons' background fills the whole panel, to hide the risk and table selectors during a round.
        _actionsGroup = panel.Add(Make.Box(Look.Panel with { Shadow = 0 }, 0, 0, "Actions").Stretch().With(
            Socket("BLACKJACK.SPLIT").Bottom(SmallRow - 4, -SmallOffset),
            Socket("BLACKJACK.SWAP").Bottom(SmallRow - 4, SmallOffset),
            Bind(BlackjackAction.Split, split).Bottom(SmallRow, -SmallOffset),
            Bind(BlackjackAction.DoubleDown, doubleDown).Bottom(SmallRow),
            swap.Bottom(SmallRow, SmallOffset),
            Bind(BlackjackAction.Stand, BigButton("Stand", Look.Accent(new(0xFFF0562E)))).Bottom(Padding + 10, -BigOffset),
            Bind(BlackjackAction.Hit, BigButton("Hit", Look.Green)).Bottom(Padding + 10, BigOffset)));
        _actionsGroup.Active = false;
    }

    /// <summary>
    /// Pops the button only when it goes from hidden to shown, so repeated calls during a turn
    /// don't replay the animation. The check has to come before Active is set.
    /// </summary>
    private static void Offer(SceneObject button, bool isOffered)
    {
        if (isOffered && !button.Active)
            button.Pop(0.7f);
        button.Active = isOffered;
    }

    // Empty place of the split or swap button, visible while that button is hidden.
    private static SceneObject Socket(string key) =>
        Make.Well(SmallWidth - 8, SmallHeight - 4, 42, "Socket")
            .With(Make.Text(Text(key), 46, new(0xFF4D3A9C), weight: 800).Named("Word"));

    private static SceneObject SmallButton(string name, ButtonLook look, out Label note)
    {
        SceneObject button = Make.Button(CaptionOf(name), look, width: SmallWidth, height: SmallHeight)
            .Named(name)
            .Out(out ButtonFace face)
            .Out(out Label title);
        title.Size = 54;
        title.Spacing = 1;
        title.Object.Stretch(16, 0, 16, 44);
        // A look without an outline colour gets width 0, so the note has no outline either.
        float outline = look.Outline == default ? 0 : 3;
        face.Face.Add(Make.Text("", 34, look.Text, weight: 800, outline: outline, outlineColor: look.Outline)
            .Named("Note")
            .At(0, -32)
            .Out(out note));
        return button;
    }

    private static SceneObject BigButton(string name, ButtonLook look) =>
        Make.Button(CaptionOf(name), look, width: BigWidth, height: BigHeight).Named(name);

    /// <summary>
    /// The object's name doubles as the text key: "Double" gives BLACKJACK.DOUBLE. Renaming a
    /// button therefore changes its caption.
    /// </summary>
    private static string CaptionOf(string buttonName) => Text("BLACKJACK." + buttonName.ToUpperInvariant());

    /// <summary>
    /// Call this once for each action: a second call would replace the entry in the dictionary and
    /// leave the first button wired up as well.
    /// </summary>
    private SceneObject Bind(BlackjackAction action, SceneObject button)
    {
        _buttons[action] = button.Require<Button>();
        _buttons[action].Clicked += () => ActionClicked?.Invoke(action);
        return button;
    }
}
