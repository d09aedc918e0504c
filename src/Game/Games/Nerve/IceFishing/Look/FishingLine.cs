// The line with its bobber and hook: it swings under the rod, flies into the hole, hums under the fish, or hangs in a curl.
using static Orvel.Engine.Animation.Posing;
using static Orvel.Games.Nerve.IceFishing.FishingSpot;

namespace Orvel.Games.Nerve.IceFishing;

public enum LineState { Dangling, Cast, Taut, Snapped }

public sealed class FishingLine(FisherCharacter fisher, Fish fish, IceHole hole) : Limb
{
    private const int Pieces = 16;
    private const float Hang = 96, Leader = 62;

    private static readonly Color s_slack = new(0xFFF0FBFF), s_hot = new(0xFFFF7A6A);

    private readonly SceneObject _bobber = Part("bobber", 0.9f), _hook = Part("hook");
    private Vector2 _tip, _float = new(IceHole.X, 160), _speed, _end = new(IceHole.X, 100);
    private float _sag, _nextDrip;
    private bool _isAfloat;

    public LineState State { get; set; }

    public override float Overflow => 720;

    public static SceneObject Build(FisherCharacter fisher, Fish fish, IceHole hole)
    {
        var line = new FishingLine(fisher, fish, hole);
        return On(line).With(line._hook, line._bobber);
    }

    public override void Draw(SKCanvas canvas)
    {
        bool isStrained = State == LineState.Taut && !fisher.IsSure;
        Color color = isStrained ? s_slack.Mix(s_hot, MathF.Sqrt(fisher.ReelProgress)) : fisher.IsSure ? Look.Bright : s_slack;
        DrawThread(canvas, _tip, _float, _sag, 8, new(0xFF1C4A78));
        DrawThread(canvas, _tip, _float, _sag, 4, color);
        DrawThread(canvas, _float, _end, -_sag, 4, color);
    }

    protected override void OnLateUpdate()
    {
        _tip = fisher.RodTip;
        float time = (float)Time.Game;
        if (State is LineState.Cast or LineState.Taut)
            Fish(time);
        else
            Swing();
        _sag = State == LineState.Taut ? (2 + 7 * fisher.ReelProgress) * MathF.Sin(55 * time) : float.Lerp(_sag, State == LineState.Cast ? 26 : 0, SmoothingFactor(12));
        (_bobber.Position, _bobber.Rotation) = (_float + new Vector2(0, 8), Math.Clamp(0.14f * (_end.X - _float.X), -35, 35));
        (_hook.Position, _hook.Active) = (_end + new Vector2(-4, -22), State is LineState.Dangling or LineState.Cast);
        Changed();
    }

    private void Fish(float time)
    {
        bool isTaut = State == LineState.Taut;
        var place = new Vector2(IceHole.X + (isTaut ? Math.Clamp(0.3f * (fish.Mouth.X - IceHole.X), -60, 60) : 0), isTaut ? -20 * fisher.Tug : 0);
        (_float, _speed) = (Vector2.Lerp(_float, place, SmoothingFactor(13)), Vector2.Zero);
        if (!_isAfloat && _float.Y < 40)
        {
            _isAfloat = true;
            hole.Drip();
            Sounds.Play(FishingSounds.Plop);
        }
        _end = isTaut ? fish.Mouth : Vector2.Lerp(_end, _isAfloat ? IceFishing.Fish.Bait + new Vector2(0, 24) : _float - new Vector2(0, Leader), SmoothingFactor(_isAfloat ? 12 : 25));
        if (!isTaut || fisher.Tug < 0.6f || time < _nextDrip)
            return;
        _nextDrip = time + 0.2f;
        hole.Drip();
    }

    // A weight on a rubber band.
    private void Swing()
    {
        _isAfloat = false;
        _speed += (110 * (_tip - new Vector2(0, Hang) - _float) - 7 * _speed) * Time.Delta;
        _float += _speed * Time.Delta;
        _end = Vector2.Lerp(_end, _float - new Vector2(0, Leader), SmoothingFactor(22));
    }

    private void DrawThread(SKCanvas canvas, Vector2 from, Vector2 to, float sag, float width, Color color)
    {
        float curl = State == LineState.Snapped ? 13 : 0;
        Vector2 last = from;
        for (int i = 1; i <= Pieces; i++)
        {
            float share = (float)i / Pieces;
            Vector2 next = Vector2.Lerp(from, to, share) + new Vector2(sag * MathF.Sin(MathF.PI * share) + curl * MathF.Sin(4 * MathF.PI * share), 0);
            Stroke(canvas, last, next, width, color);
            last = next;
        }
    }
}
