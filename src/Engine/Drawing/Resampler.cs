// Draws images that are turned, stretched or between pixels when the processor draws. Skia takes six times as long
// to smooth a turned image, but lays pixel on pixel fast: so it is smoothed here, tile by tile, and laid by Skia.
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Orvel.Engine.Drawing;

internal static unsafe class Resampler
{
    private const int TileWidth = 256, TileHeight = 64, One = 1 << 16;

    private static readonly uint* s_pixels = (uint*)NativeMemory.AllocZeroed(TileWidth * TileHeight, sizeof(uint));
    private static readonly SKImage s_tile = SKImage.FromPixels(new SKImageInfo(TileWidth, TileHeight, SKImageInfo.PlatformColorType, SKAlphaType.Premul), (nint)s_pixels);
    private static readonly SKPixmap s_source = new();

    /// <summary>As the canvas would draw it. Its edge is soft only where its outermost pixels are transparent, as a raster's margin is.</summary>
    public static void Draw(SKCanvas canvas, SKImage image, SKRect area, SKSamplingOptions sampling, SKPaint paint)
    {
        // A canvas without a surface may be recording, and would read the tile when it holds something else.
        if (sampling.Filter != SKFilterMode.Linear || canvas.Surface is not { Context: null } || !image.PeekPixels(s_source))
        {
            canvas.DrawImage(image, area, sampling, paint);
            return;
        }
        SKMatrix m = canvas.TotalMatrix;
        // From the middles of the image's pixels to those of the canvas.
        Matrix3x2 way = Matrix3x2.CreateTranslation(0.5f, 0.5f) * Matrix3x2.CreateScale(area.Width / image.Width, area.Height / image.Height)
            * Matrix3x2.CreateTranslation(area.Left, area.Top) * new Matrix3x2(m.ScaleX, m.SkewY, m.SkewX, m.ScaleY, m.TransX - 0.5f, m.TransY - 0.5f);
        if (!Matrix3x2.Invert(way, out Matrix3x2 back))
            return;
        // Cut before it is rounded: what lies far away fits no whole number.
        SKRectI bounds = SKRectI.Ceiling(SKRect.Intersect(m.MapRect(area), canvas.DeviceClipBounds), outwards: true);
        for (int top = bounds.Top; top < bounds.Bottom; top += TileHeight)
        {
            for (int left = bounds.Left; left < bounds.Right; left += TileWidth)
            {
                var tile = new SKRectI(left, top, Math.Min(left + TileWidth, bounds.Right), Math.Min(top + TileHeight, bounds.Bottom));
                FillTile(tile, back, (uint*)s_source.GetPixels(), s_source.RowBytes / sizeof(uint), image.Width - 1, image.Height - 1);
                canvas.Save();
                canvas.ResetMatrix();
                canvas.ClipRect(tile);
                canvas.DrawImage(s_tile, left, top, new SKSamplingOptions(SKFilterMode.Nearest), paint);
                canvas.Restore();
            }
        }
    }

    // Places in the image have 16 bits behind the point.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void FillTile(SKRectI tile, Matrix3x2 back, uint* source, int stride, int lastColumn, int lastRow)
    {
        long stepU = (long)(back.M11 * One), stepV = (long)(back.M12 * One);
        (ulong endU, ulong endV) = ((ulong)lastColumn * One, (ulong)lastRow * One);
        for (int y = 0; y < tile.Height; y++)
        {
            Vector2 start = Vector2.Transform(new Vector2(tile.Left, tile.Top + y), back) * One;
            long u = (long)start.X, v = (long)start.Y;
            for (uint* pixel = s_pixels + y * TileWidth, end = pixel + tile.Width; pixel < end; pixel++, u += stepU, v += stepV)
                *pixel = (ulong)u < endU && (ulong)v < endV ? Sample(source + (v >> 16) * stride + (u >> 16), stride, (byte)(u >> 8), (byte)(v >> 8)) : 0;
        }
    }

    // Mixes a pixel with its three neighbours to the right and below, by shares of 256.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint Sample(uint* corner, int stride, ushort right, ushort down)
    {
        ulong upper = Unsafe.ReadUnaligned<ulong>(corner), lower = Unsafe.ReadUnaligned<ulong>(corner + stride);
        if ((upper | lower) == 0)
            return 0;
        Vector128<ushort> columns = Mix(Widen(upper), Widen(lower), down);
        Vector128<ushort> mixed = Mix(columns, Vector128.Shuffle(columns.AsUInt64(), Vector128.Create(1UL, 0)).AsUInt16(), right);
        return Vector128.Narrow(mixed, mixed).AsUInt32().ToScalar();

        static Vector128<ushort> Widen(ulong pair) => Vector128.WidenLower(Vector128.CreateScalarUnsafe(pair).AsByte());
    }

    // What overflows on the way comes back: the result fits.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<ushort> Mix(Vector128<ushort> from, Vector128<ushort> to, ushort share) => ((from << 8) + (to - from) * share) >>> 8;
}
