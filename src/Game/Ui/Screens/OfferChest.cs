// A gift chest for the offers that don't fit into the header.
using Orvel.Ui.Widgets;

namespace Orvel.Ui.Screens;

internal sealed class OfferChest : HeaderTray
{
    private readonly SceneObject _button, _badge;
    private readonly Action _toggled;
    private bool _isOpen;

    private OfferChest(Action toggled)
    {
        _toggled = toggled;
        _badge = Make.Badge("0").Pin(1, 1, -14, -8);
        _button = SideButton.Build("chest", Look.Violet, () => SetOpen(!_isOpen)).Named("Chest").With(_badge).Out(out SideButton side);
        side.Caption.Text = Text("SCREEN.GIFTS");
        _button.Position = Center + new Vector2(0, SideButton.OffsetY);
        _button.Active = false;
    }

    public static Vector2 Center => Header.Slots[^1].Center;

    public override bool IsOpen => _isOpen;

    /// <param name="toggled">Shows or hides the offers when the chest opens or closes.</param>
    public static OfferChest Build(Action toggled)
    {
        var chest = new OfferChest(toggled);
        _ = new SceneObject("Gifts")
        {
            Anchor = new Vector2(0.5f, 1),
            Components = { chest },
            Children = { chest.Ground, chest._button },
        };
        return chest;
    }

    /// <param name="ready">Number of offers in the chest that can be used now, shown on its badge.</param>
    public void Show(Rect tray, int ready)
    {
        bool isNeeded = tray.Width > 0;
        if (!isNeeded)
            Close();
        if (isNeeded && !_button.Active)
            _button.PopFrom(0, 0.25f).Real();
        _button.Active = isNeeded;
        _badge.Active = ready > 0;
        _badge.Find<Label>()!.Text = ready.ToString();
        if (!isNeeded)
            return;
        Ground.Size = tray.Size;
        Ground.Pivot = new Vector2((Center.X - tray.X) / tray.Width, 1);
        Ground.Position = new Vector2(Center.X, tray.Top);
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        // Close the chest when a round starts, because it would cover the board.
        ListenWhileActive<GameStateChangedEvent>(change =>
        {
            if (change.IsRunning)
                Close();
        });
    }

    protected override void FoldIn() => SetOpen(false);

    private void SetOpen(bool isOpen)
    {
        _isOpen = isOpen;
        _button.Child("Icon")!.Require<Image>().Picture = Picture.Named(isOpen ? "chest-open" : "chest");
        ShowGround(isOpen);
        _toggled();
    }
}
