// A single-line text field.
namespace Orvel.Engine.Interface;

/// <summary>
/// Typed text and keys arrive through ITextHandler. Edits run through Insert or Remove, which place
/// the caret first and then assign Text, so that Changed handlers see both in their final state.
/// </summary>
public sealed class TextField : Control, IClickHandler, ITextHandler
{
    private string _text = "";

    public string Text
    {
        get => _text;
        set
        {
            // Assigning the same text raises nothing, so a Changed handler may write the text back
            // without an endless loop.
            if (_text == value)
                return;
            _text = value;
            // A shorter text pulls the caret back to its end before Changed runs: caret 5 and the
            // new text "abc" give caret 3.
            Caret = Math.Min(Caret, value.Length);
            Changed?.Invoke(value);
            RaiseStateChanged();
        }
    }

    public string Placeholder
    {
        get;
        set
        {
            field = value;
            RaiseStateChanged();
        }
    } = "";

    /// <summary>
    /// Limits only what Insert adds; a longer text assigned through Text is kept whole.
    /// </summary>
    public int MaxLength { get; set; } = 256;

    /// <summary>Gets the text, the caret's index and a typed character; returns the character to insert, or '\0' for none.</summary>
    public Func<string, int, char, char>? Validator { get; set; }

    /// <summary>Index of the character after the caret.</summary>
    public int Caret { get; private set; }

    public bool IsFocused { get; private set; }

    public Action<string>? Changed { get; set; }

    /// <summary>Raised with the text when the player presses Return.</summary>
    public Action<string>? Submitted { get; set; }

    public void Focus()
    {
        if (!Interactable || !IsActive || IsFocused)
            return;
        IsFocused = true;
        Caret = _text.Length;
        Input.State.Focus(this);
        RaiseStateChanged();
    }

    /// <summary>
    /// IsFocused is cleared in OnFocusLost, not here.
    /// </summary>
    public void Unfocus()
    {
        if (IsFocused)
            Input.State.Focus(null);
    }

    void IClickHandler.OnClicked(Pointer pointer) => Focus();

    void ITextHandler.OnTyped(string text) => Insert(text);

    void ITextHandler.OnKey(string name)
    {
        // Backspace at the start and Delete at the end match no case, so Remove gets an index
        // inside the text.
        switch (name)
        {
            case "Backspace" when Caret > 0:
                Remove(Caret - 1);
                break;
            case "Delete" when Caret < _text.Length:
                Remove(Caret);
                break;
            case "Left":
                MoveCaret(Caret - 1, direction: -1);
                break;
            case "Right":
                MoveCaret(Caret + 1);
                break;
            case "Home":
                MoveCaret(0);
                break;
            case "End":
                MoveCaret(_text.Length);
                break;
            case "Ctrl+V":
                // Pasting goes through Insert, so line breaks are dropped, and the Validator and
                // MaxLength apply.
                Insert(Hosting.Host.Clipboard);
                break;
            case "Ctrl+C":
                Hosting.Host.Clipboard = _text;
                break;
            case "Return":
                // Submitted runs before the focus is given up.
                Submitted?.Invoke(_text);
                Unfocus();
                break;
            case "Escape":
                Unfocus();
                break;
        }
    }

    void ITextHandler.OnFocusLost()
    {
        IsFocused = false;
        RaiseStateChanged();
    }

    protected internal override void OnDeactivated()
    {
        Unfocus();
        base.OnDeactivated();
    }

    private void Insert(string typed)
    {
        // The loop builds the result in local copies, so a long paste raises Changed only once.
        // The Validator gets the text built so far, not the Text property.
        string text = _text;
        int caret = Caret;
        foreach (char character in typed)
        {
            char valid = '\0';
            if (!char.IsControl(character))
                valid = Validator == null ? character : Validator(text, caret, character);
            if (valid == '\0' || text.Length >= MaxLength)
                continue;
            text = text.Insert(caret++, valid.ToString());
        }
        // Drop the first half of an emoji whose second half exceeded the limit.
        if (caret > Caret && char.IsHighSurrogate(text[caret - 1]))
            text = text.Remove(--caret, 1);
        // The caret may lie beyond the old text for a moment; the Text setter then checks it
        // against the new length.
        Caret = caret;
        Text = text;
    }

    private void Remove(int index)
    {
        // An emoji can take two characters: remove both.
        bool isSecondHalf = char.IsLowSurrogate(_text[index]) && index > 0;
        // With an emoji at indexes 1 and 2, Backspace from caret 3 passes index 2 and Delete from
        // caret 1 passes index 1. Both start at 1 and remove two characters.
        bool isFirstHalf = char.IsHighSurrogate(_text[index]) && index + 1 < _text.Length;
        int start = isSecondHalf ? index - 1 : index;
        Caret = start;
        Text = _text.Remove(start, count: isFirstHalf || isSecondHalf ? 2 : 1);
    }

    private void MoveCaret(int index, int direction = 1)
    {
        // Clamping lets Left at the start and Right at the end leave the caret where it is.
        Caret = Math.Clamp(index, 0, _text.Length);
        // Never leave the caret between the two characters of an emoji.
        if (Caret > 0 && Caret < _text.Length && char.IsLowSurrogate(_text[Caret]))
            Caret += direction;
        RaiseStateChanged();
    }
}
