// Breaks texts into lines, measures them, and shows them in labels.
namespace Orvel.Foundation;

public static partial class StringUtils
{
    /// <summary>Breaks a text into lines of limited length, at spaces if possible.</summary>
    public static List<string> WrapText(string text, int maxLength) => maxLength <= 0 ? [] : WrapText(text, rest => LineLength(rest, maxLength));

    /// <summary>Width of `quantity` copies of a text in the label's font.</summary>
    public static float HorizontalAdvance(string text, Label label, int quantity = 1) =>
        quantity * new Label(text) { Size = label.Size, Weight = label.Weight, Spacing = label.Spacing }.PreferredSize.X;

    /// <summary>Breaks a text into lines that fit the width in the label's font.</summary>
    public static List<string> WrapText(string text, float maxWidth, Label label)
    {
        return maxWidth <= 0 ? [] : WrapText(text, rest => LineLength(rest, CountFitting(rest)));

        int CountFitting(string rest)
        {
            int count = rest.Length;
            while (count > 1 && HorizontalAdvance(rest[..count], label) > maxWidth)
                count--;
            return count;
        }
    }

    public static string WrapTextStr(string text, float maxWidth, Label label) => string.Join('\n', WrapText(text, maxWidth, label));

    /// <summary>Shows news text in the label that supports formatting, if given, or else the plain one.</summary>
    public static void SetTextNewsFeed(Label? plain, Label? rich, string text)
    {
        if (string.IsNullOrEmpty(text) || (rich ?? plain) is not { } used)
            return;
        used.Text = text;
        foreach (Label? label in new[] { plain, rich })
            label?.Object.Active = label == used;
    }

    private static List<string> WrapText(string text, Func<string, int> findLineLength)
    {
        var lines = new List<string>();
        if (string.IsNullOrEmpty(text))
            return lines;
        foreach (string paragraph in text.Split('\n'))
        {
            string rest = paragraph.Trim();
            do
            {
                int length = findLineLength(rest);
                lines.Add(rest[..length].TrimEnd());
                rest = rest[length..].Trim();
            }
            while (rest.Length > 0);
        }
        return lines;
    }

    private static int LineLength(string text, int maxLength)
    {
        if (text.Length <= maxLength)
            return text.Length;
        for (int i = maxLength; i > 0; i--)
            if (char.IsWhiteSpace(text[i]))
                return i;
        return maxLength;
    }
}
