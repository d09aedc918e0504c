/*
 * Calculates the perspective that takes the unit square to any four-cornered shape, used to draw a
 * tilted picture and to test taps on it. TryCreateUnitSquareToQuad finds the matrix,
 * TryMultiplyPoint maps a point and divides by its depth, and TryInverse gives the way back. Each
 * returns false where no usable result exists, and the output then holds only zeros.
 */
namespace Orvel.Engine.Drawing;

public sealed partial class PerspectiveImage
{
    /// <summary>A 3 x 3 matrix, given row by row, that maps points in perspective.</summary>
    public readonly record struct ProjectiveTransform(
        float m00, float m01, float m02, float m10, float m11, float m12, float m20, float m21, float m22)
    {
        public const float Epsilon = 0.000001f;

        /// <summary>Maps the unit square to four corners, unless three of them are on one line.</summary>
        public static bool TryCreateUnitSquareToQuad(
            Vector2 bottomLeft, Vector2 bottomRight, Vector2 topRight, Vector2 topLeft, out ProjectiveTransform transform)
        {
            transform = default;
            // Zero for a parallelogram, which needs no perspective: g and h stay 0 and the depth
            // is 1 everywhere.
            Vector2 skew = bottomLeft - bottomRight + topRight - topLeft;
            Vector2 right = bottomRight - topRight;
            Vector2 top = topLeft - topRight;
            float g = 0, h = 0;
            if (Math.Abs(skew.X) >= Epsilon || Math.Abs(skew.Y) >= Epsilon)
            {
                float area = Cross(right, top);
                if (Math.Abs(area) < Epsilon)
                    return false;
                g = Cross(skew, top) / area;
                h = Cross(right, skew) / area;
            }
            // Chosen so that the division by depth gives the corners back: (1, 0) maps to (1 + g)
            // * bottomRight, divided by 1 + g.
            Vector2 across = bottomRight - bottomLeft + g * bottomRight, up = topLeft - bottomLeft + h * topLeft;
            transform = new ProjectiveTransform(across.X, up.X, bottomLeft.X, across.Y, up.Y, bottomLeft.Y, g, h, 1);
            return true;
        }

        /// <summary>Returns false if the point lies on the horizon, infinitely far away.</summary>
        public bool TryMultiplyPoint(Vector2 point, out Vector2 result)
        {
            // The depth of the point; near zero, the division would give huge or infinite
            // coordinates.
            float w = m22 + point.X * m20 + point.Y * m21;
            bool isFinite = Math.Abs(w) >= Epsilon;
            result = isFinite ? new Vector2(m02 + point.X * m00 + point.Y * m01, m12 + point.X * m10 + point.Y * m11) / w : Vector2.Zero;
            return isFinite;
        }

        public bool TryInverse(out ProjectiveTransform inverse)
        {
            inverse = default;
            // Cofactors of the first row, which give the determinant and also the first column of
            // the inverse.
            float a = m11 * m22 - m12 * m21, b = m12 * m20 - m10 * m22, c = m10 * m21 - m11 * m20;
            float det = m00 * a + m01 * b + m02 * c;
            if (Math.Abs(det) < Epsilon)
                return false;
            inverse = new ProjectiveTransform(
                a / det, (m02 * m21 - m01 * m22) / det, (m01 * m12 - m02 * m11) / det,
                b / det, (m00 * m22 - m02 * m20) / det, (m02 * m10 - m00 * m12) / det,
                c / det, (m01 * m20 - m00 * m21) / det, (m00 * m11 - m01 * m10) / det);
            return true;
        }

        public SKMatrix ToMatrix() => new(m00, m01, m02, m10, m11, m12, m20, m21, m22);

        private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
    }
}
