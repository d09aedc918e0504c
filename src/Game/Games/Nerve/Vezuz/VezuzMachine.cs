// Picks a random multiplier, and animates the ball that flies up to it.
using Orvel.Play;
using Orvel.Play.Chance;
using Orvel.Ui;

namespace Orvel.Games.Nerve.Vezuz;

/// <summary>
/// Tells who moves the ball: OnLateUpdate while Launching and InAir, the exit's tweens while
/// Exiting. In Idle it rests on the spring.
/// </summary>
public enum VisualState { Idle = 0, Launching = 1, InAir = 2, Exiting = 3 }

/// <summary>
/// Runs one round in steps that the menu calls in order: Spin, PlayLaunchAsync together with Climb,
/// ShowResult, and PlayExitAndReturnToIdleAsync. Setup must come first, since it supplies the board
/// and its distribution. During the climb the number's updates set _current, from which ball, bar
/// and garland all follow.
/// </summary>
public sealed class VezuzMachine : BaseMachine
{
    public const float BallX = -24;

    private const float SqueezeDepth = 24, SpringPushHeight = 42, SpringPushDuration = 0.05f, ReboundDuration = 0.12f;
    private const float RestingNumberScale = 0.62f;

    // Keep the result's label clear of the garland: above after a win, else below.
    private const float MinAboveGarland = 56, MinBelowGarland = 108;

    private const float BallExitHeight = 220, BallExitDuration = 0.18f, ResetDelayAfterExit = 0.06f, ReturnDuration = 0.24f;

    /// <summary>
    /// One radius below the chart's zero, so that the top of the resting ball is at height 0.
    /// </summary>
    private static readonly Vector2 s_rest = new(BallX, HeightChart.Foot - Ball.Radius);
    private static readonly Vector2 s_swayAmount = new(8, 3);
    private static readonly Vector2 s_swaySpeed = new(6, 9);

    private readonly SceneObject _ball = Ball.Build();
    private readonly SceneObject _number = VezuzMultiplierController.Build();
    private readonly RisingSound _ticks = new(VezuzSounds.Tick, 0.11f);
    private CachedRandomDistribution _distribution = null!;
    private VezuzBoardModel _board = null!;
    private double _inAirStartTime;
    /// <summary>
    /// The target and the current value are multipliers, while the squeeze is a distance on the
    /// screen.
    /// </summary>
    private float _target, _current, _squeeze;

    public VisualState State { get; private set; }
    public bool IsInAir => State == VisualState.InAir;
    public Vector2 BallPosition => _ball.WorldPosition;
    public HeightChart Chart { get; private set; } = null!;

    private Spring Spring { get; set; } = null!;
    private Giraffe Giraffe { get; set; } = null!;
    private Ball Ball => field ??= _ball.Require<Ball>();
    private VezuzMultiplierController Number => field ??= _number.Require<VezuzMultiplierController>();

    public static SceneObject Build()
    {
        var machine = new VezuzMachine();
        SceneObject board = new SceneObject("Board")
        {
            Size = new Vector2(1040, 1096),
            Components = { new FreeCorners { Size = new Vector2(420, 270) } },
        }.With(machine).With(
            VezuzArt.Part("rug").At(0, -468),
            Giraffe.Build(machine._ball).Out(out Giraffe giraffe),
            VezuzArt.Part("blocks").At(350, -420),
            HeightChart.Build().Out(out HeightChart chart),
            Spring.Build().At(BallX, s_rest.Y - Ball.Radius).Out(out Spring spring),
            machine._ball.At(BallX, s_rest.Y),
            machine._number.At(BallX + Ball.Radius + 14, 0));
        machine.Giraffe = giraffe;
        machine.Chart = chart;
        machine.Spring = spring;
        machine.Number.OnMultiplierUpdated += machine.UpdateVisualsByMultiplier;
        return board;
    }

    public void Setup(VezuzModel model, VezuzSegmentModel segment, int riskIndex, int boardIndex)
    {
        IsReadyToUse = false;
        _board = segment.GetBoard(riskIndex, boardIndex);
        // The key names the segment, risk, board and top multiplier, so that different choices
        // don't get the same key. An example is l_s0_r1_b2_t10.
        string bagKey = $"l_s{segment.MinPlayCount}_r{riskIndex}_b{boardIndex}_t{_board.TargetMultiplier:0.##}";
        _distribution = _board.VezuzData.CreateBag(model.DistributionSampleCount, bagKey);
        Chart.Setup(_board.TargetMultiplier);
        ClearResult();
        IsReadyToUse = true;
    }

    /// <summary>Picks the multiplier up to which the ball will fly. Blocks new rounds until the menu sets IsReadyToUse again.</summary>
    public VezuzResult Spin(float selectedTargetMultiplier)
    {
        IsReadyToUse = false;
        // The distribution gives the index of an entry, and that entry gives the multiplier. The
        // result is thus known before anything moves, and the animation merely plays it.
        float drawn = _board.VezuzData[_distribution.GetValue()].RandomMultiplier;
        return VezuzRules.Judge(drawn, selectedTargetMultiplier);
    }

    public void ShowTarget(float target, long win)
    {
        // Clear the last round's result: it was for another target.
        if (target != _target)
            ClearResult();
        _target = target;
        Chart.ShowTarget(target, win);
    }

    /// <summary>The ball presses the spring down, and the spring launches it.</summary>
    public Task PlayLaunchAsync(CancellationToken token)
    {
        // Also clears the number and _current, so start Climb after this method, not before it.
        ResetRoundVisuals();
        State = VisualState.Launching;
        Ball.SetTrigger("Squeeze");
        Sounds.Play(VezuzSounds.Creak);
        return new Sequence()
            .Append(Tween.Value(0, SqueezeDepth, Ball.SqueezeDuration, Squeeze).Ease(Ease.OutSine))
            .Call(LaunchBall)
            .Append(Tween.Value(SqueezeDepth, 0, ReboundDuration, Squeeze).Ease(Ease.OutSine))
            .For(this).Wait(token);
    }

    /// <summary>Counts up to this multiplier, and the ball rises with the number. Call it together with the launch: it stays at 0 until the spring releases the ball.</summary>
    public Tween Climb(float result, float seconds)
    {
        // Climb fixes the height first and derives the number from it, so that the ball, not the
        // number, slows down evenly.
        float top = Chart.HeightOf(result);
        // Leaves at least half of the time for the flight, even if the configured time is very short.
        float launch = Math.Min(0.5f, Ball.SqueezeDuration / seconds);
        return Number.Evaluate(result, seconds, GetShare);

        // Turns a share of the time into a share of the result. On a chart up to 10x with a result
        // of 10, half way through the flight the ball is at 75% of its height, 321 of 428. That
        // height stands for about 4x, so the share is 0.4. A result of 0 returns early to avoid a
        // division by zero.
        float GetShare(float time)
        {
            // Slows down like a thrown ball.
            float height = top * Ease.OutQuad.At(Math.Max(0, time - launch) / (1 - launch));
            return result <= 0 ? 0 : Math.Min(1, Chart.ValueAt(height) / result);
        }
    }

    public void ShowResult(bool isWin)
    {
        ShowResultColor(isWin);
        Ball.SetTrigger(isWin ? "Win" : "Lose");
        Giraffe.SetTrigger(isWin ? "Win" : "Lose");
        Sounds.Play(isWin ? VezuzSounds.Cheer : VezuzSounds.Sigh);
    }

    /// <summary>Returns the ball to its spring; the result stays visible.</summary>
    public async Task PlayExitAndReturnToIdleAsync(CancellationToken token)
    {
        // Stops OnLateUpdate from setting the positions, which would undo the tweens below.
        State = VisualState.Exiting;
        float reached = Chart.HeightOf(_current);
        float garland = Chart.HeightOf(_target);
        // With a target of 3x on a 10x chart the garland is at about 283. A flight to 2x reaches
        // 228, too close below it, so the number goes down to 175. A win at 300 is lifted to 339.
        float numberHeight = _current >= _target
            ? Math.Max(reached, garland + MinAboveGarland)
            : Math.Min(reached, garland - MinBelowGarland);
        // The ball shrinks to nothing as it leaves, is put back on the spring unseen, and grows
        // again there. ReturnBall must therefore leave the scale alone.
        await new Sequence()
            .Append(_ball.MoveYTo(_ball.Position.Y + BallExitHeight, BallExitDuration).Ease(Ease.InSine))
            .Join(_number.MoveYTo(HeightChart.Foot + numberHeight, BallExitDuration).Ease(Ease.OutSine))
            .Join(_number.ScaleTo(RestingNumberScale, BallExitDuration).Ease(Ease.OutSine))
            .Join(_ball.ScaleTo(0, BallExitDuration).Ease(Ease.InQuad))
            .Interval(ResetDelayAfterExit)
            .Call(ReturnBall)
            .Append(_ball.ScaleTo(1, ReturnDuration).Ease(Ease.OutBack))
            .For(this).Wait(token);
        State = VisualState.Idle;
    }

    public void ResetRoundVisuals()
    {
        // Must come first: a tween or a pending call of an old sequence could otherwise change the
        // visuals after they are reset.
        Tween.Kill(this);
        ClearResult();
        ReturnBall();
        Giraffe.SetTrigger("Idle");
        // A round broken off during the exit may have left the ball at scale 0.
        _ball.Scale = Vector2.One;
        State = VisualState.Idle;
    }

    public override void BreakOff()
    {
        base.BreakOff();
        ResetRoundVisuals();
        // A round that is broken off doesn't get to the menu's own release of the machine, so it
        // is released here.
        IsReadyToUse = true;
    }

    protected override void OnLateUpdate()
    {
        if (State is not (VisualState.Launching or VisualState.InAir))
            return;
        float height = Chart.HeightOf(_current) - _squeeze;
        // The phase counts from the launch, so the sway starts at 0 and the ball doesn't jump when
        // it leaves the spring.
        Vector2 phase = IsInAir ? (float)(Time.Game - _inAirStartTime) * s_swaySpeed : Vector2.Zero;
        _ball.Position = s_rest + new Vector2(0, height) + s_swayAmount * new Vector2(MathF.Sin(phase.X), MathF.Sin(phase.Y));
        // The number follows the height without the sway and keeps its own X, so it stays
        // readable.
        _number.Position = _number.Position with { Y = s_rest.Y + height };
        // The plate stays below the ball, also when the ball is slower.
        Spring.Stretch = Math.Min(Spring.Stretch, height);
    }

    /// <summary>
    /// Leaves the ball, the spring and the garland alone, so that ShowTarget can clear an old
    /// result without moving them.
    /// </summary>
    private void ClearResult()
    {
        Number.PrepareRound();
        _current = 0;
        _number.Scale = Vector2.One;
        Chart.Gauge.Level = 0;
        Chart.Gauge.Color = Gauge.Rising;
    }

    private void ShowResultColor(bool isWin)
    {
        Number.ShowResultColor(isWin);
        Chart.Gauge.Color = isWin ? Gauge.Won : Gauge.Lost;
    }

    private void Squeeze(float depth) => _squeeze = depth;

    private void LaunchBall()
    {
        Spring.Kick(SpringPushHeight, SpringPushDuration);
        Ball.SetTrigger("Fly");
        Sounds.Play(VezuzSounds.Boing);
        State = VisualState.InAir;
        // OnLateUpdate measures the sway from this moment.
        _inAirStartTime = Time.Game;
    }

    private void ReturnBall()
    {
        // Stop the spring before the ball is placed, so that no bounce goes on under a resting
        // ball.
        Spring.Stop();
        _squeeze = 0;
        _ball.Position = s_rest;
        Ball.SetTrigger("Idle");
        Chart.Garland.Mend();
    }

    private void UpdateVisualsByMultiplier(float currentMultiplier)
    {
        // Ticks when the number has grown, not when it is repeated or set back.
        if (currentMultiplier > _current)
            _ticks.Play();
        // OnLateUpdate moves the ball to this value, so number, bar and ball show the same
        // multiplier.
        _current = currentMultiplier;
        Chart.Gauge.Level = Chart.HeightOf(currentMultiplier);
        // IsTorn lets the garland tear once per flight, although updates go on above the target.
        if (currentMultiplier < _target || Chart.Garland.IsTorn)
            return;
        Chart.Garland.Tear();
        // Shows the win's colour at the moment of the tear, before ShowResult is called at the end
        // of the climb.
        ShowResultColor(isWin: true);
    }
}
