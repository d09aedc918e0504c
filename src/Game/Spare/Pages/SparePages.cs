// Page of the developers' gallery: the widgets that no game uses yet.
using Orvel.Play;
using Orvel.Ui;
using Orvel.Ui.Animations;
using Orvel.Ui.Layout;
using Orvel.Ui.Selection;
using Orvel.Ui.Widgets;

namespace Orvel.Pages;

/// <summary>
/// Builds one gallery page that shows each widget in a small working setup. Spare collects the
/// sections, and each builder returns a finished scene object whose components already refer to
/// each other. The state of a demo lives in local variables captured by its callbacks, such as Next
/// and Fill, so each call builds an independent page. Steps that act on the built objects are
/// passed to a Started component or to a control.
/// </summary>
internal static class SparePages
{
    /// <summary>
    /// States wraps itself in a section, because it also attaches components to that section; the
    /// other builders return bare content that is wrapped here.
    /// </summary>
    [GalleryPage("spare")]
    public static SceneObject Spare() => GallerySheet.WithAccount(static page => page.Add(GallerySheet.Build(start: null,
        States(),
        GallerySheet.Section("BEATING, AND TURNING BY THE WIDTH", Heart(), Turning()),
        GallerySheet.Section("A LIST OF BOARDS, AND A ROW THAT STAYS IN SIGHT", Boards(), ListWithOwnRow()),
        GallerySheet.Section("PICTURES BY THE PLACE IN THE ROW", Plates()))));

    private static SceneObject States()
    {
        SceneObject icon = Make.Icon("star", 130);
        SceneObject text = Make.Text("", 60).At(0, 30).Out(out Label guide);
        // Starts empty and is not written by Next, which sets only the guide; the replicator below
        // receives the guide as its source.
        SceneObject copy = Make.Text("", 60, Look.Quiet).At(0, -50);
        var pictures = new UIImageGroup(new UIImageGroup.Element(icon.Require<Image>(), Picture.Named("star"), Picture.Named("gem")));
        Picture ball = Picture.Named("ball");
        SceneObject road = new("Road") { Size = new Vector2(200, ball.Size.Y), Components = { new Image(ball) { Tiled = true } } };
        var scroll = new UVScrollController(road.Require<Image>(), new Vector2(-1, 0));
        // Both faces lie on the same spot, so they would overlap if both were visible.
        SceneObject[] faces = [Make.Icon("crown", 130).At(0, 0), Make.Icon("heart", 130).At(0, 0)];
        var characters = new CharacterManager(new(0), new(1));
        var face = new CharacterIcon(faces);
        // Starting at 1 makes the first Next, passed to Started below, flip to 0: the text becomes
        // "Runs" and the scroll plays. The button then alternates between 1 and 0.
        int state = 1;
        SceneObject part = GallerySheet.Section("PICTURE, COPIED TEXT, TEXTURE AND CHARACTER",
            icon,
            GallerySheet.Area(160, 180, text, copy.With(new TextReplicator(guide))),
            road.With(scroll),
            GallerySheet.Area(130, 130, faces).With(face),
            Make.Button("Next", Look.Green, Next, 200, 96));
        return part.With(characters).With(new GallerySheet.Started(Next));

        void Next()
        {
            pictures.State = state = 1 - state;
            guide.Text = state == 0 ? "Runs" : "Stops";
            characters.Select(state);
            // Switching the icon off and on must follow Select, so that it is enabled again with
            // the new choice already made.
            face.Enabled = false;
            face.Enabled = true;
            if (state == 0)
                scroll.PlayScroll();
            else
                scroll.StopScroll();
        }
    }

    private static SceneObject Heart()
    {
        var beat = new LoopedScaleAnimation { From = new Vector2(0.85f), Duration = 0.5f, Ease = Ease.InOutSine, LoopType = LoopMode.Yoyo };
        // The player gets the same animation instance that is attached to the icon, not a second
        // one.
        return Make.Icon("heart", 140).With(beat).With(new AnimationPlayer(AnimationPlayer.PlayTime.OnStarted, beat));
    }

    private static SceneObject Turning()
    {
        SceneObject text = Make.Text("x110", 36, weight: 800), tile = Make.Card(220, 130).Top(0).With(text);
        var turn = new WidthDrivenRotation
        {
            ReferenceRect = tile,
            TargetRect = text,
            Text = text.Require<Label>(),
            WidthAtMin = 60,
            WidthAtMax = 220,
            MinFontSize = 32,
            MaxFontSize = 56,
        };
        // Applies the slider's starting value by hand, so tile and slider agree from the
        // beginning: 60 + 0.8 * 160 gives a width of 188.
        Fill(0.8f);
        return GallerySheet.Area(500, 230, tile.With(turn), Make.Slider(0.8f, Fill, 500).Bottom(0));

        void Fill(float value)
        {
            // The range equals WidthAtMin to WidthAtMax above; change both together. Apply comes
            // after the new width is set, because the rotation is driven by it.
            tile.SetWidth(float.Lerp(60, 220, value));
            turn.Apply();
        }
    }

    private static SceneObject Boards()
    {
        SceneObject list = SlidingBoardSelector.Build().Out(out SlidingBoardSelector boards);
        var choice = new SelectionController { BoardSelector = boards };
        // Both indices are -1, outside the valid 0 to 11, so no board is named as selected before
        // the boards exist.
        choice.ConfigureSelectedIndices(-1, -1);
        // Labels run in steps of two, from "8" for board 0 to "30" for board 11.
        choice.ConfigureBoards(12, [.. Enumerable.Range(0, 12).Select(static board => $"{8 + 2 * board}")]);
        return list.With(choice);
    }

    private static SceneObject ListWithOwnRow()
    {
        SceneObject list = Make.List(560, 240, out SceneObject content), pinned = Row("You").Bottom(8);
        content.Children.Add(Enumerable.Range(1, 12).Select(static place => Row(place == 7 ? "You" : $"Place {place}")));
        // The pinned row is a separate object outside the scrolled content, while the seventh row
        // inside has the same name. The lookup by "You" below depends on that name.
        var sticky = new StickyUserRow(list.Require<ScrollView>(), pinned);
        return list.With(pinned).With(sticky).With(new GallerySheet.Started(() => sticky.SetUserRow(content.Child("You"))));

        static SceneObject Row(string name) => Make.Card(540, 84, name).With(Make.Text(name, 40, name == "You" ? Look.Bright : null));
    }

    // A row of tiles, of which only the first and last get rounded corners.
    private static SceneObject Plates()
    {
        Picture end = Plate("plate end", 48), middle = Plate("plate", 0);
        // Four tiles of 147 with three gaps of 6 make 606; the step of 153 is one tile plus one
        // gap.
        SceneObject row = GallerySheet.Area(4 * 153 - 6, 96);
        for (int i = 0; i < 4; i++)
        {
            SceneObject plate = Make.Icon("gem", 147, 96).At(0, 0).Out(out Image image);
            var pictures = new BoardSelectionItemTextureVariantList(image, new(BoardPositionType.Corner, end), new(BoardPositionType.Middle, middle));
            SceneObject tile = GallerySheet.Area(147, 96, plate, Make.Text($"{i + 1}", 44, weight: 800));
            row.Add(tile.Left(153 * i).With(new BoardSelectionItemTextureChanger(pictures)));
        }
        return row;
    }

    private static Picture Plate(string name, float corner) => Picture.From(147, 96, (canvas, width, height) =>
    {
        // Lets the drawing below use fixed units of 147 by 96 at any output size; at 294 by 192,
        // the scale is 2.
        canvas.Scale(width / 147, height / 96);
        using SKShader shades = SKShader.CreateLinearGradient(
            default, new SKPoint(0, 96), [Look.Violet.Surface.Top, Look.Violet.Surface.Bottom], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shades };
        // Cuts off what the next call draws beyond the tile, so it must come first.
        canvas.ClipRect(new SKRect(0, 0, 147, 96));
        // The shape is wider than the tile by one corner radius, so its right corners fall outside
        // the clip and only the left ones look round. With 48 it is 195 wide and the right edge
        // stays straight; with 0 it is a plain rectangle.
        canvas.DrawRoundRect(0, 0, 147 + corner, 96, corner, corner, paint);
    }, name);
}
