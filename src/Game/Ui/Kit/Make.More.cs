// The rest of the kit: lists, fields, hints, waiting and celebration.
namespace Orvel.Ui.Kit;

public static partial class Make
{
    #region Settings and lists

    /// <summary>A line of a list: a picture, what it is about, and a control at its right end.</summary>
    public static SceneObject Row(string? icon, string text, SceneObject? control = null, float width = 760, float height = 120)
    {
        SceneObject row = Card(width, height, text);
        float left = 32;
        if (icon != null)
        {
            row.Add(Icon(icon, 68).Left(left));
            left += 92;
        }
        SceneObject label = Text(text, 40, null, 700, Align.Left).Named("Text").Stretch(left, 0, control == null ? 32 : control.Size.X + 48, 0);
        label.Require<Label>().AutoShrink = true;
        return row.With(label, control?.Right(28));
    }

    /// <summary>A list that is dragged and wheeled. Its rows go into the content, which grows with them.</summary>
    public static SceneObject List(float width, float height, out SceneObject content, float spacing = 16, float padding = 8)
    {
        var view = new ScrollView();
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
        return new SceneObject("List") { Size = new Vector2(width, height), Clip = true, CatchesInput = true, Components = { view, new ListEdges(view) }, Children = { content } };
    }

    /// <summary>A value on a track, from 0 to 1 unless the slider is told otherwise.</summary>
    public static SceneObject Slider(float value = 0, Action<float>? changed = null, float width = 600)
    {
        SceneObject track = Box(Look.Pill with { Rim = new(0x737A5CFF) }, 0, 0, "Track").Stretch(0, 24, 0, 24);
        SceneObject area = new SceneObject("Area").Stretch(34, 0, 34, 0);
        SceneObject filled = Box(Look.Gold.Surface.Face() with { Radius = 100, Gloss = Gloss.Strip, GlossAlpha = 0.45f, Rim = default }, 0, 0, "Filled");
        filled.AnchorMin = Vector2.Zero;
        filled.Size = new Vector2(56, -60);
        SceneObject knob = Box(Look.Knob, 68, 68, "Knob");
        knob.Position = new Vector2(0, 2);
        var slider = new Slider { Handle = knob, Filled = filled };
        slider.SetQuietly(value);
        slider.ValueChanged = changed;
        return new SceneObject("Slider") { Size = new Vector2(width, 84), Components = { slider }, Children = { track, area.With(filled, knob) } };
    }

    /// <summary>One line to type in.</summary>
    public static SceneObject Field(string text = "", string placeholder = "", float width = 700, float height = 104)
    {
        var field = new TextField { Text = text, Placeholder = placeholder };
        SceneObject box = Box(Look.Well with { Rim = new(0x8C7A5CFF), Radius = 30 }, width, height, "Field");
        box.Add(field);
        box.Add(new FieldFace(field)).Build();
        return box;
    }

    /// <summary>One dot for each page, the present one bright and wide.</summary>
    public static SceneObject Dots(int count, int present = 0)
    {
        var dots = new SceneObject("Dots") { Size = new Vector2(count * 36, 36) };
        dots.Add(new PageDots(count, present));
        return dots;
    }

    #endregion

    #region Hints

    /// <summary>A short message over the screen.</summary>
    public static SceneObject Toast(string text, string? icon = null, float width = 860)
    {
        SceneObject toast = Box(Look.Toast, width, 116, "Toast");
        if (icon != null)
            toast.Add(Icon(icon, 72).Left(30));
        SceneObject label = Paragraph(text, 0, 0, 36, SKColors.White, icon == null ? Align.Center : Align.Left).Named("Text").Stretch(icon == null ? 36 : 122, 8, 36, 8);
        return toast.With(label);
    }

    /// <summary>A speech bubble whose point touches something; the point sits so far from the left edge, at the top or the bottom.</summary>
    public static SceneObject Bubble(string text, float width = 560, float height = 150, float point = 280, bool pointsUp = false) => new("Bubble")
    {
        Size = new Vector2(width, height),
        Components = { new BubbleBody { Point = point, PointsUp = pointsUp } },
        Children = { Paragraph(text, 0, 0, 36, new(0xFF3A2A86)).Named("Text").Stretch(30, 14, 30, 14) },
    };

    #endregion

    #region Waiting and time

    /// <summary>Turns while something is on its way.</summary>
    public static SceneObject Spinner(float size = 120) => new("Spinner")
    {
        Size = new Vector2(size),
        Components = { new Ring { Value = 0.72f, DegreesPerSecond = 300, Color = Look.Bright } },
    };

    /// <summary>Time or progress as a ring that fills clockwise.</summary>
    public static SceneObject ProgressRing(float value = 0, float size = 160, Color? color = null, float thickness = 0) => new("Ring")
    {
        Size = new Vector2(size),
        Components = { new Ring { Value = value, Color = color ?? Look.Bright, Thickness = thickness } },
    };

    #endregion

    #region Celebration

    /// <summary>Coloured paper that is thrown up and flutters down: <c>Find&lt;Burst&gt;().Play()</c>.</summary>
    public static SceneObject Confetti(int count = 90) => new("Confetti")
    {
        Components =
        {
            new Burst
            {
                Count = count, Picture = Scenery.Paper, Direction = 90, Spread = 75, Speed = (500, 1900), Gravity = -1300, Drag = 1.2f, Spin = 400,
                Life = (1.4f, 2.6f), Size = (18, 34), Area = new Vector2(200, 40),
                Colors = [new(0xFFFFD84D), new(0xFFFF5D6C), new(0xFF5FE36A), new(0xFF4BC8FF), new(0xFFA35BFF), SKColors.White],
            },
        },
    };

    /// <summary>What a win deserves: confetti whenever it is shown, and glints that go on.</summary>
    public static SceneObject Cheer(float width = 900, float height = 900)
    {
        SceneObject confetti = Confetti().Out(out Burst burst);
        burst.PlaysWhenShown = true;
        return Sparkles(width, height, 10).Named("Cheer").With(confetti);
    }

    /// <summary>Gems fly from one object to another, each in its own arc, and the target nods as they land. They belong to no one: what is paid is paid before.</summary>
    public static void FlyGems(SceneObject from, SceneObject to, int count = 10, Action? firstLanded = null)
    {
        Vector2 start = from.ToWorld(from.Rect.Center), end = to.ToWorld(to.Rect.Center);
        for (int i = 0; i < count; i++)
        {
            bool first = i == 0;
            SceneObject gem = Icon("gem", 72);
            gem.Lift = new Lift(Layer.System);
            Scene.Root.Add(gem);
            Vector2 burst = start + new Vector2(Rng.Range(-150f, 150f), Rng.Range(-110f, 110f));
            Vector2 bend = Vector2.Lerp(burst, end, 0.4f) + new Vector2(Rng.Range(-220f, 220f), 0);
            gem.WorldPosition = start;
            gem.Scale = Vector2.Zero;
            float turn = Rng.Range(-40f, 40f);
            new Sequence()
                .Append(Tween.Value(0f, 1f, 0.22f, part =>
                {
                    gem.WorldPosition = Vector2.Lerp(start, burst, part);
                    gem.Scale = new Vector2(part);
                }).Ease(Ease.OutQuad))
                .Interval(0.03f * i)
                .Append(Tween.Value(0f, 1f, 0.45f, part =>
                {
                    gem.WorldPosition = Vector2.Lerp(Vector2.Lerp(burst, bend, part), Vector2.Lerp(bend, end, part), part);
                    gem.Rotation = turn * (1 - part);
                    gem.Scale = new Vector2(1 - 0.35f * part);
                }).Ease(Ease.InQuad))
                .For(gem)
                .Done(() =>
                {
                    gem.Destroy();
                    if (first)
                        firstLanded?.Invoke();
                    if (!to.IsAlive)
                        return;
                    Tween.Kill(to, complete: true);
                    to.PunchScale(0.12f, 0.16f, 6).Real();
                });
        }
    }

    #endregion
}
