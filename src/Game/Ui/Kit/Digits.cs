// A number that can change every frame without jittering or allocating.
using System.Globalization;

namespace Orvel.Ui.Kit;

/// <summary>The object's position is the centre of the number.</summary>
public sealed class Digits(float size, float outline = 0, Color? outlineColor = null) : Component
{
    private const float DigitWidth = 0.57f;

    // Labels to reuse for each character, because changing texts every frame would be slow.
    private readonly Dictionary<char, List<Label>> _labels = [];
    private readonly List<Label> _shown = [];

    /// <summary>Thickness of the dark edge below the characters.</summary>
    public float Depth { get; init; }

    /// <summary>Share of the text colour in the otherwise dark outline, 0 to 1.</summary>
    public float OutlineTint { get; init; }

    public float Width { get; private set; }

    public Color Color
    {
        get;
        set
        {
            field = value;
            foreach (Label label in _shown)
                ApplyColors(label);
        }
    } = SKColors.White;

    public string Text { get => string.Concat(_shown.Select(static label => label.Text)); set => Show(value); }

    /// <summary>Shows a value with two decimals between a prefix and a suffix, such as "x".</summary>
    public void Show(float value, string prefix = "", string suffix = "")
    {
        Span<char> text = stackalloc char[64];
        prefix.CopyTo(text);
        value.TryFormat(text[prefix.Length..], out int length, "F2", CultureInfo.InvariantCulture);
        suffix.CopyTo(text[(prefix.Length + length)..]);
        Show(text[..(prefix.Length + length + suffix.Length)]);
    }

    /// <summary>Shows an amount with dots between the thousands.</summary>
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
        foreach (char character in text)
        {
            Label label = TakeLabel(character);
            _shown.Add(label);
            Width += WidthOf(label);
        }
        float left = -Width / 2;
        foreach (Label label in _shown)
        {
            label.Object.Position = new Vector2(left + WidthOf(label) / 2, 0);
            ApplyColors(label);
            left += WidthOf(label);
        }
    }

    private void ApplyColors(Label label)
    {
        Color ink = outlineColor ?? Look.Ink;
        label.Color = Color;
        label.OutlineColor = ink.Mix(Color, OutlineTint);
        label.ShadowColor = ink.Mix(Color, OutlineTint / 2);
    }

    private float WidthOf(Label label) => char.IsAsciiDigit(label.Text[0]) ? DigitWidth * size : label.PreferredSize.X + outline / 2;

    private Label TakeLabel(char character)
    {
        if (!_labels.TryGetValue(character, out List<Label>? labels))
            _labels[character] = labels = [];
        Label? free = labels.Find(static label => label.Object.Alpha == 0);
        if (free == null)
        {
            labels.Add(free = Object.Add(Make.Text(character.ToString(), size, weight: 800, outline: outline)).Require<Label>());
            free.Shadow = Depth;
        }
        free.Object.Alpha = 1;
        return free;
    }
}
