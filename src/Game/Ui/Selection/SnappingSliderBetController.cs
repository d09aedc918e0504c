// Chooses the bet on a slider with a stop for each. Nothing is locked here.
namespace Orvel.Ui.Selection;

public sealed class SnappingSliderBetController : BetControllerBase
{
    private const long AbbreviationThreshold = 100_000;

    public required SnappingSlider SnappingSlider { get; init; }
    public required Label ValueText { get; init; }

    /// <summary>The amount counts along while the handle is on its way.</summary>
    public bool ShowIntermediateValues { get; init; } = true;

    public static SceneObject Build(float width = 968)
    {
        const float TextWidth = 260;
        var paging = new PagingController();
        var snapping = new SnappingSlider();
        SceneObject slider = Make.Slider(0, null, width - TextWidth - 50).With(snapping).Right(24);
        SceneObject text = Make.Text("", 60, null, 800).Named("Value").Out(out Label value);
        text.Size = new Vector2(TextWidth - 30, 100);
        value.AutoShrink = true;
        return Make.Well(width, 112, 34, "Bets").With(text.Left(20), slider).With(paging)
            .With(new SnappingSliderBetController { PagingController = paging, SnappingSlider = snapping, ValueText = value });
    }

    public override void Configure(IReadOnlyList<long> bets, int rewardedBetStartingIndex, int selectedIndex)
    {
        Bets = bets;
        int start = Clamped(selectedIndex);
        SnappingSlider.Setup(bets.Count, start);
        OnBetIndexChanged(start);
    }

    /// <summary>The amount between two stops, in even steps from one to the other.</summary>
    public long InterpolateBet(float value)
    {
        if (Bets.Count == 0)
            return 0;
        int at = Math.Clamp((int)MathF.Floor(value), 0, Bets.Count - 1);
        long low = Bets[at], high = Bets[Math.Min(at + 1, Bets.Count - 1)];
        return low + (long)(Math.Clamp(value - at, 0, 1) * (double)(high - low));
    }

    protected override void OnActivated()
    {
        SnappingSlider.StopChanged += OnStopChanged;
        SnappingSlider.ValueChanged += OnSliderValueChanged;
    }

    protected override void OnDeactivated()
    {
        SnappingSlider.StopChanged -= OnStopChanged;
        SnappingSlider.ValueChanged -= OnSliderValueChanged;
    }

    protected override void ApplyView()
    {
        SnappingSlider.SetIndex(SelectedBetIndex, animate: true);
        Show(CurrentBet);
    }

    private void OnStopChanged(int index)
    {
        if (index != SelectedBetIndex)
            OnBetIndexChanged(index);
    }

    private void OnSliderValueChanged(float value)
    {
        if (ShowIntermediateValues)
            Show(InterpolateBet(value));
    }

    private void Show(long bet) => ValueText.Text = $"<sprite name=\"gem\"> {NumberUtils.ToAbbreviatedValue(bet, AbbreviationThreshold)}";
}
