// Stands in the header's last slot when more is offered than the header has room for: the rest lies on the tray that it opens.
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
        (_button.Position, _button.Active) = (Center + new Vector2(0, SideButton.Rise), false);
    }

    public static Vector2 Center => Header.Slots[^1].Center;

    public override bool IsOpen => _isOpen;

    /// <param name="toggled">Called when what lies on the tray has to come or go; it stands in this object while it is gathered.</param>
    public static OfferChest Build(Action toggled)
    {
        var chest = new OfferChest(toggled);
        _ = new SceneObject("Gifts") { Anchor = new Vector2(0.5f, 1), Components = { chest }, Children = { chest.Ground, chest._button } };
        return chest;
    }

    /// <param name="ready">So many of those on the tray have something to give.</param>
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
        (Ground.Size, Ground.Pivot) = (tray.Size, new Vector2((Center.X - tray.X) / tray.Width, 1));
        Ground.Position = new Vector2(Center.X, tray.Top);
    }

    // The round that a video from the tray has brought is played on the board behind it.
    protected override void OnActivated()
    {
        base.OnActivated();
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
