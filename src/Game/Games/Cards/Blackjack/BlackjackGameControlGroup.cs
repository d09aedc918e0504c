// The panel of Blackjack: bet slider and deal between the rounds, and in their place the player's actions while one runs.
using Orvel.Services.Ads;
using Orvel.Ui.Controls;

namespace Orvel.Games.Cards.Blackjack;

public sealed class BlackjackGameControlGroup(BetSelectionGroup betSelectionGroup) : GameControlGroup
{
    private const float Edge = 32, BigWidth = 472, SmallWidth = 306, SmallHeight = 132, SmallRow = 228;

    private readonly Dictionary<BlackjackAction, Button> _buttons = [];
    private readonly List<Label> _prices = [];
    private SceneObject _actionsGroup = null!;
    private Label _betCaption = null!;

    public event Action<BlackjackAction>? ActionClicked;

    public SceneObject PlayButton { get; private set; } = null!;
    public BaseRewardedVideoBtn SwapButton { get; private set; } = null!;
    public BetSelectionGroup BetSelection => betSelectionGroup;
    public BetSlot SelectedSlot => betSelectionGroup.SelectedSlot;

    public void InitBetSelection() => betSelectionGroup.Init();

    public long GetBet(BetSlot slot) => betSelectionGroup.GetBet(slot);

    public List<long> GetSideBetOptions(BetSlot slot) => betSelectionGroup.GetBetOptions(slot);

    public void SetHudState(bool awaiting)
    {
        PlayButton.Active = BetController.Root.Active = betSelectionGroup.Object.Active = awaiting;
        SetActionsState(visible: !awaiting, interactable: false);
    }

    /// <summary>Nothing can be pressed until the next hand says what it may do.</summary>
    public void SetActionsState(bool visible, bool interactable)
    {
        _actionsGroup.Active = visible;
        if (!visible || !interactable)
            SetActionStates(canHit: false, canStand: false, canDoubleDown: false, canSplit: false, canSwap: false);
    }

    public void SetActionStates(bool canHit, bool canStand, bool canDoubleDown, bool canSplit, bool canSwap)
    {
        _buttons[BlackjackAction.Hit].Interactable = canHit;
        _buttons[BlackjackAction.Stand].Interactable = canStand;
        _buttons[BlackjackAction.DoubleDown].Interactable = canDoubleDown;
        _prices[0].Object.Alpha = canDoubleDown ? 1 : 0.4f;
        Offer(_buttons[BlackjackAction.Split].Object, canSplit);
        Offer(SwapButton.Object, canSwap);
        SetActionsLocked(false);
    }

    /// <summary>While an action is under way.</summary>
    public void SetActionsLocked(bool locked) => _actionsGroup.Interactable = !locked;

    /// <summary>What a double or a split costs.</summary>
    public void ShowExtraBet(long amount) => _prices.ForEach(price => price.Text = BlackjackArt.Amount(amount));

    /// <summary>The slider's bet becomes the stake of the chosen spot.</summary>
    public void StoreSliderBet()
    {
        betSelectionGroup.SetBet(SelectedSlot, BetController.CurrentBet);
        _betCaption.Text = SelectedSlot == BetSlot.Main ? Text("CONTROLS.BET") : Text("BLACKJACK.SIDE_BET", BlackjackArt.NameOf(SelectedSlot));
        if (SelectedSlot == BetSlot.Main)
            ShowExtraBet(BetController.CurrentBet);
    }

    protected internal override void Dress(SceneObject panel, SceneObject playButton)
    {
        PlayButton = playButton;
        playButton.Require<ButtonFace>().Text = Text("BLACKJACK.DEAL");
        _betCaption = BetController.Root.Children[^1].Require<Label>();

        SceneObject loading = Make.Spinner(80).At(0, 0), swap = SmallButton("Swap", Look.Gold, out Label swapNote);
        (loading.Active, swapNote.Text) = (false, Text("BLACKJACK.SWAP_NOTE"));
        SwapButton = swap.With(Make.Icon("video-badge", 64).Pin(1, 1, -26, -6), loading).Add(new BaseRewardedVideoBtn
        {
            AdPlace = AdPlaces.swap_card_rewarded,
            LoadingObj = loading,
            VideoCompleted = _ => ActionClicked?.Invoke(BlackjackAction.Swap),
        });
        SceneObject doubleDown = SmallButton("Double", Look.Accent(new(0xFF1C9BF0)), out Label doublePrice);
        SceneObject split = SmallButton("Split", Look.Violet, out Label splitPrice);
        _prices.AddRange(doublePrice, splitPrice);

        // It covers the whole panel, also the choices of a table that has any.
        const float Aside = SmallWidth + 25, Half = BigWidth / 2 + 12;
        _actionsGroup = panel.Add(Make.Box(Look.Panel with { Shadow = 0 }, 0, 0, "Actions").Stretch().With(
            Socket("BLACKJACK.SPLIT").Bottom(SmallRow - 4, -Aside),
            Socket("BLACKJACK.SWAP").Bottom(SmallRow - 4, Aside),
            For(BlackjackAction.Split, split).Bottom(SmallRow, -Aside),
            For(BlackjackAction.DoubleDown, doubleDown).Bottom(SmallRow),
            swap.Bottom(SmallRow, Aside),
            For(BlackjackAction.Stand, Make.Button(Text("BLACKJACK.STAND"), Look.Accent(new(0xFFF0562E)), width: BigWidth, height: 148).Named("Stand")).Bottom(Edge + 10, -Half),
            For(BlackjackAction.Hit, Make.Button(Text("BLACKJACK.HIT"), Look.Green, width: BigWidth, height: 148).Named("Hit")).Bottom(Edge + 10, Half)));
        _actionsGroup.Active = false;
    }

    private static void Offer(SceneObject button, bool isOffered)
    {
        if (isOffered && !button.Active)
            button.Pop(0.7f);
        button.Active = isOffered;
    }

    // Where a button comes when the hand allows it.
    private static SceneObject Socket(string key) =>
        Make.Well(SmallWidth - 8, SmallHeight - 4, 42, "Socket").With(Make.Text(Text(key), 46, new(0xFF4D3A9C), weight: 800).Named("Word"));

    private static SceneObject SmallButton(string name, ButtonLook look, out Label note)
    {
        SceneObject button = Make.Button(Text("BLACKJACK." + name.ToUpperInvariant()), look, width: SmallWidth, height: SmallHeight).Named(name).Out(out ButtonFace face).Out(out Label title);
        (title.Size, title.Spacing) = (54, 1);
        title.Object.Stretch(16, 0, 16, 44);
        face.Face.Add(Make.Text("", 34, look.Text, weight: 800, outline: look.Outline == default ? 0 : 3, outlineColor: look.Outline).Named("Note").At(0, -32).Out(out note));
        return button;
    }

    private SceneObject For(BlackjackAction action, SceneObject button)
    {
        (_buttons[action] = button.Require<Button>()).Clicked += () => ActionClicked?.Invoke(action);
        return button;
    }
}
