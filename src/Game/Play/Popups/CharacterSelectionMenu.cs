/*
 * Lets the player pick a character from a grid and stores the choice in the account only when it's
 * confirmed. Each showing rebuilds the items from the list it receives, then either preselects the
 * saved character or starts a hand that points at one item after another. A tap on an item goes
 * back to the menu by index, which stops the hand and moves the pending choice. Confirming raises
 * an update event with that index, so the list's order must stay the same between showings.
 */
using Orvel.Services.Analytics;
using Orvel.Ui;
using Orvel.Ui.Animations;
using Orvel.Ui.Stating;

namespace Orvel.Play.Popups;

public sealed class CharacterSelectionMenu : BaseMenu
{
    private const int ItemsPerRow = 3;
    /// <summary>
    /// FootHeight leaves room under the items for the confirm button, which is 124 high and sits 48
    /// above the bottom edge: 172 of the 210.
    /// </summary>
    private const float Pitch = 286, ItemsTop = 160, FootHeight = 210, HintSeconds = 2;

    private readonly List<CharacterSelectionItem> _items = [];
    private readonly SceneObject _itemsParent = new("Characters"), _hand = Make.Icon("hand", 150).Named("Hand"), _panel;
    private readonly Button _confirmButton;
    private Sequence? _handAnimationSequence;
    /// <summary>
    /// Index of the highlighted item, not yet saved; -1 until the first choice.
    /// </summary>
    private int _pendingIndex = -1;

    private CharacterSelectionMenu()
    {
        _hand.Pivot = new Vector2(0.4f, 0.95f);
        // The height of 700 is provisional, because BuildItems sets it from the number of rows.
        _panel = Make.Popup(Text("CHARACTER_SELECTION.TITLE"), 960, 700, Look.Violet, ReturnPreviousMenu).At(0, 0).With(
            Make.Text(Text("CHARACTER_SELECTION.TEXT"), 42, Look.Quiet, weight: 600).Top(100),
            _itemsParent.Top(ItemsTop),
            Make.Button(Text("CHARACTER_SELECTION.CONFIRM"), Look.Green, OnConfirmClicked, 600, 124).Named("Confirm").Bottom(48).Out(out _confirmButton),
            _hand);
    }

    public override MenuType MenuType => MenuType.CharacterSelection;

    public static SceneObject Build()
    {
        var menu = new CharacterSelectionMenu();
        return MenuFrame.Popup(menu, menu._panel);
    }

    protected override void OnAfterShow(object? param)
    {
        BuildItems((param as Args ?? throw new ArgumentException("param must be Args")).CharacterDataList);
        // New items have no selection state until this call, which also sets whether the confirm
        // button can be pressed.
        RefreshSelection();
        if (Account.IsCharacterSelected)
            OnItemSelected(Account.SelectedCharacterIndex);
        else
            Hint(0);
        base.OnAfterShow(param);
    }

    protected override void OnBeforeHide()
    {
        // The hint isn't bound to any object, so without this it would go on from item to item
        // after the popup has closed.
        StopHint();
        base.OnBeforeHide();
    }

    /// <summary>
    /// Also checks the upper bound, because a saved index may lie beyond a shorter list; confirming
    /// is then disabled.
    /// </summary>
    private bool HasChoice => _pendingIndex >= 0 && _pendingIndex < _items.Count;

    private void BuildItems(IReadOnlyList<BaseCharacterData> characters)
    {
        foreach (CharacterSelectionItem item in _items)
            item.Object.Destroy();
        _items.Clear();
        for (int index = 0; index < characters.Count; index++)
        {
            // An incomplete last row is centred and spaced more widely. With five characters, the
            // second row holds two, at x = -171.6 and 171.6, and y = -429.
            int row = index / ItemsPerRow, inRow = Math.Min(ItemsPerRow, characters.Count - row * ItemsPerRow);
            SceneObject item = CharacterSelectionItem.Build(index, characters[index], OnItemSelected);
            float pitch = inRow < ItemsPerRow ? 1.2f * Pitch : Pitch;
            _itemsParent.Add(item.Pin(0.5f, 1, (index % ItemsPerRow - (inRow - 1) / 2f) * pitch, -(row + 0.5f) * Pitch));
            _items.Add(item.Require<CharacterSelectionItem>());
        }
        // Rounds up, so five characters give two rows and a panel height of 160 + 572 + 210 = 942.
        int rows = (characters.Count + ItemsPerRow - 1) / ItemsPerRow;
        _panel.Size = new Vector2(_panel.Size.X, ItemsTop + rows * Pitch + FootHeight);
    }

    private void RefreshSelection()
    {
        for (int index = 0; index < _items.Count; index++)
            _items[index].SetSelected(index == _pendingIndex);
        _confirmButton.Interactable = HasChoice;
    }

    private void OnItemSelected(int index)
    {
        StopHint();
        _pendingIndex = index;
        RefreshSelection();
    }

    private void OnConfirmClicked()
    {
        if (!HasChoice)
            return;
        AnalyticFactory.Instance.CharacterChanged(_pendingIndex);
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.SelectedCharacterIndex, _pendingIndex).Raise();
        ReturnPreviousMenu();
    }

    /// <summary>
    /// Waits, shows a tap on the item, then calls itself for the next one. StopHint runs before the
    /// bounds check, so the hand also disappears after the last item.
    /// </summary>
    private void Hint(int index)
    {
        StopHint();
        if (index >= _items.Count)
            return;
        _handAnimationSequence = new Sequence().Interval(HintSeconds).Done(() =>
        {
            // Calculate the hint hand's position only after the delay, when the popup has reached its full size.
            Vector2 place = _items[index].Object.ToWorld(new Vector2(30, -50));
            // Replaces the finished delay in the field, so that StopHint can kill the animation
            // that is now running.
            _handAnimationSequence = new Sequence()
                .Append(HandAnimationUtils.Animate(HandAnimationUtils.AnimType.Click, _hand, place, place, HintSeconds, 0, willBeClosed: false))
                .Done(() => Hint(index + 1));
        });
    }

    private void StopHint()
    {
        _handAnimationSequence?.Kill();
        _hand.Active = false;
    }

    /// <param name="CharacterDataList">The characters to choose from. The account stores the choice as an index into this list.</param>
    public sealed record Args(IReadOnlyList<BaseCharacterData> CharacterDataList);
}

/// <summary>A character on a round button, which is larger and golden while selected.</summary>
public sealed class CharacterSelectionItem : Component
{
    /// <summary>
    /// A selected button grows to 268.8, still less than the menu's Pitch of 286, so it doesn't
    /// cover its neighbours.
    /// </summary>
    private const float Size = 224, SelectedScale = 1.2f;

    private readonly SceneObject _icon;
    private readonly StateBy<SelectionState> _state;
    private Sequence? _currentAnimation;

    private CharacterSelectionItem(SceneObject icon, SceneObject tick) => (_icon, _state) = (icon, new() { { SelectionState.Selected, tick } });

    public enum SelectionState { Selected = 0, Unselected = 1 }

    public bool IsSelected => _state.State == SelectionState.Selected;

    public static SceneObject Build(int index, BaseCharacterData data, Action<int> onClicked)
    {
        SceneObject button = Make
            .Control(new Button { Clicked = () => onClicked(index) }, Look.Violet, Size, Size, $"Character{index}")
            .Out(out ButtonFace face);
        var icon = new SceneObject("Icon") { Size = new Vector2(0.8f * Size), Components = { new Image(data.ButtonIcon) } };
        SceneObject tick = Make.Box(Look.Green.Surface with { Radius = 32, Depth = 4 }, 64, 64, "Tick")
            .Pin(1, 0, -26, 28)
            .With(Make.Icon("check", 42).At(0, 3));
        face.IsRound = true;
        face.Face.With(icon.At(0, 4), tick);
        return button.With(new CharacterSelectionItem(icon, tick));
    }

    public void SetSelected(bool isSelected)
    {
        _state.State = isSelected ? SelectionState.Selected : SelectionState.Unselected;
        Object.Require<ButtonFace>().Look = isSelected ? Look.Gold : Look.Violet;
        // Completes the previous animation instead of just dropping it, or a quick second tap
        // could leave the icon off centre in mid-shake.
        _currentAnimation?.Kill(complete: true);
        _currentAnimation = new Sequence().Append(Object.ScaleTo(isSelected ? SelectedScale : 1, 0.2f).Ease(Ease.OutBack)).For(Object);
        if (isSelected)
            _currentAnimation.Join(_icon.ShakePosition(5, 0.3f, fade: false));
    }
}
