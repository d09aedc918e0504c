// The mountain goat, seen from behind. He looks back at the player whenever he isn't running.
using static Orvel.Games.Ladder.Zanthel.Canyon;

namespace Orvel.Games.Ladder.Zanthel;

public sealed class ZanthelCharacter : BaseCharacter
{
    private const float Volume = 0.5f, Turn = 2 * MathF.PI;

    private readonly SceneObject _figure = new("Figure"), _shadow = Part("shadow", 0, -28), _head = Part("head", 0, 185), _tail = Part("tail", 0, 135), _stars = Part("stars", 0, 380);
    private readonly SceneObject _left = Part("leg", -48, 0), _right = Part("leg", 48, 0), _foreLeft = Part("leg", -24, 26, 0.75f), _foreRight = Part("leg", 24, 26, 0.75f), _body = Part("body", 0, 66);
    private readonly Picture _back = Drawing("head"), _calm = Drawing("face"), _blink = Drawing("face-blink"), _glad = Drawing("face-glad"), _dazed = Drawing("face-dazed");
    private readonly SceneObject _gain = Make.Text("", 124, Look.Bright, 800, outline: 8, outlineColor: new(0xFF3A160E));
    private readonly PoseAnimator _animator = new();
    private readonly Burst _dust = new() { Count = 4, Speed = (90, 240), Direction = -90, Spread = 80, Gravity = 0, Life = (0.25f, 0.45f), Size = (16, 36), Colors = [new(0xFFFFE2B0), new(0xFFF8C88A)] };
    private readonly Burst _chips = new() { Count = 30, Speed = (400, 1000), Gravity = -1800, Size = (14, 38), Colors = [new(0xFF8A6470), new(0xFF5A3C50), new(0xFFFFE2B0)] };
    private readonly Burst _sparks = new() { Picture = Picture.Named("sparkle"), Count = 14, Speed = (350, 750), Size = (34, 70), Spin = 200 };

    public enum CharacterState { Idle, Run, JumpLeft, JumpRight, Happy, Lose }

    public static SceneObject Build() => new ZanthelCharacter().Assemble();

    public void SetState(CharacterState state)
    {
        IFeedbackProvider sounds = FeedbackManager.Provider;
        if (state is CharacterState.Idle or CharacterState.Happy or CharacterState.Lose)
            sounds.Stop(ZanthelSounds.Run);
        (string trigger, Engine.Sound.Clip? sound) = state switch
        {
            CharacterState.Run => ("Running", ZanthelSounds.Run),
            CharacterState.JumpLeft => ("JumpLeft", ZanthelSounds.Jump),
            CharacterState.JumpRight => ("JumpRight", ZanthelSounds.Jump),
            CharacterState.Happy => ("Jump", ZanthelSounds.Happy),
            CharacterState.Lose => ("Crashed", ZanthelSounds.Crash),
            _ => ("Idle", null),
        };
        _animator.SetTrigger(trigger);
        if (sound != null)
            sounds.Feed(sound, 1, Volume, loop: state == CharacterState.Run);
    }

    public Tween MoveToLane(int laneIndex, int totalLaneCount, float laneOffset, float duration)
    {
        Tween.Kill(Object);
        return Object.MoveXTo((laneIndex - (totalLaneCount - 1) * 0.5f) * laneOffset, duration).Ease(Ease.OutQuad);
    }

    /// <summary>One glad jump, and he stands again.</summary>
    public void Greet()
    {
        SetState(CharacterState.Happy);
        _animator.Play("Greet");
    }

    /// <summary>What he has reached rises over his horns.</summary>
    public void ShowGain(float multiplier)
    {
        _sparks.Play();
        _gain.Require<Label>().Text = LaneButtonView.Format(multiplier);
        Tween.Kill(_gain);
        (_gain.Position, _gain.Scale, _gain.Alpha) = (new Vector2(0, 400), Vector2.Zero, 1);
        new Sequence()
            .Append(_gain.ScaleTo(1, 0.25f).Ease(Ease.OutBack))
            .Join(_gain.MoveYTo(510, 0.8f).Ease(Ease.OutCubic))
            .Append(_gain.FadeTo(0, 0.2f))
            .For(_gain);
    }

    protected override void OnDeactivated()
    {
        if (ServiceManager.TryGet(out IFeedbackProvider? sounds))
            sounds.Stop(ZanthelSounds.Run);
    }

    private SceneObject Assemble()
    {
        _animator.States.AddRange(
        [
            new("Idle", 3.2f, Idle) { Loops = true },
            new("Running", 0.4f, Run) { Loops = true, Events = [(0.02f, _dust.Play), (0.52f, _dust.Play)] },
            new("JumpLeft", 0.36f, time => Leap(time, 1)) { Next = static () => "Running" },
            new("JumpRight", 0.36f, time => Leap(time, -1)) { Next = static () => "Running" },
            new("Jump", 0.6f, Cheer) { Loops = true, Events = [(0.3f, _sparks.Play)] },
            new("Greet", 0.6f, Cheer) { Next = static () => "Idle" },
            new("Crashed", 1.6f, Crash) { Events = [(0, _chips.Play)] },
        ]);
        _figure.With(_foreLeft, _foreRight, _head, _left, _right, _body, _tail, _stars);
        return new SceneObject("Goat")
            .With(_shadow, new SceneObject("Dust").With(_dust), _figure, new SceneObject("Chips").At(0, 220).With(_chips), new SceneObject("Sparks").At(0, 260).With(_sparks), _gain)
            .With(_animator).With(this);
    }

    private void Idle(float time)
    {
        Pose(time is > 0.6f and < 0.65f ? _blink : _calm, squash: 0.015f * MathF.Sin(2 * Turn * time));
        _head.Rotation = 6 * MathF.Sin(Turn * time);
        _tail.Rotation = time < 0.25f ? 22 * MathF.Sin(12 * Turn * time) : 0;
    }

    private void Run(float time)
    {
        float stride = MathF.Sin(Turn * time);
        Pose(_back, lift: 24 * Math.Abs(stride), lean: 3 * stride, squash: 0.04f * MathF.Cos(2 * Turn * time), stride);
    }

    private void Leap(float time, float side)
    {
        float arc = MathF.Sin(MathF.PI * time);
        Pose(_back, lift: 110 * arc, lean: 20 * side * arc, squash: 0.12f - 0.22f * arc, stride: side * arc);
    }

    private void Cheer(float time)
    {
        float arc = MathF.Sin(MathF.PI * time);
        Pose(_glad, lift: 140 * arc, lean: 8 * MathF.Sin(Turn * time), squash: 0.14f - 0.22f * arc, stride: MathF.Sin(2 * Turn * time));
    }

    // Thrown up, and down on his belly with his legs apart.
    private void Crash(float time)
    {
        float flight = Math.Min(1, 4 * time), arc = MathF.Sin(MathF.PI * flight);
        Pose(_dazed, lift: 150 * arc - 62 * flight, lean: 24 * arc, squash: 0.1f * flight);
        (_left.Rotation, _right.Rotation) = (-75 * flight, 75 * flight);
        (_left.Position, _right.Position) = (new Vector2(-48 - 130 * flight, 62 * flight), new Vector2(48 + 130 * flight, 62 * flight));
        _foreLeft.Position = _foreRight.Position = new Vector2(0, 70);
        _head.Rotation = 12 * MathF.Sin(3 * Turn * time);
        (_stars.Active, _stars.Rotation) = (true, 10 * MathF.Cos(4 * Turn * time));
    }

    private void Pose(Picture head, float lift = 0, float lean = 0, float squash = 0, float stride = 0)
    {
        (_figure.Position, _figure.Rotation, _figure.Scale) = (new Vector2(0, lift), lean, new Vector2(1 + squash, 1 - squash));
        _shadow.Scale = new Vector2(1 - lift / 400);
        _head.Require<Image>().Picture = head;
        // His chin lies over his back when he looks round.
        _head.SiblingIndex = head == _back ? 2 : 5;
        (_head.Rotation, _tail.Rotation, _left.Rotation, _right.Rotation, _stars.Active) = (-4 * stride, 20 * stride, 0, 0, false);
        float left = 46 * Math.Max(0, stride), right = 46 * Math.Max(0, -stride);
        (_left.Position, _right.Position) = (new Vector2(-48, left), new Vector2(48, right));
        (_foreLeft.Position, _foreRight.Position) = (new Vector2(-22, 26 + right), new Vector2(22, 26 + left));
    }
}
