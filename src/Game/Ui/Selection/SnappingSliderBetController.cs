// Selects the bet with a slider that has a stop for each bet.
namespace Orvel.Ui.Selection;

/// <summary>
/// Keeps a snapping slider, the selected bet and the amount shown in step. Configure stores the
/// bets, builds a stop for each and then selects the start bet. When the player reaches another
/// stop, OnStopChanged passes its index to OnBetIndexChanged; in the other direction, ApplyView
/// moves the handle to the selected bet. The text follows the handle through OnSliderValueChanged,
/// but only while the object is active.
/// </summary>
public sealed class SnappingSliderBetController : BetControllerBase
{
    private const long AbbreviationThreshold = 100_000;

    public required SnappingSlider SnappingSlider { get; init; }
    public required Label ValueText { get; init; }

    /// <summary>Parent of the dots that mark the bets on the slider.</summary>
    public SceneObject? Stops { get; init; }

    /// <summary>Shows amounts between two bets while the handle moves from one to the other.</summary>
    public bool ShowIntermediateValues { get; init; } = true;

    public static SceneObject Build(float width = 968)
    {
        const float TextWidth = 290;
        var paging = new PagingController();
        var snapping = new SnappingSlider();
        SceneObject slider = Make.Slider(0, width: width - TextWidth - 24).With(snapping).Right(24);
        SceneObject stops = new SceneObject("Stops").Stretch();
        SceneObject knob = slider.Require<Slider>().Handle!;
        knob.Parent!.Add(stops);
        // The dots were added to the handle's parent after the handle, so it has to move in front
        // of them again.
        knob.MoveToFront();
        SceneObject text = Make.Text("", 60, weight: 800, align: Align.Left).Named("Value").Out(out Label value);
        text.Size = new Vector2(TextWidth - 120, 100);
        value.AutoShrink = true;
        return Make.Well(width, 112, 34, "Bets").With(Make.Icon("gem", 72).Left(24), text.Left(108), slider).With(paging)
            .With(new SnappingSliderBetController { PagingController = paging, SnappingSlider = snapping, ValueText = value, Stops = stops });
    }

    public override void Configure(IReadOnlyList<long> bets, int rewardedBetStartingIndex, int selectedIndex)
    {
        // Store the bets first: PrepareItems takes the number of stops from them.
        Bets = bets;
        int start = Clamped(selectedIndex);
        PrepareItems(start);
        OnBetIndexChanged(start);
    }

    /// <summary>The amount at a slider position, interpolated between the two nearest bets.</summary>
    public long InterpolateBet(float value)
    {
        if (Bets.Count == 0)
            return 0;
        // For bets of 100, 200 and 500, position 1.5 lies between 200 and 500 and gives 350. The
        // settling animation can overshoot the ends; the clamps then keep the amount at the first
        // or last bet.
        int lower = Math.Clamp((int)MathF.Floor(value), 0, Bets.Count - 1);
        long low = Bets[lower];
        long high = Bets[Math.Min(lower + 1, Bets.Count - 1)];
        return low + (long)(Math.Clamp(value - lower, 0, 1) * (double)(high - low));
    }

    protected override void PrepareItems(int selectedIndex)
    {
        SnappingSlider.Setup(Bets.Count, selectedIndex);
        if (Stops == null)
            return;
        // Walk over a copy, because destroying a dot may change the list of children.
        foreach (SceneObject stop in Stops.Children.ToArray())
            stop.Destroy();
        // Five bets put dots at 0, 0.25, 0.5, 0.75 and 1. A single bet gets none, which also
        // avoids dividing by zero.
        for (int i = 0; i < Bets.Count && Bets.Count > 1; i++)
            Stops.Add(Make.Box(SurfaceLook.Plain(new(0x8CFFFFFF), 6), 12, 12, "Stop").Pin((float)i / (Bets.Count - 1), 0.5f));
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
        // SetIndex doesn't raise StopChanged, so this can't lead back into OnStopChanged.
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

    /// <summary>
    /// Without bets InterpolateBet returns 0, which would look like a real amount, so the text
    /// stays empty.
    /// </summary>
    private void Show(long bet) => ValueText.Text = Bets.Count == 0 ? "" : NumberUtils.ToAbbreviatedValue(bet, AbbreviationThreshold);
}
