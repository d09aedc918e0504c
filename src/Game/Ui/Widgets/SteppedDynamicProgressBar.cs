// The coin-toss game's progress bar, with a marker for each toss of a round.
using System.Globalization;
using Orvel.Ui.Layout;
using Orvel.Ui.Pooling;
using Orvel.Ui.Stating;

namespace Orvel.Ui.Widgets;

public enum ProgressState { NotPassed = 0, Current = 1, Passed = 2 }

public sealed class SteppedDynamicProgressBar : DynamicProgressBar
{
    /// <summary>
    /// Markers of the current round in toss order, so a toss's zero-based index finds its marker.
    /// </summary>
    private readonly List<ProgressBarItem> _activeItems = [];
    private ObjectPool<ProgressBarItem>? _pool;

    private Func<SceneObject> StepTemplate { get; init; } = null!;

    /// <param name="heads">Icon for a toss on which the player picked heads.</param>
    /// <param name="tails">Icon for a toss on which the player picked tails.</param>
    public static SceneObject Build(
        float width = 900, float height = 48, float rightOffset = 0, ButtonLook? look = null, string heads = "crown", string tails = "gem") =>
        Make.Progress(0, width, height, look).Out(out ProgressBar fill)
            .With(new SteppedDynamicProgressBar { Fill = fill, RightOffset = rightOffset, StepTemplate = () => ProgressBarItem.Build(heads, tails) });

    /// <summary>Creates one marker for each multiplier, with the last one at the right end.</summary>
    public void Setup(IReadOnlyList<float> multipliers)
    {
        // The pool is made on the first call and kept, so later rounds go through the same pool
        // instead of building a new one.
        _pool ??= new ObjectPool<ProgressBarItem>(StepTemplate, Object, 3, 50);
        _pool.ResetPool();
        // Cleared together with the pool's reset, so that UpdateStep can't reach a marker through
        // an index of the previous round.
        _activeItems.Clear();
        SetProgress(0, animated: false);
        for (int i = 0; i < multipliers.Count; i++)
        {
            ProgressBarItem item = _pool.GetObject()!;
            // The marker's label counts from 1, while UpdateStep counts from 0.
            item.SetItem(i + 1, multipliers[i], ProgressState.NotPassed);
            // Four multipliers put the markers at 0.25, 0.5, 0.75 and 1 of the width. The float 1f
            // matters, as an integer division would give 0 for all but the last.
            item.Object.SetAnchorX((i + 1f) / multipliers.Count);
            _activeItems.Add(item);
        }
    }

    /// <summary>
    /// Sets both the face and the coin icon of a marker. Leaving out the coin result sets it back
    /// to None, so pass it again when changing only the state of a toss that already has one.
    /// </summary>
    public void UpdateStep(int index, ProgressState state, ProgressBarItem.CoinResultState coinResult = ProgressBarItem.CoinResultState.None)
    {
        // An index outside the round is ignored, as is any index before the first Setup, when the
        // list is still empty.
        if (index < 0 || index >= _activeItems.Count)
            return;
        _activeItems[index].SetState(state);
        _activeItems[index].SetCoinResult(coinResult);
    }
}

public sealed class ProgressBarItem : OrvelBehaviour
{
    public enum CoinResultState { None = 0, Head = 1, Tail = 2 }

    private Label IndexText { get; init; } = null!;
    private Label MultiplierText { get; init; } = null!;
    private StateBy<ProgressState> ItemState { get; init; } = [];
    /// <summary>
    /// None has no entry here, because it stands for a toss without an icon.
    /// </summary>
    private StateBy<CoinResultState> ResultState { get; init; } = [];

    /// <summary>
    /// Builds all three faces and both icons at once and hands them to the two state groups, so a
    /// later change only picks among existing objects. The icons come after the number among the
    /// children and sit at almost the same spot, so they are drawn over it.
    /// </summary>
    public static SceneObject Build(string heads, string tails)
    {
        SceneObject waiting = Face(Look.Disabled);
        SceneObject current = Face(Look.Gold);
        SceneObject passed = Face(Look.Green);
        SceneObject index = Make.Text("", 36, weight: 800, outline: 5).At(0, 2).Out(out Label indexText);
        SceneObject multiplier = Make.Text("", 36, weight: 800).At(0, -62).Out(out Label multiplierText);
        SceneObject head = Make.Icon(heads, 60).At(0, 3);
        SceneObject tail = Make.Icon(tails, 60).At(0, 3);
        var item = new ProgressBarItem
        {
            IndexText = indexText,
            MultiplierText = multiplierText,
            ItemState = new() { { ProgressState.NotPassed, waiting }, { ProgressState.Current, current }, { ProgressState.Passed, passed } },
            ResultState = new() { { CoinResultState.Head, head }, { CoinResultState.Tail, tail } },
        };
        return new SceneObject("Step")
        {
            Size = new Vector2(80, 80),
            Children = { waiting, current, passed, index, multiplier, head, tail },
        }.With(item);
    }

    public void SetItem(int index, float multiplier, ProgressState state)
    {
        IndexText.Text = index.ToString(CultureInfo.InvariantCulture);
        // The invariant culture keeps the decimal point in every locale: 1.9 becomes "1.90", not
        // "1,90".
        MultiplierText.Text = multiplier.ToString("0.00", CultureInfo.InvariantCulture);
        SetState(state);
        // A pooled marker may still have the icon of an earlier round, so it's cleared along with
        // setting the state.
        SetCoinResult(CoinResultState.None);
    }

    public void SetState(ProgressState state) => ItemState.State = state;

    public void SetCoinResult(CoinResultState result) => ResultState.State = result;

    private static SceneObject Face(ButtonLook look) => Make.Box(look.Surface with { Radius = 100, Depth = 6 }, 80, 80, "Face");
}
