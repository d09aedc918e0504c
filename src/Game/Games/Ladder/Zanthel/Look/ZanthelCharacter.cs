// The player's figure: a mountain goat that runs towards the horizon.
using static Orvel.Games.Ladder.Zanthel.Canyon;

namespace Orvel.Games.Ladder.Zanthel;

/// <summary>
/// Animates the goat with code instead of stored animation clips. SetState picks the running sound
/// and triggers a state of the animator, which calls that state's pose method with the elapsed
/// share of the state, 0 to 1. Each pose method goes through Pose, which shows the front or back
/// GoatView and resets its joints, and then adds its own rotations and offsets. Danger and
/// DangerSide are set from outside and read while running. Build must assemble the object first,
/// because the animator has no states before that.
/// </summary>
public sealed class ZanthelCharacter : BaseCharacter
{
    private const float Volume = 0.5f, Turn = 2 * MathF.PI, Size = 0.9f;

    private readonly SceneObject _figure = new("Figure");
    private readonly SceneObject _shadow = Part("shadow", 0, -28, 1.25f);
    private readonly SceneObject _stars = Part("stars", 0, 590);
    private readonly GoatView _front = new(isBack: false);
    private readonly GoatView _back = new(isBack: true);
    private readonly Picture _calm = Drawing("face");
    private readonly Picture _blink = Drawing("face-blink");
    private readonly Picture _glad = Drawing("face-glad");
    private readonly Picture _dazed = Drawing("face-dazed");
    private readonly Picture _headFromBehind = Drawing("head");
    private readonly Picture _headSideways = Drawing("head-side");
    private readonly SceneObject _gain = Make.Text("", 168, Look.Bright, weight: 800, outline: 11, outlineColor: new(0xFF3A160E));
    private readonly PoseAnimator _animator = new();
    private readonly Burst _dust = new()
    {
        Colors = [new(0xFFFFE2B0), new(0xFFF8C88A)],
        Count = 5,
        Direction = -90,
        Spread = 80,
        Speed = (90, 260),
        Gravity = 0,
        Life = (0.3f, 0.5f),
        Size = (22, 54),
    };

    private readonly Burst _skid = new()
    {
        Colors = [new(0xFFFFE2B0), new(0xFFF0B478)],
        Count = 12,
        Direction = 90,
        Spread = 95,
        Speed = (160, 520),
        Gravity = 0,
        Drag = 3,
        Life = (0.3f, 0.6f),
        Size = (34, 96),
    };

    private readonly Burst _chips = new()
    {
        Colors = [new(0xFF8A4A50), new(0xFF5A2A40), new(0xFFFFE2B0), SKColors.White],
        Count = 34,
        Speed = (400, 1100),
        Gravity = -1800,
        Size = (16, 46),
    };

    private readonly Burst _sparks = new() { Picture = Picture.Named("sparkle"), Count = 16, Speed = (400, 850), Size = (40, 84), Spin = 200 };

    /// <summary>
    /// JumpLeft and JumpRight go back to running by themselves. Happy and Lose settle into the
    /// looping "Glad" and "Dazed" poses until another state is set.
    /// </summary>
    public enum CharacterState { Idle, Run, JumpLeft, JumpRight, Happy, Lose }

    /// <summary>Closeness of the rolling boulders: 0 is far away, 1 is right beside the goat.</summary>
    public float Danger { get; set; }

    /// <summary>The side on which boulders pass: -1 left, 1 right, 0 both.</summary>
    public int DangerSide { get; set; }

    public static SceneObject Build() => new ZanthelCharacter().Assemble();

    public void SetState(CharacterState state)
    {
        // A jump matches neither branch, so a running loop that is already playing goes on through
        // the leap and into the run after it.
        if (state == CharacterState.Run)
            Sounds.Loop(ZanthelSounds.Run, volume: Volume);
        else if (state is CharacterState.Idle or CharacterState.Happy or CharacterState.Lose)
            Sounds.Stop(ZanthelSounds.Run);
        (string trigger, Engine.Sound.Clip? sound) = state switch
        {
            CharacterState.Run => ("Running", null),
            CharacterState.JumpLeft => ("JumpLeft", ZanthelSounds.Jump),
            CharacterState.JumpRight => ("JumpRight", ZanthelSounds.Jump),
            CharacterState.Happy => ("Jump", ZanthelSounds.Happy),
            CharacterState.Lose => ("Crashed", ZanthelSounds.Crash),
            _ => ("Idle", null),
        };
        // The trigger names must match the state names in Assemble. They differ from the enum in
        // places: Happy triggers "Jump" and Lose triggers "Crashed".
        _animator.SetTrigger(trigger);
        if (sound != null)
            Sounds.Play(sound, volume: Volume);
    }

    public Tween MoveToLane(int laneIndex, int totalLaneCount, float laneOffset, float duration)
    {
        // Ends a move still under way, so that two tweens don't pull the goat to different lanes.
        Tween.Kill(Object);
        // Lanes are centred on 0: with three lanes 200 apart the goat goes to -200, 0 or 200, and
        // with two lanes to -100 or 100.
        return Object.MoveXTo((laneIndex - (totalLaneCount - 1) * 0.5f) * laneOffset, duration).Ease(Ease.OutQuad);
    }

    /// <summary>Paints the cheering goat for the game's picture in the list of games.</summary>
    public static void PaintGlad(SKCanvas canvas, float x, float y)
    {
        (string Name, float Right, float Up, float Scale)[] parts =
        [
            ("shadow", 0, -30, 1.3f),
            ("leg", -94, 20, 1), ("leg", 94, 20, 1), ("leg", -52, 0, 1), ("leg", 52, 0, 1),
            ("chest", 0, 92, 1), ("scarf", 0, 246, 0.96f), ("face-glad", 0, 228, 1),
        ];
        // Parts are painted in list order, so later ones cover earlier ones. The canvas's y grows
        // downwards, hence the minus. Chest, scarf and face repeat the heights of the front view
        // in GoatView.Stand, so change both together.
        foreach ((string name, float right, float up, float scale) in parts)
            canvas.DrawStanding(Drawing(name), x + right, y - up, scale);
    }

    /// <summary>Jumps for joy once, then stands still.</summary>
    public void Greet()
    {
        // Setting Happy first stops the running sound and plays the cheer. Playing "Greet"
        // afterwards replaces the "Jump" state, so the goat ends in "Idle" and not in "Glad".
        SetState(CharacterState.Happy);
        _animator.Play("Greet");
    }

    /// <summary>Shows the new multiplier rising above the goat's horns.</summary>
    public void ShowGain(float multiplier)
    {
        _sparks.Play();
        _gain.Require<Label>().Text = LaneButtonView.Format(multiplier);
        // The label is reused, so tweens from an earlier gain must end before its position, scale
        // and alpha are reset. Otherwise an old fade could hide the new number.
        Tween.Kill(_gain);
        _gain.Position = new Vector2(0, 540);
        _gain.Scale = Vector2.Zero;
        _gain.Alpha = 1;
        new Sequence()
            .Append(_gain.ScaleTo(1, 0.25f).Ease(Ease.OutBack))
            .Join(_gain.MoveYTo(640, 0.9f).Ease(Ease.OutCubic))
            .Append(_gain.FadeTo(0, 0.2f))
            .For(_gain);
    }

    /// <summary>
    /// The running sound loops, so it would go on after the goat has disappeared.
    /// </summary>
    protected override void OnDeactivated() => Sounds.Stop(ZanthelSounds.Run);

    private SceneObject Assemble()
    {
        // Durations are in seconds, but event times are shares of the state: a leap's skid at 0.85
        // comes after about 0.31 of its 0.36 seconds. "Dazed" continues Crash from 1 to 2, where
        // the fall is over and just the head, scarf and stars still move.
        _animator.States.AddRange(
        [
            new("Idle", 4.8f, Idle) { Loops = true, Events = [(0.62f, _dust.Play), (0.7f, _dust.Play)] },
            new("Running", 0.4f, Run) { Loops = true, Events = [(0.02f, _dust.Play), (0.52f, _dust.Play)] },
            new("JumpLeft", 0.36f, time => Leap(time, 1)) { Next = static () => "Running", Events = [(0.85f, _skid.Play)] },
            new("JumpRight", 0.36f, time => Leap(time, -1)) { Next = static () => "Running", Events = [(0.85f, _skid.Play)] },
            // Must land within half a second, because the board then freezes behind the result.
            new("Jump", 0.4f, Cheer) { Next = static () => "Glad", Events = [(0, _sparks.Play), (0.96f, _skid.Play)] },
            new("Glad", 1, _ => Pose(_front, _glad)) { Loops = true },
            new("Greet", 0.6f, Cheer) { Next = static () => "Idle", Events = [(0.96f, _skid.Play)] },
            new("Crashed", 1.6f, Crash) { Next = static () => "Dazed", Events = [(0, _chips.Play), (0.25f, _skid.Play)] },
            new("Dazed", 1.6f, time => Crash(1 + time)) { Loops = true },
        ]);
        // Poses lift and lean _figure alone, so the shadow and dust stay on the ground, while
        // MoveToLane shifts the whole goat.
        _figure.With(_back.Object, _front.Object, _stars);
        return new SceneObject("Goat")
            .With(_shadow, new SceneObject("Dust").With(_dust), _figure)
            .With(new SceneObject("Skid").With(_skid))
            .With(new SceneObject("Chips").At(0, 260).With(_chips))
            .With(new SceneObject("Sparks").At(0, 400).With(_sparks))
            .With(_gain)
            .With(_animator)
            .With(this);
    }

    // Breathes, blinks, looks about and scrapes the ground with a hoof.
    private void Idle(float time)
    {
        // Three whole breaths fit into one pass, so the loop restarts without a jump.
        float breath = MathF.Sin(3 * Turn * time);
        // The scrape lasts 0.18 of the pass, which is two full swings of 0.09. It therefore starts
        // and ends with the leg at rest, and both dust events fall within it.
        float scrape = time is > 0.58f and < 0.76f ? MathF.Sin((time - 0.58f) / 0.09f * Turn) : 0;
        bool isBlinking = time is (> 0.2f and < 0.23f) or (> 0.5f and < 0.53f) or (> 0.9f and < 0.93f);
        GoatView front = Pose(_front, isBlinking ? _blink : _calm, squash: 0.012f * breath);
        front.Head.Rotation = 5 * MathF.Sin(Turn * time) - 5 * Math.Abs(scrape);
        // Adding to the position is sound because Pose has just reset it; without that reset the
        // offsets would pile up.
        front.Head.Position += new Vector2(0, 3 * breath);
        front.Fore[0].Rotation = 18 * scrape;
        front.Fore[0].Position += new Vector2(0, 16 * Math.Abs(scrape));
        front.Blow(time * 6, 0.35f);
    }

    private void Run(float time)
    {
        // One pass is two steps, one for each sign of the stride.
        float stride = MathF.Sin(Turn * time);
        // The goat first looks at approaching boulders, then stops and braces itself.
        float fear = Math.Clamp(3 * Danger - 0.3f, 0, 1);
        // Looking starts when Danger passes 0.1, bracing at about 0.67. At 0.5 the goat looks
        // round at full stride; at 0.9 grip is 0.7, leaving 30% of the bounce, lean and stride.
        float grip = Math.Clamp(3 * Danger - 2, 0, 1);
        int side = DangerSide;
        // With boulders on both sides, look left and right alternately.
        if (side == 0)
            side = (int)(Time.Game * 3.5) % 2 == 0 ? -1 : 1;
        GoatView back = Pose(
            _back, fear > 0 ? _headSideways : _headFromBehind,
            lift: 30 * Math.Abs(stride) * (1 - grip),
            lean: 3 * stride * (1 - grip),
            squash: 0.04f * MathF.Cos(2 * Turn * time) + 0.1f * grip,
            stride: stride * (1 - grip));
        // The sideways head is used as drawn for the left and mirrored for the right. This has to
        // follow Pose, which resets the head's scale.
        back.Head.Scale = new Vector2(fear > 0 ? -side : 1, 1);
        // The wind of passing boulders ruffles the goat's wool while it stands firm.
        float ruffle = grip * MathF.Sin(5 * Turn * time);
        back.Body.Scale = new Vector2(1 + 0.05f * ruffle, 1 - 0.04f * ruffle);
        back.Hind[0].Rotation = -16 * grip;
        back.Hind[1].Rotation = 16 * grip;
        back.Blow(time, 0.7f + 0.8f * grip);
    }

    private void Leap(float time, float side)
    {
        // The arc rises from 0 to 1 at half time and falls back to 0, so the leap begins and ends
        // on the ground. Here side is 1 for a left jump and -1 for a right one, the opposite of
        // DangerSide.
        float arc = MathF.Sin(MathF.PI * time);
        // The squash goes from 0.14, wide and low at take-off and landing, to -0.1, slim and tall
        // at the top.
        GoatView back = Pose(
            _back, _headFromBehind, lift: 120 * arc, lean: 22 * side * arc, squash: 0.14f - 0.24f * arc, stride: side * arc);
        back.Hind[0].Rotation = side * 30 * arc - 12 * arc;
        back.Hind[1].Rotation = side * 30 * arc + 12 * arc;
        back.Blow(time, 1.3f);
    }

    private void Cheer(float time)
    {
        float arc = MathF.Sin(MathF.PI * time);
        GoatView front = Pose(_front, _glad, lift: 130 * arc, lean: 9 * MathF.Sin(Turn * time), squash: 0.15f - 0.23f * arc);
        front.Fore[0].Rotation = -34 * arc;
        front.Fore[1].Rotation = 34 * arc;
        front.Hind[0].Rotation = -20 * arc;
        front.Hind[1].Rotation = 20 * arc;
        front.Blow(time, 1.2f);
    }

    // A boulder throws the goat up, and it lands on its belly with its legs apart.
    private void Crash(float time)
    {
        // The flight takes the first quarter, 0.4 seconds of "Crashed", and the skid event fires
        // as it ends.
        float flight = Math.Min(1, 4 * time);
        float arc = MathF.Sin(MathF.PI * flight);
        // Rises from 0 to 1 between times 0.25 and 0.375. The wobble made from it is 0 at both
        // ends and peaks at 0.25 halfway, giving one short squash on impact.
        float landed = Math.Clamp(8 * time - 2, 0, 1);
        float wobble = landed * (1 - landed);
        // The lift ends at -50, below standing height, which puts the belly on the ground.
        GoatView front = Pose(_front, _dazed, lift: 190 * arc - 50 * flight, lean: 30 * arc, squash: 0.1f * flight + 0.5f * wobble);
        for (int i = 0; i < 2; i++)
        {
            float side = 2 * i - 1;
            front.Fore[i].Rotation = 62 * side * flight;
            // At flight 0 this equals the front view's standing position, so the legs spread
            // without a jump.
            front.Fore[i].Position = new Vector2(side * (52 + 26 * flight), 178 - 46 * flight);
            front.Hind[i].Rotation = 80 * side * flight;
            front.Hind[i].Position = new Vector2(side * 94, 198 - 58 * flight);
        }
        front.Head.Rotation = 9 * MathF.Sin(3 * Turn * time);
        front.Blow(time, 0.2f);
        // Must come after Pose, which hides the stars for every state.
        _stars.Active = true;
        _stars.Rotation = 10 * MathF.Cos(4 * Turn * time);
    }

    /// <summary>
    /// Sets the whole figure anew, so nothing carries over from the previous state. Callers must
    /// make their own changes to the returned view afterwards, or Stand would undo them.
    /// </summary>
    private GoatView Pose(GoatView view, Picture head, float lift = 0, float lean = 0, float squash = 0, float stride = 0)
    {
        _front.Object.Active = view == _front;
        _back.Object.Active = view == _back;
        _stars.Active = false;
        _figure.Position = new Vector2(0, lift);
        _figure.Rotation = lean;
        _figure.Scale = Size * new Vector2(1 + squash, 1 - squash);
        // The shadow shrinks as the goat rises: a lift of 120 gives 0.7.
        _shadow.Scale = new Vector2(1 - lift / 400);
        view.Head.Require<Image>().Picture = head;
        view.Stand(stride);
        return view;
    }

    /// <summary>The goat drawn from the front, or from behind, with parts that rotate about their joints.</summary>
    private sealed class GoatView
    {
        private readonly SceneObject _tail;
        private readonly SceneObject _scarf = Part("scarf", 0, 0);
        private readonly SceneObject[] _scarfEnds = [Part("scarf-end", 0, 0), Part("scarf-end", 0, 0)];
        private readonly bool _isBack;

        public GoatView(bool isBack)
        {
            _isBack = isBack;
            Body = Part(isBack ? "body" : "chest", 0, 92);
            Head = Part(isBack ? "head" : "face", 0, 0);
            _tail = Part("tail", 0, 236);
            // The pivot near the top end makes legs swing from the hip and scarf ends from the
            // knot.
            foreach (SceneObject joint in (SceneObject[])[.. Fore, .. Hind, .. _scarfEnds])
                joint.Pivot = new Vector2(0.5f, 0.95f);
            _scarfEnds[1].Scale = new Vector2(-0.9f, 0.9f);
            // Parts are added from far to near: seen from behind, the forelegs and head come
            // first; seen from the front, the hind legs do.
            Object = isBack
                ? new SceneObject("Back").With(Fore).With(Head).With(Hind).With(Body, _tail).With(_scarfEnds).With(_scarf)
                : new SceneObject("Front").With(Hind).With(_scarfEnds).With(Fore).With(Body, _scarf, Head);
            Stand(0);
        }

        public SceneObject Object { get; }
        public SceneObject Body { get; }
        public SceneObject Head { get; }
        public SceneObject[] Fore { get; } = [Part("leg", 0, 0), Part("leg", 0, 0)];
        public SceneObject[] Hind { get; } = [Part("leg", 0, 0), Part("leg", 0, 0)];

        public void Stand(float stride)
        {
            const float Hip = 178;
            for (int i = 0; i < 2; i++)
            {
                float side = 2 * i - 1;
                // Legs lift in diagonal pairs: a stride of 1 raises hind leg 0 and foreleg 1 by
                // 54, and -1 raises the other two. Just the back view uses these lifts.
                float hindLift = 54 * Math.Max(0, i == 0 ? stride : -stride);
                float foreLift = 54 * Math.Max(0, i == 0 ? -stride : stride);
                Fore[i].Position = _isBack ? new Vector2(44 * side, Hip + 26 + foreLift) : new Vector2(52 * side, Hip);
                Fore[i].Rotation = 0;
                Hind[i].Position = _isBack ? new Vector2(76 * side, Hip + hindLift) : new Vector2(94 * side, Hip + 20);
                Hind[i].Rotation = 0;
            }
            Head.Position = new Vector2(0, _isBack ? 268 : 228);
            Head.Rotation = -4 * stride;
            Head.Scale = Vector2.One;
            Body.Scale = Vector2.One;
            _tail.Rotation = 20 * stride;
            _tail.Active = _isBack;
            _scarf.Position = new Vector2(0, _isBack ? 300 : 246);
            _scarf.Scale = new Vector2(_isBack ? 0.74f : 0.96f);
        }

        /// <summary>Moves the ends of the scarf, which flutter more the stronger the wind.</summary>
        public void Blow(float time, float wind)
        {
            for (int i = 0; i < 2; i++)
            {
                // Both ends of the scarf start at the knot and fly to the same side.
                _scarfEnds[i].Position = _isBack ? new Vector2(70, 338) : new Vector2(104, 300);
                // A stronger wind raises both the angle and the swing: end 0 swings 5.25 degrees
                // around 45.4 at wind 0.35, and 22.5 around 96 at 1.5. The 1.7 keeps the two ends
                // out of step.
                _scarfEnds[i].Rotation = 30 + 34 * i + (44 + 16 * i) * wind + 15 * wind * MathF.Sin(Turn * time + 1.7f * i);
            }
        }
    }
}
