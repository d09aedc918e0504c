// The glass drum. Its balls are only for show: they lie and twitch, or whirl in the blower's air.
using static Orvel.Games.Table.Keno.KenoArt;

namespace Orvel.Games.Table.Keno;

public sealed class KenoDrum : Component
{
    private const int Count = 17;
    private const float BallSize = 50, Reach = 112, Gravity = 1500, LongestStep = 1 / 60f;

    private readonly Sprites[] _layers = [.. DrumBalls.Select(static ball => new Sprites(ball) { SharpSize = BallSize, Snaps = true })];
    private readonly Vector2[] _places = new Vector2[Count], _speeds = new Vector2[Count];
    private readonly Random _random = new(7);
    private float _untilPuff;

    public bool IsBlowing { get; set; }

    /// <summary>Its middle is that of the glass.</summary>
    public static SceneObject Build()
    {
        var drum = new KenoDrum();
        for (int i = 0; i < Count; i++)
            drum._places[i] = new Vector2(i % 5 * 44 - 88 + i, i / 5 * 44 - 80);
        for (int i = 0; i < 60; i++)
            drum.Move(LongestStep);
        return new SceneObject("Drum").With(drum).With(Part("drum").At(0, -26))
            .With([.. drum._layers.Select(static layer => new SceneObject("Balls") { Size = new Vector2(2 * Reach), Components = { layer } })])
            .With(Part("glass"), Part("bulbs").With(new Blinking(drum)));
    }

    protected override void OnUpdate()
    {
        float seconds = Math.Min(Time.Delta, 2 * LongestStep);
        if (seconds <= 0)
            return;
        Blow(seconds);
        Move(seconds / 2);
        Move(seconds / 2);
        foreach (Sprites layer in _layers)
            layer.Clear();
        for (int i = 0; i < Count; i++)
            _layers[i % _layers.Length].Add(_places[i], BallSize);
    }

    private void Blow(float seconds)
    {
        _untilPuff -= seconds;
        if (_untilPuff > 0 && !IsBlowing)
            return;
        _untilPuff = 1.6f;
        for (int i = 0; i < Count; i++)
            if (IsBlowing ? _places[i].Y < -60 && _places[i].X > -40 : _places[i].Y > -20 && _random.Next(3) == 0)
                _speeds[i] = new Vector2(600 * _random.NextSingle() - 250, (IsBlowing ? 900 : 280) + 200 * _random.NextSingle());
    }

    private void Move(float seconds)
    {
        for (int i = 0; i < Count; i++)
        {
            _speeds[i].Y -= Gravity * seconds;
            _places[i] += _speeds[i] * seconds;
            for (int other = 0; other < i; other++)
                Collide(i, other);
            if (_places[i].Length() <= Reach)
                continue;
            Vector2 outward = Vector2.Normalize(_places[i]);
            _places[i] = outward * Reach;
            _speeds[i] = 0.99f * _speeds[i] - outward * 1.4f * Math.Max(0, Vector2.Dot(_speeds[i], outward));
        }
    }

    private void Collide(int one, int other)
    {
        Vector2 apart = _places[one] - _places[other];
        float distance = apart.Length(), overlap = BallSize - 4 - distance;
        if (overlap <= 0 || distance == 0)
            return;
        apart /= distance;
        Vector2 push = apart * overlap / 2;
        Vector2 bounce = apart * 0.7f * Math.Min(0, Vector2.Dot(_speeds[one] - _speeds[other], apart));
        (_places[one], _places[other]) = (_places[one] + push, _places[other] - push);
        (_speeds[one], _speeds[other]) = (_speeds[one] - bounce, _speeds[other] + bounce);
    }

    private sealed class Blinking(KenoDrum drum) : Component
    {
        protected override void OnUpdate() => Object.Alpha = 0.55f + 0.45f * (float)Math.Sin(Time.Real * (drum.IsBlowing ? 14 : 2.5));
    }
}
