// Page of the developers' gallery: the engine's plain controls, to try taps, drags and the keyboard.
using Orvel.Ui;

namespace Orvel.Pages;

/// <summary>
/// Puts the engine's button, toggle, slider, text field and scroll view on one page without the UI
/// kit's styling. Build creates the labels first, and the callbacks of the controls write their
/// state into them, so each input is visible at once. Box gives the controls a common frame, and
/// List uses it for rows that are too tall for their view.
/// </summary>
internal static class InputPage
{
    private static readonly SurfaceLook s_face = new()
    {
        Top = new Color(0xFF8F72FF),
        Bottom = new Color(0xFF6A45EA),
        Base = new Color(0xFF4325AD),
        Depth = 8,
        Gloss = Gloss.Curve,
    };

    private static readonly SurfaceLook s_well = SurfaceLook.Plain(new Color(0xFF1A0F52), 24);

    /// <summary>
    /// May be private, because the gallery's search for pages includes non-public static methods.
    /// </summary>
    [GalleryPage("input")]
    private static SceneObject Build()
    {
        // Captured by the button's callback, so the count lasts as long as the button.
        int taps = 0;
        var counted = new Label("Tap me") { Size = 56, Weight = 800 };
        var toggled = new Label("Off");
        var slid = new Label("0");
        var typed = new Label("Type here") { Color = new Color(0xFFC9BCFF) };
        var toggle = new Toggle { ValueChanged = isOn => toggled.Text = isOn ? "On" : "Off" };
        // The radius is half of the size, which makes the handle a circle. The with expression
        // copies the look and leaves s_face unchanged for the others.
        var handle = new SceneObject("Handle") { Size = new(84, 84), Components = { new Surface(s_face with { Radius = 42 }) } };
        var slider = new Slider { Handle = handle, Max = 10, WholeNumbers = true, ValueChanged = value => slid.Text = $"{value:0}" };
        var field = new TextField { MaxLength = 24 };
        // Set after the field is created, because Show reads the field itself.
        field.StateChanged = Show;

        return new SceneObject("Input")
        {
            Components = { new Surface(new SurfaceLook { Top = new Color(0xFF3A1D8F), Bottom = new Color(0xFF120A3D), Radius = 0 }) },
            Children =
            {
                new SceneObject("Column")
                {
                    Components = { new LinearLayout { Vertical = true, Spacing = 48 } },
                    Children =
                    {
                        Box("Tap", s_face, counted, new Button { Clicked = () => counted.Text = $"Tapped {++taps}" }),
                        Box("Switch", s_face, toggled, toggle),
                        Box("Slide", s_well, slid, slider, handle),
                        Box("Field", s_well, typed, field),
                        List(),
                    },
                }.Stretch(),
            },
        }.Stretch();

        // While the field has the focus, a bar marks the caret: "abc" with the caret at 1 appears
        // as "a|bc", and an empty field as "|". The hint returns only when the field is empty and
        // has lost the focus.
        void Show()
        {
            string text = field.Text.Length == 0 ? "Type here" : field.Text;
            typed.Text = field.IsFocused ? field.Text.Insert(field.Caret, "|") : text;
        }
    }

    /// <summary>
    /// The control sits on the same object as the surface, and the label on a stretched child. The
    /// optional object becomes a second child, as the slider's handle does; the other boxes pass
    /// null.
    /// </summary>
    private static SceneObject Box(string name, SurfaceLook look, Label label, Component control, SceneObject? more = null) => new(name)
    {
        Size = new(800, 150),
        Components = { new Surface(look), control },
        Children = { new SceneObject("Text") { Components = { label } }.Stretch(), more },
    };

    /// <summary>
    /// The content hangs from the top edge and takes its width from the list, while FitContent sets
    /// only the height. Twelve rows of 150 need at least 1800, far more than the 560 in view, so
    /// there is something to scroll.
    /// </summary>
    private static SceneObject List()
    {
        var content = new SceneObject("Content")
        {
            AnchorMin = new(0, 1),
            AnchorMax = new(1, 1),
            Pivot = new(0.5f, 1),
            Components = { new LinearLayout { Vertical = true, Spacing = 16, Padding = new Margins(16) }, new FitContent { Width = false } },
            Children = { Enumerable.Range(1, 12).Select(static i => Box($"Row{i}", s_face, new Label($"Row {i}"), new Button())) },
        };
        // Clip hides the rows outside the frame. The content has to be a child of the list as well
        // as the ScrollView's Content.
        return new SceneObject("List")
        {
            Size = new(900, 560),
            Clip = true,
            Components = { new Surface(s_well), new ScrollView { Content = content } },
            Children = { content },
        };
    }
}
