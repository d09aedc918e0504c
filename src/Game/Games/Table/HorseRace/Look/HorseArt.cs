// Paints the parts of a horse that faces right, with the origin below its saddle.
using System.Globalization;
using static Orvel.Games.Table.HorseRace.Brush;

namespace Orvel.Games.Table.HorseRace;

/// <summary>
/// Paints one horse as separate pictures of body, head and tail, which share one coordinate system
/// so that they fit together when drawn at the same origin. The constructor makes the pictures from
/// the paint methods: one body for standing and a cycle of bodies for the gallop, plus heads for
/// standing, blinking and racing. For the gallop, PaintStride looks up the angles of four legs with
/// GetPose and passes them to PaintBody, where Leg turns them into joints. Colours come from the
/// horse's data throughout.
/// </summary>
internal sealed class HorseArt
{
    /// <summary>
    /// Number of pictures in the cycles of Gallop and Racing, spread evenly over one stride and one
    /// wave of the mane.
    /// </summary>
    public const int Poses = 12, Flutters = 4;

    public static readonly SKRect BodyArea = new(-182, -166, 166, 12);
    public static readonly SKRect HeadArea = new(-64, -262, 184, -94);
    public static readonly SKRect TailArea = new(-150, -166, -74, -48);

    private const string Trunk =
        "M-92-118C-92-148-62-156-36-149C-14-143 8-143 28-150C58-156 80-136 79-110C78-84 58-70 30-70C4-66-28-70-50-78C-76-78-92-94-92-118Z";
    private const string Neck = "M14-146C34-164 52-196 84-212L118-172C100-156 90-134 78-106C60-104 30-122 14-146Z";
    private const string Skull = "M76-200C80-224 112-230 128-212C138-201 148-193 162-186C180-176 176-148 154-144C140-141 130-150 118-156C92-156 72-176 76-200Z";

    // Leg poses during a stride: angles of upper leg, lower leg and hoof, in degrees; positive angles point forwards.
    private static readonly Vector3[] s_fore =
    [
        new(38, 38, 45), new(6, 6, 15), new(-28, -28, -15), new(-44, -70, -110),
        new(-15, -105, -150), new(35, -70, -120), new(74, 5, -40), new(70, 66, 58),
    ];
    /// <summary>
    /// Eight key poses like those of the forelegs. GetPose blends the last into the first, so the
    /// two must stay close enough for a smooth step.
    /// </summary>
    private static readonly Vector3[] s_hind =
    [
        new(12, 42, 45), new(-18, 12, 15), new(-42, -25, -10), new(-66, -62, -85),
        new(-74, -82, -125), new(-48, -20, -80), new(-8, 55, -10), new(22, 72, 55),
    ];

    private readonly HorseData _data;

    public HorseArt(HorseData data)
    {
        // Set before the pictures are made, because the paint methods passed to them read it.
        _data = data;
        Standing = Picture("standing", BodyArea, PaintStanding);
        // Phases run from 0 to 11/12. Phase 1 is left out, as it equals phase 0 and would show the
        // same pose twice in a row.
        Gallop = [.. Enumerable.Range(0, Poses).Select(pose => Picture("gallop", BodyArea, brush => PaintStride(brush, (float)pose / Poses)))];
        Head = Picture("head", HeadArea, brush => PaintHead(brush, isBlinking: false));
        Blinking = Picture("blinking", HeadArea, brush => PaintHead(brush, isBlinking: true));
        Racing =
        [
            .. Enumerable.Range(0, Flutters)
                .Select(flutter => Picture("racing", HeadArea, brush => PaintHead(brush, isBlinking: false, (float)flutter / Flutters))),
        ];
        Tail = Picture("tail", TailArea, PaintTail);
        Portrait = Picture("portrait", new SKRect(-150, -150, 150, 150), PaintPortrait);
    }

    public Picture Standing { get; }
    public Picture[] Gallop { get; }
    public Picture Head { get; }
    public Picture Blinking { get; }

    /// <summary>Pictures of the head during the race, with the ears back and the mane blowing.</summary>
    public Picture[] Racing { get; }

    public Picture Tail { get; }

    /// <summary>The horse's head in a garland, to show it as the winner.</summary>
    public Picture Portrait { get; }

    /// <summary>The number on the saddlecloth.</summary>
    public Picture Number => field ??= Make.Text($"{_data.Number}", 46, _data.Trim, weight: 800).Require<Label>().ToPicture();

    /// <summary>
    /// Angles are passed as far hind, near hind, far fore, near fore. The hooves stay level at 0.
    /// </summary>
    public void PaintStanding(Brush brush) => PaintBody(brush, new(-8, 12, 0), new(-24, -2, 0), new(-9, -9, 0), new(5, 3, 0));

    /// <summary>Paints the galloping horse at one moment of a stride.</summary>
    /// <param name="phase">Progress of the stride, 0 to 1.</param>
    public void PaintStride(Brush brush, float phase) =>
        PaintBody(brush, GetPose(s_hind, phase), GetPose(s_hind, phase - 0.11f), GetPose(s_fore, phase - 0.44f), GetPose(s_fore, phase - 0.57f));

    public void PaintTail(Brush brush)
    {
        const string tail = "M-84-140C-98-164-134-160-140-128C-143-110-134-98-143-78C-134-80-130-84-127-89C-127-76-124-66-116-56"
            + "C-114-64-110-70-108-78C-104-74-101-72-96-71C-104-90-98-108-100-120C-98-128-92-130-84-128Z";
        brush.Shape(tail, _data.Mane);
        brush.Line("M-102-147C-120-150-131-136-129-116", Lit(_data.Mane), 5);
        brush.Line("M-110-128C-117-116-112-102-116-88", Shaded(_data.Mane, 0.35f), 4);
    }

    /// <param name="flutter">Phase of the mane blowing in the wind, 0 to 1. Null for a standing horse.</param>
    public void PaintHead(Brush brush, bool isBlinking, float? flutter = null)
    {
        Color coat = _data.Coat, mane = _data.Mane;
        if (flutter is { } wave)
        {
            // Goes from the top strand at (86.5, -219) down to the lowest at (24, -154), so lower
            // strands lie over upper ones. Each strand lags 0.17 of a wave behind the one below
            // it, which makes the wave travel along the neck. The sine repeats after a phase of 1,
            // so the cycle closes.
            for (int strand = 5; strand >= 0; strand--)
                PaintStrand(brush, 24 + 12.5f * strand, -154 - 13 * strand, 92 - 5 * strand, 13 * MathF.Sin(MathF.Tau * (wave - 0.17f * strand)));
        }
        else
        {
            brush.Shape("M96-220C80-234 60-230 48-222L57-216C44-214 34-206 28-196L39-195C28-190 20-180 18-170L28-172C20-166 15-158 15-149L50-150Z", mane);
            brush.Line("M78-222C66-222 62-216 62-212M48-204C42-200 42-194 44-190", Lit(mane), 4);
        }
        // The neck's outline is two open lines rather than a closed one, since a line across its
        // base would separate it from the trunk. The fill that follows covers their inner halves.
        brush.Line("M118-172C100-156 90-134 79-112", OutlineColor(coat), 2 * Outline);
        brush.Line("M22-153C38-170 54-197 84-212", OutlineColor(coat), 5);
        brush.Fill(Neck, coat);
        brush.Within(Neck, () => brush.Fill("M70-196C70-166 84-154 92-150C86-136 80-122 76-104L130-140Z", Shaded(coat)));
        brush.Line("M42-164C50-174 56-184 64-191", Lit(coat), 6);
        // Angle of both ears, turned back by 42 degrees in the race. The far ear is painted before
        // the skull and the near ear after it.
        float back = flutter == null ? 0 : -42;
        brush.At(108, -216, () => brush.Shape("M-6-2C-8-16-2-26 5-31C11-22 12-10 8 2Z", Shaded(coat)), back);
        brush.Shape(Skull, coat);
        brush.Within(Skull, () =>
        {
            brush.Fill("M70-190C84-166 104-164 122-166L140-130L70-140Z", Shaded(coat, 0.14f));
            // Horses with an odd number get a nearly white blaze, the others a lighter tone of
            // their coat. The clip trims this wide stroke and the muzzle to the skull.
            brush.Line("M126-214C136-201 148-192 160-186", _data.Number % 2 == 1 ? new(0xFFFFF8EE) : Lit(coat, 0.45f), 15);
            brush.Oval(160, -162, 27, 30, coat.Mix(new(0xFFFFD9C4), 0.62f));
        });
        brush.At(90, -212, () =>
        {
            brush.Shape("M-8 2C-14-12-12-26-5-36C6-28 11-16 9-2", coat);
            brush.Fill("M-3-5C-6-13-6-20-4-26C2-20 4-13 3-5Z", new(0xFFE8909A));
        }, back);
        brush.Shape("M98-222C108-234 128-230 136-214C128-217 124-216 120-218L120-212C112-212 104-215 98-222Z", mane, 3);
        brush.Oval(162, -171, 3.5f, 5, OutlineColor(coat));
        if (flutter == null)
            brush.Line("M141-159C146-153 154-152 162-154", OutlineColor(coat), 3.5f);
        else
            brush.Shape("M138-158C146-156 156-156 166-158C166-146 150-142 142-148Z", new(0xFF9A2038), 3);
        brush.Tube("M144-193C134-184 130-168 132-152M133-172C112-170 94-182 88-204", _data.Silk, 5, 2);
        brush.Oval(133, -171, 4, 4, Look.Bright, 2);
        // A closed eye is a single curve and ends the method, so whatever is painted below appears
        // only with open eyes.
        if (isBlinking)
        {
            brush.Line("M104-196Q114-187 124-195", OutlineColor(coat), 4);
            return;
        }
        brush.Oval(113, -196, 10.5f, 12.5f, SKColors.White, 2.5f);
        brush.Oval(116.5f, -195, 6.5f, 8.5f, Ink);
        brush.Oval(114.5f, -199, 2.6f, 2.6f, SKColors.White);
        if (flutter != null)
            brush.Line("M100-210L125-202", OutlineColor(coat), 5);
    }

    // Paints a strand of the blowing mane, from its root on the neck backwards.
    private void PaintStrand(Brush brush, float x, float y, float length, float lift)
    {
        // The root stays put, the middle moves by half the lift and the tip by all of it. With y =
        // -154 and a lift of 13, the middle is at -161.5 and the tip at -145.
        float middle = y - 14 + 0.5f * lift, tip = y - 4 + lift;
        // Path data needs a point in decimals. In a culture that writes a comma, -3.6 would become
        // -3,6 and be read as two numbers.
        string strand = string.Create(
            CultureInfo.InvariantCulture,
            $"M{x + 8} {y - 14}C{x - 0.3f * length} {middle - 16} {x - 0.6f * length} {tip - 2} {x - length} {tip}"
            + $"C{x - 0.6f * length} {tip + 16} {x - 0.3f * length} {middle + 22} {x + 6} {y + 16}Z");
        string highlight = string.Create(
            CultureInfo.InvariantCulture,
            $"M{x - 4} {y - 8}Q{x - 0.3f * length} {middle - 4} {x - 0.6f * length} {tip + 4}");
        brush.Shape(strand, _data.Mane, 4);
        brush.Line(highlight, Lit(_data.Mane, 0.24f), 3.5f);
    }

    private static Vector3 GetPose(Vector3[] stride, float phase)
    {
        // Adding 1 keeps negative phases in range, so phase must not be below -1. At the start of
        // a stride the far foreleg has phase -0.44: 0.56 * 8 = 4.48, which is 48% of the way from
        // pose 4 to pose 5. Its upper leg is then at -15 + 0.48 * 50 = 9 degrees.
        float frame = (phase + 1) % 1 * stride.Length;
        return Vector3.Lerp(stride[(int)frame], stride[((int)frame + 1) % stride.Length], frame % 1);
    }

    private void PaintPortrait(Brush brush)
    {
        brush.Oval(0, 0, 116, 116, new(0xFF7FD0FF));
        for (int ray = 0; ray < 10; ray++)
            brush.At(0, 0, () => brush.Fill("M0 0L-18-116L18-116Z", new(0x80FFFFFF)), 36 * ray);
        // The clip is a half disc below the centre but a rectangle above it, so the neck is cut
        // off round while the ears may rise above the blue disc. The garland then covers the lower
        // edge.
        brush.Within(
            "M-116-150L116-150L116 0A116 116 0 0 1-116 0Z",
            () => brush.At(2, 4, () => _data.Portrait.PaintHorse(brush, Mood.Win, isBlinking: false), 0, 0.76f));
        CourseArt.PaintGarland(brush);
    }

    private void PaintBody(Brush brush, Vector3 farHind, Vector3 nearHind, Vector3 farFore, Vector3 nearFore)
    {
        Color coat = _data.Coat;
        // Far legs are slimmer than near ones, and their hips are shifted a little, so that they
        // still show when both legs of a pair have similar angles.
        Leg[] far = [new(new(-52, -108), 27, 58, farHind), new(new(50, -102), 19, 50, farFore)];
        Leg[] near = [new(new(-60, -110), 30, 60, nearHind), new(new(48, -102), 21, 50, nearFore)];
        // Paint all outlines first, so that legs and trunk merge into one shape.
        foreach (Leg leg in far.Concat(near))
            leg.Paint(brush, OutlineColor(coat), Outline);
        foreach (Leg leg in far)
            leg.PaintDressed(brush, Shaded(coat, 0.32f), Shaded(_data.Silk, 0.32f));
        // The far legs have just been painted over these outlines, so they are needed again to set
        // the near legs apart.
        foreach (Leg leg in near)
            leg.Paint(brush, OutlineColor(coat), Outline);
        brush.Shape(Trunk, coat);
        brush.Within(Trunk, () => brush.Fill("M-60-96C-30-80 20-80 60-92L60-60L-60-60Z", Shaded(coat)));
        // Painted over the trunk without a new outline, so that the thighs blend into the body.
        foreach (Leg leg in near)
            leg.PaintDressed(brush, coat, _data.Silk);
        brush.Line("M-82-124C-80-138-66-144-52-142", Lit(coat, 0.4f), 7);
        if (_data.ColorName == HorseColor.Purple)
        {
            foreach ((float x, float y, float size) in new[] { (-66f, -124f, 5f), (-76, -108, 4), (-58, -106, 6), (50, -98, 4), (-68, -92, 3) })
                brush.Oval(x, y, size, size, Lit(coat, 0.7f));
        }
        // The strap starts at -100, under the saddlecloth, which is painted next and reaches down
        // to -94.
        brush.Tube("M12-100L13-72", new(0xFF6A3A22), 7, 2);
        brush.Shape("M-44-150C-20-143 4-143 24-149L24-104Q24-94 14-94L-36-94Q-46-94-46-104Z", _data.Silk, 3.5f);
        brush.Line("M-41-100L19-100", _data.Trim, 3.5f);
        brush.Shape("M-32-156C-18-148 6-148 20-156C22-142 8-138-6-138C-22-138-32-144-32-156Z", new(0xFF7A4426), 3);
    }

    /// <summary>
    /// One leg, from its hip and three angles measured from straight down: upper leg, lower leg and
    /// hoof. Each angle is absolute, so bending the knee does not turn the hoof.
    /// </summary>
    private readonly record struct Leg(Vector2 Hip, float Girth, float Length, Vector3 Degrees)
    {
        private const string Hoof = "M-9 2L9 2L14 15L-10 15Z";

        /// <summary>
        /// A near hind leg standing at -24 degrees has its hip at (-60, -110) and a length of 60,
        /// which puts the knee at about (-84, -55). The ankle follows 36 units further on.
        /// </summary>
        private Vector2 Knee => Hip + Length * Towards(Degrees.X);
        private Vector2 Ankle => Knee + 36 * Towards(Degrees.Y);

        public void Paint(Brush brush, Color color, float outline)
        {
            brush.Limb(Hip, Girth + outline, Knee, 9.5f + outline, color);
            brush.Limb(Knee, 8 + outline, Ankle, 8 + outline, color);
        }

        public void PaintDressed(Brush brush, Color coat, Color bandage)
        {
            Paint(brush, coat, 0);
            // Wraps the lower 40% of the lower leg, slightly wider at the ankle than the leg's own
            // 8 to cover it.
            brush.Limb(Vector2.Lerp(Knee, Ankle, 0.6f), 8, Ankle, 8.5f, bandage);
            // The hoof is drawn around the ankle. Its angle is negated because a pose counts
            // forwards, to the right, as positive, while a positive rotation would swing the hoof
            // backwards.
            brush.At(Ankle.X, Ankle.Y, () =>
            {
                brush.Shape(Hoof, new(0xFF54424A), 3.5f);
                brush.Line("M4 6L7 11", new(0x80FFFFFF), 3);
            }, -Degrees.Z);
        }

        /// <summary>
        /// Y grows downwards, so 0 degrees gives (0, 1), straight down, and 90 degrees gives (1,
        /// 0), straight ahead.
        /// </summary>
        private static Vector2 Towards(float degrees) => new(MathF.Sin(float.DegreesToRadians(degrees)), MathF.Cos(float.DegreesToRadians(degrees)));
    }
}
