/*
 * Checks the building blocks of the interface: drawn shapes, buttons, counting amounts, particle
 * bursts and the pages of the gallery. Most tests add a part to the scene of the shared field's
 * host, send input or step time, and read the part's state. Where only the picture can tell, the
 * scene is drawn into a small bitmap and a pixel is read.
 */
using System.Reflection;
using Orvel.Engine.Hosting;
using Orvel.Pages;
using Orvel.Ui.Kit;

namespace Orvel.Game.Tests.Ui;

public sealed class KitTests : IDisposable
{
    private readonly HeadlessHost _host = new() { FailOnErrors = true };

    public static TheoryData<string> Pages => [.. Gallery.Pages];

    public void Dispose() => _host.Dispose();

    [Theory]
    [MemberData(nameof(Pages))]
    public void EveryPageOfTheGalleryLivesAndIsDrawnWithoutAnError(string page)
    {
        // The page needs a host of its own, as it is given to the constructor as the way to start.
        // Errors during stepping or drawing fail the test, so no assertion follows.
        using var host = new HeadlessHost(() => Gallery.Show(page)) { FailOnErrors = true };
        host.Step(1);
        using var picture = new SKBitmap(270, 480, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        host.Draw(picture);
        host.Step(1);
        host.Draw(picture);
    }

    /// <summary>
    /// Each of the eight workers has its own bitmap and its own red value, 0 to 210. Drawing state
    /// shared between threads would sooner or later put one worker's colour into another's picture,
    /// and the many rounds give that a chance to happen.
    /// </summary>
    [Fact]
    public void ShapesKeepTheirColoursWhileOtherThreadsPaint() => Parallel.For(0, 8, static number =>
    {
        Color color = new((byte)(30 * number), 100, 200);
        using var picture = new SKBitmap(4, 4, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        for (int i = 0; i < 20_000; i++)
        {
            canvas.Box(0, 0, 4, 4, color);
            Assert.Equal(color, picture.GetPixel(2, 2));
        }
    });

    // Poses are eased as plain rows of floats, so a field of any other type would be corrupted.
    [Fact]
    public void PosesAreMadeOfFloatsAndVectors()
    {
        // Reflection finds the poses, so a new one is covered without being listed. The non-public
        // fields include those behind automatic properties.
        IEnumerable<FieldInfo> fields = typeof(GameStart).Assembly.GetTypes()
            .Where(static type => type.IsAssignableTo(typeof(IPose)))
            .SelectMany(static pose => pose.GetFields(BindingFlags.Instance | BindingFlags.NonPublic));
        Assert.All(fields, static field =>
            Assert.True(field.FieldType == typeof(float) || field.FieldType == typeof(Vector2), $"{field.DeclaringType}: {field}"));
    }

    [Fact]
    public void AButtonSinksWithinAFrameAndComesUpAgain()
    {
        int clicks = 0;
        SceneObject button = Scene.Root.Add(Make.Button("Go", Look.Green, () => clicks++));
        SceneObject face = button.Require<ButtonFace>().Face;
        Runtime.Current.Input.PointerDown(Vector2.Zero);
        // No step has run since the press, so the movement has to come from the input call itself.
        Assert.True(face.Position.Y < -5, "It moves with the press itself.");
        Runtime.Current.Input.PointerUp(Vector2.Zero);
        _host.Step(0.5);
        Assert.Equal(Vector2.Zero, face.Position);
        Assert.Equal(1, clicks);

        button.Require<Button>().Interactable = false;
        Runtime.Current.Input.PointerDown(Vector2.Zero);
        Assert.Equal(Vector2.Zero, face.Position);
        Assert.Equal(Look.Disabled.Text, button.Find<Label>()!.Color);
    }

    [Fact]
    public void AnAmountCountsToItsNewValueAndGoesOnFromWhatIsSeen()
    {
        SceneObject gems = Scene.Root.Add(Make.Gems(1000));
        GemAmount amount = gems.Require<GemAmount>();
        amount.CountTo(2000, 1);
        _host.Step(0.3);
        long seen = Shown();
        Assert.InRange(seen, 1001, 1999);
        amount.CountTo(500, 1);
        _host.Step();
        // One frame after the change the number must lie just below what was seen. Starting from
        // the old goal of 2000 would show more, jumping to 500 would show less than 900.
        Assert.InRange(Shown(), 900, seen);
        _host.Step(1);
        Assert.Equal(500, Shown());

        // Keeps the digits only, so separators between thousands do not matter.
        long Shown() => long.Parse(string.Concat(gems.Require<Label>().Text.Where(char.IsAsciiDigit)));
    }

    [Fact]
    public void ABurstIsSeenAlsoWhenItsFirstParticlesAreGone()
    {
        // Without speed or gravity the particles stay in the middle, and all live exactly 0.2
        // seconds. After 0.3 the first thirty are therefore gone, and only those of the second
        // Play can colour the pixel.
        Burst burst = Scene.Root.Add(new SceneObject("Burst")).Add(new Burst
        {
            Count = 30,
            Speed = (0, 0),
            Gravity = 0,
            Life = (0.2f, 0.2f),
            Size = (200, 200),
        });
        burst.Play();
        _host.Step(0.3);
        burst.Play();
        _host.Step();
        using var picture = new SKBitmap(270, 480, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        _host.Draw(picture);
        // (135, 240) is the middle of the 270 by 480 picture, where the burst sits.
        Assert.NotEqual(SKColors.Black, picture.GetPixel(135, 240));
    }
}
