// Draws images that are turned, stretched, between pixels or tinted when the processor draws. Skia takes six times as long to
// smooth a turned image and thirty times as long to tint one, but lays pixel on pixel fast: so that is done here, tile by tile,
// and the tiles are laid by Skia.
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Orvel.Engine.Drawing;

internal static unsafe class Resampler
{
    private const int TileWidth = 256, TileHeight = 64, One = 1 << 16;

    private static readonly uint* s_pixels = (uint*)NativeMemory.AllocZeroed(TileWidth * TileHeight, sizeof(uint));
    private static readonly SKImage s_tile = SKImage.FromPixels(new SKImageInfo(TileWidth, TileHeight, SKImageInfo.PlatformColorType, SKAlphaType.Premul), (nint)s_pixels);
    private static readonly uint* s_row = (uint*)NativeMemory.AllocZeroed(2 * TileWidth + 8, sizeof(uint));
    private static readonly SKPixmap s_source = new();

    /// <summary>As the canvas would draw it. Its edge is soft only where its outermost pixels are transparent, as a raster's margin is.</summary>
    /// <param name="color">The tint that the paint's filter gives; its alpha doesn't count.</param>
    public static void Draw(SKCanvas canvas, SKImage image, SKRect area, SKSamplingOptions sampling, SKPaint paint, Color color)
    {
        bool isTinted = color.WithAlpha(255) != SKColors.White;
        // A canvas without a surface may be recording, and would read the tile when it holds something else.
        if ((sampling.Filter != SKFilterMode.Linear && !isTinted) || canvas.Surface is not { Context: null } || !image.PeekPixels(s_source))
        {
            canvas.DrawImage(image, area, sampling, paint);
            return;
        }
        if (isTinted)
            paint.ColorFilter = null;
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
                bool isUpright = back is { M12: 0, M21: 0, M11: > 0 and < 2 };
                (isUpright ? (delegate*<SKRectI, Matrix3x2, uint*, int, int, int, void>)&FillUpright : &FillTurned)(tile, back, (uint*)s_source.GetPixels(), s_source.RowBytes / sizeof(uint), image.Width - 1, image.Height - 1);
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

    // Places in the image have 16 bits behind the point, and are rounded to the shares of a pixel, which have 8.
    private static long PlaceOf(float place) => (long)MathF.Round(place * One) + 128;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void FillTurned(SKRectI tile, Matrix3x2 back, uint* source, int stride, int lastColumn, int lastRow)
    {
        long stepU = (long)(back.M11 * One), stepV = (long)(back.M12 * One);
        (ulong endU, ulong endV) = ((ulong)lastColumn * One, (ulong)lastRow * One);
        for (int y = 0; y < tile.Height; y++)
        {
            Vector2 start = Vector2.Transform(new Vector2(tile.Left, tile.Top + y), back);
            long u = PlaceOf(start.X), v = PlaceOf(start.Y);
            for (uint* pixel = s_pixels + y * TileWidth, end = pixel + tile.Width; pixel < end; pixel++, u += stepU, v += stepV)
                *pixel = (ulong)u < endU && (ulong)v < endV ? Sample(source + (v >> 16) * stride + (u >> 16), stride, (byte)(u >> 8), (byte)(v >> 8)) : 0;
        }
    }

    // Each row of the tile lies between the same two rows of the image: these are mixed first, many pixels at once.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void FillUpright(SKRectI tile, Matrix3x2 back, uint* source, int stride, int lastColumn, int lastRow)
    {
        long step = (long)MathF.Round(back.M11 * One);
        long start = PlaceOf(tile.Left * back.M11 + back.M31);
        long end = (long)lastColumn * One;
        // The part of each row that lies within the image.
        int from = (int)Math.Clamp((step - 1 - start) / step, 0, tile.Width);
        int to = (int)Math.Clamp((end - start + step - 1) / step, from, tile.Width);
        long first = start + from * step;
        int column = (int)(first >> 16), columns = (int)((first + (to - from - 1) * step) >> 16) + 2 - column;
        for (int y = 0; y < tile.Height; y++)
        {
            uint* pixels = s_pixels + y * TileWidth;
            long v = PlaceOf((tile.Top + y) * back.M22 + back.M32);
            if (from == to || (ulong)v >= (ulong)lastRow * One)
            {
                new Span<uint>(pixels, tile.Width).Clear();
                continue;
            }
            new Span<uint>(pixels, from).Clear();
            new Span<uint>(pixels + to, tile.Width - to).Clear();
            uint* row = source + (v >> 16) * stride + column;
            if ((byte)(v >> 8) is not 0 and byte down)
            {
                MixRows(s_row, row, row + stride, columns, down);
                row = s_row;
            }
            if (step == One)
            {
                MixRows(pixels + from, row, row + 1, to - from, (byte)(first >> 8));
                continue;
            }
            long u = first - ((long)column << 16);
            for (uint* pixel = pixels + from, last = pixels + to; pixel < last; pixel++, u += step)
                *pixel = MixPair(Widen(Unsafe.ReadUnaligned<ulong>(row + (u >> 16))), (byte)(u >> 8));
        }
    }

    private static void MixRows(uint* pixels, uint* from, uint* to, int count, byte share)
    {
        if (share == 0)
        {
            new Span<uint>(from, count).CopyTo(new Span<uint>(pixels, count));
            return;
        }
        Vector256<ushort> shares = Vector256.Create((ushort)share);
        int i = 0;
        for (; i <= count - 8; i += 8)
        {
            Vector256<byte> a = Vector256.Load((byte*)(from + i)), b = Vector256.Load((byte*)(to + i));
            Vector256.Narrow(Mix(Vector256.WidenLower(a), Vector256.WidenLower(b), shares), Mix(Vector256.WidenUpper(a), Vector256.WidenUpper(b), shares)).Store((byte*)(pixels + i));
        }
        for (; i < count; i++)
        {
            Vector128<ushort> mixed = Mix(Widen(from[i]), Widen(to[i]), share);
            pixels[i] = Vector128.Narrow(mixed, mixed).AsUInt32().ToScalar();
        }
    }

    private static void TintTile(SKRectI tile, Color color)
    {
        // Shares of 256, in the order of a pixel's bytes.
        bool isBlueFirst = SKImageInfo.PlatformColorType == SKColorType.Bgra8888;
        Vector64<ushort> one = Vector64.Create(Share(isBlueFirst ? color.Blue : color.Red), Share(color.Green), Share(isBlueFirst ? color.Red : color.Blue), 256);
        var shares = Vector256.Create(Vector128.Create(one, one), Vector128.Create(one, one));
        Vector256<ushort> half = Vector256.Create((ushort)128);
        // The pixels behind a narrow tile's rows are there too.
        int count = (tile.Width + 7) / 8 * 8;
        for (int y = 0; y < tile.Height; y++)
        {
            for (uint* pixels = s_pixels + y * TileWidth, end = pixels + count; pixels < end; pixels += 8)
            {
                Vector256<byte> eight = Vector256.Load((byte*)pixels);
                Vector256.Narrow((Vector256.WidenLower(eight) * shares + half) >>> 8, (Vector256.WidenUpper(eight) * shares + half) >>> 8).Store((byte*)pixels);
            }
        }

        static ushort Share(byte part) => (ushort)(part + (part >> 7));
    }

    // Mixes a pixel with its three neighbours to the right and below, by shares of 256.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint Sample(uint* corner, int stride, ushort right, ushort down)
    {
        ulong upper = Unsafe.ReadUnaligned<ulong>(corner), lower = Unsafe.ReadUnaligned<ulong>(corner + stride);
        if ((upper | lower) == 0)
            return 0;
        return MixPair(Mix(Widen(upper), Widen(lower), down), right);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<ushort> Widen(ulong pair) => Vector128.WidenLower(Vector128.CreateScalarUnsafe(pair).AsByte());

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint MixPair(Vector128<ushort> pair, ushort right)
    {
        Vector128<ushort> mixed = Mix(pair, Vector128.Shuffle(pair.AsUInt64(), Vector128.Create(1UL, 0)).AsUInt16(), right);
        return Vector128.Narrow(mixed, mixed).AsUInt32().ToScalar();
    }

    // What overflows on the way comes back: the result fits.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<ushort> Mix(Vector128<ushort> from, Vector128<ushort> to, ushort share) => ((from << 8) + (to - from) * share) >>> 8;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<ushort> Mix(Vector256<ushort> from, Vector256<ushort> to, Vector256<ushort> share) => ((from << 8) + (to - from) * share) >>> 8;
}
