// The pay table below the numbers, with the multiplier of each number of hits.
using Orvel.Ui.Layout;
using Orvel.Ui.Pooling;
using Orvel.Ui.Stating;

namespace Orvel.Games.Table.Keno;

/// <summary>
/// Shows what each number of hits pays, or a hint while no number is selected. The controller
/// listens to the machine: a new selection limit fetches the items, a new selection lays them out
/// and fills in the multipliers, and hits found during the reveal move the highlight along. Each
/// item keeps its own look and state, while the controller handles scrolling and the arrows.
/// </summary>
public enum KenoHitControllerState { PickNumbers = 0, Default = 1 }

/// <summary>Look of a pay table item. <c>Default</c> hides items for more hits than the player can get.</summary>
public enum KenoHitState { Default = 0, Hit = 1, NotHit = 2 }

/// <summary>
/// Depends on the order of the machine's events: HitCounts is empty until the selection limit has
/// been announced, and the handlers for selections and hits index into it without a check.
/// </summary>
public sealed class KenoHitController : Component
{
    public const float Width = 1008, Height = 132;

    private const float MinItemWidth = 112, Gap = 6, ScrollOffset = 300, ScrollSeconds = 0.5f;

    private readonly KenoMachine _machine;
    /// <summary>
    /// Pivot and anchor are at the left edge, so the row grows to the right when its width changes.
    /// </summary>
    private readonly SceneObject _container = new("Items") { Pivot = new Vector2(0, 0.5f), Anchor = new Vector2(0, 0.5f) };
    private readonly SceneObject _view, _back, _forth;
    private readonly Label _selectNumbersText;
    private readonly ScrollView _scroll;
    private readonly StateBy<KenoHitControllerState> _states;
    private readonly ObjectPool<KenoHitCount> _pool;

    private KenoHitController(KenoMachine machine)
    {
        _machine = machine;
        _scroll = new ScrollView { Content = _container, Horizontal = true, Vertical = false, Elastic = false, ValueChanged = _ => ShowArrows() };
        _view = new SceneObject("View") { Clip = true, Components = { _scroll } }.Stretch(0, -16, 0, -16).With(_container);
        SceneObject hint = Make.Well(Width - Gap, Height - 16, 24, "PickNumbers").With(Make.Text("", 56, Look.Bright, weight: 800).Out(out _selectNumbersText));
        hint.Require<Surface>().Look = KenoArt.Hollow;
        _back = Arrow("Back", toEnd: false).Left(-30);
        _forth = Arrow("Forth", toEnd: true).Right(-30);
        _states = new() { { KenoHitControllerState.PickNumbers, hint }, { KenoHitControllerState.Default, _view } };
        _pool = new ObjectPool<KenoHitCount>(KenoHitCount.Build, _container, 1, KenoBoardModel.LargestSize);
        // Subscribed at creation, so the machine must announce its selection limit after the table
        // is built for the items to appear.
        machine.MaxSelectionCountChanged += OnMaxSelectionCountChanged;
        machine.NumberSelectionChanged += OnNumberSelectionChanged;
        machine.StateChanged += OnMachineStateChanged;
        machine.NumberCellHit += OnNumberCellHit;
    }

    /// <summary>Items of the pay table, indexed by the number of hits.</summary>
    public IReadOnlyList<KenoHitCount> HitCounts { get; private set; } = [];

    public static SceneObject Build(KenoMachine machine)
    {
        var table = new KenoHitController(machine);
        return new SceneObject("HitTable") { Size = new Vector2(Width, Height), Components = { table } }
            .With(table._selectNumbersText.Object.Parent, table._view, table._back, table._forth);
    }

    public void ScrollTo(bool toEnd) => _scroll.ScrollTo(toEnd ? 1 : 0, ScrollSeconds, ScrollDirection.Horizontal);

    private SceneObject Arrow(string name, bool toEnd) => Make.Button(toEnd ? ">" : "<", Look.Violet, () => ScrollTo(toEnd), 64, 84).Named(name);

    private void ShowArrows()
    {
        // Arrows show only with the pay table, not with the hint. The spare unit keeps rounding of
        // the item widths from counting as overflow.
        bool overflows = _view.Active && _container.Width > Width + 1;
        _back.Active = overflows && _scroll.HorizontalPosition > 0.01f;
        _forth.Active = overflows && _scroll.HorizontalPosition < 0.99f;
    }

    private void OnMaxSelectionCountChanged(int count)
    {
        _selectNumbersText.Text = Text("KENO.MULTIPLIER.PICK_NUMBERS", count);
        // Returns the items in use before new ones are taken, so that a change of limit reuses
        // them.
        _pool.ResetPool();
        // One more than the limit, because zero hits has an item too: a limit of 10 needs 11
        // items, and the index equals the hits.
        HitCounts = [.. _pool.GetObjects(count + 1).OfType<KenoHitCount>()];
        _scroll.ScrollTo(0, 0, ScrollDirection.Horizontal);
    }

    // Shows the pay table for this many selected numbers.
    private void OnNumberSelectionChanged(int count)
    {
        _states.State = count == 0 ? KenoHitControllerState.PickNumbers : KenoHitControllerState.Default;
        // Items share the width until they would get too narrow. Five numbers give 1008 / 6 = 168
        // each; ten would give about 91.6, so 112 is used, and the row of 1232 scrolls. Up to
        // eight numbers fit without scrolling.
        float step = Math.Max(Width / (count + 1), MinItemWidth);
        _container.Size = new Vector2(step * (count + 1), Height);
        foreach ((int hits, KenoHitCount item) in HitCounts.Index())
        {
            // Items beyond the selection are placed too, but outside the container's width, and
            // their Default state makes them transparent.
            item.Object.Pin(0, 0.5f, step * (hits + 0.5f)).Size = new Vector2(step - Gap, Height - 20);
            if (hits <= count)
                item.SetText(hits, _machine.GetMultiplier(hits));
            // Must follow SetText, since the look depends on whether the item pays.
            item.SetState(hits <= count ? KenoHitState.NotHit : KenoHitState.Default);
        }
        // Scrolls to the item for hitting all selected numbers.
        BringIntoView(count);
        ShowArrows();
    }

    private void OnMachineStateChanged(KenoMachineState state)
    {
        // Marks zero hits at the start of the reveal, so that the highlight has a place to move on
        // from.
        if (state == KenoMachineState.Revealing)
            OnNumberCellHit(0);
        if (state != KenoMachineState.Preparing)
            return;
        _states.State = KenoHitControllerState.PickNumbers;
        foreach (KenoHitCount item in HitCounts)
            item.SetState(KenoHitState.Default);
    }

    private void OnNumberCellHit(int hitCount)
    {
        // Dims only the item just before: for 3 hits, item 2 fades and item 3 lights up. This
        // relies on the hits being reported one at a time.
        if (hitCount > 0)
            HitCounts[hitCount - 1].ShowPassed();
        HitCounts[hitCount].SetState(KenoHitState.Hit);
        BringIntoView(hitCount);
    }

    private void BringIntoView(int hits) =>
        _scroll.ScrollToItem(HitCounts[hits].Object, ScrollOffset, duration: ScrollSeconds, scrollDirection: ScrollDirection.Horizontal);
}

/// <summary>An item of the pay table: a number of hits and its multiplier.</summary>
public sealed class KenoHitCount(Surface surface, Label hitText) : Component
{
    /// <summary>
    /// Remembered from SetText, because SetState chooses colors without being given the multiplier.
    /// </summary>
    private bool _pays;

    public KenoHitState State { get; private set; }
    public string Text => hitText.Text;

    public static string WordFor(int hits) => Text(hits == 1 ? "KENO.MULTIPLIER.HIT" : "KENO.MULTIPLIER.HITS");

    public static SceneObject Build()
    {
        var surface = new Surface(KenoArt.Step);
        SceneObject text = Make.Text("", 32, SKColors.White, weight: 800).Stretch(9, -20, 9, -14).Out(out Label label);
        label.AutoShrink = true;
        label.LineHeight = 1.3f;
        return new SceneObject("HitCount") { Components = { surface, new KenoHitCount(surface, label) } }.With(text);
    }

    public void SetText(int hitNumber, float multiplier)
    {
        _pays = multiplier > 0;
        hitText.Text = $"{hitNumber} {WordFor(hitNumber)}\n<size=150%>{KenoArt.FormatMultiplier(multiplier)}</size>";
    }

    public void SetState(KenoHitState state)
    {
        State = state;
        // Stops a fade or punch still running from the last round, which would otherwise overwrite
        // the scale and opacity set next.
        Tween.Kill(Object);
        Object.Scale = Vector2.One;
        // A Default item turns transparent but stays active and keeps its place.
        Object.Alpha = state == KenoHitState.Default ? 0 : 1;
        (surface.Look, hitText.Color) = (state == KenoHitState.Hit, _pays) switch
        {
            (true, true) => (KenoArt.Green, new Color(0xFF063A14)),
            (true, false) => (KenoArt.Silver, KenoArt.Navy),
            (false, true) => (KenoArt.Step, SKColors.White),
            _ => (KenoArt.Hollow, KenoArt.Quiet),
        };
        // Comes after the scale has been reset, so that the punch starts from the normal size.
        if (state == KenoHitState.Hit)
            Object.PunchScale(0.22f, 0.4f, 3);
    }

    /// <summary>Dims this item when the player has more hits than it stands for.</summary>
    public void ShowPassed() => Object.FadeTo(0.45f, 0.2f);
}
