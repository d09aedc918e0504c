// The header's button that unfolds a menu with the settings and more.
using Orvel.Ui.Widgets;

namespace Orvel.Ui.Screens;

/// <summary>
/// Joins an ExpandableMenuButton, which holds the open state and the entries, with the tray drawn
/// for them. Build wires both directions: the menu's Toggled runs OnToggled, which updates the icon
/// and the tray, while an entry's click or the base class closes the menu through Close and FoldIn.
/// The state lives only in the menu button, so IsOpen asks it.
/// </summary>
public sealed class HeaderMenu : HeaderTray
{
    private const float EntryWidth = 420, EntryHeight = 96, EntryStep = 120, Padding = 24, TrayY = 112;

    private readonly ExpandableMenuButton _menu;
    private readonly ButtonFace _face;

    private HeaderMenu(ExpandableMenuButton menu, ButtonFace face)
    {
        _menu = menu;
        _face = face;
    }

    public override bool IsOpen => _menu.IsOpen;

    public static SceneObject Build(IReadOnlyList<SceneObject> entries)
    {
        SceneObject toggle = Make.IconButton("menu", Look.Violet).Named("Menu").Out(out Button button).Out(out ButtonFace face);
        var menu = new ExpandableMenuButton { ToggleButton = button, MenuItems = entries, Stagger = 0.03f, Overshoot = 1.1f };
        var header = new HeaderMenu(menu, face);
        // Four entries give a height of 4 * 120 + 24 + 8 = 512. That leaves 32 below the last one,
        // since each step includes a gap of 24 under its button.
        header.Ground.Size = new Vector2(EntryWidth + 2 * Padding, entries.Count * EntryStep + Padding + 8);
        header.Ground.Pivot = Vector2.One;
        // Aligns the tray's right edge with the button's; the result is negative when the tray is
        // wider.
        float left = toggle.Size.X - header.Ground.Size.X;
        menu.Toggled = header.OnToggled;
        foreach ((int index, SceneObject entry) in entries.Index())
            entry.Put(left + Padding, TrayY + Padding + index * EntryStep).Find<Button>()!.Clicked += header.Close;
        return new SceneObject("HeaderMenu")
        {
            Size = toggle.Size,
            Components = { menu, header },
            Children = { header.Ground.Put(left, TrayY), entries, toggle },
        };
    }

    internal static SceneObject Entry(string icon, string textKey, ButtonLook look)
    {
        SceneObject entry = Make.Button("", look, width: EntryWidth, height: EntryHeight, icon: icon).Out(out ButtonFace face);
        entry.Child("Icon")!.Left(22);
        // A look that leaves its outline colour at the default gets no outline, instead of one 3
        // wide in that colour.
        float outline = look.Outline == default ? 0 : 3;
        SceneObject text = Make.Text(Text(textKey), 42, look.Text, weight: 800, Align.Left, outline, look.Outline)
            .Stretch(112, 0, 20, 0)
            .Out(out Label label);
        label.AutoShrink = true;
        face.Face.Add(text);
        return entry;
    }

    protected override void FoldIn() => _menu.SetOpen(false);

    private void OnToggled(bool isOpen)
    {
        _face.SetContent("", isOpen ? "close" : "menu");
        ShowGround(isOpen);
    }
}
