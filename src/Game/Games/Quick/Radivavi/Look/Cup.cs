// A cup with a face, and the ball that may lie under it. All cups of a row look and move alike, so none can be told from another.
using Orvel.Games.Common.Cells;
using Orvel.Play.Popups;
using Orvel.Ui;
using static Orvel.Engine.Animation.Posing;
using static Orvel.Games.Quick.Radivavi.RadivaviArt;

namespace Orvel.Games.Quick.Radivavi;

internal sealed class Cup : Component
{
    public const int Skins = 3;
    public const string Sulk = "sulk";

    private const float Raised = 140, Width = 272, LargestScale = 1.08f, Foot = 40;

    private static readonly Picture s_glow = Art.Light("radivavi-ball-light", [0, 0.45f, 1], 0xFFFFF6C0, 0xB0FFD24A, 0x00FFB020);

    private readonly SceneObject _stand = new("Stand");
    private readonly SceneObject _under = new("Under");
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
    private float _height, _presence = 1, _size, _lean, _lastX;

    private Cup(int skin)
    {
        _body = Part($"cup-{skin}").With(_face);
        _body.Pivot = new Vector2(0.5f, 0.12f);
        _poses = new PoseAnimator
        {
            States =
            [
                new(ThimbleCellAnimator.Idle, 4, t => Pose(Math.Abs(_lean) > 2 ? _dizzy : t is > 0.7f and < 0.73f ? _blink : _calm, hop: 0.04f * _height * Wave(2 * t))) { Loops = true },
                new(ThimbleCellAnimator.Happy, 0.9f, t => Pose(_happy, 9 * Wave(t), 30 * Math.Abs(Wave(t)), 0.1f * Math.Abs(Wave(t)) - 0.05f)) { Loops = true },
                new(ThimbleCellAnimator.Laugh, 0.84f, t => Pose(_laugh, 8 + 5 * Wave(t), 16 * Math.Abs(Wave(3 * t)), 0.12f * Math.Abs(Wave(3 * t)) - 0.07f)) { Loops = true },
                new(Sulk, 0.3f, t => Pose(_sulk, -7 * t, -16 * t, -0.06f * t)),
            ],
        };
    }

    public static BaseCharacterData Character(int skin) => new(skin)
    {
        Template = () => new Cup(skin).Build(),
        FinishTemplate = () => BuildForResult(skin),
        SkinProgressIcon = Picture.From(260, 280, (canvas, width, height) =>
        {
            canvas.Scale(width / 260, height / 280);
            Paint(canvas, skin, "happy", 130, 280, 1);
        }, $"radivavi-skin-{skin}"),
    };

    public static Cup Of(Cell cell) => cell.Character.Object.Require<Cup>();

    /// <summary>One that keeps its face, for a popup.</summary>
    public static SceneObject Portrait(int skin, string face, float scale) => Part($"cup-{skin}", scale).With(Part("face-" + face, scale));

    public static void Paint(SKCanvas canvas, int skin, string face, float x, float y, float scale)
    {
        canvas.Stand(Named($"cup-{skin}"), x, y, scale);
        canvas.Stand(Named("face-" + face), x, y, scale);
    }

    public void Feel(string mood) => _poses.Play(mood);

    /// <summary>It rises from an empty place and shrinks to nothing.</summary>
    public Tween Vanish(float rise, float seconds) => new Sequence()
        .Append(Tween.Value(0f, rise, seconds, height => _height = height).Ease(Ease.OutCubic))
        .Join(Tween.Value(1f, 0f, seconds, presence => _presence = presence).Ease(Ease.InBack))
        .For(this);

    /// <summary>Its place has moved, and it follows from so far to the right.</summary>
    public void SlideIn(float from)
    {
        _stand.Position = new Vector2(from, Foot);
        _stand.MoveXTo(0, 0.3f).Ease(Ease.OutBack);
    }

    protected override void OnDeactivated()
    {
        Tween.Kill(this);
        Tween.Kill(_stand, complete: true);
        _presence = 1;
        _size = 0;
        _lean = 0;
    }

    // Its top lags behind its foot, and it grows into the room that the row gives it.
    protected override void OnLateUpdate()
    {
        float x = Object.FindAbove<Cell>()!.Object.LocalPosition.X + _stand.Position.X;
        float fitting = Math.Min(LargestScale, Object.Width / Width);
        float follow = SmoothingFactor(25);
        bool isNew = _size == 0;
        _lean += ((isNew || Time.Delta <= 0 ? 0 : Math.Clamp((x - _lastX) / Time.Delta / 160, -9, 9)) - _lean) * follow;
        _lean = Math.Abs(_lean) < 0.05f ? 0 : _lean;
        (_lastX, _size) = (x, isNew || Math.Abs(fitting - _size) < 0.002f ? fitting : _size + (fitting - _size) * follow);
        _stand.Scale = new Vector2(_size);
        _under.Alpha = _height > 6 ? 1 : 0;
        _shadow.Alpha = Math.Clamp(_presence * (1 - 0.4f * _height / Raised), 0, 1);
    }

    private static SceneObject BuildForResult(int skin)
    {
        SceneObject glad = new SceneObject("Glad").With(Portrait(skin, "happy", 1.15f).At(-50, 20).Swinging(new(0.5f, 0.5f), 5, 0.5f), Part("ball", 1.2f).At(150, -60));
        SceneObject laughing = Portrait(skin, "laugh", 1.15f).At(0, 20).Swinging(new(0.5f, 0.5f), 6, 0.25f);
        return new SceneObject("Cup") { Size = new Vector2(440, 290) }.With(glad, laughing).With(new ResultFace(glad, laughing));
    }

    private SceneObject Build()
    {
        SceneObject glow = Make.Drawing(s_glow, 3.6f).At(0, 50);
        glow.Active = false;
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
        _stand.Pin(0.5f, 0, 0, Foot).With(_shadow, _under.With(glow, _ball.At(0, 44)), _body);
        // Only the cup's own place takes a tap: its light and shadow reach into its neighbours'.
        _stand.BlocksInput = false;
        var root = new SceneObject("Cup") { CatchesInput = true };
        foreach (AnimationByState animation in animator.Animations)
            root.Add(animation.Animation);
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

    private void Pose(Picture face, float tilt = 0, float hop = 0, float stretch = 0)
    {
        stretch -= _button.IsPressed ? 0.07f : 0;
        _face.Require<Image>().Picture = face;
        _body.Position = new Vector2(0, _height + hop);
        _body.Rotation = tilt + _lean;
        _body.Scale = _presence * new Vector2(1 - 0.6f * stretch, 1 + stretch);
    }

    /// <summary>Up or down. Without a duration the cup is there at once: a new row stands as the last one was left.</summary>
    private sealed class Move(Cup cup, float height) : BaseAnimation
    {
        protected override Sequence CreateSequence()
        {
            Tween.Kill(cup);
            if (Duration == 0)
                cup._height = height;
            return Single(Tween.Value(cup._height, height, Duration, now => cup._height = now)).For(cup);
        }
    }

    private sealed class ResultFace(SceneObject glad, SceneObject laughing) : Component
    {
        protected override void OnLateUpdate() => laughing.Active = !(glad.Active = Object.FindAbove<ResultMenu>()!.ResultState.State == ResultType.Win);
    }
}
