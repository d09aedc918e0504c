// Builds the UI's lists, sliders and text fields.
namespace Orvel.Ui.Kit;

public static partial class Make
{
    /// <summary>A scrolling list, whose content grows to fit the added rows.</summary>
    public static SceneObject List(float width, float height, out SceneObject content, float spacing = 16, float padding = 8)
    {
        var view = new ScrollView();
        // Anchored across the full width with its pivot at the top, so added rows extend it
        // downwards while the first stays in place. Only the height is fitted; the width follows
        // the list.
        content = new SceneObject("Content")
        {
            AnchorMin = new Vector2(0, 1),
            AnchorMax = Vector2.One,
            Pivot = new Vector2(0.5f, 1),
            Components =
            {
                new LinearLayout { Vertical = true, Spacing = spacing, Padding = new Margins(0, padding, 0, padding), Align = new Vector2(0.5f, 1) },
                new FitContent { Width = false },
            },
        };
        view.Content = content;
        return new SceneObject("List")
        {
            Size = new Vector2(width, height),
            Clip = true,
            CatchesInput = true,
            Components = { view, new FadedVerticalScrollView(view) },
            Children = { content },
        };
    }

    /// <summary>A slider from 0 to 1, unless its Slider component sets Min and Max.</summary>
    public static SceneObject Slider(float value = 0, Action<float>? changed = null, float width = 600)
    {
        SceneObject track = Box(Look.Pill with { Rim = new(0x737A5CFF) }, 0, 0, "Track").Stretch(0, 24, 0, 24);
        // The inset of 34 is half the knob's width, so a knob centred on either end of this area
        // still stays within the slider.
        SceneObject area = new SceneObject("Area").Stretch(34, 0, 34, 0);
        SceneObject filled = Box(Look.Gold.Surface.Face() with { Radius = 100, Gloss = Gloss.Strip, GlossAlpha = 0.45f, Rim = default }, 0, 0, "Filled");
        filled.AnchorMin = Vector2.Zero;
        // A size is added to the span between the anchors: stretched over the full height of 84,
        // the bar is 24 high, thinner than the track's 36.
        filled.Size = new Vector2(56, -60);
        SceneObject knob = Box(Look.Knob, 68, 68, "Knob");
        knob.Position = new Vector2(0, 2);
        var slider = new Slider { Handle = knob, Filled = filled };
        // The handle and the bar are already assigned here, and the callback is attached only
        // afterwards, so setting the starting value can't call it.
        slider.SetSilently(value);
        slider.ValueChanged = changed;
        return new SceneObject("Slider") { Size = new Vector2(width, 84), Components = { slider }, Children = { track, area.With(filled, knob) } };
    }

    /// <summary>A single-line text field.</summary>
    public static SceneObject Field(string text = "", string placeholder = "", float width = 700, float height = 104)
    {
        var field = new TextField { Text = text, Placeholder = placeholder };
        SceneObject box = Box(Look.Well with { Rim = new(0x8C7A5CFF), Radius = 30 }, width, height, "Field");
        box.Add(field);
        // The face works on the field added just before, and is built only once it is attached to
        // the box.
        box.Add(new FieldFace(field)).Build();
        return box;
    }
}
