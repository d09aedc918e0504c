// A strip of tab buttons, each of which shows its own page of the screen.
using Orvel.Ui.Animations;

namespace Orvel.Ui.Widgets;

public sealed class TabButton : BaseAnimatable
{
    /// <summary>
    /// Starts as false, so the first ChangeState(false) from the controller hides the dependents
    /// without playing the closing animation.
    /// </summary>
    private bool _state;

    public required BaseTab Tab { get; init; }

    /// <summary>Shown while the tab is selected.</summary>
    public IReadOnlyList<SceneObject> DependentObjects { get; init; } = [];

    public Button Button => field ??= Object.Require<Button>();

    public void ChangeState(bool state)
    {
        // Done before the check below, so the dependents get the right visibility even if the
        // state is unchanged.
        foreach (SceneObject dependent in DependentObjects)
            dependent.Active = state;
        if (state == _state)
            return;
        _state = state;
        (state ? PlayInAnimationAsync(Lifetime) : PlayOutAnimationAsync(Lifetime)).Forget(ToString());
    }
}

public sealed class TabController : OrvelBehaviour
{
    /// <summary>
    /// Belongs to the latest change or deactivation; the next one cancels it and puts its own in
    /// place.
    /// </summary>
    private CancellationTokenSource _change = new();
    /// <summary>
    /// The target is the tab last asked for and is set at once, while the current one follows only
    /// after the old page is hidden. Going from 0 to 2, they are 2 and 0 until then.
    /// </summary>
    private int _current = -1, _target = -1;

    public required IReadOnlyList<TabButton> Buttons { get; init; }

    /// <summary>Preference key for the last selected tab, or empty to remember none.</summary>
    public string LastIndexKey { get; init; } = "";

    public int DefaultIndex { get; init; }
    public bool ActivateLastTabByDefault { get; set; } = true;

    public event Action<int>? TabIndexChange;

    public int LastSelectedIndex
    {
        // Without a key the default index is returned each time, and the setter stores nothing.
        get => LastIndexKey.Length == 0 ? DefaultIndex : PrefsUtils.GetValue(LastIndexKey, DefaultIndex);
        set
        {
            if (LastIndexKey.Length > 0)
                PrefsUtils.SetValue(LastIndexKey, value);
        }
    }

    /// <summary>-1 while no page is shown.</summary>
    public int CurrentSelectedIndex
    {
        get => _current;
        set
        {
            // Values out of range are ignored here, whereas ChangeTab expects a valid index.
            if (value >= 0 && value < Buttons.Count)
                ChangeTab(value);
        }
    }

    /// <summary>Builds a strip of tabs, with the pages filling the height below.</summary>
    public static SceneObject Build(float width, float height, params ReadOnlySpan<(string Title, SceneObject Page)> tabs)
    {
        const float StripHeight = 100, Padding = 6;
        SceneObject strip = Make.Well(width, StripHeight, 32, "Tabs").Top(0);
        SceneObject result = new SceneObject("TabView") { Size = new Vector2(width, height) }.With(strip);
        List<TabButton> buttons = [];
        // With a width of 612 and three tabs, each gets (612 - 12) / 3 = 200, and they start at 6,
        // 206 and 406.
        float tabWidth = (width - 2 * Padding) / tabs.Length;
        foreach ((string title, SceneObject page) in tabs)
        {
            SceneObject lit = Make.Box(Look.Gold.Surface with { Radius = 26, Depth = 8 }, tabWidth - 2, StripHeight - 22, "Lit").At(0, 5)
                .With(Make.Text(title, 40, Look.Brown, weight: 800).Stretch());
            var button = new TabButton { Tab = page.Get<BaseTab>() ?? page.Add(new BaseTab()), DependentObjects = [lit] };
            button.InAnimation = lit.Add(new ScaleAnimation { From = new Vector2(0.85f), Duration = 0.2f, Ease = Ease.OutBack });
            // A page that brings its own opening animation keeps it.
            button.Tab.InAnimation ??= page.Add(new FadeAnimation { FromOpacity = 0.3f, Duration = 0.15f });
            SceneObject text = Make.Text(title, 40, Look.Unchosen).At(0, 2);
            var tap = new Button();
            var tab = new SceneObject(title)
            {
                Size = new Vector2(tabWidth, StripHeight),
                Components = { tap, new SimpleButtonAnimation(tap, text), button },
                Children = { text, lit },
            };
            // The count is still the number of earlier tabs here, so the button must be added to
            // the list only afterwards.
            strip.Add(tab).Put(Padding + tabWidth * buttons.Count, 0);
            buttons.Add(button);
            page.Active = false;
            result.Add(page.Stretch(0, StripHeight + 24));
        }
        return result.With(new TabController { Buttons = buttons });
    }

    public void ChangeTab(int index, object? param = null)
    {
        // Compared with the target rather than the current tab, so a second tap during the
        // animation doesn't restart the change. ForceChangeTab skips this check, for example to
        // show the same tab with another parameter.
        if (index != _target)
            ForceChangeTab(index, param);
    }

    public void ForceChangeTab(int index, object? param = null) => ChangeTabAsync(index, param).Forget($"the tab {index}");

    public void ReturnPreviousTab()
    {
        // Does nothing on the first tab or when no tab is selected.
        if (_target > 0)
            ChangeTab(_target - 1);
    }

    public async Task DeactivateCurrentTabAsync()
    {
        // Forgetting the target lets ChangeTab open the same tab again later.
        _target = -1;
        CancellationToken token = CancelPreviousChange();
        if (CurrentSelectedIndex < 0)
            return;
        TabButton current = Buttons[CurrentSelectedIndex];
        current.ChangeState(false);
        await current.Tab.Hide(token: token);
        _current = -1;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        for (int i = 0; i < Buttons.Count; i++)
        {
            // Each handler needs its own copy: the loop variable is shared, and every tap would
            // otherwise ask for Buttons.Count.
            int index = i;
            Buttons[i].Button.Clicked += () => ChangeTab(index);
            Buttons[i].ChangeState(false);
        }
    }

    protected override void OnActivated()
    {
        if (ActivateLastTabByDefault && LastSelectedIndex >= 0 && LastSelectedIndex < Buttons.Count)
            ChangeTab(LastSelectedIndex);
    }

    /// <summary>
    /// Saves the target, so a tab whose change is still animated counts. After a deactivation this
    /// is -1, and with a key set, no tab is then opened on the next activation.
    /// </summary>
    protected override void OnDeactivated() => LastSelectedIndex = _target;

    protected override void OnDestroyed() => _change.Cancel();

    // Cancels the previous tab change if it's still animated, and returns a cancellation token for the new one.
    private CancellationToken CancelPreviousChange()
    {
        CancellationTokenSource previous = _change;
        // The new source is in place before the old one is cancelled, because Cancel can run
        // waiting code at once. If that code starts another change, it cancels this new source,
        // and the token returned here shows it.
        _change = new CancellationTokenSource();
        CancellationToken token = _change.Token;
        previous.Cancel();
        return token;
    }

    private async Task ChangeTabAsync(int index, object? param)
    {
        // Read first, so an invalid index throws before the target or the running change is
        // touched.
        BaseTab tab = Buttons[index].Tab;
        _target = index;
        CancellationToken token = CancelPreviousChange();
        for (int i = 0; i < Buttons.Count; i++)
            Buttons[i].ChangeState(i == index);
        if (CurrentSelectedIndex >= 0 && CurrentSelectedIndex != index)
            await Buttons[CurrentSelectedIndex].Tab.Hide(token: token);
        // A newer change took over while the old page was hiding, so leave the current index and
        // the showing of a page to it.
        if (token.IsCancellationRequested)
            return;
        _current = index;
        await tab.Show(param, token);
        // Raised after the page's Show has finished, not at the tap, and also when the same tab is
        // forced again.
        TabIndexChange?.Invoke(index);
    }
}
