// What each combination pays for the bet; those that the hands show are lit.
using static Orvel.Games.Cards.VideoPoker.DinerArt;

namespace Orvel.Games.Cards.VideoPoker;

public sealed class PayTable : Component
{
    private const float Gap = 10;

    private static readonly SurfaceLook s_grand = Unlit with { Top = new(0xFF6E1C3C), Bottom = new(0xFF4E1534), Rim = new(0x59FF7D96) };

    private readonly Row[] _rows = [.. VideoPokerHandEvaluator.StrengthOrder.SkipLast(1).Select(static combo => new Row(combo))];
    private VideoPokerRiskModel? _risk;
    private Func<long>? _getBet;
    private long _shownBet;

    public static SceneObject Build()
    {
        var table = new PayTable();
        return new SceneObject("PayTable").With(table).With([.. table._rows.Select(static row => row.Tile)]);
    }

    public void Setup(VideoPokerRiskModel risk, Func<long> getBet) => (_risk, _getBet, _shownBet) = (risk, getBet, -1);

    public void Arrange(int columns, Vector2 tileSize, Vector2 middle)
    {
        Object.Position = middle;
        Vector2 last = new(columns - 1, _rows.Length / columns - 1);
        foreach ((int i, Row row) in _rows.Index())
            row.Place((new Vector2(i % columns, i / columns) - last / 2) * (tileSize + new Vector2(Gap)) * new Vector2(1, -1), tileSize);
    }

    /// <param name="isPaid">It is final, and flashes.</param>
    public void Light(VideoPokerCombo combo, bool isPaid = false)
    {
        if (Array.Find(_rows, row => row.Combo == combo) is not { } lit)
            return;
        lit.SetLit(true);
        lit.Tile.MoveToFront();
        lit.Tile.ScaleTo(1.09f, 0.14f).Ease(Ease.OutSine).Loops(isPaid ? 6 : 2, LoopMode.Yoyo);
    }

    public void Clear() => Array.ForEach(_rows, static row => row.SetLit(false));

    protected override void OnLateUpdate()
    {
        if (_risk == null || _getBet!() == _shownBet)
            return;
        _shownBet = _getBet();
        foreach (Row row in _rows)
            row.Amount.Text = LocalizationUtils.Gem + StringUtils.ToDotNumber(Gems.Win(_shownBet, _risk.GetMultiplier(row.Combo)));
    }

    private sealed class Row
    {
        private readonly Label _name;

        public Row(VideoPokerCombo combo)
        {
            Combo = combo;
            Tile = Make.Box(Unlit, 0, 0, $"{combo}").With(
                Make.Text(VideoPokerComboLocalizationKeys.GetLocalizedString(combo)!).Out(out _name),
                Make.Text("", weight: 800).Named("Amount").Out(out Label amount));
            Amount = amount;
            _name.AutoShrink = amount.AutoShrink = true;
        }

        public VideoPokerCombo Combo { get; }
        public SceneObject Tile { get; }
        public Label Amount { get; }

        public void Place(Vector2 position, Vector2 size)
        {
            (Tile.Position, Tile.Size) = (position, size);
            bool isOneLine = size.Y < 70;
            (_name.Align, Amount.Align) = isOneLine ? (Align.Left, Align.Right) : (Align.Center, Align.Center);
            (_name.Size, Amount.Size) = isOneLine ? (28, 30) : (32, 38);
            if (isOneLine)
            {
                _name.Object.Stretch(12, 0, 136, 0);
                Amount.Object.Stretch(size.X - 132, 0, 8, 0);
            }
            else
            {
                // The lines' boxes overlap, or their height would shrink the letters.
                _name.Object.Stretch(5, -6, 5, size.Y - 48);
                Amount.Object.Stretch(5, size.Y - 54, 5, -10);
            }
        }

        public void SetLit(bool isLit)
        {
            Tween.Kill(Tile);
            Tile.Scale = Vector2.One;
            Tile.Require<Surface>().Look = isLit ? Lit : Combo >= VideoPokerCombo.FourOfAKind ? s_grand : Unlit;
            (_name.Color, Amount.Color) = isLit ? (Look.Brown, Look.Brown) : (Mint.Mix(Cream, 0.5f), Cream);
        }
    }
}
