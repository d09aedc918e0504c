// Draws transformed or tinted images on the CPU, up to 30 times as fast as Skia.
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Orvel.Engine.Drawing;

internal static unsafe class Resampler
{
    private const int TileWidth = 256, TileHeight = 64;

    /// <summary>1.0 as a 16.16 fixed-point number.</summary>
    private const int FixedOne = 1 << 16;

    private static readonly uint* s_pixels = (uint*)NativeMemory.AllocZeroed(TileWidth * TileHeight, sizeof(uint));
    // Don't use this tile in a recording (SKPicture): each drawing overwrites it.
    private static readonly SKImage s_tile = SKImage.FromPixels(
        new SKImageInfo(TileWidth, TileHeight, SKImageInfo.PlatformColorType, SKAlphaType.Premul), (nint)s_pixels);
    private static readonly uint* s_row = (uint*)NativeMemory.AllocZeroed(2 * TileWidth + 8, sizeof(uint));
    private static readonly SKPixmap s_source = new();

    /// <summary>A faster SKCanvas.DrawImage for images with a transparent margin.</summary>
    /// <param name="color">The same tint as in the paint's colour filter, which is slow on the CPU; its alpha is ignored.</param>
    public static void Draw(SKCanvas canvas, SKImage image, SKRect area, SKSamplingOptions sampling, SKPaint paint, Color color)
    {
        bool isTinted = color.WithAlpha(255) != SKColors.White;
        // Our own code is faster only for smoothed or tinted images on the CPU. Recordings, which have no surface, can't use it.
        if ((sampling.Filter != SKFilterMode.Linear && !isTinted) || canvas.Surface is not { Context: null } || !image.PeekPixels(s_source))
        {
            canvas.DrawImage(image, area, sampling, paint);
            return;
        }
        if (isTinted)
            paint.ColorFilter = null;
        SKMatrix m = canvas.TotalMatrix;
        // The shifts by 0.5 convert between the indexes of pixels and their centres.
        Matrix3x2 toCanvas = Matrix3x2.CreateTranslation(0.5f, 0.5f)
            * Matrix3x2.CreateScale(area.Width / image.Width, area.Height / image.Height)
            * Matrix3x2.CreateTranslation(area.Left, area.Top)
            * new Matrix3x2(m.ScaleX, m.SkewY, m.SkewX, m.ScaleY, m.TransX - 0.5f, m.TransY - 0.5f);
        if (!Matrix3x2.Invert(toCanvas, out Matrix3x2 toImage))
            return;
        // Clip before rounding: far outside the canvas, the coordinates would overflow an int.
        SKRectI bounds = SKRectI.Ceiling(SKRect.Intersect(m.MapRect(area), canvas.DeviceClipBounds), outwards: true);
        bool isUpright = toImage is { M12: 0, M21: 0, M11: > 0 and < 2 };
        uint* source = (uint*)s_source.GetPixels();
        int stride = s_source.RowBytes / sizeof(uint);
        for (int top = bounds.Top; top < bounds.Bottom; top += TileHeight)
        {
            for (int left = bounds.Left; left < bounds.Right; left += TileWidth)
            {
                var tile = new SKRectI(left, top, Math.Min(left + TileWidth, bounds.Right), Math.Min(top + TileHeight, bounds.Bottom));
                if (isUpright)
                    FillUpright(tile, toImage, source, stride, image.Width - 1, image.Height - 1);
                else
                    FillRotated(tile, toImage, source, stride, image.Width - 1, image.Height - 1);
                if (isTinted)
                    TintTile(tile, color);
                canvas.Save();
                canvas.ResetMatrix();
                canvas.ClipRect(tile);
                canvas.DrawImage(s_tile, left, top, new SKSamplingOptions(SKFilterMode.Nearest), paint);
                canvas.Restore();
            }
        }
    }

    // Converts to 16.16 fixed point; adding 128 rounds, because the lowest 8 bits are dropped later.
    private static long ToFixed(float coordinate) => (long)MathF.Round(coordinate * FixedOne) + 128;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void FillRotated(SKRectI tile, Matrix3x2 toImage, uint* source, int stride, int lastColumn, int lastRow)
    {
        long stepU = (long)(toImage.M11 * FixedOne), stepV = (long)(toImage.M12 * FixedOne);
        ulong endU = (ulong)lastColumn * FixedOne, endV = (ulong)lastRow * FixedOne;
        for (int y = 0; y < tile.Height; y++)
        {
            Vector2 start = Vector2.Transform(new Vector2(tile.Left, tile.Top + y), toImage);
            long u = ToFixed(start.X), v = ToFixed(start.Y);
            for (uint* pixel = s_pixels + y * TileWidth, end = pixel + tile.Width; pixel < end; pixel++, u += stepU, v += stepV)
            {
                *pixel = (ulong)u < endU && (ulong)v < endV
                    ? Sample(source + (v >> 16) * stride + (u >> 16), stride, (byte)(u >> 8), (byte)(v >> 8))
                    : 0;
            }
        }
    }

    // Copies the image into a tile of the canvas; faster than FillRotated, but only for images that aren't rotated.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void FillUpright(SKRectI tile, Matrix3x2 toImage, uint* source, int stride, int lastColumn, int lastRow)
    {
        long step = (long)MathF.Round(toImage.M11 * FixedOne);
        long start = ToFixed(tile.Left * toImage.M11 + toImage.M31);
        long end = (long)lastColumn * FixedOne;
        // Only these columns of the tile lie inside the image; the others stay transparent.
        int from = (int)Math.Clamp((step - 1 - start) / step, 0, tile.Width);
        int to = (int)Math.Clamp((end - start + step - 1) / step, from, tile.Width);
        long first = start + from * step;
        int column = (int)(first >> 16);
        int columns = (int)((first + (to - from - 1) * step) >> 16) + 2 - column;
        for (int y = 0; y < tile.Height; y++)
        {
            uint* pixels = s_pixels + y * TileWidth;
            long v = ToFixed((tile.Top + y) * toImage.M22 + toImage.M32);
            if (from == to || (ulong)v >= (ulong)lastRow * FixedOne)
            {
                new Span<uint>(pixels, tile.Width).Clear();
                continue;
            }
            new Span<uint>(pixels, from).Clear();
            new Span<uint>(pixels + to, tile.Width - to).Clear();
            uint* row = source + (v >> 16) * stride + column;
            if ((byte)(v >> 8) is not 0 and byte weight)
            {
                BlendRows(s_row, row, row + stride, columns, weight);
                row = s_row;
            }
            if (step == FixedOne)
            {
                BlendRows(pixels + from, row, row + 1, to - from, (byte)(first >> 8));
                continue;
            }
            long u = first - ((long)column << 16);
            for (uint* pixel = pixels + from, last = pixels + to; pixel < last; pixel++, u += step)
                *pixel = BlendPair(Widen(Unsafe.ReadUnaligned<ulong>(row + (u >> 16))), (byte)(u >> 8));
        }
    }

    private static void BlendRows(uint* pixels, uint* from, uint* to, int count, byte weight)
    {
        if (weight == 0)
        {
            new Span<uint>(from, count).CopyTo(new Span<uint>(pixels, count));
            return;
        }
        Vector256<ushort> weights = Vector256.Create((ushort)weight);
        int i = 0;
        for (; i <= count - 8; i += 8)
        {
            Vector256<byte> a = Vector256.Load((byte*)(from + i)), b = Vector256.Load((byte*)(to + i));
            Vector256<ushort> lower = Blend(Vector256.WidenLower(a), Vector256.WidenLower(b), weights);
            Vector256<ushort> upper = Blend(Vector256.WidenUpper(a), Vector256.WidenUpper(b), weights);
            Vector256.Narrow(lower, upper).Store((byte*)(pixels + i));
        }
        for (; i < count; i++)
        {
            Vector128<ushort> blended = Blend(Widen(from[i]), Widen(to[i]), weight);
            pixels[i] = Vector128.Narrow(blended, blended).AsUInt32().ToScalar();
        }
    }

    private static void TintTile(SKRectI tile, Color color)
    {
        // Tint factors from 0 to 256, in the order of a pixel's bytes.
        bool isBlueFirst = SKImageInfo.PlatformColorType == SKColorType.Bgra8888;
        ushort first = FactorOf(isBlueFirst ? color.Blue : color.Red);
        ushort third = FactorOf(isBlueFirst ? color.Red : color.Blue);
        Vector64<ushort> pixel = Vector64.Create(first, FactorOf(color.Green), third, 256);
        var factors = Vector256.Create(Vector128.Create(pixel, pixel), Vector128.Create(pixel, pixel));
        Vector256<ushort> half = Vector256.Create((ushort)128);
        // Round up: the loop tints eight pixels at a time, and the buffer has room.
        int count = (tile.Width + 7) / 8 * 8;
        for (int y = 0; y < tile.Height; y++)
        {
            for (uint* pixels = s_pixels + y * TileWidth, end = pixels + count; pixels < end; pixels += 8)
            {
                Vector256<byte> eight = Vector256.Load((byte*)pixels);
                Vector256<ushort> lower = (Vector256.WidenLower(eight) * factors + half) >>> 8;
                Vector256<ushort> upper = (Vector256.WidenUpper(eight) * factors + half) >>> 8;
                Vector256.Narrow(lower, upper).Store((byte*)pixels);
            }
        }

        static ushort FactorOf(byte channel) => (ushort)(channel + (channel >> 7));
    }

    // Blends four neighbouring pixels, with weights from 0 to 255.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint Sample(uint* corner, int stride, ushort right, ushort down)
    {
        ulong upper = Unsafe.ReadUnaligned<ulong>(corner), lower = Unsafe.ReadUnaligned<ulong>(corner + stride);
        if ((upper | lower) == 0)
            return 0;
        return BlendPair(Blend(Widen(upper), Widen(lower), down), right);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<ushort> Widen(ulong pair) => Vector128.WidenLower(Vector128.CreateScalarUnsafe(pair).AsByte());

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint BlendPair(Vector128<ushort> pair, ushort weight)
    {
        Vector128<ushort> blended = Blend(pair, Vector128.Shuffle(pair.AsUInt64(), Vector128.Create(1UL, 0)).AsUInt16(), weight);
        return Vector128.Narrow(blended, blended).AsUInt32().ToScalar();
    }

    // The intermediate results may overflow, but the overflows cancel out.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<ushort> Blend(Vector128<ushort> from, Vector128<ushort> to, ushort weight) =>
        ((from << 8) + (to - from) * weight) >>> 8;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<ushort> Blend(Vector256<ushort> from, Vector256<ushort> to, Vector256<ushort> weights) =>
        ((from << 8) + (to - from) * weights) >>> 8;
}
