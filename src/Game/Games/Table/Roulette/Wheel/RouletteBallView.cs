// Path of the ball, planned backwards from the winning pocket, so it always lands there.
using static Orvel.Games.Table.Roulette.RouletteWheelView;

namespace Orvel.Games.Table.Roulette;

public sealed class RouletteBallView
{
    public const float RimRadius = 1, RimHeight = 0.1f;

    private const int Laps = 3;
    private const float DescentStart = 0.6f;
    private const float BounceHeight = 0.08f;
    private const float SwingAngle = 55;

    // Duration and height of the throw that starts each roll.
    private const float ThrowSeconds = 0.55f;
    private const float ThrowHeight = 0.45f;

    private float _pocketAngle;
    private float _sweep;
    private float _descent;
    private float _bounces;
    private float _swingSpeed;
    private float _swingPhase;

    public float RollDuration { get; set; } = 8;

    public bool RollWithRotor { get; init; }

    /// <summary>Position of the ball, relative to the rotor.</summary>
    public Vector3 Position { get; private set; } = GetPocket(0);

    /// <summary>Position of the ball a moment ago, where its trail ends.</summary>
    public Vector3 TrailEnd { get; private set; } = GetPocket(0);

    /// <summary>The winning pocket, from the ball's landing until the next round; otherwise null.</summary>
    public int? Landed { get; private set; }

    public static Vector3 GetPocket(int number) => PointAt(AngleOf(number), PocketRadius, PocketHeight);

    public async Task RollAsync(int winningNumber, CancellationToken token)
    {
        Vector3 start = Position;
        Plan(winningNumber);
        int bounce = -1;
        for (float elapsed = 0; elapsed < RollDuration; elapsed += Time.Delta)
        {
            Position = GetPosition(elapsed);
            TrailEnd = GetPosition(Math.Max(0, elapsed - 0.03f));
            float descent = DescentAt(elapsed / RollDuration);
            if (descent > 0 && (int)BouncesAt(descent) > bounce)
                Sounds.Play(RouletteSounds.Bounce, Sounds.Step(++bounce), 1 - 0.6f * descent);
            await Frame.Next(token);
        }
        Rest();
        Landed = winningNumber;

        Vector3 GetPosition(float seconds)
        {
            float throwProgress = Math.Min(1, seconds / Math.Min(ThrowSeconds, RollDuration / 2));
            float eased = throwProgress * throwProgress * (3 - 2 * throwProgress);
            float height = 4 * ThrowHeight * throwProgress * (1 - throwProgress);
            return Vector3.Lerp(start, PositionAt(seconds / RollDuration), eased) + new Vector3(0, height, 0);
        }
    }

    /// <summary>Puts the ball into the winning pocket of the last spin.</summary>
    public void Rest()
    {
        Position = PointAt(_pocketAngle, PocketRadius, PocketHeight);
        TrailEnd = Position;
        Landed = null;
    }

    /// <summary>Plans a random path to the pocket, with three to five full laps.</summary>
    public void Plan(int number)
    {
        _pocketAngle = AngleOf(number);
        _sweep = ((Laps + Rng.Range(0, 3)) * 360 + Rng.Range(0f, 360)) * (RollWithRotor ? -1 : 1);
        _descent = DescentStart + Rng.Range(-0.05f, 0.05f);
        _bounces = Rng.Range(2.5f, 4.5f);
        _swingSpeed = Rng.Range(0.6f, 1.4f);
        _swingPhase = Rng.Range(0, MathF.Tau);
    }

    /// <param name="progress">0 on the rim, 1 in the pocket.</param>
    public Vector3 PositionAt(float progress)
    {
        float descent = DescentAt(progress);
        float unrest = (1 - descent) * (1 - descent);
        float swing = unrest * SwingAngle * MathF.Sin(_swingPhase + _swingSpeed * MathF.Tau * descent);
        float angle = _pocketAngle + MathF.Pow(1 - progress, 2.1f) * _sweep + swing;
        float hop = unrest * BounceHeight * RimRadius * MathF.Abs(MathF.Sin(MathF.PI * BouncesAt(descent)));
        float radius = float.Lerp(RimRadius, PocketRadius, descent * descent * (3 - 2 * descent));
        return PointAt(angle, radius, float.Lerp(RimHeight, PocketHeight, descent) + hop);
    }

    private float DescentAt(float progress) => Math.Clamp((progress - _descent) / (1 - _descent), 0, 1);

    private float BouncesAt(float descent) => _bounces * MathF.Pow(descent, 0.55f);
}
