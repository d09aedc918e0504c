// The tappable bet spots on the table: one for the main bet, one for each side bet.
using Orvel.Services.Ads;
using Orvel.Ui.Animations;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;

namespace Orvel.Games.Cards.Blackjack;

/// <summary>
/// Gives BetSelectionGroup one way to handle the main bet and the side bets: it listens to Clicked
/// and pushes the selection and the amount back in. The main bet passes its button's taps straight
/// on and writes to its BetSpot directly. A side bet goes through the button state of its base
/// class, where the Rewarded state stands for locked, so a tap raises Clicked only once the bet is
/// unlocked. The static Create methods build the scene objects and attach these components to them.
/// </summary>
public interface IBetSelectionItem
{
    event Action<IBetSelectionItem>? Clicked;

    BetSlot Slot { get; }

    void SetSelected(bool selected);
    void SetBet(long bet);
}

public sealed class MainBetSelectionItem(BetSpot spot) : Component, IBetSelectionItem
{
    public event Action<IBetSelectionItem>? Clicked;

    public BetSlot Slot => BetSlot.Main;

    public static SceneObject Create()
    {
        SceneObject root = BetSpot.Build(BetSlot.Main).Out(out BetSpot spot);
        var item = root.Add(new MainBetSelectionItem(spot));
        // The lambda reads the event at the time of the tap, so handlers may subscribe after
        // Create has returned.
        Button button = root.Add(new Button { Clicked = () => item.Clicked?.Invoke(item) });
        return root.Named("MainBet").With(new SimpleButtonAnimation(button, root));
    }

    public void SetSelected(bool selected) => spot.IsSelected = selected;

    public void SetBet(long bet) => spot.Chips.Show(bet);
}

/// <summary>A side bet that the player unlocks by watching a video.</summary>
public sealed class SideBetSelectionItem(BetSlot slot, BetSpot spot, Label odds) : BaseButtonRewardedSelectionItem, IBetSelectionItem
{
    public event Action<IBetSelectionItem>? Clicked;

    public BetSlot Slot => slot;
    /// <summary>
    /// Read from the button's state, not from the account, so it is valid only after SetLocked has
    /// applied the player's unlocks.
    /// </summary>
    public bool IsUnlocked => CurrentState != ButtonType.Rewarded;

    public static SceneObject Create(BetSlot slot)
    {
        SceneObject root = BetSpot.Build(slot).Out(out BetSpot spot);
        SceneObject mark = Make.Icon("video-badge", 72).Pin(1, 1, -26, -26);
        SceneObject loading = Make.Spinner(110).At(0, 0);
        SceneObject offer = Make.Text("", 34, SKColors.White, weight: 800, outline: 3, outlineColor: BlackjackArt.DeepFelt)
            .Named("Odds")
            .Out(out Label odds);
        loading.Active = false;
        odds.LineHeight = 1.3f;
        var video = new BaseRewardedVideoBtn
        {
            AdPlace = slot == BetSlot.PerfectPairs ? AdPlaces.perfect_pair_rewarded : AdPlaces.twenty_one_plus_three_rewarded,
            LoadingObj = loading,
        };
        Button button = root.Add(new Button());
        return root.Named($"{slot}")
            .With(offer, mark, loading, new SceneObject("Video") { BlocksInput = false, Components = { new Button(), video } })
            .With(new SimpleButtonAnimation(button, root))
            .With(new SideBetSelectionItem(slot, spot, odds)
            {
                RewardedButton = video,
                StateTransforms = new() { { ButtonType.Rewarded, mark } },
            });
    }

    /// <summary>
    /// A locked bet leaves the tap to the base class and doesn't raise Clicked, so the group can't
    /// place it.
    /// </summary>
    public override void Select()
    {
        if (IsUnlocked)
            Clicked?.Invoke(this);
        else
            base.Select();
    }

    public void SetSelected(bool selected)
    {
        // Leave a locked item alone: either state would replace Rewarded, and IsUnlocked would
        // then report true without a video.
        if (IsUnlocked)
            SetupState(selected ? ButtonType.Selected : ButtonType.NotSelected);
    }

    /// <summary>
    /// Unlocking ends in NotSelected, so a caller that wants the highlight has to select the item
    /// afterwards.
    /// </summary>
    public void SetLocked(bool locked) => SetupState(locked ? ButtonType.Rewarded : ButtonType.NotSelected);

    public void SetBet(long bet) => spot.Chips.Show(bet);

    public void SetPlaced(bool placed)
    {
        // Chips and odds take turns: the odds advertise the bet until it is placed.
        spot.Chips.Object.Active = placed;
        odds.Object.Active = !placed;
    }

    public void ShowOdds(SideBetsModel model)
    {
        // Relies on the order of SideBetCombination: values below Flush belong to Perfect Pairs,
        // Flush and those above it to the other side bet. For Perfect Pairs the right side is
        // true, so the filter keeps combinations where "below Flush" is true; for the other slot
        // it keeps those where it is false.
        float highest = Enum.GetValues<SideBetCombination>()
            .Where(combination => combination < SideBetCombination.Flush == (slot == BetSlot.PerfectPairs))
            .Max(model.GetMultiplier);
        odds.Text = Text("BLACKJACK.UP_TO", NumberUtils.ToMultiplier(highest));
    }

    /// <summary>
    /// The highlight follows the base class's selection, so SetSelected doesn't touch the spot
    /// itself.
    /// </summary>
    protected override void OnSelectionUpdated(SelectionType value) => spot.IsSelected = value == SelectionType.Selected;
}
