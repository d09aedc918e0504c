// A number that may change in every frame: its digits are all equally wide, so it doesn't tremble, and it makes no garbage.
using System.Globalization;

namespace Orvel.Ui.Kit;

/// <summary>Its object's origin is the middle of the number.</summary>
public sealed class Digits(float size, float outline = 0, Color? outlineColor = null) : Component
{
    private const float DigitWidth = 0.57f;

    // A label keeps its one sign for good, and is moved to where that is needed.
    private readonly Dictionary<char, List<Label>> _labels = [];
    private readonly List<Label> _shown = [];

    /// <summary>How thick the dark side below the signs is.</summary>
    public float Depth { get; init; }

    /// <summary>The share of the signs' own colour in their outline and side.</summary>
    public float OutlineTint { get; init; }

    public float Width { get; private set; }

    public Color Color
    {
        get;
        set
        {
            field = value;
            foreach (Label label in _shown)
                Dye(label);
        }
    } = SKColors.White;

    public string Text { get => string.Concat(_shown.Select(static label => label.Text)); set => Show(value); }

    /// <summary>With two decimals, between two signs such as "x".</summary>
    public void Show(float value, string before = "", string behind = "")
    {
        Span<char> text = stackalloc char[64];
        before.CopyTo(text);
        value.TryFormat(text[before.Length..], out int length, "F2", CultureInfo.InvariantCulture);
        behind.CopyTo(text[(before.Length + length)..]);
        Show(text[..(before.Length + length + behind.Length)]);
    }

    /// <summary>With dots between the thousands.</summary>
    public void Show(long amount)
    {
        Span<char> text = stackalloc char[32];
        amount.TryFormat(text, out int length, "N0", CultureInfo.InvariantCulture);
        text.Replace(',', '.');
        Show(text[..length]);
    }

    public void Show(ReadOnlySpan<char> text)
    {
        foreach (Label label in _shown)
            label.Object.Alpha = 0;
        _shown.Clear();
        Width = 0;
        foreach (char sign in text)
        {
            Label label = Take(sign);
            _shown.Add(label);
            Width += WidthOf(label);
        }
        float left = -Width / 2;
        foreach (Label label in _shown)
        {
            label.Object.Position = new Vector2(left + WidthOf(label) / 2, 0);
            Dye(label);
            left += WidthOf(label);
        }
    }

    private void Dye(Label label)
    {
        Color ink = outlineColor ?? Look.Ink;
        label.Color = Color;
        label.OutlineColor = ink.Mix(Color, OutlineTint);
        label.ShadowColor = ink.Mix(Color, OutlineTint / 2);
    }

    private float WidthOf(Label label) => char.IsAsciiDigit(label.Text[0]) ? DigitWidth * size : label.PreferredSize.X + outline / 2;

    private Label Take(char sign)
    {
        if (!_labels.TryGetValue(sign, out List<Label>? labels))
            _labels[sign] = labels = [];
        Label? free = labels.Find(static label => label.Object.Alpha == 0);
        if (free == null)
        {
            labels.Add(free = Object.Add(Make.Text(sign.ToString(), size, weight: 800, outline: outline)).Require<Label>());
            free.Shadow = Depth;
        }
        free.Object.Alpha = 1;
        return free;
    }
}
