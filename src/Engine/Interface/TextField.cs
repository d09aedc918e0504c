// One line of text that the player types.
namespace Orvel.Engine.Interface;

public sealed class TextField : Control, IClickHandler, ITextHandler
{
    private string _text = "";

    public string Text
    {
        get => _text;
        set
        {
            if (_text == value)
                return;
            _text = value;
            Caret = Math.Min(Caret, value.Length);
            Changed?.Invoke(value);
            RaiseStateChanged();
        }
    }

    /// <summary>Shown while there is no text.</summary>
    public string Placeholder
    {
        get;
        set
        {
            field = value;
            RaiseStateChanged();
        }
    } = "";

    public int MaxLength { get; set; } = 256;

    /// <summary>Gets the text, the place and the character typed; gives the character to put there, or none ('\0').</summary>
    public Func<string, int, char, char>? Validator { get; set; }

    /// <summary>The caret stands before this character.</summary>
    public int Caret { get; private set; }

    public bool IsFocused { get; private set; }

    public Action<string>? Changed { get; set; }

    /// <summary>Return was pressed.</summary>
    public Action<string>? Submitted { get; set; }

    /// <summary>The field is no longer typed in, for whatever reason.</summary>
    public Action<string>? Ended { get; set; }

    public void Focus()
    {
        if (!Interactable || !IsActive || IsFocused)
            return;
        IsFocused = true;
        Caret = _text.Length;
        Input.State.Focus(this);
        RaiseStateChanged();
    }

    public void Leave()
    {
        if (IsFocused)
            Input.State.Focus(null);
    }

    void IClickHandler.OnClicked(Pointer pointer) => Focus();

    void ITextHandler.OnTyped(string text) => Insert(text);

    void ITextHandler.OnKey(string name)
    {
        switch (name)
        {
            case "Backspace" when Caret > 0:
                Remove(Caret - 1);
                break;
            case "Delete" when Caret < _text.Length:
                Remove(Caret);
                break;
            case "Left":
                MoveCaret(Caret - 1, -1);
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
                Insert(Hosting.Host.Clipboard);
                break;
            case "Ctrl+C":
                Hosting.Host.Clipboard = _text;
                break;
            case "Return":
                Submitted?.Invoke(_text);
                Leave();
                break;
            case "Escape":
                Leave();
                break;
        }
    }

    void ITextHandler.OnFocusLost()
    {
        IsFocused = false;
        RaiseStateChanged();
        Ended?.Invoke(_text);
    }

    protected internal override void OnDeactivated()
    {
        Leave();
        base.OnDeactivated();
    }

    private void Insert(string typed)
    {
        string text = _text;
        int caret = Caret;
        foreach (char one in typed)
        {
            char valid = char.IsControl(one) ? '\0' : Validator == null ? one : Validator(text, caret, one);
            if (valid == '\0' || text.Length >= MaxLength)
                continue;
            text = text.Insert(caret++, valid.ToString());
        }
        // An emoji that the limit has cut in two is left out.
        if (caret > Caret && char.IsHighSurrogate(text[caret - 1]))
            text = text.Remove(--caret, 1);
        Caret = caret;
        Text = text;
    }

    private void Remove(int at)
    {
        // One emoji may be two characters.
        int length = char.IsLowSurrogate(_text[at]) && at > 0 ? 2 : char.IsHighSurrogate(_text[at]) && at + 1 < _text.Length ? 2 : 1;
        int from = char.IsLowSurrogate(_text[at]) && at > 0 ? at - 1 : at;
        Caret = from;
        Text = _text.Remove(from, length);
    }

    private void MoveCaret(int to, int onwards = 1)
    {
        Caret = Math.Clamp(to, 0, _text.Length);
        if (Caret > 0 && Caret < _text.Length && char.IsLowSurrogate(_text[Caret]))
            Caret += onwards;
        RaiseStateChanged();
    }
}
