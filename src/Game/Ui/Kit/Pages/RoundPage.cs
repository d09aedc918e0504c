// A whole screen of a round made of the kit: the board with falling chips, the header and the controls.
namespace Orvel.Ui.Kit.Pages;

/// <summary>
/// Assembles a sample round screen from fixed values and chips that fall on random ways. Build
/// creates the board first, because the chips and the play button's action need it, then stacks
/// backdrop, centred column and banner. Each chip moves by its age alone; on landing it finds its
/// slot by name among the board's children and reads the multiplier from the table that labels the
/// slots. Pegs, slots and chip paths share one grid, about 69.23 units wide and 71.82 high, so they
/// must change together.
/// </summary>
internal static class RoundPage
{
    /// <summary>
    /// Both tables are read by slot index and need the same length: 12 hops with 0 to 12 steps to
    /// the right lead to 13 slots. The heat is an index into Look.Tiles.
    /// </summary>
    private static readonly string[] s_multipliers = ["39", "7.9", "2.7", "1.2", "0.7", "0.5", "0.5", "0.5", "0.7", "1.2", "2.7", "7.9", "39"];
    private static readonly int[] s_heat = [4, 3, 2, 2, 1, 0, 0, 0, 1, 2, 2, 3, 4];

    [GalleryPage(Gallery.First)]
    public static SceneObject Build()
    {
        SceneObject board = Board();
        for (int i = 0; i < 3; i++)
            Chip.Drop(board, 3.4f * i, repeats: true);
        var column = new SceneObject("Column") { AnchorMin = new Vector2(0.5f, 0), AnchorMax = new Vector2(0.5f, 1), Size = new Vector2(1080, 0) };
        column.With(board, Header(), Results(), Gift(), Controls(() => Chip.Drop(board, 0, repeats: false)));
        return new SceneObject("Round").Stretch().With(Make.Backdrop(), column, Banner());
    }

    private static SceneObject Header() => new SceneObject("Header") { Size = new Vector2(1080, 150) }.Top(0).With(
        Make.Balance(12450).Put(28, 36),
        Make.Level(7, 0.62f).Put(432, 34),
        Make.IconButton("menu", Look.Violet).Put(836, 38),
        Make.IconButton("trophy", Look.Violet).Put(944, 38));

    private static SceneObject Controls(Action play)
    {
        int bet = 250;
        SceneObject stepper = Make.Stepper("<sprite name=\"gem\"> 250").Put(32, 78).Out(out Stepper bets);
        // The text argument is evaluated first and assigns bet, so both flags see the new value: a
        // step up from 450 gives 500, true and false.
        bets.Stepped = by => bets.Show($"<sprite name=\"gem\"> {bet = Math.Clamp(bet + 50 * by, 50, 500)}", bet > 50, bet < 500);
        SceneObject rows = Make.Choice(["8", "12", "16"], 1, null, 354).Put(646, 254).Out(out Choice choice);
        choice.SetLocked(2, true);
        return Make.Panel(1032, 560, "Controls").Bottom(176).With(
            Make.Caption("BET").Put(36, 52),
            stepper,
            Make.Caption("RISK").Put(36, 230),
            Make.Choice(["Low", "Medium", "High"], 1).Put(32, 254),
            Make.Caption("ROWS").Put(652, 230),
            rows,
            Make.Button("PLAY", Look.Green, play, 968, 136).Named("Play").Put(32, 382));
    }

    private static SceneObject Board()
    {
        var board = new SceneObject("Board") { Size = new Vector2(1080, 1180) };
        board.Top(0);
        board.Add(new SceneObject("Pegs") { Components = { new Image(Picture.From(1080, 1180, PaintPegs, "pegs")) } }.Stretch());
        // Thirteen slots share 900 units, about 69.23 each, the same as the distance between pegs.
        // Slot 0 has its centre at 94 + 61.23 / 2 = 124.6, just where a chip that only goes left
        // ends.
        float step = 900 / 13f;
        for (int i = 0; i < s_multipliers.Length; i++)
        {
            ButtonLook look = Look.Tiles[s_heat[i]];
            board.Add(Make.Box(look.Surface, step - 8, 74, "Slot" + i).Put(94 + i * step, 1058))
                .Add(Make.Text(s_multipliers[i], 29, look.Text, 800).At(0, -1));
        }
        return board;
    }

    private static SceneObject Results()
    {
        var results = new SceneObject("Results") { Size = new Vector2(104, 270) };
        (string, float)[] last = [("0.5x", 0), ("2.7x", 0.5f), ("1.2x", 0.3f), ("7.9x", 0.7f)];
        for (int i = 0; i < last.Length; i++)
            results.Add(Make.Tile(last[i].Item1, last[i].Item2).Put(0, 70 * i));
        return results.Put(958, 238);
    }

    private static SceneObject Gift() => Make.IconButton("gift", Look.Gold, null, 116, 116).Put(22, 240)
        .With(Make.Text("02:14:09", 26, null, 800).At(0, -78));

    private static SceneObject Banner()
    {
        // Bottom sets the anchor, so the anchors that span the parent's width must come after it;
        // the width of 0 adds nothing to that span.
        SceneObject strip = Make.Box(SurfaceLook.Plain(new(0xFF0C0629)), 0, 150, "Banner").Bottom(0);
        (strip.AnchorMin, strip.AnchorMax) = (Vector2.Zero, Vector2.UnitX);
        return strip.With(Make.Text("Sample ad", 34, new(0xFF6F5FB8), 600).At(0, 0));
    }

    private static IEnumerable<SKPoint> Pegs()
    {
        // Row r has r + 3 pegs centred on 540, from three at y 230 to fourteen at y 1020. A chip
        // with k steps to the right so far meets peg k + 1, counted from 0.
        for (int row = 0; row < 12; row++)
            for (int i = 0; i < row + 3; i++)
                yield return new SKPoint(540 + (i - (row + 2) / 2f) * 69.23f, 230 + row * 71.82f);
    }

    private static void PaintPegs(SKCanvas canvas, float width, float height)
    {
        using var paint = new SKPaint { IsAntialias = true };
        paint.Color = new Color(0x59000000);
        canvas.DrawOval(540, 196, 70, 18, paint);
        foreach (SKPoint peg in Pegs())
        {
            paint.Color = new Color(0x800A0430);
            canvas.DrawCircle(peg.X, peg.Y + 5, 11, paint);
            // A shader is drawn with the paint's alpha, so the half-transparent shadow colour must
            // give way to an opaque one first.
            paint.Color = SKColors.White;
            using (paint.Shader = SKShader.CreateRadialGradient(new SKPoint(peg.X - 3, peg.Y - 4), 17, [SKColors.White, new(0xFFE8E2FF), new(0xFFA99BE8)], [0, 0.55f, 1], SKShaderTileMode.Clamp))
                canvas.DrawCircle(peg.X, peg.Y, 10.5f, paint);
            paint.Shader = null;
        }
    }

    /// <summary>A chip that hops from peg to peg, with a glow and a short tail. Its age is counted in rows.</summary>
    private sealed class Chip(SceneObject board, float age, bool repeats) : Component
    {
        /// <summary>
        /// The twelve hops end at age 12; in the remaining 0.4 rows the chip rests in its slot and
        /// fades out, from 12.15 on.
        /// </summary>
        private const float LandingAge = 12.4f;

        private static readonly Picture s_chip = Picture.From(120, 120, PaintChip, "glowing chip");

        private static readonly Picture s_tail = Picture.From(40, 40, static (canvas, width, height) =>
        {
            using var paint = new SKPaint { IsAntialias = true, Color = new(0xFFFFC52E) };
            canvas.DrawCircle(width / 2, height / 2, 17, paint);
        }, "tail");

        /// <summary>
        /// One entry per row: 0 goes half a step left, 1 half a step right. The sum is the slot, so
        /// the result is settled before the chip moves.
        /// </summary>
        private readonly int[] _way = [.. Enumerable.Range(0, 12).Select(static _ => Rng.Range(0, 2))];
        private readonly SceneObject _far = Part(s_tail), _near = Part(s_tail), _head = Part(s_chip);
        private float _age = age;

        public static void Drop(SceneObject board, float age, bool repeats) => board.Add(new SceneObject("Chip").Stretch().With(new Chip(board, age, repeats)));

        protected override void OnCreated() => Object.With(_far, _near, _head);

        protected override void OnUpdate()
        {
            _age += 4.2f * Time.Delta;
            Place(_head, _age, 1);
            // The tail repeats the head's path 0.28 and 0.52 rows later, which works because Place
            // depends on nothing but the age and the way.
            Place(_near, _age - 0.28f, 0.36f);
            Place(_far, _age - 0.52f, 0.18f);
            if (_age < LandingAge)
                return;
            Land(_way.Sum());
            Object.Destroy();
            if (repeats)
                Drop(board, 0, repeats);
        }

        private static SceneObject Part(Picture picture) => new(picture.Name) { Size = picture.Size, Alpha = 0, Components = { new Image(picture) } };

        // Between two pegs it flies in an arc; the last hop ends in a slot.
        private void Place(SceneObject part, float at, float alpha)
        {
            // The clamps hold an age below 0 at the start, and one above 12 in the slot, with row
            // 11 and hop 1.
            int row = (int)Math.Clamp(MathF.Floor(at), 0, 11), rights = 0;
            float hop = Math.Clamp(at - row, 0, 1);
            for (int i = 0; i < row; i++)
                rights += _way[i];
            // With a way of 1, 0, 1 and an age of 2.5, row is 2, rights 1 and hop 0.5, so x is 540
            // + 0.25 * 69.23 = 557.3.
            float x = 540 + (rights - row / 2f + (_way[row] - 0.5f) * hop) * 69.23f;
            // Within a hop the curve goes from 0 to 1 but first dips to about -0.035, so the chip
            // rises some 2.5 units before it falls.
            float y = 200 + 71.82f * (row + hop * hop * 1.45f - hop * 0.45f);
            part.Pin(0, 1, x, -y);
            part.Alpha = at <= 0 ? 0 : alpha * Math.Clamp((LandingAge - at) * 4, 0, 1);
        }

        private void Land(int slot)
        {
            SceneObject hit = board.Child("Slot" + Math.Clamp(slot, 0, 12))!;
            // Completing a punch that still runs puts the slot back in place, or the new one would
            // start from a shifted position.
            Tween.Kill(hit, complete: true);
            hit.PunchPosition(new Vector2(0, -14), 0.35f, 6);
            // The text is the board's child, so it outlives the chip. The invariant culture reads
            // "7.9" alike on every system; a slot of 0.5 gives 125.
            SceneObject amount = board.Add(Make.Text("+" + StringUtils.ToDotNumber(250 * double.Parse(s_multipliers[slot], System.Globalization.CultureInfo.InvariantCulture)), 40, new(0xFFFFE680), 800, outline: 4));
            amount.Pin(0, 1, hit.Position.X, hit.Position.Y + 64);
            new Sequence().Append(amount.MoveYTo(amount.Position.Y + 60, 0.9f).Ease(Ease.OutCubic)).Join(amount.FadeTo(0, 0.4f).Delay(0.5f)).Done(amount.Destroy);
        }

        private static void PaintChip(SKCanvas canvas, float width, float height)
        {
            using var paint = new SKPaint { IsAntialias = true, Color = new(0x8CFFB400) };
            using (paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 14))
                canvas.DrawCircle(60, 60, 30, paint);
            // The blur is for the glow alone; left on, it would soften the disc's edge too.
            paint.MaskFilter = null;
            paint.Color = SKColors.White;
            using (paint.Shader = SKShader.CreateRadialGradient(new SKPoint(54, 52), 31, [new(0xFFFFF6C2), new(0xFFFFD23F), new(0xFFF58A07), new(0xFFB95400)], [0, 0.35f, 0.8f, 1], SKShaderTileMode.Clamp))
                canvas.DrawCircle(60, 60, 21, paint);
            paint.Shader = null;
            paint.Color = new(0xD9FFFFFF);
            canvas.RotateDegrees(-30, 54, 51);
            canvas.DrawOval(54, 51, 7, 4.5f, paint);
        }
    }
}
