// The fishing line with its bobber and hook.
using static Orvel.Engine.Animation.Posing;
using static Orvel.Games.Nerve.IceFishing.FishingSpot;

namespace Orvel.Games.Nerve.IceFishing;

/// <summary>
/// Cast and Taut hold the bobber at the hole; Dangling and Snapped let it swing from the rod.
/// </summary>
public enum LineState { Dangling, Cast, Taut, Snapped }

public sealed class FishingLine(FisherCharacter fisher, Fish fish, IceHole hole) : Limb
{
    private const int Pieces = 16;
    private const float Hang = 96, Leader = 62;

    private static readonly Color s_slack = new(0xFFF0FBFF), s_hot = new(0xFFFF7A6A);

    private readonly SceneObject _bobber = Part("bobber", 0.9f), _hook = Part("hook");
    private Vector2 _rodTip, _bobberPosition = new(IceHole.X, 160), _speed, _lineEnd = new(IceHole.X, 100);
    private float _sag, _nextDrip;
    /// <summary>
    /// Set when the bobber first gets near the water, and cleared by Swing, so that one cast makes
    /// one plop.
    /// </summary>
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
        Color color = fisher.HasCatch ? Look.Bright : s_slack;
        // The square root colours the line early: at progress 0.25 it is already halfway to hot.
        if (State == LineState.Taut && !fisher.HasCatch)
            color = s_slack.Mix(s_hot, MathF.Sqrt(fisher.ReelProgress));
        // The wide dark thread lies under the narrow one and shows as an outline of 2 on both
        // sides.
        DrawThread(canvas, _rodTip, _bobberPosition, _sag, 8, new(0xFF1C4A78));
        DrawThread(canvas, _rodTip, _bobberPosition, _sag, 4, color);
        DrawThread(canvas, _bobberPosition, _lineEnd, -_sag, 4, color);
    }

    protected override void OnLateUpdate()
    {
        // The fisher moves in OnUpdate, so reading the tip in the late update gives this frame's
        // position and the line doesn't lag behind the rod.
        _rodTip = fisher.RodTip;
        float time = (float)Time.Game;
        if (State is LineState.Cast or LineState.Taut)
            MoveInHole(time);
        else
            Swing();
        float restingSag = State == LineState.Cast ? 26 : 0;
        // A taut line vibrates with a width growing from 2 to 9 as it is reeled in. Otherwise the
        // sag eases to its resting value.
        _sag = State == LineState.Taut
            ? (2 + 7 * fisher.ReelProgress) * MathF.Sin(55 * time)
            : float.Lerp(_sag, restingSag, SmoothingFactor(12));
        _bobber.Position = _bobberPosition + new Vector2(0, 8);
        _bobber.Rotation = Math.Clamp(0.14f * (_lineEnd.X - _bobberPosition.X), -35, 35);
        _hook.Position = _lineEnd + new Vector2(-4, -22);
        _hook.Active = State is LineState.Dangling or LineState.Cast;
        Invalidate();
    }

    private void MoveInHole(float time)
    {
        bool isTaut = State == LineState.Taut;
        // The bobber follows the fish by 0.3 of its distance: a mouth 100 to the right moves it
        // 30, and 60 is the limit.
        float pullX = isTaut ? Math.Clamp(0.3f * (fish.Mouth.X - IceHole.X), -60, 60) : 0;
        float pullY = isTaut ? -20 * fisher.Tug : 0;
        _bobberPosition = Vector2.Lerp(_bobberPosition, new Vector2(IceHole.X + pullX, pullY), SmoothingFactor(13));
        _speed = Vector2.Zero;
        if (!_isAfloat && _bobberPosition.Y < 40)
        {
            _isAfloat = true;
            hole.Drip();
            Sounds.Play(FishingSounds.Plop);
        }
        // Until the bobber floats, the hook trails 62 below it. Then it sinks to 24 above the
        // bait.
        Vector2 hook = _isAfloat ? Fish.Bait + new Vector2(0, 24) : _bobberPosition - new Vector2(0, Leader);
        float hookSpeed = _isAfloat ? 12 : 25;
        _lineEnd = isTaut ? fish.Mouth : Vector2.Lerp(_lineEnd, hook, SmoothingFactor(hookSpeed));
        // Drips need a taut line and a tug of at least 0.6, and are at least 0.2 seconds apart.
        if (!isTaut || fisher.Tug < 0.6f || time < _nextDrip)
            return;
        _nextDrip = time + 0.2f;
        hole.Drip();
    }

    private void Swing()
    {
        _isAfloat = false;
        // A damped spring whose resting point is 96 below the rod's tip. MoveInHole zeroes the
        // speed, so swinging starts from rest.
        _speed += (110 * (_rodTip - new Vector2(0, Hang) - _bobberPosition) - 7 * _speed) * Time.Delta;
        _bobberPosition += _speed * Time.Delta;
        _lineEnd = Vector2.Lerp(_lineEnd, _bobberPosition - new Vector2(0, Leader), SmoothingFactor(22));
    }

    private void DrawThread(SKCanvas canvas, Vector2 from, Vector2 to, float sag, float width, Color color)
    {
        float curl = State == LineState.Snapped ? 13 : 0;
        Vector2 last = from;
        for (int i = 1; i <= Pieces; i++)
        {
            float share = (float)i / Pieces;
            // Both waves are zero at the ends, so the thread stays attached there. Sag bulges most
            // in the middle, and curl adds two full waves once the line has snapped.
            Vector2 next = Vector2.Lerp(from, to, share) + new Vector2(sag * MathF.Sin(MathF.PI * share) + curl * MathF.Sin(4 * MathF.PI * share), 0);
            Stroke(canvas, last, next, width, color);
            last = next;
        }
    }
}
