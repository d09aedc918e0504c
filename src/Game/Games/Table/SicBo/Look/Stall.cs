// The board of Sic Bo, a market stall with the dice, the panda and the bets.
using Orvel.App.Models;
using Orvel.Ui.Effects;
using Orvel.Ui.Widgets;
using static Orvel.Games.Table.SicBo.SicBoArt;
using static Orvel.Games.Table.SicBo.SicBoBetType;

namespace Orvel.Games.Table.SicBo;

/// <summary>
/// Builds the whole board and keeps it in step with the round. Build creates the scene, the dice
/// animation and the machine, then subscribes the stall to the machine's state changes. Rolling
/// makes the panda drum and the bowl shake, and both Idle and Rolling clear the last result.
/// Completed leaves the board as it is until the menu calls ShowResult with the dice and the judged
/// spots. Results are matched to spots by index, so both must follow the order of
/// SicBoRules.BetTypes.
/// </summary>
public sealed class Stall : Component
{
    /// <summary>
    /// Rows of spots start at 652, 802 and 952; the last one ends at 952 + 134 = 1086, just inside
    /// the height of 1104.
    /// </summary>
    private const float Width = 1080, Height = 1104, SpotsTop = 652, SpotsWidth = 1008, SpotHeight = 134, Gap = 14, RowStep = 150;

    /// <summary>Each die's place, measured from the bowl's middle, and the number and rotation (in radians) that it starts with.</summary>
    internal static readonly (Vector2 Home, int Number, float Yaw)[] Places = [(new(-152, -4), 4, 0.3f), (new(0, -46), 5, -0.16f), (new(152, -4), 6, -0.3f)];

    /// <summary>
    /// Decides only where the spots appear, from top to bottom and left to right. Every type in
    /// SicBoRules.BetTypes has to occur here, as Build looks up a spot for each.
    /// </summary>
    private static readonly SicBoBetType[][] s_rows = [[Small, Odd, Even, Big], [AllDifferent, AnyDouble, AnyTriple], [One, Two, Three, Four, Five, Six]];

    private readonly Burst _coins = new()
    {
        Picture = Drawing("cash"), Colors = [], Spread = 55, Speed = (700, 1300), Gravity = -2400, Drag = 0.4f,
        Life = (0.8f, 1.2f), Size = (40, 60), Spin = 300, Area = new Vector2(120, 0), Capacity = 60,
    };

    // Word shown after a triple, to explain why bets on the total have lost.
    private readonly SceneObject _triple = Lettering(Text("SIC_BO.TRIPLE"), 104).Named("Triple");
    private readonly SceneObject _ornament = Part("sign-cloud");
    private readonly SceneObject _equals = Lettering("=", 72);

    private RedPanda _panda = null!;
    private SceneObject _bowl = null!, _light = null!;
    private Label _diceSumText = null!;
    private bool _isShaking;

    /// <summary>All spots, in the order of <see cref="SicBoRules.BetTypes"/>.</summary>
    public IReadOnlyList<BetSpot> Spots { get; private set; } = [];

    /// <param name="layouts">Switches the bowl with the dice between two sizes: smaller while betting, larger during the roll.</param>
    public static SceneObject Build(out SicBoMachine machine, out RectStater layouts)
    {
        var stall = new Stall();
        SceneObject[] dice = [.. Places.Select(static place => TumblingDie.Build(place.Home, place.Number, place.Yaw))];
        // The three images sit at -176, -88 and 0, left of the equals sign at 80 and the total at
        // 172.
        SceneObject[] faces = [.. Places.Select(static (_, i) => Part("face-unknown", 0.78f).At(-176 + 88 * i, 2))];
        SceneObject[] spots = [.. s_rows.SelectMany(BuildRow)];
        // Puts the spots from the order of the rows into that of the rules, by object name. First
        // throws if a bet type has no spot.
        stall.Spots = [.. SicBoRules.BetTypes.Select(type => spots.First(spot => spot.Name == type.ToString()).Require<BetSpot>())];
        stall._light = new SceneObject("Light")
        {
            Size = new Vector2(520, 400), Active = false,
            Components = { new Image(Market.LanternLight) { KeepAspect = false } },
        }.At(0, 60);
        // The middle die is added after the outer two because it lies nearest to the viewer, and
        // the glass comes after all three to cover them.
        stall._bowl = new SceneObject("Bowl").With(Part("bowl").At(0, 60), stall._light, dice[0], dice[2], dice[1], Part("glass").At(0, 100));
        SceneObject stage = new SceneObject("Stage").With(stall._bowl);
        SceneObject panda = RedPanda.Build(out SceneObject paws).Out(out stall._panda);

        // Children are listed from back to front. The panda and its paws get the same pin but
        // stand on either side of the counter in this list, so the arms line up with the body and
        // still reach over the edge.
        SceneObject board = new SceneObject("Board") { Size = new Vector2(Width, Height) }.With(
            Part("stall").Top(-70),
            new SceneObject(WinShow.LightPlace),
            Market.Lantern(0.8f, 3.1f).Pin(0.5f, 1, -404, -62),
            panda.Pin(0.5f, 1, 374, -440),
            // Place the shop counter by its top edge: its lower part continues behind the control panel.
            Part("counter").Top(408),
            paws.Pin(0.5f, 1, 374, -440),
            Part("steamer").Top(356, -416),
            Market.Steam().Pin(0.5f, 1, -412, -378),
            new SceneObject("Coins").Pin(0.5f, 1, -24, -378).With(stall._coins),
            stage,
            Part("sign").Top(22, -24).With([
                .. faces,
                stall._ornament.At(142, 0),
                stall._equals.At(80, 2),
                Lettering("", 88).Named("DiceSum").At(172, 2).Out(out stall._diceSumText),
            ]),
            stall._triple.Top(244, -24),
            new SceneObject("Spots").Stretch().With(spots));
        layouts = stage.Add(new RectStater { States = [Layout(0.88f, 452), Layout(0.95f, 448)], AnimationDuration = 0.25f, AnimationEase = Ease.OutBack });
        // Dice and sign images are passed in the same order, that of Places, so each image belongs
        // to the die with the same index.
        AnimationRoll roll = board.Add(new AnimationRoll
        {
            Dice = [.. dice.Select(static die => die.Require<TumblingDie>())],
            DiceImages = [.. faces.Select(static face => face.Require<Image>())],
            DiceSprites = Faces,
        });
        machine = board.Add(new SicBoMachine(roll));
        machine.OnStateChanged += stall.OnMachineStateChanged;
        return board.With(stall);

        static SceneObject Layout(float scale, float down) => new SceneObject("Layout") { Scale = new Vector2(scale) }.Pin(0.5f, 1, -24, -down);
    }

    /// <param name="win">Size of the win; `Default` if it isn't above the bet.</param>
    public void ShowResult(IReadOnlyList<int> dice, IReadOnlyList<SpotResult> results, EffectType win)
    {
        _diceSumText.Text = dice.Sum().ToString();
        _ornament.Active = false;
        _equals.Active = true;
        _triple.Active = SicBoRules.IsTriple(dice);
        _diceSumText.Object.Slam(1.9f);
        // Let "TRIPLE!" grow into place: if it shrank from a larger size, it'd cover the total.
        _triple.PopFrom(0.3f, 0.3f);
        // Needs at least one result for each spot, in the same order.
        for (int i = 0; i < Spots.Count; i++)
            Spots[i].ShowResult(results[i].Hits, results[i].Reward);
        // A paying spot isn't enough for a cheer: with 300 staked and 200 paid back, win is
        // Default and the panda returns to Idle. It shows regret only if no spot pays.
        _panda.Act((win > EffectType.Default, results.Any(static spot => spot.Reward > 0)) switch
        {
            (true, _) => RedPanda.Cheer,
            (_, true) => RedPanda.Idle,
            _ => RedPanda.Regret,
        });
        _light.Active = win > EffectType.Default;
        // The largest count stays below the burst's Capacity of 60. Any other effect gives no
        // coins.
        _coins.Count = win switch
        {
            EffectType.SlotBigWin => 56,
            EffectType.SlotMediumWin => 30,
            EffectType.SlotSmallWin => 14,
            _ => 0,
        };
        _coins.Play();
    }

    // The bowl jumps each time the panda's paws hit the counter.
    protected override void OnUpdate()
    {
        // Beat runs from -1 to 1, and its absolute value lifts the bowl once for either paw, by up
        // to 5, while the sign sways it by up to 3 to each side. Outside a roll, zero brings it
        // back to its place.
        float beat = _isShaking ? _panda.Beat : 0;
        _bowl.Position = new Vector2(3 * beat, 5 * MathF.Abs(beat));
    }

    private static SceneObject Lettering(string text, float size) => Make.Text(text, size, Gold, weight: 800, outline: 0.07f * size, outlineColor: Ink);

    private static IEnumerable<SceneObject> BuildRow(SicBoBetType[] types, int row)
    {
        // Adding one gap to the width makes the last spot end flush with the edge. Four spots give
        // a step of 1022 / 4 = 255.5 and a width of 241.5; the first is centred at -1.5 * 255.5 =
        // -383.25, so its left edge is at -504, half of SpotsWidth.
        float step = (SpotsWidth + Gap) / types.Length;
        return types.Select((type, i) => BetSpot.Build(type, step - Gap, SpotHeight).Top(SpotsTop + RowStep * row, step * (i - (types.Length - 1) / 2f)));
    }

    private void OnMachineStateChanged(SicBoMachineState state)
    {
        _isShaking = state == SicBoMachineState.Rolling;
        // The bowl has already stopped here, but the panda and the sign wait for ShowResult, which
        // needs the judged bets.
        if (state == SicBoMachineState.Completed)
            return;
        _panda.Act(_isShaking ? RedPanda.Drum : RedPanda.Idle);
        _diceSumText.Text = "";
        _ornament.Active = true;
        _equals.Active = false;
        _triple.Active = false;
        _light.Active = false;
        foreach (BetSpot spot in Spots)
            spot.HideResult();
    }
}
