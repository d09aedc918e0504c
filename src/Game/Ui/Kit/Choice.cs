// One of a few options side by side; a golden piece slides under the chosen one.
using Orvel.Ui.Animations;

namespace Orvel.Ui.Kit;

public sealed class Choice : Component
{
    private readonly List<Option> _options = [];
    private readonly SlidingPiece _piece = SlidingPiece.Build().Require<SlidingPiece>();
    private IReadOnlyList<string> _texts;

    internal Choice(IReadOnlyList<string> options, int chosen) => (_texts, Chosen) = (options, chosen);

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
        Refresh();
    }

    public void SetLocked(int index, bool isLocked) => _options[index].Mark.Active = isLocked;

    public bool IsLocked(int index) => _options[index].Mark.Active;

    internal void Build()
    {
        _piece.Object.SetParent(Object);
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
            SceneObject mark = Make.Icon("lock", 50).Pin(1, 1, -24, -6).Named("Mark");
            mark.Active = false;
            _piece.Object.Add(new SceneObject(_texts[i])
            {
                AnchorMin = new Vector2((float)i / _texts.Count, 0),
                AnchorMax = new Vector2((i + 1f) / _texts.Count, 1),
                Size = new Vector2(0, 2 * SlidingPiece.Edge),
                Position = new Vector2(0, 2),
                Components = { button, new SimpleButtonAnimation(button, text) },
                Children = { text, mark },
            });
            _options.Add(new Option(button, label, mark));
        }
        Refresh();
    }

    private void Tap(int index)
    {
        if (IsLocked(index))
        {
            _options[index].Mark.PunchRotation(18, 0.3f);
            LockedTapped?.Invoke(index);
            return;
        }
        if (index == Chosen)
            return;
        Choose(index);
        Changed?.Invoke(index);
    }

    private void Refresh()
    {
        for (int i = 0; i < _options.Count; i++)
        {
            _options[i].Label.Color = i == Chosen ? Look.Brown : Look.Unchosen;
            _options[i].Label.Weight = i == Chosen ? 800 : 700;
        }
        _piece.MoveUnder(Chosen, _options.Count);
    }

    private readonly record struct Option(Button Button, Label Label, SceneObject Mark);
}
