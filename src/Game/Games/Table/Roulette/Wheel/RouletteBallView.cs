// The way of the ball. It is planned on the rotor, backwards from the drawn pocket, so it ends there however the rotor has turned.
using static Orvel.Games.Table.Roulette.RouletteWheelView;

namespace Orvel.Games.Table.Roulette;

public sealed class RouletteBallView
{
    public const float RimRadius = 1, RimHeight = 0.1f;

    private const int Laps = 3;
    private const float DescentStart = 0.6f, BounceHeight = 0.08f, SwingAngle = 55;

    // It is flicked out of its last pocket onto the rim.
    private const float ThrowSeconds = 0.55f, ThrowHeight = 0.45f;

    private float _pocketAngle, _sweep, _descent, _bounces, _swingSpeed, _swingPhase;

    public float RollDuration { get; set; } = 8;

    /// <summary>It runs the way that the rotor turns, not against it.</summary>
    public bool RollWithRotor { get; init; }

    /// <summary>On the rotor.</summary>
    public Vector3 Position { get; private set; } = GetPocket(0);

    /// <summary>Where it was a moment ago, for its streak.</summary>
    public Vector3 Behind { get; private set; } = GetPocket(0);

    /// <summary>The pocket that it has just rolled into, until the next round.</summary>
    public int? Landed { get; private set; }

    public static Vector3 GetPocket(int number) => PointAt(AngleOf(number), PocketRadius, PocketHeight);

    public async Task RollAsync(int winningNumber, CancellationToken token)
    {
        Vector3 start = Position;
        Plan(winningNumber);
        int bounce = -1;
        for (float elapsed = 0; elapsed < RollDuration; elapsed += Time.Delta)
        {
            (Position, Behind) = (At(elapsed), At(Math.Max(0, elapsed - 0.03f)));
            float descent = DescentAt(elapsed / RollDuration);
            if (descent > 0 && (int)BouncesAt(descent) > bounce)
                Sounds.Play(RouletteSounds.Bounce, Sounds.Step(++bounce), 1 - 0.6f * descent);
            await Frame.Next(token);
        }
        Rest();
        Landed = winningNumber;

        Vector3 At(float seconds)
        {
            float thrown = Math.Min(1, seconds / Math.Min(ThrowSeconds, RollDuration / 2));
            float eased = thrown * thrown * (3 - 2 * thrown);
            return Vector3.Lerp(start, PositionAt(seconds / RollDuration), eased) + new Vector3(0, 4 * ThrowHeight * thrown * (1 - thrown), 0);
        }
    }

    /// <summary>Lays it into the pocket that it was last bound for.</summary>
    public void Rest() => (Position, Behind, Landed) = (PointAt(_pocketAngle, PocketRadius, PocketHeight), PointAt(_pocketAngle, PocketRadius, PocketHeight), null);

    /// <summary>It starts anywhere, and runs three to five times round and on to the pocket.</summary>
    public void Plan(int number)
    {
        _pocketAngle = AngleOf(number);
        _sweep = ((Laps + Rng.Range(0, 3)) * 360 + Rng.Range(0f, 360)) * (RollWithRotor ? -1 : 1);
        _descent = DescentStart + Rng.Range(-0.05f, 0.05f);
        _bounces = Rng.Range(2.5f, 4.5f);
        _swingSpeed = Rng.Range(0.6f, 1.4f);
        _swingPhase = Rng.Range(0, MathF.Tau);
    }

    /// <param name="progress">From 0, on the rim, to 1, in the pocket.</param>
    public Vector3 PositionAt(float progress)
    {
        float descent = DescentAt(progress), unrest = (1 - descent) * (1 - descent);
        float angle = _pocketAngle + MathF.Pow(1 - progress, 2.1f) * _sweep + unrest * SwingAngle * MathF.Sin(_swingPhase + _swingSpeed * MathF.Tau * descent);
        float hop = unrest * BounceHeight * RimRadius * MathF.Abs(MathF.Sin(MathF.PI * BouncesAt(descent)));
        return PointAt(angle, float.Lerp(RimRadius, PocketRadius, descent * descent * (3 - 2 * descent)), float.Lerp(RimHeight, PocketHeight, descent) + hop);
    }

    private float DescentAt(float progress) => Math.Clamp((progress - _descent) / (1 - _descent), 0, 1);

    private float BouncesAt(float descent) => _bounces * MathF.Pow(descent, 0.55f);
}
