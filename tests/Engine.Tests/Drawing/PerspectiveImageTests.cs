/*
 * Checks an image drawn in perspective: where its parts appear, where taps hit it, and the
 * projective transform that maps a unit square to four corners. The constructor puts one image of
 * 400 x 400 units in the middle of the scene, and the tests change its corners or tap it through
 * the host. Corners are fractions of the object's rect with y upwards, so 0 to 1 spans -200 to 200
 * canvas units.
 */
using Orvel.Engine.Hosting;
using static Orvel.Engine.Drawing.PerspectiveImage;

namespace Orvel.Engine.Tests.Drawing;

/// <summary>Draws a square of 400 x 400 whose far edge is half as wide as the near one.</summary>
public sealed class PerspectiveImageTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    /// <summary>
    /// Red above and blue below, so the border between them shows where the picture's middle row
    /// ends up.
    /// </summary>
    private readonly PerspectiveImage _image = new(Picture.From(400, 400, static (canvas, width, height) =>
    {
        using var paint = new SKPaint { Color = SKColors.Red };
        canvas.DrawRect(0, 0, width, height / 2, paint);
        paint.Color = SKColors.Blue;
        canvas.DrawRect(0, height / 2, width, height / 2, paint);
    }))
    { TopLeft = new(0.25f, 1), TopRight = new(0.75f, 1) };

    public PerspectiveImageTests() => Scene.Root.Add(new SceneObject { Size = new(400, 400), Components = { _image } });

    public void Dispose() => _host.Dispose();

    // The picture's centre, where red meets blue, appears two thirds of the way up.
    [Fact]
    public void TheFarHalfIsForeshortenedAndNothingIsDrawnBesideTheCorners()
    {
        using var shown = new SKBitmap(540, 960);
        _host.Step();
        _host.Draw(shown);
        // Two thirds of 400 units above -200 is y = 67, so 58 is still blue and 74 already red.
        // Plain stretching would put the border at 0.
        Assert.Equal((SKColors.Blue, SKColors.Blue, SKColors.Red, SKColors.Red), (At(0, -190), At(0, 58), At(0, 74), At(0, 190)));
        // The half width shrinks from 200 at the bottom to 100 at the top. It is 150 at y = 0,
        // which leaves -180 outside, and 102.5 at y = 190, between -95 and -115.
        Assert.Equal((SKColors.Blue, SKColors.Black, SKColors.Red, SKColors.Black), (At(-180, -190), At(-180, 0), At(-95, 190), At(-115, 190)));

        Color At(float x, float y) => shown.GetPixel((int)(270 + x / 2), (int)(480 - y / 2));
    }

    /// <summary>
    /// The point -110, 190 tells the two modes apart: it is beside the narrowed picture but inside
    /// the upright rect.
    /// </summary>
    [Theory]
    [InlineData(0, 0, true, true)]
    [InlineData(-110, 190, false, true)]
    [InlineData(-95, 190, true, true)]
    [InlineData(-230, -200, false, false)]
    public void ATapHitsWhatIsSeenOrTheUprightRect(float x, float y, bool hitsPicture, bool hitsRect)
    {
        int taps = 0;
        _image.Object.Add(new Button { Clicked = () => taps++ });
        _host.Step();
        _host.Tap(new Vector2(x, y));
        Assert.Equal(hitsPicture ? 1 : 0, taps);
        _image.CorrectRaycast = false;
        _host.Tap(new Vector2(x, y));
        // The counter runs on from the first tap, so the expected number is the sum of both taps.
        Assert.Equal((hitsPicture ? 1 : 0) + (hitsRect ? 1 : 0), taps);
    }

    [Fact]
    public void CornersPulledOutsideAreHitThereAndAFoldNowhere()
    {
        int taps = 0;
        _image.Object.Add(new Button { Clicked = () => taps++ });
        _image.ResetPerspective();
        _image.BottomLeft = new(-0.5f, -0.5f);
        _host.Step();
        // The corner now lies at -400, -400, so this tap is outside the object's rect but inside
        // the picture.
        _host.Tap(new Vector2(-350, -350));
        Assert.Equal(1, taps);
        // Moves the corner to the centre, onto the line between its two neighbours, so no proper
        // quad is left. Even a tap in the remaining triangle must miss, and the count stays at 1.
        _image.BottomLeft = new(0.5f, 0.5f);
        _host.Tap(new Vector2(100, 100));
        Assert.Equal(1, taps);
    }

    [Fact]
    public void ATransformTakesTheSquareToItsCornersAndBack()
    {
        Vector2[] square = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)];
        // The first shape is a general quad. The second is a parallelogram, which needs no
        // perspective and so tests the plain affine case.
        foreach (Vector2[] corners in (Vector2[][])[[new(2, 1), new(9, 3), new(7, 8), new(1, 5)], [new(0, 0), new(4, 1), new(6, 5), new(2, 4)]])
        {
            Assert.True(ProjectiveTransform.TryCreateUnitSquareToQuad(corners[0], corners[1], corners[2], corners[3], out ProjectiveTransform there));
            Assert.True(there.TryInverse(out ProjectiveTransform back));
            for (int i = 0; i < square.Length; i++)
            {
                Assert.True(there.TryMultiplyPoint(square[i], out Vector2 corner));
                Assert.True(back.TryMultiplyPoint(corner, out Vector2 again));
                Assert.True(Vector2.Distance(again, square[i]) < 0.0001f);
                Assert.True(Vector2.Distance(corner, corners[i]) < 0.0001f);
            }
        }
        // The third corner lies on the line from the second to the fourth, so no transform exists
        // and the method must return false.
        Assert.False(ProjectiveTransform.TryCreateUnitSquareToQuad(new(0, 0), new(1, 0), new(0.5f, 0.5f), new(0, 1), out _));
        Assert.Throws<ArgumentOutOfRangeException>("corner", () => _image.SetCorner((Corner)4, default));
    }
}
