// The glass drum, whose balls are only decoration.
using static Orvel.Games.Table.Keno.KenoArt;

namespace Orvel.Games.Table.Keno;

/// <summary>
/// Simulates a heap of bouncing balls in a round drum and draws them as sprites. Build places the
/// balls, lets them settle and assembles the scene. After that, OnUpdate drives each frame: Blow
/// gives some balls a new speed, Move applies gravity, collisions and the wall, and the sprite
/// layers are refilled from the positions. Callers steer it through IsBlowing, which Blinking reads
/// too.
/// </summary>
public sealed class KenoDrum : Component
{
    private const int BallCount = 17;
    /// <summary>
    /// Reach limits a ball's centre, not its edge. Y points up, so gravity lowers it.
    /// </summary>
    private const float BallSize = 50, Reach = 112, Gravity = 1500, MaxStepSeconds = 1 / 60f;

    private readonly Sprites[] _layers = [.. DrumBalls.Select(static ball => new Sprites(ball) { SharpSize = BallSize, SnapsToPixels = true })];
    private readonly Vector2[] _positions = new Vector2[BallCount], _speeds = new Vector2[BallCount];
    private readonly Random _random = new(7);
    private float _secondsToPuff;

    public bool IsBlowing { get; set; }

    /// <summary>The object's origin is the middle of the glass drum.</summary>
    public static SceneObject Build()
    {
        var drum = new KenoDrum();
        // Rows of five, 44 apart; the added i staggers the rows, so that balls don't balance
        // exactly on top of each other. Ball 7 starts at (7, -36), ball 2 below it at (2, -80).
        for (int i = 0; i < BallCount; i++)
            drum._positions[i] = new Vector2(i % 5 * 44 - 88 + i, i / 5 * 44 - 80);
        // Simulates 60 steps, so that the balls have already settled when the drum appears.
        for (int i = 0; i < 60; i++)
            drum.Move(MaxStepSeconds);
        return new SceneObject("Drum").With(drum).With(Part("drum").At(0, -26))
            .With([.. drum._layers.Select(static layer => new SceneObject("Balls") { Size = new Vector2(2 * Reach), Components = { layer } })])
            .With(Part("glass"), Part("bulbs").With(new Blinking(drum)));
    }

    protected override void OnUpdate()
    {
        // Caps a long frame, so that neither half step exceeds MaxStepSeconds and balls don't jump
        // through each other.
        float seconds = Math.Min(Time.Delta, 2 * MaxStepSeconds);
        if (seconds <= 0)
            return;
        Blow(seconds);
        Move(seconds / 2);
        Move(seconds / 2);
        foreach (Sprites layer in _layers)
            layer.Clear();
        for (int i = 0; i < BallCount; i++)
            _layers[i % _layers.Length].Add(_positions[i], BallSize);
    }

    private void Blow(float seconds)
    {
        _secondsToPuff -= seconds;
        // While blowing, the timer is ignored and balls are thrown in every frame; otherwise they
        // twitch every 1.6 seconds.
        if (_secondsToPuff > 0 && !IsBlowing)
            return;
        _secondsToPuff = 1.6f;
        for (int i = 0; i < BallCount; i++)
        {
            // Throw balls up from the bottom while blowing, otherwise let some upper ones twitch.
            Vector2 position = _positions[i];
            bool isPushed = IsBlowing
                ? position.Y < -60 && position.X > -40
                : position.Y > -20 && _random.Next(3) == 0;
            if (isPushed)
                _speeds[i] = new Vector2(600 * _random.NextSingle() - 250, (IsBlowing ? 900 : 280) + 200 * _random.NextSingle());
        }
    }

    private void Move(float seconds)
    {
        for (int i = 0; i < BallCount; i++)
        {
            _speeds[i].Y -= Gravity * seconds;
            _positions[i] += _speeds[i] * seconds;
            // Comparing with lower indices handles each pair once per step.
            for (int other = 0; other < i; other++)
                Collide(i, other);
            if (_positions[i].Length() <= Reach)
                continue;
            Vector2 outward = Vector2.Normalize(_positions[i]);
            _positions[i] = outward * Reach;
            // Turns outward speed v into 0.99v - 1.4v, so 100 outward becomes 41 inward. A ball
            // already moving inward just loses 1%.
            _speeds[i] = 0.99f * _speeds[i] - outward * 1.4f * Math.Max(0, Vector2.Dot(_speeds[i], outward));
        }
    }

    private void Collide(int first, int second)
    {
        Vector2 apart = _positions[first] - _positions[second];
        float distance = apart.Length();
        float overlap = BallSize - 4 - distance;
        // Balls at the same point have no direction to part in, and dividing by zero would spoil
        // their positions.
        if (overlap <= 0 || distance == 0)
            return;
        apart /= distance;
        Vector2 push = apart * overlap / 2;
        // Negative only while the balls approach. A closing speed of 100 gives each ball a change
        // of 70, so they part at 40.
        Vector2 bounce = apart * 0.7f * Math.Min(0, Vector2.Dot(_speeds[first] - _speeds[second], apart));
        _positions[first] += push;
        _positions[second] -= push;
        _speeds[first] -= bounce;
        _speeds[second] += bounce;
    }

    private sealed class Blinking(KenoDrum drum) : Component
    {
        protected override void OnUpdate() => Object.Alpha = 0.55f + 0.45f * (float)Math.Sin(Time.Real * (drum.IsBlowing ? 14 : 2.5));
    }
}
