// The pay table: what each combination pays for the current bet.
using static Orvel.Games.Cards.VideoPoker.DinerArt;

namespace Orvel.Games.Cards.VideoPoker;

/// <summary>
/// Lists the combinations with what they pay for the current bet, and lights their rows as hands
/// are judged. Build creates the rows, Arrange sizes and places them, and Setup supplies the risk
/// model and the source of the bet, without which the amounts stay empty. Light marks a result
/// until Clear; _isLit holds back the idle light in between. The bet is polled in OnLateUpdate, so
/// nobody has to report a change.
/// </summary>
public sealed class PayTable : Component
{
    private const float Gap = 5, Border = 11, StepSeconds = 0.05f, IdleSeconds = 7;

    /// <summary>
    /// SkipLast drops the weakest entry, None, which has no display name. The index also picks the
    /// row's colour, so RowColors needs at least as many entries as there are rows.
    /// </summary>
    private readonly Row[] _rows = [.. VideoPokerHandEvaluator.StrengthOrder.SkipLast(1).Select(static (combo, i) => new Row(combo, i))];
    private SceneObject _frame = null!;
    private VideoPokerRiskModel? _risk;
    private Func<long>? _getBet;
    private long _shownBet;
    private float _idleSeconds;
    private bool _isLit;

    public static SceneObject Build()
    {
        var table = new PayTable { _frame = Make.Box(NeonFrame, 0, 0, "Frame") };
        return new SceneObject("PayTable").With(table).With(table._frame).With([.. table._rows.Select(static row => row.Tile)]);
    }

    public void Setup(VideoPokerRiskModel risk, Func<long> getBet)
    {
        _risk = risk;
        _getBet = getBet;
        // Matches no real bet, so the amounts are rewritten for the new risk model even if the bet
        // is the same.
        _shownBet = -1;
    }

    public void Arrange(Vector2 tileSize, Vector2 center)
    {
        // The last row has no gap below it: nine tiles of 440 by 39 give 440 + 22 = 462 by 9 * 44
        // - 5 + 22 = 413.
        Vector2 size = new(tileSize.X + 2 * Border, _rows.Length * (tileSize.Y + Gap) - Gap + 2 * Border);
        // Keeps repeated calls from replaying the pop. The position is applied only along with a
        // new size.
        if (_frame.Size == size)
            return;
        Object.Position = center;
        _frame.Size = size;
        // Centres the rows on the table, the strongest on top: with nine rows and a pitch of 44,
        // they go from 176 down to -176.
        foreach ((int i, Row row) in _rows.Index())
            row.Place(new Vector2(0, ((_rows.Length - 1) / 2f - i) * (tileSize.Y + Gap)), tileSize);
        Object.PopFrom(0.9f, 0.3f);
    }

    /// <summary>Lights up a combination's row and returns its Y position on the board.</summary>
    public float? Light(VideoPokerCombo combo, bool isPaid = false)
    {
        // None has no row, so it gives null and changes nothing.
        int reached = Array.FindIndex(_rows, row => row.Combo == combo);
        if (reached < 0)
            return null;
        _isLit = true;
        // The light climbs from the bottom row to the one reached: for the third row from the
        // bottom, the delays are 0, 0.05 and 0.1 seconds. The pulse below waits just as long.
        for (int i = _rows.Length - 1; i >= reached; i--)
            _rows[i].Flash((_rows.Length - 1 - i) * StepSeconds, 0.85f);
        // Must come before the pulse starts, as SetLit stops the tile's tweens and resets its
        // scale.
        _rows[reached].SetLit(isPaid ? Glow.Paid : Glow.Shown);
        // Keeps the neighbouring rows from covering the tile while it is enlarged.
        _rows[reached].Tile.MoveToFront();
        _rows[reached].Tile.ScaleTo(isPaid ? 1.1f : 1.05f, 0.14f)
            .Ease(Ease.OutSine)
            .Delay((_rows.Length - 1 - reached) * StepSeconds)
            .Loops(isPaid ? 7 : 2, LoopMode.Yoyo);
        return Object.Position.Y + _rows[reached].Tile.Position.Y;
    }

    public void Clear()
    {
        _isLit = false;
        // The timer also runs while a row is lit, so without this the idle light could start at
        // once.
        _idleSeconds = 0;
        Array.ForEach(_rows, static row => row.SetLit(Glow.None));
    }

    // While idle, a light runs up the table every few seconds.
    protected override void OnUpdate()
    {
        _idleSeconds += Time.Delta;
        if (_isLit || _idleSeconds < IdleSeconds)
            return;
        _idleSeconds = 0;
        for (int i = 0; i < _rows.Length; i++)
            _rows[i].Flash((_rows.Length - 1 - i) * 0.08f, 0.4f);
    }

    protected override void OnLateUpdate()
    {
        // Setup assigns _getBet together with _risk, so checking one covers both.
        if (_risk == null || _getBet!() == _shownBet)
            return;
        _shownBet = _getBet();
        foreach (Row row in _rows)
            row.Amount.Text = LocalizationUtils.Gem + StringUtils.ToDotNumber(Gems.Win(_shownBet, _risk.GetMultiplier(row.Combo)));
    }

    private enum Glow { None, Shown, Paid }

    private sealed class Row
    {
        private readonly Label _name;
        private readonly SceneObject _shine;
        private readonly SurfaceLook _dim, _bright;

        public Row(VideoPokerCombo combo, int index)
        {
            Combo = combo;
            _dim = RowLook(RowColors[index], 0.42f);
            _bright = RowLook(RowColors[index], 0) with { Glow = RowColors[index].Mix(SKColors.White, 0.4f), GlowSize = 10, Rim = SKColors.White };
            _shine = Make.Box(SurfaceLook.Plain(SKColors.White, _dim.Radius), 0, 0, "Shine").Stretch();
            Tile = Make.Box(_dim, 0, 0, $"{combo}").With(
                _shine,
                Make.Text(VideoPokerComboLocalizationKeys.GetLocalizedString(combo)!, outline: 3, outlineColor: new(0x99180828)).Out(out _name),
                Make.Text("", weight: 800, outline: 3, outlineColor: new(0x99180828)).Named("Amount").Out(out Label amount));
            Amount = amount;
            _name.AutoShrink = amount.AutoShrink = true;
            _shine.Alpha = 0;
        }

        public VideoPokerCombo Combo { get; }
        public SceneObject Tile { get; }
        public Label Amount { get; }

        public void Place(Vector2 position, Vector2 size)
        {
            Tile.Position = position;
            Tile.Size = size;
            // Tiles 39 high show name and amount side by side; tiles 67 high stack them.
            bool isOneLine = size.Y < 60;
            _name.Align = isOneLine ? Align.Left : Align.Center;
            Amount.Align = isOneLine ? Align.Right : Align.Center;
            _name.Size = isOneLine ? 32 : 30;
            Amount.Size = isOneLine ? 35 : 34;
            if (isOneLine)
            {
                _name.Object.Stretch(16, -6, 170, -6);
                Amount.Object.Stretch(size.X - 175, -6, 12, -6);
            }
            else
            {
                // Let the two text boxes overlap, so that their text isn't shrunk to fit.
                _name.Object.Stretch(5, -6, 5, size.Y - 42);
                Amount.Object.Stretch(5, size.Y - 48, 5, -10);
            }
        }

        public void Flash(float delay, float opacity)
        {
            // Clears an unfinished flash, which would otherwise stay visible during the new one's
            // delay.
            Tween.Kill(_shine);
            _shine.Alpha = 0;
            _shine.FadeTo(0, 0.4f).From(opacity).Ease(Ease.OutQuad).Delay(delay);
        }

        public void SetLit(Glow glow)
        {
            Tween.Kill(Tile);
            Tile.Scale = Vector2.One;
            Tile.Require<Surface>().Look = glow switch { Glow.Paid => Lit, Glow.Shown => _bright, _ => _dim };
            _name.Color = Amount.Color = glow == Glow.Paid ? Look.Brown : SKColors.White;
            _name.Outline = Amount.Outline = glow == Glow.Paid ? 0 : 3;
        }
    }
}
