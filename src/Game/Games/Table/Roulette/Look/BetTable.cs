// The bet spots of the roulette table, with highlights for the covered numbers.
using Orvel.Ui.Controls;
using static Orvel.Games.Table.Roulette.RouletteArt;

namespace Orvel.Games.Table.Roulette;

/// <summary>
/// Turns the bet spots into buttons with chips and lights up the numbers they cover. OnUpdate
/// watches the pointer and the player's bets and asks for a repaint when either changes;
/// PaintLights then draws from _pointedAt, _covered and _result. After a spin, Mark and ShowResult
/// present the winning number, and HideResult restores the table. Buttons, Slots and
/// BetLayout.Spots share one order, so an index is valid in all three.
/// </summary>
public sealed class BetTable : Component
{
    /// <summary>
    /// Shared by all drawing here, so style and colour are set before each use.
    /// </summary>
    private static readonly SKPaint s_paint = new() { IsAntialias = true };
    private static readonly SurfaceLook s_won = new()
    {
        Top = new(0x40FFF0A0),
        Bottom = new(0x10FFF0A0),
        Radius = 10,
        Rim = new(0xFFFFF6C8),
        RimWidth = 7,
        RimInset = -2,
    };

    private readonly Placard _placard;
    private readonly SceneObject _lights, _marker = Part("marker");
    private RouletteBetSlot? _pointedAt;
    private Vector2 _pointer;
    /// <summary>
    /// Numbers covered by the player's bets as of the last update, one bit per number: a bet on 17
    /// alone sets bit 17.
    /// </summary>
    private long _covered;
    /// <summary>
    /// Null while no result is shown.
    /// </summary>
    private int? _result;

    private BetTable(Placard placard)
    {
        _placard = placard;
        _lights = new SceneObject("Lights").Stretch().With(new Painter(PaintLights));
        Buttons = [.. BetLayout.Spots.Select(BuildSpot)];
        // Read from the finished buttons, so this has to follow the line above.
        Slots = [.. Buttons.Select(static button => button.Object.Require<RouletteBetSlot>())];
    }

    /// <summary>Buttons of all bet spots, in the order of <see cref="BetLayout.Spots"/>: <c>Buttons[17]</c> is number 17.</summary>
    public IReadOnlyList<AndarBaharBet> Buttons { get; }

    public IReadOnlyList<RouletteBetSlot> Slots { get; }

    /// <summary>Whether the spots react to taps and to the pointer.</summary>
    public bool IsOpen
    {
        get => Object.BlocksInput;
        set
        {
            // Must come before PointAt, which reads IsOpen: opening the table shows the call for
            // bets, closing it leaves the placard's text alone.
            Object.BlocksInput = value;
            PointAt(null);
        }
    }

    public static SceneObject Build(Placard placard)
    {
        var table = new BetTable(placard);
        table._marker.Active = false;
        table._marker.Pivot = new Vector2(0.5f, 0.1f);
        var cloth = new Image(BetLayout.Cloth) { RendersInBackground = true };
        // Later children lie on top: the lights cover the cloth but not the chips, and the marker
        // covers everything.
        return new SceneObject("BetTable") { Size = BetLayout.Cloth.Size, Components = { cloth, table } }
            .With(table._lights)
            .With([.. table.Buttons.Select(static button => button.Object)])
            .With(table._marker);
    }

    /// <summary>Drops the marker onto the winning number and darkens the losing cells.</summary>
    public void Mark(int number)
    {
        _result = number;
        _lights.Invalidate();
        SKRect cell = BetLayout.Spots[number].Area;
        // Cell areas measure Y downwards, objects upwards, hence the minus. For number 17, whose
        // top is 122, the marker falls from -32 to -138.
        _marker.Pin(0, 1, cell.MidX, 90 - cell.Top).Active = true;
        _marker.MoveYTo(-cell.Top - 16, 0.45f).Ease(Ease.OutBounce);
    }

    /// <summary>Highlights the winning bets: an outside bet on its own spot, an inside bet on the number.</summary>
    public void ShowResult(int number)
    {
        // Spots without a bet are skipped. Losing chips fade, winning chips grow.
        foreach ((AndarBaharBet button, RouletteBetSlot slot) in Buttons.Zip(Slots).Where(static spot => spot.First.MyBet > 0))
        {
            if (!slot.Numbers.Contains(number))
            {
                button.Chips.Object.FadeTo(0.3f, 0.25f);
                continue;
            }
            (RouletteWheelUtils.IsOutside(slot.Type) ? button : Buttons[number]).IsHighlighted = true;
            button.Chips.Object.ScaleTo(1.25f, 0.25f).Ease(Ease.OutBack, 4);
        }
    }

    public void HideResult()
    {
        _result = null;
        _marker.Active = false;
        // Running tweens are stopped here and below, or they would go on changing what is being
        // reset.
        Tween.Kill(_marker);
        foreach (AndarBaharBet button in Buttons.Where(ShowsResult))
        {
            Tween.Kill(button.Chips.Object);
            button.IsHighlighted = false;
            button.Chips.Object.Alpha = 1;
            button.Chips.Object.Scale = Vector2.One;
        }
        _lights.Invalidate();

        // Checks the chips' looks as well as their amount, because chips may be gone while their
        // stack is still faded or enlarged.
        static bool ShowsResult(AndarBaharBet button) => button.IsHighlighted
            || button.Chips.Amount > 0
            || button.Chips.Object.Alpha < 1
            || button.Chips.Object.Scale.X > 1;
    }

    protected override void OnUpdate()
    {
        // The table can move under a pointer that stays still, so compare positions relative to the table.
        Vector2 pointer = Object.ToLocal(Input.Pointer.Position);
        // Hit testing is skipped while the pointer rests, and PointAt runs just when another spot
        // is reached, which saves repaints.
        if (IsOpen && pointer != _pointer)
        {
            RouletteBetSlot? slot = Input.HitTest(Input.Pointer.Position)?.Get<RouletteBetSlot>();
            if (slot != _pointedAt)
                PointAt(slot);
        }
        // Kept up to date while the table is closed, so that opening it doesn't count as a
        // movement.
        _pointer = pointer;
        // Collects the masks of all spots with a bet. Bets are polled here, so code that changes
        // them needn't tell the table.
        long covered = 0;
        for (int i = 0; i < Buttons.Count; i++)
            covered |= Buttons[i].MyBet > 0 ? Slots[i].Mask : 0;
        if (covered != _covered)
            _lights.Invalidate();
        _covered = covered;
    }

    private static AndarBaharBet BuildSpot(BetSpot spot)
    {
        // Spots on lines have no glow, which is why ShowResult highlights the winning number's
        // cell for inside bets.
        SceneObject? glow = spot.IsCell ? new SceneObject("Glow") { Active = false, Components = { new Surface(s_won) } }.Stretch() : null;
        SceneObject chips = ChipStack.Build(spot.IsCell ? 74 : 62).Out(out ChipStack stack);
        // Leaves out an anchor of 0 except for the number zero, giving "Straight0", "Dozen2" or
        // "Low".
        string name = spot.Anchor == 0 && spot.Type != RouletteBetType.Straight ? $"{spot.Type}" : $"{spot.Type}{spot.Anchor}";
        return new SceneObject(name)
        {
            Size = new Vector2(spot.Area.Width, spot.Area.Height),
            Components =
            {
                new Button { Pressed = static () => Sounds.Play(Sounds.ButtonClickLight) },
                new RouletteBetSlot(spot.Type, spot.Anchor),
            },
        }
            .Put(spot.Area.Left, spot.Area.Top).With(glow, chips)
            .Add(new AndarBaharBet { Chips = stack, HighlightStater = glow == null ? [] : new() { { UIActivity.Enable, glow } } });
    }

    private static void Shine(SKCanvas canvas, SKRect area, Color fill, Color rim = default, float rimWidth = 0)
    {
        s_paint.Style = SKPaintStyle.Fill;
        s_paint.Color = fill;
        canvas.DrawRoundRect(area, 9, 9, s_paint);
        if (rimWidth == 0)
            return;
        s_paint.Style = SKPaintStyle.Stroke;
        s_paint.Color = rim;
        s_paint.StrokeWidth = rimWidth;
        // A stroke is centred on its path, so moving it in by half its width keeps the rim inside
        // the area: 3 for a rim of 6.
        canvas.DrawRoundRect(SKRect.Inflate(area, -rimWidth / 2, -rimWidth / 2), 7, 7, s_paint);
    }

    /// <summary>
    /// Null means that no spot is pointed at. The placard then asks for bets if the table is open
    /// and otherwise keeps its text, such as a result.
    /// </summary>
    private void PointAt(RouletteBetSlot? slot)
    {
        _pointedAt = slot;
        _lights.Invalidate();
        if (slot != null)
            _placard.ShowBet(slot);
        else if (IsOpen)
            _placard.Say("ROULETTE.PLACE_BETS");
    }

    private void PaintLights(SKCanvas canvas, float width, float height)
    {
        // Stops at the first line spot, so it relies on cells coming first and on at least one
        // line spot following.
        for (int i = 0; BetLayout.Spots[i].IsCell; i++)
        {
            SKRect face = BetLayout.Face(BetLayout.Spots[i].Area);
            // Outside cells get no bit, so they light up when pointed at themselves, not through
            // another bet's numbers.
            long number = i < RouletteWheelUtils.PocketCount ? 1L << i : 0;
            // A result outranks the pointer, and the pointer outranks the bars for placed bets.
            // With a result, winning cells get a transparent fill and the rest are darkened,
            // outside bets included.
            if (_result is { } result)
                Shine(canvas, face, Slots[i].Numbers.Contains(result) ? default : new(0x99041410));
            else if (Slots[i] == _pointedAt || (_pointedAt?.Mask & number) > 0)
                Shine(canvas, face, new(0x24FFFFFF), SKColors.White, 6);
            else if ((_covered & number) > 0)
                Shine(canvas, SKRect.Create(face.MidX - 17, face.Top + 11, 34, 10), Look.Bright);
        }
        // A dot marks where a chip on a line between cells would be placed.
        if (_pointedAt is { Type: not RouletteBetType.Straight } line && !RouletteWheelUtils.IsOutside(line.Type))
        {
            // The dot is drawn at the spot's own position, with Y negated because the canvas
            // points down.
            s_paint.Style = SKPaintStyle.Fill;
            s_paint.Color = SKColors.White;
            canvas.DrawCircle(line.Object.Position.X, -line.Object.Position.Y, 15, s_paint);
        }
    }
}
