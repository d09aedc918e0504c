// The header's folding menu: a tray of entries under its button. A choice, a press elsewhere or Escape folds it in.
using Orvel.Ui.Widgets;

namespace Orvel.Ui.Screens;

public sealed class HeaderMenu : OrvelBehaviour
{
    private const float EntryWidth = 420, EntryHeight = 96, Pitch = 120, Edge = 24, Below = 112;

    private readonly ExpandableMenuButton _menu;
    private readonly SceneObject _tray;
    private readonly ButtonFace _face;

    private HeaderMenu(ExpandableMenuButton menu, SceneObject tray, ButtonFace face) => (_menu, _tray, _face) = (menu, tray, face);

    public static SceneObject Build(IReadOnlyList<SceneObject> entries)
    {
        SceneObject toggle = Make.IconButton("menu", Look.Violet).Named("Menu").Out(out Button button).Out(out ButtonFace face);
        SceneObject tray = Make.Box(Look.Toast with { Top = new(0xFF3B2791), Bottom = new(0xFF281868) }, EntryWidth + 2 * Edge, entries.Count * Pitch + Edge + 8, "Tray");
        (tray.Pivot, tray.Scale, tray.Alpha, tray.CatchesInput) = (Vector2.One, Vector2.Zero, 0, true);
        float left = toggle.Size.X - tray.Size.X;
        var menu = new ExpandableMenuButton { ToggleButton = button, MenuItems = entries, Stagger = 0.03f, Overshoot = 1.1f };
        var header = new HeaderMenu(menu, tray, face);
        menu.Toggled = header.OnToggled;
        foreach ((int index, SceneObject entry) in entries.Index())
            entry.Put(left + Edge, Below + Edge + index * Pitch).Find<Button>()!.Clicked += header.Close;
        return new SceneObject("HeaderMenu") { Size = toggle.Size, Components = { menu, header }, Children = { tray.Put(left, Below), entries, toggle } };
    }

    internal static SceneObject Entry(string icon, string textKey, ButtonLook look)
    {
        SceneObject entry = Make.Button("", look, null, EntryWidth, EntryHeight, icon).Out(out ButtonFace face);
        entry.Child("Icon")!.Left(22);
        SceneObject text = Make.Text(Text(textKey), 42, look.Text, 800, Align.Left, look.Outline == default ? 0 : 3, look.Outline).Stretch(112, 0, 20, 0).Out(out Label label);
        label.AutoShrink = true;
        face.Face.Add(text);
        return entry;
    }

    protected override void OnActivated()
    {
        Input.AnyPressed += OnPressed;
        ListenWhileActive<MenuChangedEvent>(_ => Close());
    }

    protected override void OnDeactivated()
    {
        Input.AnyPressed -= OnPressed;
        Close();
    }

    private void Close()
    {
        if (_menu.IsOpen)
            _menu.SetOpen(false);
    }

    // The press still reaches what it was meant for. One into the dark of a lesson does nothing, here too.
    private void OnPressed(Pointer pointer)
    {
        if (pointer.Hit?.FindAbove<HeaderMenu>() != this && !IsTutorialActive)
            Close();
    }

    private void OnToggled(bool isOpen)
    {
        _face.SetContent("", isOpen ? "close" : "menu");
        _tray.BlocksInput = isOpen;
        Tween.Kill(_tray);
        if (isOpen)
        {
            BackKey.Add(Close);
            _tray.ScaleTo(1, 0.22f).Ease(Ease.OutBack, 1.1f).Real();
            _tray.FadeTo(1, 0.1f).Real();
        }
        else
        {
            BackKey.Remove(Close);
            _tray.ScaleTo(0.3f, 0.25f).Ease(Ease.InBack, 1.1f).Real();
            _tray.FadeTo(0, 0.2f).Ease(Ease.InQuad).Real();
        }
    }
}
