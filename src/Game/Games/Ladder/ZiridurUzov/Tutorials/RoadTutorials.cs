// Ziridur Uzov's tutorials: the first hop, longer roads, higher risks, and golden hay, which stops vehicles.
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui.Selection;
using static Orvel.Games.Ladder.ZiridurUzov.RoadArt;

namespace Orvel.Games.Ladder.ZiridurUzov;

/// <summary>
/// Shares FirstMultipliers between the play and risk tutorials, so both highlight the same stretch
/// of road.
/// </summary>
internal static class RoadTutorials
{
    public static void Add(LadderControlGroup group, ZiridurUzovMachine machine)
    {
        // The casts and null-forgiving marks require a group whose selectors and Go button already
        // exist, so the control panel has to be built before this call.
        var boards = (BoardSelector)group.SelectionController.BoardSelector!;
        // The board tutorial previews each option with a sketch of Math.Min(3 + 2 * index, 6)
        // lanes: 3, 5, 6 and again 6 for boards 0 to 3. The sketch stops growing at six lanes to
        // fit its box, while the text beside it gives the board's own description.
        group.Object
            .With(new RunnerPlayTutorial(machine) { ButtonToClick = group.Go.Object, Description = "CR.TUTORIAL.PLAY" })
            .With(new ClassicBoardSelectionTutorial
            {
                Machine = machine,
                Selector = boards,
                Description = "CR.TUTORIAL.BOARD",
                Anim = () => CrossFade.Compare(boards, index =>
                    CrossFade.Named(Sketch(Math.Min(3 + 2 * index, 6)), Text("CR.TUTORIAL.ROAD", boards.DescriptionOf(index)))),
            })
            .With(new RunnerRiskSelectionTutorial(machine)
            {
                Machine = machine,
                Selector = (RiskSelector)group.SelectionController.RiskSelector!,
                Description = "CR.TUTORIAL.RISK",
                DisabledHighlights = [machine.RunnerParent],
            })
            .With(new ZiridurUzovIronHayTutorial(machine) { TutorialType = TutorialType.ZiridurUzovIronHay });
    }

    /// <summary>
    /// Evaluated lazily over the machine's live lane list: it yields nothing before a road is
    /// built, and fewer than three objects on a shorter road.
    /// </summary>
    public static IEnumerable<SceneObject> FirstMultipliers(ZiridurUzovMachine machine) =>
        machine.Lanes.Take(3).Select(static lane => lane.MultiplierObject);

    // Draws a small road with the given number of lanes and a finish flag.
    private static SceneObject Sketch(int laneCount)
    {
        const float width = 720, height = 300, laneHeight = 38;
        SceneObject sketch = Make.Box(SurfaceLook.Plain(Grass, 28), width, height, "Sketch");
        // With a height of 300, bottom is -130, which is 20 above the lower edge when measured
        // from the middle. Three lanes then put top at -130 + 3 * 38 = -16, and six put it at 98.
        float bottom = 20 - height / 2;
        float top = bottom + laneCount * laneHeight;
        sketch.With(Part("flag", 0.36f).At(48, top + 54), Part("flagpole", 0.22f).At(16, top + 34));
        // Adds the farthest lane first, so nearer lanes come later among the children, matching
        // the order in which the real road is layered.
        for (int i = laneCount - 1; i >= 0; i--)
        {
            // The x position cycles through -250, -80 and 90, so neighbouring lanes don't line
            // their vehicles up.
            SceneObject vehicle = Part(i % 2 == 0 ? "car-red" : "car-bus", 0.2f).At(i % 3 * 170 - 250, 8);
            SceneObject multiplier = Make.Box(SurfaceLook.Plain(Look.Bright, 8), 90, 20).At(0, 0);
            SceneObject road = Make.Box(SurfaceLook.Plain(new(0xFF6C7690)), width, laneHeight - 8);
            // The half lane centres each strip: lane 0 sits at -130 + 19 = -111. The strip is 8
            // lower than the lane, which leaves a gap of grass between lanes.
            sketch.With(road.At(0, bottom + (i + 0.5f) * laneHeight).With(vehicle, multiplier));
        }
        return sketch;
    }
}

internal sealed class RunnerPlayTutorial(ZiridurUzovMachine machine) : ClickTutorial
{
    protected override IEnumerable<ITutorialAction> Build()
    {
        // This Build is not an iterator, so the highlight is applied as soon as it is called,
        // before the base class supplies its actions.
        ApplyHighlight([machine.Object, machine.RunnerParent, .. RoadTutorials.FirstMultipliers(machine)], clickable: false);
        return base.Build();
    }
}

internal sealed class RunnerRiskSelectionTutorial(ZiridurUzovMachine machine) : BaseRiskSelectionTutorial
{
    /// <summary>
    /// Read anew on each access, because choosing another risk rebuilds the road and replaces its
    /// lanes.
    /// </summary>
    protected override IEnumerable<SceneObject> MultipliersToHighlight => RoadTutorials.FirstMultipliers(machine);
}

/// <summary>
/// Borrows the next lane's golden hay for the length of the tutorial: Build switches it to the
/// Tutorial state, and StopTutorial gives it back if nothing else has changed that state meanwhile.
/// </summary>
internal sealed class ZiridurUzovIronHayTutorial(ZiridurUzovMachine machine) : BaseTutorial
{
    private Lane? _targetLane;

    public override void StopTutorial()
    {
        // Offer the video for golden hay again, unless the player is watching it or the round has ended and removed the hay.
        if (!IsRewardedRequested && _targetLane is { GoldenHay: GoldenHayState.Tutorial })
        {
            _targetLane.SetGoldenHayState(GoldenHayState.Ready);
            _targetLane.StartLoopMove();
        }
        // Forgetting the lane makes a second stop harmless to a lane that has since been reused.
        _targetLane = null;
        base.StopTutorial();
    }

    protected override IEnumerable<ITutorialAction> Build()
    {
        // Without a suitable lane the field becomes null, so the tutorial ends at once and
        // StopTutorial has nothing to restore.
        if ((_targetLane = machine.GetIronHayLaneForTutorial()) is not { } lane)
            yield break;
        // Has to come before the wait below, which ends as soon as the lane is in any state but
        // Tutorial.
        lane.SetGoldenHayState(GoldenHayState.Tutorial);
        ApplyHighlight([machine.Object, machine.RunnerParent, lane.MultiplierObject], clickable: false);
        ApplyHighlight(lane.GoldenHayRect);
        SetDescription(Text("CR.TUTORIAL.HAY"));
        ShowPointer(lane.GoldenHayRect, PointerArgs.Hand);
        yield return new WaitForConditionAction(() => IsRewardedRequested || lane.GoldenHay != GoldenHayState.Tutorial);
    }
}
