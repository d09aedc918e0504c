// The Plinko board and its chips, without the game's screen.
using Orvel.App.Models;
using Orvel.Engine.Hosting;
using Orvel.Engine.Physics;
using Orvel.Games.Plinko;
using Orvel.Pages;

namespace Orvel.Game.Tests.Games.Plinko;

/// <summary>
/// Tests the board on a gallery page, with no menu, bet or balance around it. The constructor waits
/// until the machine is ready, then records each collected chip and counts completed rounds, and
/// the tests compare these with the targets that chips got when they were dropped. Some tests drop
/// chips through the machine, while others call slots, spawners or the finders of pegs and zones
/// directly. Each test has its own host, which Dispose closes.
/// </summary>
public sealed class PlinkoBoardTests : IDisposable
{
    private readonly HeadlessHost _host = new(() => Gallery.Show("plinko-board")) { FailOnErrors = true };
    private readonly BasePlinkoMachine _machine;
    private readonly List<SlotCollectedChipEvent> _collected = [];
    private int _completed;

    public PlinkoBoardTests()
    {
        // The scene needs some steps to build the machine, and a test that drops chips earlier
        // would find no slots.
        _host.StepUntil(() => Scene.Find<BasePlinkoMachine>() is { IsReadyToUse: true });
        _machine = Scene.Find<BasePlinkoMachine>()!;
        Observer.Instance.Get<SlotCollectedChipEvent>().Subscribe(_collected.Add);
        Observer.Instance.Get<PlinkoCompletedEvent>().Subscribe(_ => _completed++);
    }

    private IReadOnlyList<Slot> Slots => _machine.SlotController.SpawnedSlots;

    public void Dispose() => _host.Dispose();

    [Fact]
    public void EveryChipIsPaidByTheSlotThatWasDecidedForIt()
    {
        // Chips can't touch this slot, but it must still pay.
        Slots[6].Object.Require<Collider>().Enabled = false;
        // The targets are read at the drop, before any chip has moved, so they can't be the result
        // of where it landed.
        List<int> drawn = [.. _machine.Drop(40).Select(chip => chip.Target!.Index)];
        Assert.True(_machine.IsRunning);
        _host.StepUntil(() => _completed > 0);
        // One more second would reveal a second completion or a chip that is paid twice.
        _host.Step(1);
        Assert.Equal((40, 1, false), (_collected.Count, _completed, _machine.IsRunning));
        // Chips land in another order than they were drawn, so both lists are sorted first.
        Assert.Equal(drawn.Order(), _collected.Select(chip => chip.Slot.Index).Order());
        Assert.Contains(_collected, chip => chip.Slot == Slots[6]);
    }

    [Fact]
    public void OverAWholeBagTheBoardPaysExactlyItsReturn()
    {
        var model = (PlinkoModel)GameConfigs.Instance.MachineModel!;
        // A bag holds each result as often as the odds say, so drawing all of it leaves nothing to
        // chance and the sum can match to nine decimals. The wins are at a bet of 100, which the
        // division below takes out again.
        long won = _machine.Drop(PlinkoOdds.BagSize).Sum(chip => chip.Target!.GetWin(100));
        Assert.Equal(PlinkoOdds.GetReturn(model, _machine.BoardModel!, 1), won / (100.0 * PlinkoOdds.BagSize), 9);
    }

    [Fact]
    public void AChipWithoutRecordedFallsStillArrives()
    {
        // Six slots that all pay 2, with one entry each and so a single risk. The board gets five
        // rows from them, one fewer than the slots.
        ChanceItem[] chances = [.. Enumerable.Range(0, 6).Select(_ => new ChanceItem([new SlotModel(bonus: null, 2, EffectType.None)]))];
        var board = new PlinkoBoardModel(50, 20, 1, [.. chances], winPercentages: null, slotColorThresholds: null);
        _machine.Setup(new PlinkoModel([board], 0), board, 0, 0);
        _host.StepUntil(() => _machine.IsReadyToUse);
        Assert.Equal((5, 6), (_machine.RowCount, Slots.Count));
        _machine.Drop(1);
        _host.StepUntil(() => _completed > 0);
        Assert.Equal(2, Assert.Single(_collected).Slot.Multiplier);
    }

    [Fact]
    public void AChargedSlotPaysMoreForAWhileAfterAVideo()
    {
        Slot slot = Slots.Single(candidate => candidate.BonusActive);
        float plain = slot.Multiplier;
        // Each payment adds one charge. The slot must still be charging before the last one.
        for (int chips = slot.ChargeableSlot!.ChargeCount; chips > 0; chips--)
        {
            Assert.Equal(Slot.ChargeState.Charging, slot.CurrentChargeState);
            slot.Pay(null);
        }
        // A full charge alone pays nothing extra; the multiplier rises only after the video.
        Assert.Equal((Slot.ChargeState.ChargeCompleted, plain), (slot.CurrentChargeState, slot.Multiplier));
        // Calls the button's callback directly in place of showing a video.
        slot.RewardedButton.VideoCompleted!(null!);
        Assert.Equal(plain * slot.ChargeableSlot.BonusMultiplier, slot.Multiplier);
        // Goes just past the boost's end, after which the slot charges again from zero.
        _host.Step(slot.ChargeableSlot.FewerTime + 0.1);
        Assert.Equal((Slot.ChargeState.Charging, plain, 0), (slot.CurrentChargeState, slot.Multiplier, slot.CurrentCharge));

        // A shield takes the place of the charging: the state goes to None, and the slot pays the
        // shield's threshold.
        new ShieldStateChangedEvent(slot.Index, true).Raise();
        Assert.Equal(
            (Slot.ChargeState.None, GameConfigs.Instance.ShieldModel.Threshold),
            (slot.CurrentChargeState, slot.Multiplier));
    }

    [Fact]
    public void ABoostEndsWithTheRiskThatItWasEarnedFor()
    {
        Slot slot = Slots.Single(candidate => candidate.BonusActive);
        slot.CurrentCharge = slot.ChargeableSlot!.ChargeCount;
        slot.RewardedButton.VideoCompleted!(null!);
        // Changes the slot's data during the boost, as a change of risk does, to a slot that has
        // no bonus.
        slot.UpdateSlotData(new SlotModel(bonus: null, 2, EffectType.Default));
        // Long enough for the old boost's time to pass, which must not bring back the earlier
        // multiplier.
        _host.Step(30);
        Assert.Equal((Slot.ChargeState.None, 2), (slot.CurrentChargeState, slot.Multiplier));
    }

    [Fact]
    public void ChipsThatReallyFallAreAllPaidEvenWhenTheirSpawnerIsGone()
    {
        // A spawner of its own, with bare chips that have only a collider and physics, so no
        // recorded fall leads them to a slot.
        var gate = new PhysicalChipSpawner
        {
            Machine = _machine,
            ChipTemplate = () => new SceneObject("Chip") { Tag = PlinkoChip.TagName, Components = { new Collider(), new PhysicalPlinkoChip() } },
        };
        _machine.Object.Add(new SceneObject("Gate") { Components = { gate } });
        gate.Setup(3, -20, 70);
        // The outermost chips start beside the pegs, and must be paid too.
        for (int x = -600; x <= 600; x += 40)
            gate.Spawn(new PlinkoChipArgs(0, 42, new Vector2(x, 0)));
        // Switches the spawner off with all chips in the air. They must still be paid, and the
        // round must still complete.
        gate.Object.Active = false;
        _host.StepUntil(() => _completed > 0);
        // From -600 to 600 in steps of 40 makes 1200 / 40 + 1 = 31 chips.
        Assert.Equal((31, 1), (_collected.Count, _completed));
        // Shows that the chips really spread out and weren't all handed to a few slots.
        Assert.True(_collected.Select(chip => chip.Slot).Distinct().Count() > 6);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void ChipsOfAGateStayInTheBoothAndPayAboutAsMuchAsPlayedOnes(int board)
    {
        var model = (PlinkoModel)GameConfigs.Instance.MachineModel!;
        _machine.Setup(model, model.BoardModels[board], board, 2);
        _host.Step(1);
        List<float> paid = [];
        // Hears only of chips that a gate adds, so the played ones don't enter the average.
        Observer.Instance.Get<ChipAddedEvent>().Subscribe(added => paid.Add(added.Chip.Target!.Multiplier));
        MultiplyGate gate = _machine.Object.Add(MultiplyGate.Build(_machine, _ => { })).Require<MultiplyGate>();
        // Tries the gate at each place where the board has room for it.
        foreach (PegGroupFinder.PegGroup group in PegGroupFinder.FindAvailableGroups(_machine, GameConfigs.Instance.MultiplyGateModel, board))
        {
            gate.Setup(9000, 20, group.Pegs, _machine.BoardModel!.ChipRadius, _machine.BoardModel.PegRadius, _machine.CalculateSpacing().Horizontal);
            _host.Step(0.5);
            // Put each chip directly on the multiply gate, which then adds more chips.
            foreach (PlinkoChip chip in _machine.Drop(12))
            {
                // The gate and the chip have different parents, so the gate's height is first
                // converted to the space that the chip's fall is given in.
                float y = chip.Object.Parent!.ToLocal(gate.Object.WorldPosition).Y;
                chip.Object.Position = FallOf(chip).First(place => place.Y < y);
                chip.Object.Require<Collider>().Sweep();
            }
            // The booth widens downwards until it reaches its straight walls. At a height of -500
            // a chip may be 370 from the middle, and from -775 down the limit stays at 480.
            Assert.All(_machine.ChipSpawner.Falling.SelectMany(FallOf), place => Assert.InRange(MathF.Abs(place.X), 0, Math.Min(480, 170 - 0.4f * place.Y)));
            // Clears the chips, so that the next place starts with an empty board.
            _machine.BreakOff();
        }
        // The range is wide because physical falls vary; it only rules out gates that pay almost
        // nothing or far too much.
        Assert.InRange(paid.Average(), 0.6, 2);

        // Samples the fall from its start at 200 points, 0.025 seconds apart. The argument counts
        // back from now, so for a young chip it soon goes below zero, to places still ahead of it.
        static IEnumerable<Vector2> FallOf(PlinkoChip chip) => Enumerable.Range(0, 200).Select(step => chip.GetPositionBefore((float)chip.Age - 0.025f * step));
    }

    [Fact]
    public void ZonesChangeWithTheRisk()
    {
        // Adjoining slots of one kind share a zone, so the width is divided by a slot's to count
        // the slots that it covers.
        int BigZones() => _machine.Object.FindAll<EffectZone>()
            .Where(zone => zone.Object.Active && zone.EffectType == EffectType.SlotBigWin)
            .Sum(zone => (int)(zone.Object.Width / Slots[0].Object.Width));
        Assert.Equal(2, BigZones());
        _machine.UpdateMultipliersWith(2);
        Assert.Equal(4, BigZones());
    }

    [Fact]
    public void AChipBelongsToTheZoneAroundItsCentreAlsoNearABorder()
    {
        _machine.Drop(40);
        int chips = 0, wrong = 0;
        // Looks at each falling chip at every step, so the two counters hold sightings and not
        // separate chips.
        for (; _machine.IsRunning; _host.Step())
        {
            foreach (PlinkoChip chip in _machine.ChipSpawner.Falling.Where(static chip => chip.Zone != EffectType.None))
            {
                chips++;
                // The slot whose centre is nearest to the chip's decides which zone is right.
                if (chip.Zone != Slots.MinBy(slot => MathF.Abs(slot.Object.WorldPosition.X - chip.Object.WorldPosition.X))!.EffectType)
                    wrong++;
            }
        }
        // A chip notices a border a moment later.
        Assert.InRange((float)wrong / chips, 0, 0.03f);
    }

    [Fact]
    public void GatesFindFreePegsAndZonesFollowTheKindsOfSlots()
    {
        IReadOnlyList<Peg> row = _machine.GetPegsInRow(2);
        Assert.Equal(5, row.Count);
        // With the middle one of five pegs taken, no three neighbours are left.
        Assert.Empty(PegGroupFinder.FindGroupsInRow(2, row, 3, new HashSet<Peg> { row[2] }));
        // Without the first peg, 1 to 3 and 2 to 4 remain.
        Assert.Equal([1, 2], PegGroupFinder.FindGroupsInRow(2, row, 3, new HashSet<Peg> { row[0] }).Select(group => group.StartIndex));
        Assert.Empty(PegGroupFinder.FindAvailableGroups(_machine, new MultiplyGateModel(), 0));
        // Pairs of pegs: four in row 2 with its five pegs, three in row 1 with its four. Row 99
        // doesn't exist and is passed over.
        Assert.Equal(4 + 3, PegGroupFinder.FindAvailableGroups(_machine, new MultiplyGateModel { AvailableRows = [[2, 1, 99]], CoveredPegCount = 2 }, 0).Count);

        EffectType[] kinds = [EffectType.None, EffectType.SlotBigWin, EffectType.SlotBigWin, EffectType.Default, EffectType.None, EffectType.Default];
        for (int i = 0; i < kinds.Length; i++)
            Slots[i].EffectOverride = kinds[i];
        // Neighbours of one kind join, as slots 1 and 2 do. A None slot before the first zone gets
        // none, but one between other zones gets its own.
        Assert.Equal([(1, 2), (3, 3), (4, 4), (5, 5)], EffectZoneController.FindZones([.. Slots.Take(6)]).Select(zone => (zone.Start.Index, zone.End.Index)));
    }
}
