// Builds the UI's standard elements, such as texts, buttons and popups, in canvas units.
namespace Orvel.Ui.Kit;

public static partial class Make
{
    #region Texts and pictures

    /// <summary>A text whose object has no size; set one to make the text wrap or shrink.</summary>
    public static SceneObject Text(
        string text, float size = 34, Color? color = null, int weight = 700, Align align = Align.Center,
        float outline = 0, Color? outlineColor = null)
    {
        var label = new Label(text)
        {
            Size = size,
            Color = color ?? SKColors.White,
            Weight = weight,
            Align = align,
            Outline = outline,
            OutlineColor = outlineColor ?? Look.Ink,
        };
        return new SceneObject(text) { Components = { label } };
    }

    /// <summary>A small muted caption above a control, such as BET or RISK.</summary>
    public static SceneObject Caption(string text, Align align = Align.Left) => Text(text, 30, Look.Quiet, weight: 700, align);

    /// <summary>Sentences that wrap within a box, and shrink if they don't fit.</summary>
    public static SceneObject Paragraph(string text, float width, float height, float size = 36, Color? color = null, Align align = Align.Center)
    {
        SceneObject box = Text(text, size, color ?? Look.Quiet, weight: 600, align).Out(out Label label);
        box.Size = new Vector2(width, height);
        label.Wrap = label.AutoShrink = true;
        label.SmallestSize = 26;
        return box;
    }

    /// <summary>A picture from the assets, fitted into a square unless a height is given.</summary>
    public static SceneObject Icon(string picture, float width, float height = 0) => new(picture)
    {
        Size = new Vector2(width, height > 0 ? height : width),
        Components = { new Image(Picture.Named(picture)) },
    };

    /// <summary>A picture at a multiple of its own size.</summary>
    public static SceneObject Drawing(Picture picture, float scale = 1, string name = "Drawing") => new(name)
    {
        Size = scale * picture.Size,
        Components = { new Image(picture) },
    };

    /// <summary>A part of a figure, such as a forearm, that rotates about its joint.</summary>
    /// <param name="corner">The part's top-left corner in the figure's drawing, y down.</param>
    /// <param name="joint">The part's pivot, such as the elbow.</param>
    /// <param name="parentJoint">The parent part's pivot, such as the shoulder.</param>
    public static SceneObject Limb(Picture part, Vector2 corner, Vector2 joint, Vector2 parentJoint)
    {
        SceneObject limb = Drawing(part, 1, part.Name);
        Vector2 pivot = (joint - corner) / limb.Size;
        limb.Pivot = pivot with { Y = 1 - pivot.Y };
        return limb.At(joint.X - parentJoint.X, parentJoint.Y - joint.Y);
    }

    /// <summary>A large picture from the assets, rendered in the background so that it never delays a frame.</summary>
    public static SceneObject Large(string name, float scale = 1, float pivotX = 0.5f, float pivotY = 0.5f) => new(name)
    {
        Size = scale * Picture.Named(name).Size,
        Pivot = new Vector2(pivotX, pivotY),
        Components = { new Image(Picture.Named(name)) { RendersInBackground = true } },
    };

    #endregion

    #region Surfaces

    public static SceneObject Box(SurfaceLook look, float width, float height, string name = "Box") => new(name)
    {
        Size = new Vector2(width, height),
        Components = { new Surface(look) },
    };

    /// <summary>The bright panel that holds controls.</summary>
    public static SceneObject Panel(float width, float height, string name = "Panel")
    {
        SceneObject panel = Box(Look.Panel, width, height, name);
        panel.CatchesInput = true;
        return panel;
    }

    public static SceneObject Well(float width, float height, float radius = 34, string name = "Well") =>
        Box(Look.Well with { Radius = radius }, width, height, name);

    /// <summary>A lighter box on a panel, such as a row of a list.</summary>
    public static SceneObject Card(float width, float height, string name = "Card") => Box(Look.Card, width, height, name);

    /// <summary>Darkens everything below and blocks taps.</summary>
    public static SceneObject Scrim(float alpha = 0.78f) => new SceneObject("Scrim")
    {
        CatchesInput = true,
        Components = { new Surface(SurfaceLook.Plain(Look.Scrim.WithAlpha((byte)(255 * alpha)))) },
    }.Stretch();

    #endregion

    #region Buttons

    /// <summary>A button with a text, whose font size follows the height, and an optional icon.</summary>
    public static SceneObject Button(string text, ButtonLook look, Action? clicked = null, float width = 500, float height = 108, string? icon = null)
    {
        SceneObject button = Control(new Button { Clicked = clicked }, look, width, height, text);
        button.Require<ButtonFace>().SetContent(text, icon);
        return button;
    }

    public static SceneObject IconButton(string icon, ButtonLook look, Action? clicked = null, float width = 88, float height = 84)
    {
        SceneObject button = Control(new Button { Clicked = clicked }, look, width, height, icon);
        button.Require<ButtonFace>().SetContent("", icon);
        return button;
    }

    /// <summary>Builds an object that contains the control and looks like a button. Add texts and icons to its <see cref="ButtonFace.Face"/>.</summary>
    public static SceneObject Control(Control control, ButtonLook look, float width, float height, string name)
    {
        var face = new SceneObject("Face") { Components = { new Surface() } };
        return new SceneObject(name)
        {
            Size = new Vector2(width, height),
            Components = { control, new Surface(), new ButtonFace(control, face, look) },
            Children = { face.Stretch() },
        };
    }

    /// <summary>A value between a minus and a plus button.</summary>
    public static SceneObject Stepper(string value = "", float width = 968, float height = 112)
    {
        // A narrow stepper has square buttons, to leave room for the value.
        float buttonHeight = height - 28;
        float buttonWidth = width < 5 * height ? buttonHeight : 1.38f * buttonHeight;
        SceneObject less = IconButton("minus", Look.Violet, width: buttonWidth, height: buttonHeight).Left(12, 4).Named("Less");
        SceneObject more = IconButton("plus", Look.Violet, width: buttonWidth, height: buttonHeight).Right(12, 4).Named("More");
        SceneObject text = Text(value, 0.57f * height, weight: 800).Named("Value").Stretch(buttonWidth + 22, 0, buttonWidth + 22, 0);
        text.Require<Label>().AutoShrink = true;
        return Well(width, height, 34, "Stepper").With(less, text, more)
            .With(new Stepper(less.Require<Button>(), more.Require<Button>(), text.Require<Label>()));
    }

    /// <summary>An on/off switch.</summary>
    public static SceneObject Switch(bool isOn = false, Action<bool>? changed = null)
    {
        var toggle = new SwipeToggle { ValueChanged = changed, SilentValue = isOn };
        var face = new SwitchFace(toggle);
        var result = new SceneObject("Switch") { Size = new Vector2(148, 84), Components = { toggle, face } };
        face.Build();
        return result;
    }

    #endregion

    #region Values

    /// <summary>A gem icon and an amount that can count up or down.</summary>
    public static SceneObject Gems(long amount, float size = 64, Align align = Align.Center, float outline = 0)
    {
        SceneObject gems = Text("", size, weight: 800, align: align, outline: outline).Named("Gems");
        gems.Add(new GemAmount(amount)).Amount = amount;
        return gems;
    }

    /// <summary>A progress bar from 0 to 1.</summary>
    public static SceneObject Progress(float value = 0, float width = 310, float height = 48, ButtonLook? look = null)
    {
        SceneObject bar = Box(Look.Pill with { Rim = new(0x737A5CFF) }, width, height, "Progress");
        bar.Add(new ProgressBar(value, look ?? Look.Gold)).Build();
        return bar;
    }

    /// <summary>A small number or mark on the corner of another control.</summary>
    public static SceneObject Badge(string text, ButtonLook? look = null)
    {
        look ??= Look.Danger;
        SurfaceLook surface = look.Surface with { Radius = 30, Depth = 4, Gloss = Gloss.None, Rim = new(0xCCFFFFFF), RimWidth = 4, RimInset = 0 };
        SceneObject badge = Box(surface, Math.Max(52, 26 + 20 * text.Length), 52, "Badge");
        return badge.With(Text(text, 30, look.Text, weight: 800).Named("Text").Stretch());
    }

    /// <summary>A small tile, coloured by <paramref name="worth"/> from pale gold (0) to red (1).</summary>
    public static SceneObject Tile(string text, float worth, float width = 104, float height = 58)
    {
        SceneObject tile = new SceneObject("Tile") { Size = new Vector2(width, height) }
            .With(Text(text, 34, weight: 800).Named("Text").Stretch(6, 0, 6, 0).Out(out Label label));
        label.AutoShrink = true;
        tile.Add(new Tile(tile.Add(new Surface()), label)).Show(text, Look.Tiles[Math.Clamp((int)(worth * Look.Tiles.Length), 0, Look.Tiles.Length - 1)]);
        return tile;
    }

    #endregion

    #region Popups

    /// <summary>A popup's panel with its title on a ribbon.</summary>
    /// <param name="close">Null leaves out the close button.</param>
    public static SceneObject Popup(string title, float width = 880, float height = 820, ButtonLook? ribbon = null, Action? close = null)
    {
        SceneObject panel = Box(Look.PopupPanel, width, height, "Panel");
        panel.CatchesInput = true;
        panel.Add(Ribbon(title, width - 40, ribbon ?? Look.Danger).Top(-122));
        if (close != null)
            panel.Add(IconButton("close", Look.Violet, close, 96, 96).Pin(1, 1, -24, -8).Named("Close"));
        return panel;
    }

    /// <summary>A title on a ribbon with folded ends.</summary>
    public static SceneObject Ribbon(string title, float width = 840, ButtonLook? look = null)
    {
        look ??= Look.Danger;
        SurfaceLook front = look.Surface with { Radius = 34, Gloss = Gloss.Strip, GlossAlpha = 0.25f, Rim = default, Depth = 12, Shadow = 0 };
        SceneObject text = Text(title, 96, look.Text, weight: 800, outline: look.Outline == default ? 0 : 6, outlineColor: look.Outline)
            .Named("Title").Stretch(36, 0, 36, 0);
        Label label = text.Require<Label>();
        label.Spacing = 3;
        label.AutoShrink = true;
        label.SmallestSize = 40;
        return new SceneObject("Ribbon")
        {
            Size = new Vector2(width, 148),
            Components = { new Widgets.HeaderLocalizedEvent(label) },
            Children =
            {
                new SceneObject("Ends")
                {
                    Size = new Vector2(width, 124),
                    Components = { new RibbonEnds(look.Surface.Bottom.Mix(look.Surface.Base, 0.6f)) },
                }.Top(46),
                new SceneObject("Front") { Components = { new Surface(front) }, Children = { text } }.Stretch(70, 0, 70, 0),
            },
        };
    }

    #endregion

    #region Scenery

    /// <summary>The default background: a dark violet night with rays and a glow.</summary>
    /// <param name="picture">A game's own background instead.</param>
    public static SceneObject Backdrop(Picture? picture = null) => new SceneObject("Backdrop")
    {
        Components = { new Image(picture ?? Scenery.Night) { KeepAspect = false } },
    }.Stretch();

    /// <summary>Rotating rays of light, by default reaching beyond the widest window.</summary>
    public static SceneObject Rays(float radius = 3600, Color? color = null, int count = 16, float degreesPerSecond = 6) => new("Rays")
    {
        Size = new Vector2(2 * radius),
        Components = { new Rays { Color = color ?? new(0x2E9A5CFF), Count = count, DegreesPerSecond = degreesPerSecond } },
    };

    /// <summary>Small stars of light that flash here and there within an area.</summary>
    public static SceneObject Sparkles(float width, float height, int count = 8) => new("Sparkles")
    {
        Size = new Vector2(width, height),
        Components = { new Sparkles { Count = count } },
    };

    #endregion

    #region Header

    /// <summary>The player's balance with a plus button.</summary>
    public static SceneObject Balance(long amount, Action? add = null)
    {
        SceneObject pill = Box(Look.Pill, 352, 92, "Balance");
        SceneObject amountText = Gems(amount, 54).Named("Amount").Stretch(106, 0, 88, 0);
        amountText.Require<GemAmount>().ShowsGem = false;
        amountText.Require<Label>().AutoShrink = true;
        SceneObject plus = IconButton("plus", Look.Green, add, 66, 66).Right(10, 3).Named("AddGems");
        return pill.With(Icon("gem", 90, 84).Left(9, 2).Named("Gem"), amountText, plus);
    }

    /// <summary>The player's level on a star, in a ring that fills up towards the next level.</summary>
    public static SceneObject Level(int level, float progress)
    {
        SceneObject number = Text(level.ToString(), 40, weight: 800, outline: 6, outlineColor: new(0xFF9A4A00)).Named("Number").At(0, -2);
        return Box(Look.Pill with { Rim = default }, 100, 100, "Level").With(
            new SceneObject("Ring")
            {
                Components = { new Ring { Thickness = 13, Value = progress, Color = new(0xFF6FEB6A), Track = new(0xFF4A34A8) } },
            }.Stretch(),
            Icon("star", 86).At(0, 3).Named("Star").With(number));
    }

    #endregion
}
