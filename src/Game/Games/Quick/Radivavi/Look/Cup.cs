// A cup that looks and moves like all others, so that it can't give the ball away.
using Orvel.Games.Common.Cells;
using Orvel.Play.Popups;
using Orvel.Ui;
using static Orvel.Engine.Animation.Posing;
using static Orvel.Games.Quick.Radivavi.RadivaviArt;

namespace Orvel.Games.Quick.Radivavi;

/// <summary>
/// Several sources drive a cup at once. Move and Vanish tween _height and _presence, OnLateUpdate
/// derives _lean and _size from the movement and the cell, and the current state's Pose combines
/// height, presence and lean on the body. The stand carries shadow, contents and body, so its scale
/// and slide affect them all.
/// </summary>
internal sealed class Cup : Component
{
    /// <summary>
    /// RadivaviGame creates a character for each index below this, so every index needs its own cup
    /// picture.
    /// </summary>
    public const int Skins = 3;
    public const string Sulk = "sulk";

    /// <summary>
    /// Raised is the height of a lifted cup, Width the cell width at which a cup has scale 1, and
    /// Foot the height of the stand above the cell's bottom edge.
    /// </summary>
    private const float Raised = 140, Width = 272, LargestScale = 1.08f, Foot = 40;

    private static readonly Picture s_glow = Art.Light("radivavi-ball-light", [0, 0.45f, 1], 0xFFFFF6C0, 0xB0FFD24A, 0x00FFB020);

    private readonly SceneObject _stand = new("Stand");
    private readonly SceneObject _contents = new("Under");
    private readonly SceneObject _shadow = Part("shadow");
    private readonly SceneObject _face = Part("face-calm");
    private readonly SceneObject _ball = Part("ball");
    private readonly SceneObject _body;
    private readonly Picture _calm = Named("face-calm");
    private readonly Picture _blink = Named("face-blink");
    private readonly Picture _happy = Named("face-happy");
    private readonly Picture _laugh = Named("face-laugh");
    private readonly Picture _sulk = Named("face-sulk");
    private readonly Picture _dizzy = Named("face-dizzy");
    private readonly Button _button = new();
    private readonly PoseAnimator _poses;
    /// <summary>
    /// A _size of 0 marks a cup that has not been laid out yet; see OnLateUpdate.
    /// </summary>
    private float _height, _presence = 1, _size, _lean, _lastX;

    private Cup(int skin)
    {
        _body = Part($"cup-{skin}").With(_face);
        // The pivot is near the foot, so the cup tilts and stretches from the table instead of
        // around its middle.
        _body.Pivot = new Vector2(0.5f, 0.12f);
        // The idle hop grows with the height: a raised cup gets a factor of 0.04 * 140 = 5.6,
        // while a lowered one gets 0 and doesn't hop.
        _poses = new PoseAnimator
        {
            States =
            [
                new(ThimbleCellAnimator.Idle, 4, t => Pose(IdleFace(t), hop: 0.04f * _height * Wave(2 * t))) { Loops = true },
                new(ThimbleCellAnimator.Happy, 0.9f, t => Pose(_happy, 9 * Wave(t), 30 * Math.Abs(Wave(t)), 0.1f * Math.Abs(Wave(t)) - 0.05f)) { Loops = true },
                new(ThimbleCellAnimator.Laugh, 0.84f, t => Pose(_laugh, 8 + 5 * Wave(t), 16 * Math.Abs(Wave(3 * t)), 0.12f * Math.Abs(Wave(3 * t)) - 0.07f))
                {
                    Loops = true,
                },
                new(Sulk, 0.3f, t => Pose(_sulk, -7 * t, -16 * t, -0.06f * t)),
            ],
        };
    }

    /// <summary>
    /// The templates are functions because each cup needs its own object and state.
    /// </summary>
    public static BaseCharacterData Character(int skin) => new(skin)
    {
        Template = () => new Cup(skin).Build(),
        FinishTemplate = () => BuildForResult(skin),
        SkinProgressIcon = Picture.From(260, 280, (canvas, width, height) =>
        {
            // The icon is laid out in units of 260 by 280 and scaled to the requested size, so 130
            // by 140 gives a scale of 0.5.
            canvas.Scale(width / 260, height / 280);
            Paint(canvas, skin, "happy", 130, 280, 1);
        }, $"radivavi-skin-{skin}"),
    };

    /// <summary>
    /// Works only for a cell whose character was built from the template above, because only that
    /// object holds a Cup.
    /// </summary>
    public static Cup Of(Cell cell) => cell.Character.Object.Require<Cup>();

    /// <summary>A cup that always shows the same face, for popups.</summary>
    public static SceneObject Portrait(int skin, string face, float scale) => Part($"cup-{skin}", scale).With(Part("face-" + face, scale));

    /// <summary>
    /// Cup and face share one position and scale, so the face pictures must be aligned with the cup
    /// pictures.
    /// </summary>
    public static void Paint(SKCanvas canvas, int skin, string face, float x, float y, float scale)
    {
        canvas.DrawStanding(Named($"cup-{skin}"), x, y, scale);
        canvas.DrawStanding(Named("face-" + face), x, y, scale);
    }

    /// <summary>
    /// Takes Sulk or a state name of ThimbleCellAnimator that the constructor defines.
    /// </summary>
    public void SetMood(string mood) => _poses.Play(mood);

    /// <summary>Lifts the cup and shrinks it to nothing.</summary>
    public Tween Vanish(float rise, float seconds) => new Sequence()
        .Append(Tween.Value(0f, rise, seconds, height => _height = height).Ease(Ease.OutCubic))
        .Join(Tween.Value(1f, 0f, seconds, presence => _presence = presence).Ease(Ease.InBack))
        .For(this);

    /// <summary>Slides the cup to its new place in the row.</summary>
    /// <param name="offset">Start of the slide, relative to the new place.</param>
    public void SlideIn(float offset)
    {
        // Only the stand moves, not the cell. OnLateUpdate includes the stand's position, so the
        // cup leans during this slide as well.
        _stand.Position = new Vector2(offset, Foot);
        _stand.MoveXTo(0, 0.3f).Ease(Ease.OutBack);
    }

    /// <summary>
    /// Clears what an interrupted animation leaves behind, so the cup can be shown again. Vanish
    /// ends with a presence of 0, which would keep it invisible. The slide is completed, so that
    /// the stand ends at its place and not halfway.
    /// </summary>
    protected override void OnDeactivated()
    {
        Tween.Kill(this);
        Tween.Kill(_stand, complete: true);
        _presence = 1;
        _size = 0;
        _lean = 0;
    }

    // Leans the cup while it moves, and fits its size to the space in the row.
    protected override void OnLateUpdate()
    {
        float x = Object.FindAbove<Cell>()!.Object.LocalPosition.X + _stand.Position.X;
        // A cell 136 wide gives 0.5, while one 340 wide would give 1.25 and is held at 1.08.
        float fittingSize = Math.Min(LargestScale, Object.Width / Width);
        float smoothing = SmoothingFactor(25);
        bool isNew = _size == 0;
        // The speed in units per second, divided by 160, is the lean: 800 gives 5, and from 1440
        // on it stays at 9. A new cup has no valid _lastX, and a paused frame would divide by
        // zero, so both aim at 0.
        float targetLean = isNew || Time.Delta <= 0 ? 0 : Math.Clamp((x - _lastX) / Time.Delta / 160, -9, 9);
        _lean += (targetLean - _lean) * smoothing;
        _lean = Math.Abs(_lean) < 0.05f ? 0 : _lean;
        _lastX = x;
        // A new cup takes its size at once instead of growing from 0. Later changes glide, and the
        // last 0.002 is skipped so that they end exactly.
        _size = isNew || Math.Abs(fittingSize - _size) < 0.002f ? fittingSize : _size + (fittingSize - _size) * smoothing;
        _stand.Scale = new Vector2(_size);
        // Hides ball and glow while the cup is nearly down, so that they can't show around its
        // edge.
        _contents.Alpha = _height > 6 ? 1 : 0;
        // The shadow fades to 0.6 at full height and goes away with the cup. The clamp is needed
        // because the Back eases overshoot, which takes the presence above 1 for a while.
        _shadow.Alpha = Math.Clamp(_presence * (1 - 0.4f * _height / Raised), 0, 1);
    }

    /// <summary>
    /// Builds both outcomes at once, since the result is not known here; ResultFace shows the one
    /// that fits.
    /// </summary>
    private static SceneObject BuildForResult(int skin)
    {
        SceneObject glad = new SceneObject("Glad").With(
            Portrait(skin, "happy", 1.15f).At(-50, 20).Swinging(new(0.5f, 0.5f), 5, 0.5f),
            Part("ball", 1.2f).At(150, -60));
        SceneObject laughing = Portrait(skin, "laugh", 1.15f).At(0, 20).Swinging(new(0.5f, 0.5f), 6, 0.25f);
        return new SceneObject("Cup") { Size = new Vector2(440, 290) }.With(glad, laughing).With(new ResultFace(glad, laughing));
    }

    private SceneObject Build()
    {
        SceneObject glow = Make.Drawing(s_glow, 3.6f).At(0, 50);
        glow.Active = false;
        // Preview and Revealed lift the cup and Hidden lowers it. The glow starts inactive and is
        // tied to the Gem result.
        var animator = new ThimbleCellAnimator
        {
            Animator = _poses,
            StateBy = new() { { Cell.Result.Gem, glow } },
            Animations =
            [
                new(new Move(this, Raised), Cell.State.Preview),
                new(new Move(this, 0) { Duration = 0.22f, Ease = Ease.InBack }, Cell.State.Hidden),
                new(new Move(this, Raised) { Duration = 0.3f, Ease = Ease.OutBack }, Cell.State.Revealed),
            ],
        };
        // The body comes last, so that it covers the ball when the cup is down.
        _stand.Pin(0.5f, 0, 0, Foot).With(_shadow, _contents.With(glow, _ball.At(0, 44)), _body);
        // Take taps on the cup's rectangular cell instead of its pictures, which overlap the neighbouring cups.
        _stand.BlocksInput = false;
        var root = new SceneObject("Cup") { CatchesInput = true };
        foreach (AnimationByState animation in animator.Animations)
            root.Add(animation.Animation);
        // The ball is also the GemIcon, whose position StallEffects uses to place dust, glitter
        // and words.
        return root.Stretch().With(_stand).With(this).With(_poses).With(_button).With(animator).With(new CellGameCharacter
        {
            Button = _button,
            Animator = animator,
            GemIcon = _ball,
            PositiveResultSound = RadivaviSounds.Found,
            NegativeResultSound = RadivaviSounds.Laugh,
            HiddenSound = RadivaviSounds.Down,
        });
    }

    private Picture IdleFace(float t)
    {
        // A lean above 2, a steady speed of more than 320 units per second, makes the cup dizzy.
        if (Math.Abs(_lean) > 2)
            return _dizzy;
        return t is > 0.7f and < 0.73f ? _blink : _calm;
    }

    /// <summary>
    /// Runs from the animator's states and is the only place that writes the body's position,
    /// rotation and scale. Change the fields it reads instead of the body, or the next pose
    /// overwrites the change.
    /// </summary>
    private void Pose(Picture face, float tilt = 0, float hop = 0, float stretch = 0)
    {
        // A pressed cup is squashed on top of its current pose.
        stretch -= _button.IsPressed ? 0.07f : 0;
        _face.Require<Image>().Picture = face;
        _body.Position = new Vector2(0, _height + hop);
        _body.Rotation = tilt + _lean;
        // Width shrinks as height grows: a stretch of 0.1 gives 0.94 by 1.1, and a press alone,
        // -0.07, gives 1.042 by 0.93.
        _body.Scale = _presence * new Vector2(1 - 0.6f * stretch, 1 + stretch);
    }

    /// <summary>Raises or lowers the cup, immediately if the duration is 0.</summary>
    private sealed class Move(Cup cup, float height) : BaseAnimation
    {
        protected override Sequence CreateSequence()
        {
            // Stops an earlier Move or Vanish, which would otherwise write _height at the same
            // time. The new move starts from the height reached so far, so an interrupted cup
            // doesn't jump.
            Tween.Kill(cup);
            // Sets the height now instead of waiting for the tween's first update. The tween below
            // then runs from that height to itself.
            if (Duration == 0)
                cup._height = height;
            return Single(Tween.Value(cup._height, height, Duration, now => cup._height = now)).For(cup);
        }
    }

    private sealed class ResultFace(SceneObject glad, SceneObject laughing) : Component
    {
        /// <summary>
        /// Needs a ResultMenu above it. Checked every frame, so the faces follow a result that is
        /// set after building; anything but a win shows the laughing cup.
        /// </summary>
        protected override void OnLateUpdate()
        {
            bool isWin = Object.FindAbove<ResultMenu>()!.ResultState.State == ResultType.Win;
            glad.Active = isWin;
            laughing.Active = !isWin;
        }
    }
}
