// An amount of gems that counts up or down to its new value.
namespace Orvel.Ui.Kit;

public sealed class GemAmount : Component
{
    private long _amount;
    private Label? _label;
    private Tween? _counting;
    private bool _showsGem = true;

    internal GemAmount(long amount) => _amount = Shown = amount;

    /// <summary>The final amount, even while the display is still counting towards it.</summary>
    public long Amount
    {
        get => _amount;
        set
        {
            _counting?.Kill();
            _amount = value;
            Show(value);
        }
    }

    public bool ShowsGem
    {
        get => _showsGem;
        set
        {
            _showsGem = value;
            Show(_amount);
        }
    }

    /// <summary>Text before the number, such as a plus.</summary>
    public string Sign { get; set; } = "";

    /// <summary>Abbreviates amounts from this value on, such as 150,000 to 150K.</summary>
    public long AbbreviatedFrom { get; set; } = long.MaxValue;

    public Tween CountTo(long value, float seconds = 0.6f)
    {
        _counting?.Kill();
        long from = Shown;
        _amount = value;
        return _counting = Tween.Value(from, value, seconds, Count).Ease(Ease.OutQuad).For(this);
    }

    private long Shown { get; set; }

    protected override void OnCreated() => Show(_amount);

    // Called every frame: skip the text update while the displayed number stays the same.
    private void Count(long value)
    {
        if (value != Shown)
            Show(value);
    }

    private void Show(long value)
    {
        Shown = value;
        if (Object == null)
            return;
        _label ??= Object.Require<Label>();
        _label.Text = (_showsGem ? "<sprite name=\"gem\"> " : "") + Sign + NumberUtils.ToAbbreviatedValue(value, AbbreviatedFrom);
    }
}
