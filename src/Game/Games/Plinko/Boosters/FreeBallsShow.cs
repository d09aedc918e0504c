// Free balls whirl round their number before they hop, one after the other, to where chips start.
namespace Orvel.Games.Plinko;

/// <summary>It only draws: the balls are chips of the board that wait for their turn.</summary>
public sealed class FreeBallsShow : OrvelBehaviour
{
    /// <summary>Seconds from the end of the video to the first ball.</summary>
    public const float Seconds = 1.3f;

    private const float Radius = 150, BallSize = 76, HopSeconds = 0.35f;

    private readonly Sprites _balls = new(PlinkoArt.Ball) { SharpSize = BallSize, Beyond = 700 };
    private readonly SceneObject _number = Make.Text("", 150, Look.Bright, 800, outline: 8);
    private readonly SceneObject _emblem = BoosterArt.Emblem("FREE_BALLS.TITLE", BoosterArt.FreeBallsColor, -255);
    /// <summary>
    /// An empty list means that nothing is playing, and OnLateUpdate then returns at once.
    /// </summary>
    private readonly List<PlinkoChip> _chips = [];
    /// <summary>
    /// The count now written on the label, so the text changes only when the count does. Like the
    /// text itself, it carries over from one play to the next.
    /// </summary>
    private int _shown;
    private float _age;

    public static SceneObject Build()
    {
        var show = new FreeBallsShow();
        return new SceneObject("FreeBalls") { Components = { show }, Children = { show._emblem.With(show._number), new SceneObject("Balls") { Components = { show._balls } } } };
    }

    /// <summary>
    /// The list must not be empty, and the chip that starts last must come last, because its Age
    /// sets how long the emblem stays.
    /// </summary>
    public void Play(IReadOnlyList<PlinkoChip> chips)
    {
        _chips.Clear();
        _chips.AddRange(chips);
        _age = 0;
        Sounds.Play(PlinkoSounds.FreeBalls);
        // A waiting chip's Age is negative and rises to 0 at its start. With -2.5 for the last
        // chip, the emblem lasts 2.15 seconds, until that ball begins to hop.
        BoosterArt.Flare(_emblem, (float)-chips[^1].Age - HopSeconds);
    }

    protected override void OnLateUpdate()
    {
        if (_chips.Count == 0)
            return;
        _age += Time.Delta;
        _balls.Clear();
        int waiting = 0;
        for (int i = 0; i < _chips.Count; i++)
        {
            // Skips chips that were collected, have started, or have a delay too short for this
            // show. They stay in the list, so the angles of the others don't shift.
            if (_chips[i] is not { IsCollected: false, Age: < 0 } chip || chip.LatestArgs.SpawnDelay < Seconds)
                continue;
            // The ring opens fast and then slows: 0.25 of its 0.5 seconds give 1 - 0.5³ = 0.875 of
            // the radius. The hop stays 0 until 0.35 seconds before the start and reaches 1 at Age
            // 0, so Age -0.175 gives 0.5. Balls are spread evenly over the circle and turn by 2.4
            // radians a second.
            float grown = 1 - MathF.Pow(1 - Math.Min(1, _age / 0.5f), 3), hop = Math.Max(0, 1 + (float)chip.Age / HopSeconds), angle = 2.4f * _age - i * MathF.Tau / _chips.Count;
            Vector2 inRing = grown * Radius * new Vector2(MathF.Cos(angle), MathF.Sin(angle));
            // Squaring the hop makes the ball leave slowly: at 0.5 it has gone a quarter of the
            // way. At 1 it has the chip's place and width, so the chip takes over without a jump.
            _balls.Add(Vector2.Lerp(inRing, Object.ToLocal(chip.Object.WorldPosition), hop * hop), float.Lerp(grown * BallSize, chip.Object.Width, hop));
            waiting++;
        }
        // The sprites were cleared above, so nothing remains on screen, and later frames do no
        // work until Play.
        if (waiting == 0)
            _chips.Clear();
        else if (waiting != _shown)
            _number.Require<Label>().Text = $"{_shown = waiting}";
    }
}
