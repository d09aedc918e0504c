// One of a few options side by side, or below each other; a golden piece slides under the chosen one.
using Orvel.Ui.Animations;

namespace Orvel.Ui.Kit;

public sealed class Choice : Component
{
    private const float Edge = 6;

    private readonly List<Option> _options = [];
    private readonly SceneObject _thumb = new("Chosen");
    private readonly Surface _surface = new();
    private IReadOnlyList<string> _texts;

    internal Choice(IReadOnlyList<string> options, int chosen)
    {
        _texts = options;
        Chosen = chosen;
        _thumb.Add(_surface);
    }

    /// <summary>The options stand below each other.</summary>
    public bool IsVertical { get; init; }

    /// <summary>The index of the chosen option, -1 for none.</summary>
    public int Chosen { get; private set; }

    /// <summary>The player chose another one.</summary>
    public Action<int>? Changed { get; set; }

    /// <summary>The player tapped a locked one.</summary>
    public Action<int>? LockedTapped { get; set; }

    public IReadOnlyList<string> Options
    {
        get => _texts;
        set
        {
            if (_texts.SequenceEqual(value))
                return;
            _texts = value;
            Chosen = Math.Min(Chosen, value.Count - 1);
            Build();
        }
    }

    /// <summary>The button of an option, to be switched off or looked for.</summary>
    public Button OptionButton(int index) => _options[index].Button;

    /// <summary>Chooses without telling the listener.</summary>
    public void Choose(int index)
    {
        if (index == Chosen)
            return;
        Chosen = index;
        Refresh(slides: IsActive);
    }

    public void SetLocked(int index, bool isLocked) => SetMark(index, isLocked ? "lock" : null);

    /// <summary>A picture on its corner tells why an option can't be chosen yet; null takes it away.</summary>
    public void SetMark(int index, string? picture, float alpha = 1)
    {
        Option option = _options[index];
        option.Mark.Active = picture != null;
        if (picture != null)
            option.Mark.Require<Image>().Picture = Picture.Named(picture);
        option.Button.Object.Alpha = alpha;
    }

    /// <summary>Smaller letters below an option, such as what it can win.</summary>
    public void SetNote(int index, string note)
    {
        Label label = _options[index].Label;
        label.Text = note.Length == 0 ? _texts[index] : $"<size=92%>{_texts[index]}</size>\n<size=62%>{note}</size>";
        label.LineHeight = 0.84f;
    }

    public bool IsLocked(int index) => _options[index].Mark.Active;

    /// <summary>Shakes the mark of an option, to lead the eye there.</summary>
    public void NodMark(int index) => _options[index].Mark.PunchRotation(18, 0.3f);

    protected override void OnRectChanged() => Refresh(slides: false);

    internal void Build()
    {
        if (_thumb.Parent == null)
            Object.Add(_thumb);
        foreach (Option option in _options)
            option.Button.Object.Destroy();
        _options.Clear();
        for (int i = 0; i < _texts.Count; i++)
        {
            int index = i;
            var button = new Button { Clicked = () => Tap(index) };
            SceneObject text = Make.Text(_texts[i], 40, Look.Unchosen).Named("Text").Stretch(8, 0, 8, 0).Out(out Label label);
            label.AutoShrink = true;
            // It rises over the edge of the row, so that it is seen at a glance.
            SceneObject mark = Make.Icon("lock", 50).Pin(1, IsVertical ? 0.5f : 1, IsVertical ? -50 : -24, IsVertical ? 0 : -6).Named("Mark");
            mark.Active = false;
            Object.Add(new SceneObject(_texts[i]) { Components = { button, new SimpleButtonAnimation(button, text) }, Children = { text, mark } });
            _options.Add(new Option(button, label, mark));
        }
        Refresh(slides: false);
    }

    private void Tap(int index)
    {
        if (IsLocked(index))
        {
            NodMark(index);
            LockedTapped?.Invoke(index);
            return;
        }
        if (index == Chosen)
            return;
        Choose(index);
        Changed?.Invoke(index);
    }

    private void Refresh(bool slides)
    {
        if (_options.Count == 0)
            return;
        float room = ((IsVertical ? Object.Height : Object.Width) - 2 * Edge) / _options.Count;
        for (int i = 0; i < _options.Count; i++)
        {
            Place(_options[i].Button.Object, i, room);
            _options[i].Label.Color = i == Chosen ? Look.Brown : Look.Unchosen;
            _options[i].Label.Weight = i == Chosen ? 800 : 700;
        }
        _thumb.Active = Chosen >= 0 && Chosen < _options.Count;
        if (!_thumb.Active)
            return;
        _surface.Look = Look.Gold.Surface with { Radius = 26, Depth = 8 };
        _thumb.Size = IsVertical ? new Vector2(Object.Width - 2 * Edge, room - 14) : new Vector2(room - 2, Object.Height - 22);
        _thumb.Anchor = IsVertical ? new Vector2(0.5f, 1) : new Vector2(0, 0.5f);
        float middle = Edge + (Chosen + 0.5f) * room;
        Vector2 to = IsVertical ? new Vector2(0, 4 - middle) : new Vector2(middle, 5);
        Tween.Kill(_thumb);
        if (slides)
            _thumb.MoveTo(to, 0.2f).Ease(Ease.OutBack, 1.1f).Real();
        else
            _thumb.Position = to;
    }

    private void Place(SceneObject option, int index, float room)
    {
        float at = Edge + index * room;
        if (IsVertical)
        {
            (option.AnchorMin, option.AnchorMax, option.Pivot) = (new Vector2(0, 1), Vector2.One, new Vector2(0.5f, 1));
            (option.Size, option.Position) = (new Vector2(0, room), new Vector2(0, -at));
        }
        else
        {
            (option.AnchorMin, option.AnchorMax) = (Vector2.Zero, new Vector2(0, 1));
            (option.Size, option.Position) = (new Vector2(room, 0), new Vector2(at + room / 2, 2));
        }
    }

    private readonly record struct Option(Button Button, Label Label, SceneObject Mark);
}
