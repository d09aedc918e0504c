// A rider made of animated parts: stands and fidgets, gallops, or is frozen for the photo finish.
using static Orvel.Engine.Animation.Posing;

namespace Orvel.Games.Table.HorseRace;

/// <summary>
/// Draws a horse from separate tail, body, head and jockey images that turn about their joints. The
/// animator calls Stand or Gallop with the progress of its loop, and these set pictures, angles and
/// particles afresh from that progress and the horse's number. Only the effort carries over between
/// calls: Stand resets it, and Gallop raises it to blend into the full movement. SetColor must
/// choose the horse before the poses show the right one.
/// </summary>
public sealed class RiggedRider : Rider
{
    private const int Puffs = 5, Clods = 6;

    private static readonly Picture s_shadow =
        Brush.Picture("shadow", new SKRect(-120, -16, 120, 16), static brush => brush.Oval(0, 0, 120, 15, new(0x52123A10)));
    private static readonly Picture s_dust = Brush.Picture("dust", new SKRect(-32, -32, 32, 32), static brush =>
    {
        brush.Fill("M-28 8C-32-6-20-16-12-14C-8-28 14-28 16-14C28-14 32 4 24 14C14 26-20 26-28 8Z", new(0xFFDCC38E));
        brush.Fill("M-24 2C-26-8-16-14-9-11C-6-24 12-23 13-11C22-11 26 0 20 6C8 14-18 14-24 2Z", new(0xFFFFF3CF));
    });
    private static readonly Picture s_clod = Brush.Picture("clod", new SKRect(-16, -14, 16, 14), static brush =>
    {
        brush.Shape("M-11 2L-6-7L6-8L11 0L5 8L-6 8Z", new(0xFF7A4A28), 2.5f);
        brush.Line("M-7-6L6-7", new(0xFF5FB53C), 5);
    });

    // Render each new pose on a worker thread, so that the first strides of a race don't stutter.
    private readonly Image _body = new() { RendersInBackground = true };
    private readonly Image _head = new() { RendersInBackground = true };
    private readonly Image _jockey = new() { RendersInBackground = true };
    private readonly Image _tail = new();
    private readonly Image _number = new();
    private readonly Sprites _dust = new(s_dust) { SharpSize = 64, MaxOverflow = 400 };
    private readonly Sprites _clods = new(s_clod) { SharpSize = 28, MaxOverflow = 500 };
    private readonly SceneObject _rig = new("Rig");

    // Movement of neck, tail and jockey, from 0 at rest to 1 at full gallop.
    private float _effort;

    public static SceneObject Build(int lane)
    {
        var rider = new RiggedRider();
        // The idle loop gets 0.37 longer with each lane, so lane 0 takes 4.37 and lane 2 takes
        // 5.11, and the horses don't fidget together.
        rider.Animator.States.AddRange(
            new("idle", 4.37f + 0.37f * lane, rider.Stand) { Loops = true },
            new("run", StrideSeconds, rider.Gallop) { Loops = true });
        rider._rig.With(
            Part(rider._tail, HorseArt.TailArea, -86, -134),
            Part(rider._body, HorseArt.BodyArea, 0, 0),
            new SceneObject("Number").With(rider._number).At(-20, 120),
            Part(rider._head, HorseArt.HeadArea, 56, -126),
            Part(rider._jockey, JockeyArt.RidingArea, 12, -140));
        // Moves the figure back by 180 * 0.9 = 162, so that the nose rather than the body marks
        // the horse's position.
        SceneObject figure = new SceneObject("Figure") { Scale = new Vector2(Size) }.At(-Nose * Size, 0)
            .With(Make.Drawing(s_shadow).At(0, 0), new SceneObject("Dust").With(rider._dust), rider._rig, new SceneObject("Clods").With(rider._clods));
        return new SceneObject($"Horse_{lane}").With(rider).With(rider.Animator.Switch("isRunning", "run", "idle")).With(figure);
    }

    public override void SetColor(HorseColor color, Picture defaultSprite)
    {
        // Must run first: it sets Data, which the lines below read.
        base.SetColor(color, defaultSprite);
        _tail.Picture = Data.Horse.Tail;
        _number.Picture = Data.Horse.Number;
        _number.Object.Size = Data.Horse.Number.Size;
    }

    /// <summary>
    /// Doesn't call the base method, whose triggers name states that this rider doesn't have.
    /// Setting the speed again also ends a freeze.
    /// </summary>
    public override void SetAnimation(bool isRunning)
    {
        IsTense = false;
        Animator.SetBool("isRunning", isRunning);
        // Slightly different speeds, so that no two horses gallop in step.
        Animator.Speed = 0.94f + 0.025f * (Data.Number * 5 % 6);
    }

    // Creates a part that rotates about the joint at x and y, in drawing coordinates.
    private static SceneObject Part(Image image, SKRect area, float x, float y) => new SceneObject("Part")
    {
        Size = new Vector2(area.Width, area.Height),
        Pivot = new Vector2((x - area.Left) / area.Width, (area.Bottom - y) / area.Height),
    }.With(image).At(x, -y);

    private void Stand(float time)
    {
        // Shifts the loop by the horse's number: for number 3 the shift is 0.87, so a time of 0.5
        // becomes 0.37.
        time = (time + 0.29f * Data.Number) % 1;
        // Makes the next gallop build up from rest again.
        _effort = 0;
        _body.Picture = Data.Horse.Standing;
        _jockey.Picture = Data.Jockey.Riding[0];
        // The eyes are shut for 3% of the loop, about 0.13 seconds in lane 0 at normal speed.
        _head.Picture = time is > 0.5f and < 0.53f ? Data.Horse.Blinking : Data.Horse.Head;
        _rig.Rotation = 0;
        _rig.Position = default;
        _head.Object.Rotation = 3 * Wave(time) + (time < 0.2f ? 5 * Wave(10 * time) * Wave(2.5f * time) : 0);
        _tail.Object.Rotation = -8 - 9 * Wave(2 * time);
        _jockey.Object.Rotation = 10 + 2.5f * Wave(2 * time);
        _dust.Clear();
        _clods.Clear();
        // Checked on each call, so a change of IsTense shows without a new animation state. The
        // tense pose below overwrites parts of the calm one set above.
        if (!IsTense)
            return;
        // In the starting gate: ears back, jockey pushing, weight on the hind legs.
        _head.Picture = Data.Horse.Racing[(int)(8 * time % 1 * HorseArt.Flutters)];
        // The remainder is taken before scaling, so the pushes run through four times per loop: a
        // time of 0.3 gives 1.2 % 1 = 0.2 of the way through.
        _jockey.Picture = Data.Jockey.Riding[(int)(4 * time % 1 * JockeyArt.Pushes)];
        _rig.Rotation = 2 + 1.2f * Wave(9 * time);
        _head.Object.Rotation = -8 + 3 * Wave(8 * time);
        _jockey.Object.Rotation = 2;
    }

    private void Gallop(float time)
    {
        float phase = (time + 0.382f * Data.Number) % 1;
        // Reaches full effort after 0.2 seconds of galloping, whatever the frame rate.
        _effort = Math.Min(1, _effort + 5 * Time.Delta);
        _body.Picture = Data.Horse.Gallop[(int)(phase * HorseArt.Poses)];
        _head.Picture = Data.Horse.Racing[(int)(phase * HorseArt.Flutters)];
        // The factor 0.499 keeps the result between 0.001 and 0.999 for waves from -1 to 1, so
        // that the index stays below the number of pushes.
        _jockey.Picture = Data.Jockey.Riding[(int)((0.5f - 0.499f * Wave(phase + 0.1f)) * JockeyArt.Pushes)];
        _rig.Rotation = _effort * 4.5f * Wave(phase - 0.02f);
        _rig.Position = new Vector2(0, _effort * (1 + 8 * Wave(phase + 0.33f)));
        _head.Object.Rotation = _effort * (-13 + 6 * Wave(phase + 0.1f));
        _tail.Object.Rotation = _effort * (-58 + 13 * Wave(phase - 0.2f));
        // Starts from 10 degrees, the middle of the jockey's sway in Stand, so that he leans
        // forward without a jump.
        _jockey.Object.Rotation = float.Lerp(10, -7 - 6 * Wave(phase), _effort);
        _dust.Clear();
        for (int i = 0; i < Puffs; i++)
        {
            // Spreads the puffs evenly over the stride and reuses them: at phase 0.5, puff 3 has
            // age 1.1 % 1 = 0.1.
            float age = (phase + (float)i / Puffs) % 1;
            // A puff drifts from -70 to -320 and grows from 24 to 88. The last value holds at the
            // effort until age 0.58, then falls to 0, so its return to the start isn't seen.
            _dust.Add(new Vector2(-70 - 250 * age, 6 + (16 + 18 * (i % 3)) * age), 24 + 64 * age, _effort * Math.Min(1, 2.4f * (1 - age)));
        }
        // Pieces of turf thrown up by the hooves.
        _clods.Clear();
        for (int i = 0; i < Clods; i++)
        {
            // The remainder gives heights of 60, 154 and 107 in turn, so that neighbouring clods
            // fly differently.
            float age = (phase + (float)i / Clods) % 1, high = 60 + 47 * (i * 2 % 3);
            // The term 4 * age * (1 - age) is an arc that is 0 at both ends and 1 halfway, so clod
            // 1 peaks at 8 + 154 = 162. The last value drops to 0 from age 0.96, which hides the
            // jump back.
            _clods.Add(new Vector2(-60 - (190 + 60 * (i % 3)) * age, 8 + high * 4 * age * (1 - age)), 16 + 8 * (i % 3), age < 0.96f ? _effort : 0);
        }
    }
}
