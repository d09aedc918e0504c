/*
 * Renders small scenes through a HeadlessHost into a bitmap and checks the pixels, how often
 * pictures are painted, what is logged and how labels measure themselves. A test puts objects
 * under Scene.Root, calls Draw to step the game and render into _shown, and reads the result with
 * At or Ink. Square notes each painting in _painted, which is how a test tells a repaint from a
 * reused image. Positions are canvas units from the centre with y upwards, and the helpers convert
 * them to pixels.
 */
using Orvel.Engine.Hosting;

namespace Orvel.Engine.Tests.Drawing;

/// <summary>Draws windows of 540 x 960 pixels, so a pixel is two canvas units.</summary>
public sealed class DrawingTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so each case gets its own host,
    /// an empty _painted and a fresh scene.
    /// </summary>
    private readonly HeadlessHost _host = new();
    private readonly List<float> _painted = [];
    /// <summary>
    /// Starts as an empty bitmap so that the first Draw has something to dispose. Draw replaces it,
    /// so pixels needed later must be copied out first.
    /// </summary>
    private SKBitmap _shown = new();

    public void Dispose()
    {
        _shown.Dispose();
        _host.Dispose();
        // The level is static and would carry over into the next test, and the test with the
        // failing graphic raises it.
        Log.MinimumLevel = LogLevel.Warning;
    }

    // The last argument describes the image's quarters, top row first: # is filled, . is empty.
    [Theory]
    [InlineData(ImageFill.Horizontal, 0.5f, false, "#.#.")]
    [InlineData(ImageFill.Horizontal, 0.5f, true, ".#.#")]
    [InlineData(ImageFill.Vertical, 0.5f, false, "..##")]
    [InlineData(ImageFill.Radial, 0.25f, false, ".#..")]
    [InlineData(ImageFill.Radial, 0.75f, false, ".###")]
    [InlineData(ImageFill.Radial, 0.25f, true, "#...")]
    [InlineData(ImageFill.Radial, 0, false, "....")]
    public void AFilledImageShowsItsPartInItsTint(ImageFill fill, float amount, bool reversed, string seen)
    {
        // The cases fix where filling starts: horizontal from the left, vertical from the bottom,
        // radial clockwise from the top. Radial 0.25 fills the top right quarter, 0.75 adds the
        // bottom right and bottom left, and 0.25 reversed fills the top left.
        Add(new Image(Square()) { Fill = fill, FillAmount = amount, FillReversed = reversed, Color = SKColors.Red });
        Draw();
        // The centres of the four quarters of a 200 x 200 box, in the order of the expected
        // string: top left, top right, bottom left, bottom right.
        Color[] quarters = [At(-50, 50), At(50, 50), At(-50, -50), At(50, -50)];
        // The picture itself is white, so a quarter that is drawn but not tinted counts as empty
        // and fails the case too.
        Assert.Equal(seen, string.Concat(quarters.Select(static color => color == SKColors.Red ? '#' : '.')));
    }

    [Fact]
    public void AFrozenObjectLooksAsItDidUntilItIsUnfrozen()
    {
        var image = new Image(Square()) { Color = SKColors.Red };
        SceneObject parent = Scene.Root.Add(new SceneObject { Children = { Add(image) } });
        // Freezing must leave out these white particles, or they would hang in the air.
        image.Object.Add(new Burst { Colors = [SKColors.White], Size = (90, 90), Speed = (0, 0), Life = (0.01f, 0.01f) }).Play();
        // The snapshot must include an image that a tutorial highlights.
        image.Object.Lift = new Lift(Layer.Tutorial);
        // From here on the parent shows its snapshot. The changes of lift, colour and position
        // below must stay invisible until Unfreeze.
        parent.Freeze();
        image.Object.Lift = null;
        image.Color = SKColors.Blue;
        image.Object.Position = new Vector2(300, 0);
        Draw();
        Assert.Equal((SKColors.Red, SKColors.Black), (At(0, 0), At(300, 0)));
        // A wider window must still show the frozen picture.
        _host.Draw(_shown = new SKBitmap(960, 960, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        // The centre of this window is pixel 480, and 300 canvas units are 150 pixels, hence 630.
        // It must be black because the move came after freezing.
        Assert.Equal((SKColors.Red, SKColors.Black), (_shown.GetPixel(480, 480), _shown.GetPixel(630, 480)));
        Draw();
        parent.Unfreeze();
        // Shortly after unfreezing, the old red image must be half faded out.
        _host.Step(0.05);
        // Draw steps one more frame on top of the 0.05 seconds. The live image has moved to 300
        // and spans 200 to 400, so the red at the centre can come from the fading snapshot alone.
        Draw();
        Assert.InRange(At(0, 0).Red, 100, 180);
        _host.Step(0.2);
        Draw();
        Assert.Equal((SKColors.Black, SKColors.Blue), (At(0, 0), At(300, 0)));
    }

    /// <summary>
    /// A snapshot of a stretched object fits one window shape. In a square window the live blue
    /// look must fill every pixel, and back at 540 x 960 the red snapshot must return, so it has to
    /// outlast the change of shape.
    /// </summary>
    [Fact]
    public void AFrozenWorldIsLiveWhileTheWindowHasAnotherShape()
    {
        var world = new Surface(SurfaceLook.Plain(SKColors.Red));
        Add(world).Stretch().Freeze();
        world.Look = SurfaceLook.Plain(SKColors.Blue);
        Draw();
        Assert.Equal(SKColors.Red, At(0, 0));
        _host.Draw(_shown = new SKBitmap(960, 960));
        Assert.All(_shown.Pixels, static pixel => Assert.Equal(SKColors.Blue, pixel));
        Draw();
        Assert.Equal(SKColors.Red, At(0, 0));
    }

    [Theory]
    [InlineData(float.NaN, 1)]
    [InlineData(1e12f, 1)]
    [InlineData(0, 1e-9f)]
    public void ATurnedPictureAtAnAbsurdPlaceOrPressedFlatDoesNotStopTheFrame(float x, float scale)
    {
        var image = new Image(Square());
        Add(image);
        image.Object.Rotation = 20;
        // Draws once at an ordinary place, so the extreme values below meet an image that has
        // already been shown.
        Draw();
        image.Object.Position = new Vector2(x, 0);
        image.Object.Scale = new Vector2(1, scale);
        Draw();
        // What the picture looks like does not matter here, just that neither frame logged an
        // error.
        Assert.Empty(_host.Errors);
    }

    /// <summary>
    /// The last number is the largest difference allowed in a colour byte. The cases mix turning,
    /// mirroring, squeezing, an offset by a fraction of a pixel and a tint.
    /// </summary>
    [Theory]
    [InlineData(33, 1, 0, 0xFFFFFFFF, 8)]
    [InlineData(-140, -0.8f, 0, 0xFFFFFFFF, 8)]
    [InlineData(0.4f, 1, 400, 0xFFFFC040, 8)]
    [InlineData(0, 1, 0, 0xFFFFC040, 8)]
    [InlineData(0, 1, 400, 0xFFFFFFFF, 12)]
    [InlineData(0, 0.8f, -400, 0xFF40C0FF, 8)]
    public void ATurnedMovingOrTintedPictureLooksTheSameAsTheLibraryDrawsIt(float degrees, float scaleX, float x, uint color, int most)
    {
        Picture spots = Picture.From(700, 300, static (canvas, width, height) =>
        {
            using var paint = new SKPaint { IsAntialias = true };
            // The circles reach beyond the picture: the first has its centre in the corner at 0,
            // 0, so three quarters of it must be cut off.
            canvas.ClipRect(new SKRect(0, 0, width, height));
            for (int i = 0; i < 8; i++)
            {
                // Hues are 45 degrees apart and alpha falls from 255 to 115, so the overlaps also
                // test blending of half transparent colours.
                paint.Color = SKColor.FromHsv(45 * i, 100, 100, (byte)(255 - 20 * i));
                canvas.DrawCircle(i * width / 7, i % 3 * height / 2, 130, paint);
            }
        });
        SceneObject shown = Scene.Root.Add(new SceneObject
        {
            Size = spots.Size,
            Rotation = degrees,
            Scale = new(scaleX, 1),
            Alpha = 0.9f,
            Components = { new Image(spots) { Color = new(color) } },
        });
        Draw();
        // Draws the moving picture between whole pixels; at rest, it would be aligned to them.
        shown.Position = new(x, 0.6f);
        Draw();

        // On a bitmap's canvas, the renderer uses Skia's own drawing: the expected result.
        using var expected = new SKBitmap(540, 960);
        using var plain = new SKCanvas(expected);
        // Goes through the same two places as the frames above. Clear wipes the first, so the
        // comparison sees the second.
        foreach (Vector2 place in (Vector2[])[default, new(x, 0.6f)])
        {
            shown.Position = place;
            plain.Clear(SKColors.Black);
            new SceneRenderer().Draw(plain, 540, 960);
        }
        // Without this check, two black bitmaps would count as a perfect match.
        Assert.NotEqual(SKColors.Black, At(x, 0));
        // Skia interpolates more coarsely than our own drawing, so colours may differ slightly.
        Assert.InRange(expected.Bytes.Zip(_shown.Bytes, static (one, other) => Math.Abs(one - other)).Count(gap => gap > most), 0, 20);
    }

    [Fact]
    public void AHeavyPictureFollowsAFrameLaterButIsThereInASingleDrawing()
    {
        var image = new Image(Plain(SKColors.Red)) { RendersInBackground = true };
        Add(image);
        Draw();
        Assert.Equal(SKColors.Red, At(0, 0));
        image.Picture = Plain(SKColors.Blue);
        Draw();
        // The frame that first meets the new picture still shows the old one, and the next frame
        // shows the new one. If the image went blank in between, this would be black.
        Assert.Equal(SKColors.Red, At(0, 0));
        Draw();
        Assert.Equal(SKColors.Blue, At(0, 0));
        // A draft stands in for an image that has shown nothing yet.
        Add(new Image(Plain(SKColors.Lime)) { RendersInBackground = true });
        Draw();
        Assert.Equal(SKColors.Lime, At(0, 0));

        static Picture Plain(Color color) => Picture.From(100, 100, (canvas, _, _) => canvas.DrawColor(color));
    }

    [Fact]
    public void ASmallHeavyPictureIsSmoothedWhenItIsTurned()
    {
        var image = new Image(Picture.From(100, 100, static (canvas, _, _) =>
        {
            // Red everywhere, then blue over the left half, which leaves a hard edge through the
            // middle.
            canvas.DrawColor(SKColors.Red);
            canvas.ClipRect(SKRect.Create(50, 100));
            canvas.DrawColor(SKColors.Blue);
        }))
        { RendersInBackground = true };
        Add(image);
        Draw();
        image.Object.Rotation = 4;
        Draw();
        // A pixel with both red and blue can come only from smoothing along the middle edge. The
        // outer edges blend with black and never hold both.
        Assert.Contains(_shown.Pixels, static pixel => pixel is { Red: > 40, Blue: > 40 });
    }

    [Fact]
    public void AClipThatAPainterLeavesBehindCutsNothingElse()
    {
        // The empty clip would hide everything drawn after it if it stayed on the canvas. The red
        // box is added later and so shows whether it was undone.
        Add(new Painter(static (canvas, _, _) => canvas.ClipRect(SKRect.Empty)));
        Scene.Root.Add(Box(SKColors.Red, 0));
        Draw();
        Assert.Equal(SKColors.Red, At(0, 0));
    }

    [Fact]
    public void AGroupFadesAsOneAndAClipCutsAllButWhatIsLifted()
    {
        // The box stands at 300, outside the group's clip, which ends at 100. Its lift must free
        // it from the clip but not from the group's alpha.
        SceneObject lifted = Box(SKColors.Lime, 300);
        lifted.Lift = new Lift(Layer.Popover);
        Scene.Root.Add(new SceneObject
        {
            Size = new(200, 200),
            Clip = true,
            ClipRadius = 80,
            Alpha = 0.5f,
            Children = { Box(SKColors.Red, 0), Box(SKColors.Blue, 150), lifted },
        });
        Draw();
        // Blue covers red from 50 to 100. If each box faded by itself, red would shine through at
        // 75; fading the finished group leaves none, and blue at half of 255.
        Assert.Equal(0, At(75, 0).Red);
        Assert.InRange(At(75, 0).Blue, 126, 129);
        // The point at 150 lies beyond the group's edge. The other is in the corner that the
        // radius of 80 rounds off: about 105 units from the centre of the rounding at -20, 20.
        Assert.Equal((SKColors.Black, SKColors.Black), (At(150, 0), At(-94, 94)));
        Assert.InRange(At(300, 0).Green, 126, 129);
    }

    [Fact]
    public void AnObjectLooksTheSameWhenItBecomesOneImageWhereverItStands()
    {
        // Odd numbers put edges between whole pixels: 33 units are 16.5 pixels. The children also
        // overlap, so a cached image that is shifted or blended differently would change some
        // bytes.
        var group = new SceneObject { Position = new(33, 41), Alpha = 0.5f };
        foreach (int i in Enumerable.Range(0, 4))
            group.Add(new SceneObject { Position = new(37 * i, 61 * i), Size = new(90 + i, 91), Components = { new Image(Square()) } });
        Scene.Root.Add(group);
        Draw(3);
        byte[] plain = _shown.Bytes;
        group.Cached = true;
        Draw(3);
        Assert.Equal(plain, _shown.Bytes);
    }

    [Fact]
    public void APictureIsPaintedOnceHoweverItMovesGrowsAndIsShared()
    {
        Picture picture = Square();
        SceneObject shown = Add(new Image(picture));
        Add(new Image(picture));
        Draw();
        // Moves for 0.2 seconds while growing to 1.3 and back, then widens to 240 units and back:
        // 0.6 seconds in all.
        new Sequence()
            .Append(shown.MoveXTo(300, 0.2f))
            .Join(shown.ScaleTo(1.3f, 0.1f).Loops(2, LoopMode.Yoyo))
            .Append(shown.SizeTo(new(240, 240), 0.2f).Loops(2, LoopMode.Yoyo));
        Draw(frames: 50);
        // One entry for two images and all the frames: the picture was painted a single time, at
        // 540 / 1080 = 0.5 pixels for each unit.
        Assert.Equal([0.5f], _painted);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AWindowThatIsPulledLargerKeepsItsImagesAndGetsSharpWhenItRests(bool cached)
    {
        Add(new Image(Square())).Cached = cached;
        Draw();
        // The system reports a new size only every few frames.
        for (int step = 1; step <= 8; step++)
            Draw(frames: 3, height: 960 + 48 * step);
        // Eight sizes from 1008 to 1344 pixels high, three frames each, must not cause a repaint.
        // The old image is scaled meanwhile.
        Assert.Equal([0.5f], _painted);
        Draw(frames: 30, height: 1344);
        // Once the size has rested, one repaint follows at the new scale: 1344 / 1920 = 0.7.
        Assert.Equal([0.5f, 0.7f], _painted);
    }

    [Fact]
    public void ABackdropForAnotherWindowIsMadeBesideTheFrameWhileTheOldOneIsShown()
    {
        // The colour reveals the width that the picture was painted for: lime up to 1080, red
        // above.
        Picture backdrop = Picture.From(1, 1, static (canvas, width, _) => canvas.Clear(width > 1080 ? SKColors.Red : SKColors.Lime));
        Add(new Image(backdrop) { KeepAspect = false }).Stretch();
        Draw();
        using var wide = new SKBitmap(1600, 900);
        _host.Draw(wide);
        // The first frame in the wide window must not wait for the new backdrop. After one step it
        // must be there.
        Assert.Equal(SKColors.Lime, wide.GetPixel(10, 450));
        _host.Step();
        _host.Draw(wide);
        Assert.Equal(SKColors.Red, wide.GetPixel(10, 450));
    }

    [Fact]
    public void AGraphicThatFailsIsLoggedOnceAndTheRestIsDrawnInItsPlace()
    {
        // Puts the limit just above Exception. The error still reaches _host.Errors, which the
        // last line relies on.
        Log.MinimumLevel = LogLevel.Exception + 1;
        SceneObject broken = Add(new Painter(static (canvas, _, _) =>
        {
            // Leaves the canvas shifted when it throws. Unless the renderer takes that back, the
            // red surface lands 500 units to the right and the centre stays black.
            canvas.Translate(500, 0);
            throw new InvalidOperationException("broken");
        }));
        broken.Name = "Easel";
        broken.Add(new Surface(SurfaceLook.Plain(SKColors.Red)));
        Draw();
        Assert.Equal(SKColors.Red, At(0, 0));
        Draw();
        // Two frames have been drawn by now, yet one entry is allowed, and it must name the
        // object.
        Assert.Contains("Easel", Assert.Single(_host.Errors));
    }

    [Fact]
    public void ASteadyFrameMakesNoGarbage()
    {
        SceneObject text = new() { Alpha = 0.5f, Components = { new Label("12<size=60%>x</size>") { Outline = 4 }, new FitContent() } };
        var panel = new SceneObject
        {
            Size = new(300, 300),
            Clip = true,
            ClipRadius = 40,
            Components = { new Surface(), new Image(Square()) { Color = SKColors.Red } },
            Children = { text },
        };
        // Endless turning changes the scene in every frame, so the measured frames have real work
        // to do.
        Scene.Root.Add(panel).RotateTo(360, 1).Loops(-1);
        Draw();
        // This canvas draws on _shown, so Draw, which disposes that bitmap, must not be called
        // while it is in use.
        using var canvas = new SKCanvas(_shown);
        var renderer = new SceneRenderer();
        long before = 0;
        for (int frame = 0; frame < 40; frame++)
        {
            // The first 20 frames may allocate while caches fill and code is compiled. Counting
            // starts before frame 20 and covers the last 20, on this thread.
            if (frame == 20)
                before = GC.GetAllocatedBytesForCurrentThread();
            Runtime.Current.Step(HeadlessHost.FrameSeconds);
            renderer.Draw(canvas, 540, 960);
        }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>
    /// Line breaks are not counted, and a size tag with a malformed value is still dropped. An
    /// unknown tag counts in full: "&lt;b&gt;" gives 3 characters and "1 &lt; 2" gives 5, together
    /// 8.
    /// </summary>
    [Theory]
    [InlineData("a<color=#03FF69>b</color><size=50%>c</size>", 3)]
    [InlineData("a<size=%50>b</size>", 2)]
    [InlineData("a<br>b\nc", 3)]
    [InlineData("<b>1 < 2", 8)]
    public void TagsAreNoCharactersAndUnknownOnesAreText(string text, int characters) =>
        Assert.Equal(characters, new Label(text).CharacterCount);

    [Fact]
    public void TextTakesTheColoursAndSizesOfItsTagsAndIsTypedLetterByLetter()
    {
        var label = new Label("H<color=#FF0000><size=50%>H</size></color>") { Size = 400 };
        Add(label);
        Draw();
        (SKRectI white, SKRectI red) = (Ink(SKColors.White), Ink(SKColors.Red));
        Assert.InRange(red.Height, white.Height / 2 - 2, white.Height / 2 + 2);
        Assert.True(red.Left > white.Right);
        Assert.InRange(white.MidY, 477, 483);

        label.VisibleCharacters = 1;
        Draw();
        // The white letter must keep its exact place when the red one is hidden, so the layout has
        // to come from the whole text, not from the visible part.
        Assert.Equal((white, SKRectI.Empty), (Ink(SKColors.White), Ink(SKColors.Red)));
    }

    [Theory]
    [InlineData(false, "1.000.000.000")]
    [InlineData(true, "Sentences wrap in their box and take smaller letters")]
    public void TextThatMayShrinkStaysInItsBox(bool wraps, string text)
    {
        Add(new Label(text) { Size = 90, Wrap = wraps, AutoShrink = true });
        Draw();
        SKRectI ink = Ink(SKColors.White);
        // The box of 200 units covers 100 pixels around 270, 480. The minimum width of 70 catches
        // text that shrinks far more than it needs to.
        Assert.True(SKRectI.Create(220, 430, 100, 100).Contains(ink) && ink.Width > 70, ink.ToString());
    }

    [Fact]
    public void AnObjectCanFollowTheSizeOfItsText()
    {
        var label = new Label("A few words");
        SceneObject text = Add(label);
        text.Add(new FitContent());
        // The size is right as soon as FitContent is added, but after a change of text it takes a
        // step.
        Vector2 line = text.Size;
        Assert.Equal(label.PreferredSize, line);
        label.Text += "\nand more";
        _host.Step();
        // The second line is shorter than the first, so the width stays and the height doubles.
        Assert.Equal(line with { Y = 2 * line.Y }, text.Size);
    }

    private static SceneObject Add(Graphic graphic) => Scene.Root.Add(new SceneObject { Size = new(200, 200), Components = { graphic } });

    private static SceneObject Box(Color color, float x) => new()
    {
        Size = new(200, 200),
        Position = new(x, 0),
        Components = { new Surface(SurfaceLook.Plain(color)) },
    };

    // A white square. Each time it is painted, _painted records the scale: pixels for each canvas unit.
    private Picture Square() => Picture.From(200, 200, (canvas, width, height) =>
    {
        _painted.Add(MathF.Round(canvas.TotalMatrix.ScaleY, 2));
        using var paint = new SKPaint { Color = SKColors.White };
        canvas.DrawRect(0, 0, width, height, paint);
    });

    private void Draw(int frames = 1, int height = 960)
    {
        _shown.Dispose();
        // Keeps the shape of 9 to 16, so the canvas stays 1080 units wide and just the scale
        // changes: a height of 1344 gives a width of 756.
        _shown = new SKBitmap(height * 9 / 16, height);
        for (int i = 0; i < frames; i++)
        {
            _host.Step();
            _host.Draw(_shown);
        }
    }

    /// <summary>
    /// Holds for bitmaps of 540 x 960 only, whose centre is pixel 270, 480. Y is flipped because
    /// bitmap rows count downwards: At(300, 0) reads pixel 420, 480.
    /// </summary>
    private Color At(float x, float y) => _shown.GetPixel((int)(270 + x / 2), (int)(480 - y / 2));

    // The bounding box of all pixels close to this colour.
    private SKRectI Ink(Color color)
    {
        SKRectI ink = SKRectI.Empty;
        Color[] pixels = _shown.Pixels;
        for (int i = 0; i < pixels.Length; i++)
        {
            // Red and green are enough to tell the test's colours apart: black differs from white
            // by 510 and from red by 255. The limit of 120 lets in slightly smoothed edges.
            if (Math.Abs(pixels[i].Red - color.Red) + Math.Abs(pixels[i].Green - color.Green) > 120)
                continue;
            var pixel = SKRectI.Create(i % _shown.Width, i / _shown.Width, 1, 1);
            // The first match replaces the empty rect, since a union with it would stretch the box
            // to the corner at 0, 0. Without a match the result stays empty.
            ink = ink.IsEmpty ? pixel : SKRectI.Union(ink, pixel);
        }
        return ink;
    }
}
