// The balloon and the ewe that pumps it up, with poses for each state.
using Orvel.Ui.Widgets;
using static Orvel.Engine.Animation.Posing;
using static Orvel.Games.Nerve.BalloonCrash.BalloonArt;

namespace Orvel.Games.Nerve.BalloonCrash;

/// <summary>The object's origin is the bottom of the basket.</summary>
public sealed class BalloonCrashCharacter : CrashCharacter
{
    /// <summary>
    /// Height of the balloon's lower end above the bottom of the basket. The balloon is scaled from
    /// this point.
    /// </summary>
    private const float KnotY = 272;
    private const float GondolaScale = 0.95f;

    // Fill levels at which the balloon's face changes, 0 to 1.
    private const float WorriedFrom = 0.18f;
    /// <summary>
    /// Above this level the ewe also looks busy during the whole stroke, not just the middle of it.
    /// </summary>
    private const float StrainedFrom = 0.4f;

    private static readonly Picture s_calm = Art("face-calm");
    private static readonly Picture s_blink = Art("face-blink");
    private static readonly Picture s_puffed = Art("face-puffed");
    private static readonly Picture s_worried = Art("face-worried");
    private static readonly Picture s_strained = Art("face-strained");
    private static readonly Picture s_glad = Art("face-glad");

    private static readonly Picture s_eweCalm = Art("ewe-calm");
    private static readonly Picture s_eweBusy = Art("ewe-busy");
    private static readonly Picture s_eweShocked = Art("ewe-shocked");
    private static readonly Picture s_eweGlad = Art("ewe-glad");

    private readonly SceneObject _balloon = new("Balloon"), _gondola = new("Gondola"), _ewe = new("Ewe");
    private readonly SceneObject _strain = Part("strain"), _plunger = Part("plunger"), _arm = Part("ewe-arm"), _flash = Part("pop", 0.86f);
    /// <summary>
    /// The stump's colour also serves as the record of the balloon's current colour, which the
    /// shreds take when it pops.
    /// </summary>
    private readonly Image _face, _head, _stump;
    private readonly BalloonInflateImage _inflateVisual;

    private readonly Burst _shreds = new()
    {
        Picture = Art("shred"), Count = 12, Size = (100, 190), Area = new(130, 110),
        Speed = (1400, 2300), Drag = 3.8f, Gravity = -900, Spin = 420, Life = (1, 1.4f),
    };

    private readonly Burst _crumbs = new()
    {
        Picture = Art("curl"), Count = 20, Size = (30, 64), Area = new(90, 90),
        Speed = (700, 2100), Drag = 2.6f, Spin = -700, Life = (0.6f, 1.1f),
    };

    private readonly Burst _sweat = new()
    {
        Picture = Art("drop"), Colors = [], Count = 2, Size = (20, 32),
        Speed = (320, 520), Spread = 22, Gravity = -1300, Life = (0.5f, 0.7f),
    };

    private readonly Burst _sparks = new()
    {
        Count = 30, Size = (16, 38), Area = new(90, 90),
        Speed = (600, 1300), Drag = 2.5f, Gravity = -400, Life = (0.5f, 0.9f),
    };

    /// <summary>
    /// Level from the last SetInflation. Deflate reads it as its starting point and must leave it
    /// unchanged.
    /// </summary>
    private float _inflation;
    /// <summary>
    /// Picks the side of the sweat and makes every third stroke creak. Strokes below the worried
    /// level aren't counted.
    /// </summary>
    private int _strokes;

    private BalloonCrashCharacter(int pattern)
    {
        SceneObject rubber = Part("rubber").Out(out Image skin).With(Part($"gloss-{pattern}"), _strain, Part("face-calm").Out(out _face).At(0, FaceY));
        _inflateVisual = new BalloonInflateImage(skin) { MaxScale = new(1, 1.04f) };
        // Pivot at the bottom, so the rubber swells upwards and stays on its knot.
        rubber.Pivot = new Vector2(0.5f, 0);
        _arm.Pivot = new Vector2(0.15f, 0.5f);
        _balloon.With(rubber.With(_inflateVisual).At(0, -14));
        _gondola.With(
            _plunger,
            Part("rigging").At(0, 196),
            Part("stump").Out(out _stump).At(0, 338),
            _ewe.With(Part("ewe-body").At(0, 130), _arm.At(38, 140), Part("ewe-calm").Out(out _head).At(-14, 200)),
            Part("basket").At(0, 60));
    }

    /// <summary>
    /// Follows the balloon's height: 455.6 when it is empty and at rest, 497 when it is full.
    /// </summary>
    private Vector2 BalloonCenter => new(0, KnotY + 180 * _balloon.Scale.Y);

    /// <summary>
    /// The poses receive the progress of their state, from 0 to 1. Prime, Win and Explode take
    /// their lengths from the machine's constants, so pose and round stay in step when those
    /// change. Prime and Fly share one pose and differ in when the stroke sounds.
    /// </summary>
    public static SceneObject Build(int pattern)
    {
        var character = new BalloonCrashCharacter(pattern) { FlySound = BalloonCrashSounds.Stretch, ExplosionSound = BalloonCrashSounds.Pop };
        character.Animator.States.AddRange(
        [
            new("Idle", 4, character.Wait) { Loops = true },
            new("Arrive", 0.5f, character.Arrive) { Next = static () => "Idle" },
            new("Prime", BalloonCrashMachine.PrimeSeconds, character.Pump) { Events = [(0.1f, character.Stroke)] },
            new("Fly", 0.7f, character.Pump) { Loops = true, Events = [(0.45f, character.Stroke)] },
            new("Win", BalloonCrashMachine.HaulSeconds, character.Deflate),
            new("Explode", BalloonCrashMachine.PopCompletionDelay, character.Fall),
        ]);
        return new SceneObject("Character").With(character).With(character.Animator).With(
            new SceneObject("Sparks").With(character._sparks),
            character._gondola,
            character._balloon.At(0, KnotY),
            new SceneObject("Shreds").With(character._crumbs).With(character._shreds).With(character._sweat),
            character._flash);
    }

    public void Prime() => Animator.Play("Prime");

    /// <summary>
    /// Also speeds up the animator, from 1 for an empty balloon to 2.4 for a full one. A pump cycle
    /// of 0.7 seconds then takes about 0.29.
    /// </summary>
    public void SetInflation(float inflation)
    {
        _inflateVisual.SetInflation(_inflation = inflation);
        Animator.Speed = 1 + 1.4f * inflation;
    }

    /// <summary>Empties the balloon for the next flight, or replaces it if it has popped.</summary>
    public void ResetVisual()
    {
        // Has to be read before SetState replaces the state.
        bool hasPopped = State == CrashCharacterState.Explode;
        SetInflation(0);
        SetState(CrashCharacterState.Idle);
        if (hasPopped)
            Animator.Play("Arrive");
    }

    public override void SetState(CrashCharacterState state)
    {
        // Undoes the speed that SetInflation set, or the win and the fall would run too fast after
        // a high flight.
        Animator.Speed = 1;
        if (state == CrashCharacterState.Explode)
        {
            // Colours are read at the moment of the pop, because the balloon's colour can change
            // during the flight.
            _shreds.Colors = _crumbs.Colors = [_stump.Color, _stump.Color.Mix(SKColors.White, 0.25f)];
            _flash.Position = BalloonCenter;
            _shreds.Play(BalloonCenter);
            _crumbs.Play(BalloonCenter);
        }
        else if (state == CrashCharacterState.Win)
        {
            _sparks.Play(BalloonCenter);
        }
        base.SetState(state);
    }

    public void SetCharacterColor(Color color) => _inflateVisual.SetColor(_stump.Color = color);

    /// <param name="fill">How full the balloon is, 0 to 1.</param>
    /// <param name="squash">Negative makes the balloon taller.</param>
    private void PoseBalloon(Picture face, float fill, float squash, float degrees)
    {
        // Swells most at first, because most flights are short.
        float swell = MathF.Pow(fill, 0.6f);
        // Squash adds to the width what it takes from the height. Without it, an empty balloon is
        // 1.1 by 1.02, one filled to 0.1 is about 1.23 wide, and a full one is 1.6 by 1.25.
        _balloon.Scale = new Vector2(1.1f + 0.5f * swell + squash, 1.02f + 0.23f * swell - squash);
        // Fall hides the balloon and shows the stump and the flash, so each balloon pose has to
        // set all of them back.
        _balloon.Alpha = 1;
        _balloon.Rotation = degrees;
        _face.Picture = face;
        // The strain marks appear between 0.26 and 0.38, just before the strained face.
        _strain.Alpha = Math.Clamp((fill - 0.26f) / 0.12f, 0, 1);
        _stump.Object.Alpha = 0;
        _flash.Alpha = 0;
    }

    /// <param name="push">Position of the pump's handle: 0 is up, 1 is down.</param>
    private void PoseEwe(Picture head, float push, float hop = 0)
    {
        // Clears what Fall did to the basket. Poses that want their own arm angle or basket
        // position must set it after this call.
        _gondola.Position = Vector2.Zero;
        _gondola.Rotation = 0;
        _gondola.Alpha = 1;
        _gondola.Scale = new Vector2(GondolaScale);
        _head.Picture = head;
        _head.Object.Rotation = 4 - 12 * push;
        _ewe.Position = new Vector2(-32 + 2 * push, hop - 14 * push);
        _plunger.Position = new Vector2(76, 160 - 34 * push);
        _arm.Rotation = 42 - 15 * push;
    }

    private void Wait(float t)
    {
        // The blink lasts 0.04 of the four-second cycle, or 0.16 seconds.
        PoseBalloon(t is > 0.7f and < 0.74f ? s_blink : s_calm, 0, 0.012f * Wave(t, 2), 3.5f * Wave(t, 1));
        PoseEwe(t is > 0.3f and < 0.4f ? s_eweGlad : s_eweCalm, 0.1f + 0.1f * Wave(t, 2));
    }

    private void Arrive(float t)
    {
        // Starts from the first frame of Wait, so the change to Idle shows no jump.
        Wait(0);
        // The factor grows from 0 to 1 and overshoots on the way: at t = 0.4 it is about 1.34.
        _balloon.Scale *= 1 - MathF.Pow(1 - t, 2) * MathF.Cos(7 * t);
        _gondola.Alpha = Math.Min(1, 4 * t);
    }

    private void Pump(float t)
    {
        // Sway and trembling run on the game's clock. With t they would speed up along with the
        // pump.
        float seconds = (float)(Time.Game % 60);
        // The square keeps the trembling faint at first: half full gives a quarter of it.
        float tremble = _inflation * _inflation * Wave(seconds, 13);
        Picture face = _inflation switch
        {
            > StrainedFrom => s_strained,
            > WorriedFrom => s_worried,
            _ => s_puffed,
        };
        float degrees = 2.5f * Wave(seconds, 0.25f) + 1.6f * _inflation * Wave(seconds, 9);
        PoseBalloon(face, _inflation, -0.022f * Wave(t, 1) + 0.018f * tremble, degrees);
        // The handle is up at t = 0 and 1, and fully down at 0.5.
        PoseEwe(t is > 0.2f and < 0.7f || _inflation > StrainedFrom ? s_eweBusy : s_eweCalm, 0.5f - 0.5f * MathF.Cos(t * MathF.Tau));
    }

    /// <summary>
    /// Called by the animator once in each pump cycle. Sound and sweat are left out while the
    /// player is away.
    /// </summary>
    private void Stroke()
    {
        if (IsPlayerAway)
            return;
        Sounds.Play(BalloonCrashSounds.Pump, 1 + 0.5f * _inflation);
        if (_inflation <= WorriedFrom)
            return;
        // Alternates between 1 and -1, so the drops fly off at 40 degrees on the right, then at
        // 140 on the left.
        int side = ++_strokes % 2 * 2 - 1;
        _sweat.Direction = 90 - 50 * side;
        _sweat.Play(BalloonCenter + new Vector2(130 * side * _balloon.Scale.X, 110));
        if (_strokes % 3 == 0)
            Sounds.Play(BalloonCrashSounds.Creak, 0.8f + 0.7f * _inflation);
    }

    // After a win, the balloon loses its air while ropes pull it down to the ground.
    private void Deflate(float t)
    {
        // A smooth curve that starts and ends slowly; half of the air is left at t = 0.5.
        float remainingAir = _inflation * (1 - t * t * (3 - 2 * t));
        // Goes straight to the image, because SetInflation would overwrite the starting level and
        // change the animator's speed during the pose.
        _inflateVisual.SetInflation(remainingAir);
        PoseBalloon(s_glad, remainingAir, 0.13f * (1 - t) * (1 - t) * Wave(t, 3), 5 * (1 - t) * Wave(t, 1.5f));
        PoseEwe(s_eweGlad, 0, 24 * MathF.Abs(Wave(t, 1.5f)));
        _arm.Rotation = 42 + 28 * Wave(t, 3);
    }

    // After the balloon has popped, the basket hangs in mid-air for a moment, then falls.
    private void Fall(float t)
    {
        // Stays 0 until t = 0.45, then rises to 1. Its square makes the basket fall faster and
        // faster: 130 units at t = 0.725, 520 at the end.
        float drop = Math.Max(0, t - 0.45f) / 0.55f;
        PoseEwe(s_eweShocked, 0, 34 * Math.Min(1, 9 * t) + 50 * drop);
        _arm.Rotation = 50 + 30 * Wave(t, 6);
        _gondola.Position = new Vector2(0, -520 * drop * drop);
        _gondola.Rotation = 3 * Wave(t, 3) - 14 * drop;
        // Fades out over the last sixth of the fall.
        _gondola.Alpha = Math.Min(1, 6 * (1 - t));
        _balloon.Alpha = 0;
        _stump.Object.Alpha = 1;
        _stump.Object.Rotation = 10 * Wave(t, 5);
        // The flash starts at 0.6 of its size and wobbles towards full size. From t = 0.48 it
        // shrinks to a tenth, and at 0.6 it is hidden.
        float flashScale = Math.Clamp((0.6f - t) / 0.12f, 0.1f, 1) * (1 - 0.4f * MathF.Exp(-16 * t) * MathF.Cos(26 * t));
        _flash.Alpha = t < 0.6f ? 1 : 0;
        _flash.Scale = new Vector2(flashScale);
    }
}
