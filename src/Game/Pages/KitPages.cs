// Pages of the developers' gallery: the UI kit's widgets in all their states.
using Orvel.Ui;

namespace Orvel.Pages;

/// <summary>
/// Shows the UI kit's widgets, one class to a theme: popup, controls, surfaces, lists, drawing
/// features and pictures. The gallery finds the builders by their attribute and calls the one whose
/// name is asked for. Most of them get a titled column from ControlPage.Column, fill it, and return
/// its parent, because the column is only a part of the page. The popup and the flags put their
/// pages together themselves. Nothing here is saved, and the amounts are samples.
/// </summary>
internal static class PopupPage
{
    [GalleryPage("popup")]
    public static SceneObject Build()
    {
        // The panel is filled first but joins the page last, after the backdrop, the scrim and the
        // rays, so that it lies in front of them.
        SceneObject panel = Make.Popup("BIG WIN").At(0, 4);
        panel.With(
            Make.Text("x7.9", 64, Look.Bright, weight: 800).Top(120),
            Make.Well(700, 210, 44).Top(184).With(
                Make.Icon("gem", 170, 156).Left(36, 2),
                Make.Gems(0, 140, outline: 5).At(60, 0).Named("Win").Out(out GemAmount win)),
            Make.Text("Watch a video and double it", 38, Look.Quiet, weight: 600).Top(450),
            Make.Button("<sprite name=\"gem\"> 3.950", Look.Gold, width: 740, height: 130, icon: "video").Top(500),
            Make.Button("Collect", Look.Green, width: 500, height: 108).Top(666));
        // The well already has a large gem icon next to the number, so the amount mustn't show its
        // own.
        win.ShowsGem = false;
        SceneObject page = new SceneObject("Page").Stretch().With(Make.Backdrop());
        page.With(Make.Scrim(0.74f), Make.Rays(color: Look.Bright.Fade(0.14f)).At(0, 200), panel);
        page.Add(new Opening(win));
        return page;
    }

    /// <summary>
    /// Starts the count when the component is created, not while the page is still being built. It
    /// ends at 1975, half of the 3.950 that the video button offers.
    /// </summary>
    private sealed class Opening(GemAmount win) : Component
    {
        protected override void OnCreated() => win.CountTo(1975, 0.8f);
    }
}

internal static class ControlPage
{
    /// <summary>
    /// Seven flags to a row, with column 3 at x = 0 so that the grid is centred. Flag 8 gets column
    /// 1 and row 1, which puts it at 146 - 438 = -292 and 850 - 130 = 720.
    /// </summary>
    [GalleryPage("flags")]
    public static SceneObject AllFlags()
    {
        return new SceneObject("Flags").Stretch().With(Make.Backdrop()).With([.. Flags.Codes.Select(Flag)]);

        static SceneObject Flag(string code, int i) => Make.Drawing(Flags.Of(code))
            .At(i % 7 * 146 - 438, 850 - i / 7 * 130)
            .With(Make.Caption(code, Align.Center).At(0, -60));
    }

    /// <summary>
    /// The variable y is the top of the next row. Four button looks at 142 each take it from 330 to
    /// 898, and everything below is placed relative to that, so another look in the list moves the
    /// rest down.
    /// </summary>
    [GalleryPage("kit")]
    public static SceneObject Build()
    {
        SceneObject column = Column("CONTROLS");
        float y = 330;
        foreach ((string name, ButtonLook look) in new[] { ("Green", Look.Green), ("Gold", Look.Gold), ("Violet", Look.Violet), ("Danger", Look.Danger) })
        {
            SceneObject off = Make.Button("Off", look, width: 200, height: 84).Put(800, y + 12);
            // Disabled through the Button component, because Make.Button returns the scene object
            // around it.
            off.Require<Button>().Interactable = false;
            column.With(
                Make.Button(name, look, width: 420).Put(60, y),
                Make.Button("Small", look, width: 240, height: 84).Put(520, y + 12),
                off);
            y += 142;
        }
        column.With(
            Make.Button("PLAY", Look.Green, width: 960, height: 136).Put(60, y),
            Make.Stepper("<sprite name=\"gem\"> 1.250", 960).Put(60, y + 180),
            Make.Field("", "Your name", 590).Put(60, y + 316),
            Make.Switch(true).Put(700, y + 326),
            Make.Switch().Put(870, y + 326),
            Make.Progress(0.3f, 460).Put(60, y + 460),
            Make.Progress(0.8f, 460, 48, Look.Green).Put(560, y + 460));
        string[] icons = ["menu", "trophy", "gear", "home", "info", "sound", "close", "cart"];
        for (int i = 0; i < icons.Length; i++)
        {
            // Only the trophy gets a badge. The others pass null to With, which adds nothing.
            SceneObject? badge = i == 1 ? Make.Badge("3").Pin(1, 1, -6, -6) : null;
            column.Add(Make.IconButton(icons[i], i % 2 == 0 ? Look.Violet : Look.Gold).With(badge).Put(60 + 122 * i, y + 550));
        }
        // The caller needs the whole page, and With returns the column, hence the step up to its
        // parent.
        return column.With(RareStates().Put(60, y + 690)).Parent!;
    }

    // Controls that are disabled, and progress bars that are empty or full.
    private static SceneObject RareStates()
    {
        SceneObject row = Make.Panel(960, 290).With(
            Make.Stepper("", 560).Put(32, 32).Out(out Stepper stepper),
            Make.Button("Off", Look.Green, width: 560, height: 96).Put(32, 164).Out(out Button off),
            Make.Switch(true).Put(630, 44).Out(out Toggle toggle),
            Make.IconButton("cart", Look.Gold).Put(830, 42).Out(out Button cart),
            Make.Progress(0, 290).Put(630, 160),
            Make.Progress(1, 290).Put(630, 218));
        // Shows the stepper at its upper end, where only the way up is blocked. The controls in
        // the next line are disabled completely.
        stepper.Show("MAX", canGoUp: false);
        toggle.Interactable = off.Interactable = cart.Interactable = false;
        return row;
    }

    /// <summary>Builds a page with a title, and returns the column for its widgets.</summary>
    internal static SceneObject Column(string title)
    {
        // The anchors run from the bottom to the top of the page, so a height of 0 means the full
        // height of the parent. The width stays at 1080 in the centre, whatever the window's
        // shape.
        SceneObject column = new SceneObject("Column") { AnchorMin = new Vector2(0.5f, 0), AnchorMax = new Vector2(0.5f, 1), Size = new Vector2(1080, 0) };
        // No variable holds the page, so callers reach it only through the column's Parent.
        new SceneObject(title).Stretch().With(Make.Backdrop(), column);
        return column.With(Make.Ribbon(title, 760).Top(80));
    }
}

internal static class GroundPage
{
    /// <summary>
    /// Shows the surfaces that other widgets lie on, and texts in several sizes. Positions inside
    /// the panel count from the panel, and those of the last widgets from the column.
    /// </summary>
    [GalleryPage("ground")]
    public static SceneObject Build()
    {
        SceneObject column = ControlPage.Column("GROUND");
        SceneObject panel = Make.Panel(1000, 900).Top(320);
        panel.With(
            Make.Well(440, 160).Put(40, 40).With(Make.Text("Well").At(0, 0)),
            Make.Card(440, 160).Put(520, 40).With(Make.Text("Card").At(0, 0)),
            Make.Paragraph("Sentences wrap in their box and take smaller letters before anything is cut off.", 880, 130).Top(240),
            Make.Gems(1234567, 84).Top(440),
            Make.Text("2.47x", 140, weight: 800, outline: 7).Top(590));
        // The float divisor matters: as integers, the first five shades would all be 0. Tile 2
        // reads "3x", has the shade 0.4 and sits at 60 + 360 = 420.
        for (int i = 0; i < Look.Tiles.Length; i++)
            panel.Add(Make.Tile($"{i + 1}x", i / 5f, 150, 74).Put(60 + 180 * i, 740));
        return column.With(
            panel,
            Make.Balance(12450).Put(60, 1290),
            Make.Level(12, 0.4f).Put(560, 1290),
            Make.Rays(260).Put(60, 1420),
            Make.Sparkles(400, 400).Put(600, 1420)).Parent!;
    }
}

internal static class MorePage
{
    [GalleryPage("more")]
    public static SceneObject Build()
    {
        SceneObject column = ControlPage.Column("MORE");
        // Arguments are evaluated from left to right, so the confetti must come before the button,
        // which takes its Play method.
        column.With(
            Make.Spinner().Put(160, 340),
            Make.ProgressRing(0.7f).Put(370, 320),
            Make.Slider(0.4f, width: 560).Put(60, 550),
            Make.Confetti().Named("Confetti").Put(800, 600).Out(out Burst confetti),
            Make.Button("Throw", Look.Violet, confetti.Play, 300, 96).Put(700, 540));
        SceneObject list = Make.Panel(960, 760).Put(60, 700);
        // The list itself goes into the panel, but cards must be added to rows, the object that it
        // hands out for its content.
        list.Add(Make.List(900, 700, out SceneObject rows).Put(30, 30));
        string[] icons = ["sound", "vibration", "bell", "globe", "shield", "mail", "star"];
        for (int i = 0; i < icons.Length; i++)
        {
            // The first three entries are settings with a switch, of which only vibration starts
            // switched off. The rest get a button that opens nothing.
            SceneObject control = i < 3 ? Make.Switch(i != 1) : Make.Button("Open", Look.Violet, width: 200, height: 84);
            rows.Add(Make.Card(880, 120, icons[i]).With(Make.Icon(icons[i], 68).Left(32), control.Right(28)));
        }
        return column.With(list).Parent!;
    }
}

internal static class DrawingPage
{
    /// <summary>
    /// Each cell shows one drawing feature in an endless animation, so that faults in single frames
    /// become visible. The tweens start during the build and need the components that the Out calls
    /// have just handed over.
    /// </summary>
    [GalleryPage("drawing")]
    public static SceneObject Build()
    {
        SceneObject panel = Make.Panel(1000, 1500).Top(320);
        ImageFill[] fills = [ImageFill.Horizontal, ImageFill.Vertical, ImageFill.Radial];
        for (int i = 0; i < fills.Length; i++)
        {
            Cell(panel, i, fills[i].ToString()).Add(Make.Icon("star", 200).Out(out Image filled));
            filled.Fill = fills[i];
            // The fill runs down to 0 and back again, because Yoyo reverses every other pass.
            filled.FillTo(0, 2).Ease(Ease.InOutSine).Loops(-1, LoopMode.Yoyo);
        }
        Cell(panel, 3, "Tint").Add(Make.Icon("gem", 180).Out(out Image tinted));
        tinted.ColorTo(Look.Bad, 1).Loops(-1, LoopMode.Yoyo);
        SceneObject turned = Cell(panel, 4, "Turn").Add(Make.Icon("gem", 180));
        // A full turn ends where it began, so with a linear ease the loop restarts without a jump.
        Tween.Value(0f, 360f, 3, degrees => turned.TurnY = degrees).Ease(Ease.Linear).Loops(-1).For(turned);
        // The clip radius is half of the size, so the mask is a circle.
        SceneObject mask = Cell(panel, 5, "Tiles in a mask").Add(new SceneObject("Mask") { Size = new Vector2(220), Clip = true, ClipRadius = 110 });
        // The icon's size of 0 doesn't matter, because Stretch makes it fill the mask.
        mask.Add(Make.Icon("gem", 0).Stretch().Out(out Image tiles));
        tiles.Tiled = true;
        Tween.Value(0f, 1f, 2, shift => tiles.TextureOffset = new Vector2(shift)).Ease(Ease.Linear).Loops(-1).For(tiles);

        panel.With(
            Make.Text("Win <sprite name=\"gem\"> <color=#FFD84D><size=150%>250</size></color> gems", 64, weight: 800).Top(850),
            Make.Text("JACKPOT", 130, weight: 800, outline: 7).Top(1020).Out(out Label shaded),
            Make.Paragraph("Letters can come one by one, and the lines stay where they are.", 860, 150, 48, SKColors.White).Top(1140).Out(out Label typed),
            Make.Button("A group fades as one", Look.Green, width: 760).Top(1330).Named("Faded"));
        shaded.Gradient = (SKColors.White, Look.Gold.Surface.Bottom);
        shaded.Shadow = 8;
        // Counts to twice the length of the text, so the 63 letters appear in the first half of
        // the 3 seconds and stay readable for the second half.
        Tween.Value(0, 2 * typed.Text.Length, 3, count => typed.VisibleCharacters = (int)count).Ease(Ease.Linear).Loops(-1).For(typed);
        panel.Child("Faded")!.FadeTo(0.2f, 1).Loops(-1, LoopMode.Yoyo);
        return ControlPage.Column("DRAWING").With(panel).Parent!;
    }

    /// <summary>
    /// Returns the well, so that the caller can add its sample. Cell 4 is in column 1 and row 1, at
    /// 40 + 315 = 355 and 40 + 370 = 410. The caption lies 178 below the centre, which is 33 below
    /// the well's edge.
    /// </summary>
    private static SceneObject Cell(SceneObject panel, int index, string caption) =>
        panel.Add(Make.Well(290, 290).Put(40 + 315 * (index % 3), 40 + 370 * (index / 3)).With(Make.Caption(caption, Align.Center).At(0, -178)));
}

internal static class PicturePage
{
    /// <summary>
    /// Lists the pictures embedded in the assembly, so a new one appears here without a change to
    /// the page.
    /// </summary>
    [GalleryPage("pictures")]
    public static SceneObject Build()
    {
        SceneObject column = ControlPage.Column("PICTURES");
        // Cuts off the 9 characters of "Pictures/" and the last 4, so "Pictures/gem.png" would
        // become "gem", the form that Make.Icon takes.
        string[] names =
        [
            .. typeof(PicturePage).Assembly.GetManifestResourceNames()
                .Where(static name => name.StartsWith("Pictures/", StringComparison.Ordinal))
                .Select(static name => name[9..^4])
                .Order(),
        ];
        // Up to 88 pictures fill at most 11 rows of 8. Larger sets get 12 smaller columns, to keep
        // the page from growing too tall.
        int columns = names.Length > 88 ? 12 : 8;
        float cell = 1000f / columns;
        for (int i = 0; i < names.Length; i++)
        {
            // The icon takes 0.7 of its cell, and 0.15 on either side centres it. With 8 columns a
            // cell is 125 wide, so picture 9 lands at 40 + 125 + 18.75 = 183.75 and 300 + 162.5 =
            // 462.5. The row height of 1.3 cells leaves room for the name.
            SceneObject icon = Make.Icon(names[i], cell * 0.7f).Put(40 + i % columns * cell + 0.15f * cell, 300 + i / columns * 1.3f * cell);
            // Add returns the icon, so the name becomes its child and is placed relative to its
            // centre.
            column.Add(icon).Add(Make.Text(names[i], 18, Look.Quiet).At(0, -0.46f * cell));
        }
        return column.Parent!;
    }
}
