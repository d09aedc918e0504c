// The archer, a hedgehog with a bow who reacts to each hit.
namespace Orvel.Games.Nerve.ArrowRush;

/// <summary>The object's origin is on the ground, between the feet.</summary>
public sealed class Archer : Component
{
    /// <summary>
    /// Degrees above the horizontal.
    /// </summary>
    private const float RestingAim = 20;
    /// <summary>
    /// Time from a shot until the next arrow is fully drawn. Until then the archer also holds the
    /// aim of the shot and keeps the left eye shut.
    /// </summary>
    private const float NockSeconds = 0.3f;
    private const float MoodSeconds = 0.9f;

    // Distance from the bow's grip to the middle of the string when it's fully drawn.
    private const float FullDraw = 104;

    // How far each end of the bow is behind its grip, and how far above or below it.
    private const float BowTip = 40;
    private const float HalfBowHeight = 104;

    // Distance from the shoulder to the bow's grip.
    private const float ArmLength = 128;

    // Top left corners of the body parts on the drawing of the whole archer, with y pointing down.
    private static readonly Vector2 s_quills = new(-6, 54);
    private static readonly Vector2 s_body = new(60, 220);
    private static readonly Vector2 s_head = new(36, 40);

    // Points around which the body parts rotate, on the drawing of the whole archer.
    private static readonly Vector2 s_feet = new(150, 368);
    private static readonly Vector2 s_neck = new(144, 240);
    private static readonly Vector2 s_shoulder = new(192, 278);

    private static readonly Picture s_shadow = Picture.From(300, 56, static (canvas, width, height) =>
        canvas.Oval(width / 2, height / 2, 0.42f * width, 0.32f * height, new(0x4D3A1408)), "arrow-shadow");

    /// <summary>
    /// Set by Build alone. The archer that Portrait creates leaves them null, so PaintString and
    /// PaintFace must not use them.
    /// </summary>
    private SceneObject _whole = null!, _quills = null!, _head = null!, _bow = null!;
    private SceneObject _nocked = null!, _arrow = null!, _twinArrow = null!;
    /// <summary>
    /// Drives breathing, swaying and blinking. Starting at 1 keeps the portrait's eyes open, as 1 %
    /// 3.7 is above the blink's 0.12; 0 would show a blink.
    /// </summary>
    private float _age = 1;
    /// <summary>
    /// 9 seconds is far beyond NockSeconds and MoodSeconds, so a new archer has a drawn bow and no
    /// reaction.
    /// </summary>
    private float _sinceShot = 9;
    private float _sinceHit = 9;
    private float _aim = RestingAim;
    private float _shotAim;
    /// <summary>
    /// Follows the reaction smoothly between 0 and 1, so that the pose doesn't jump.
    /// </summary>
    private float _sadness;

    // Reaction to the last hit: 1 is joy, -1 is sadness, 0 is neither.
    private int _reaction;

    /// <summary>
    /// Paints the parts in the order used by Build. The string and face come from an archer that is
    /// never updated, so its initial field values determine the pose.
    /// </summary>
    public static Picture Portrait { get; } = Picture.From(420, 340, static (canvas, width, height) =>
    {
        canvas.Scale(width / 420, height / 340);
        // Moves the quills' left edge from -6 to 2 and the head's top edge from 40 to 2, inside
        // the picture.
        canvas.Translate(8, -38);
        PaintPart(canvas, "archer-quills", s_quills);
        PaintPart(canvas, "archer-body", s_body);
        var archer = new Archer();
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.Translate(s_shoulder.X, s_shoulder.Y);
            // Negative because y points down on the canvas, where positive angles turn clockwise.
            canvas.RotateDegrees(-RestingAim);
            canvas.Translate(ArmLength, 0);
            PaintPart(canvas, "archer-bow", new(-148, -120));
            ArrowArt.PaintArrow(canvas, 38, 0, 90, 0.8f, 0, isStuck: false);
            archer.PaintString(canvas, 0, 0);
        }
        PaintPart(canvas, "archer-head", s_head);
        canvas.Translate(s_neck.X, s_neck.Y);
        archer.PaintFace(canvas, 0, 0);
    }, "arrow-archer");

    public bool HasTwinArrows
    {
        set
        {
            _twinArrow.Active = value;
            // With a twin, the first arrow turns from -90 to -98 degrees. The twin stays at -80,
            // so the two spread by 18 degrees.
            _arrow.Rotation = value ? -98 : -90;
        }
    }

    // Tension of the bowstring: 0 is at rest, 1 is fully drawn.
    private float BowDraw => Math.Clamp((_sinceShot - 0.08f) / (NockSeconds - 0.08f), 0, 1);

    private bool IsCheering => _reaction > 0 && _sinceHit < MoodSeconds;

    public static SceneObject Build()
    {
        var archer = new Archer();
        archer._nocked = new SceneObject("Nocked").With(archer._arrow = Nocked(0, -90), archer._twinArrow = Nocked(1, -80));
        archer._twinArrow.Active = false;
        SceneObject grip = new SceneObject("Grip").At(ArmLength, 0).With(
            ShootingRange.Part("archer-bow").At(-58, 0),
            archer._nocked,
            new SceneObject("String") { Components = { new Painter(archer.PaintString) { MaxOverflow = 130 } } });
        // Turns drawing coordinates into a position relative to the feet with y pointing up: the
        // shoulder is at (192 - 150, 368 - 278) = (42, 90).
        archer._bow = new SceneObject("BowArm").At(s_shoulder.X - s_feet.X, s_feet.Y - s_shoulder.Y).With(grip);
        archer._head = new SceneObject("Head").At(s_neck.X - s_feet.X, s_feet.Y - s_neck.Y).With(
            Limb("archer-head", s_head, s_neck),
            new SceneObject("Face") { Components = { new Painter(archer.PaintFace) { MaxOverflow = 130 } } });
        archer._quills = Limb("archer-quills", s_quills, s_feet);
        archer._whole = new SceneObject("Whole").With(archer._quills, Limb("archer-body", s_body, s_feet), archer._bow, archer._head);
        var shadow = new SceneObject("Shadow") { Size = new Vector2(300, 56), Components = { new Image(s_shadow) { KeepAspect = false } } };
        // The shadow is outside _whole, so it stays on the ground while the archer hops and leans.
        return new SceneObject("Archer") { Scale = new Vector2(0.88f), Components = { archer } }.With(shadow.At(-6, 2), archer._whole);

        // The arrow is moved 178 along its own axis inside a turned parent. Rotation therefore
        // pivots on the string, and two arrows spread from the same point.
        static SceneObject Nocked(int color, float degrees) =>
            new SceneObject("Arrow") { Rotation = degrees, Scale = new Vector2(0.8f) }.With(ArrowArt.BuildArrow(color, out _, out _).At(0, 178));
    }

    /// <summary>Shoots at a point in world space. Returns where the arrow's tip is as the arrow leaves the bow.</summary>
    public Vector2 Loose(Vector2 target)
    {
        Vector2 direction = target - _bow.WorldPosition;
        // _sinceShot stays 0 until the next update, so arrows shot together make one sound.
        if (_sinceShot > 0)
            Sounds.Play(ArrowRushSounds.Loose, Rng.Range(0.97f, 1.03f));
        _sinceShot = 0;
        // Limits the pose alone: a target at 45 degrees gives an aim of 36.
        _shotAim = Math.Clamp(float.RadiansToDegrees(MathF.Atan2(direction.Y, direction.X)), 14, 36);
        // Uses the bow's present rotation, since OnUpdate turns it towards _shotAim only later.
        return _bow.ToWorld(new Vector2(ArmLength + 60, 0));
    }

    /// <summary>
    /// Hits during a cheer are ignored, so a miss can't cut it short. Otherwise the latest hit
    /// counts: 2 brings joy, 0 sadness, and 0.5 ends any sadness.
    /// </summary>
    public void React(float multiplier)
    {
        if (IsCheering)
            return;
        _sinceHit = 0;
        _reaction = multiplier switch
        {
            > 1 => 1,
            0 => -1,
            _ => 0,
        };
    }

    /// <summary>
    /// Advances the timers first, then derives the whole pose from them.
    /// </summary>
    protected override void OnUpdate()
    {
        float seconds = Time.Delta;
        float smoothing = Posing.SmoothingFactor(16);
        _age += seconds;
        _sinceShot += seconds;
        _sinceHit += seconds;
        float breath = MathF.Sin(2.3f * _age);
        // A single fading swing. Capping the sine's argument at pi ends it after about 0.22
        // seconds; without the cap, it would swing back.
        float recoil = MathF.Exp(-9 * _sinceShot) * MathF.Sin(Math.Min(MathF.PI, 14 * _sinceShot));
        // The absolute value turns one full sine wave into two hops within MoodSeconds.
        float hop = IsCheering ? MathF.Abs(MathF.Sin(MathF.Tau * _sinceHit / MoodSeconds)) : 0;
        _sadness = float.Lerp(_sadness, _reaction < 0 && _sinceHit < MoodSeconds ? 1 : 0, smoothing);
        // Full sadness lowers the resting aim from 20 to about -4 degrees.
        float targetAim = _sinceShot < NockSeconds ? _shotAim : RestingAim + 3 * MathF.Sin(1.1f * _age) - 24 * _sadness;
        _aim = float.Lerp(_aim, targetAim, smoothing);

        float stretch = 0.012f * breath + (IsCheering ? 0.12f * hop - 0.06f : 0) - 0.06f * _sadness;
        _whole.Position = new Vector2(0, 36 * hop);
        _whole.Rotation = 11 * recoil;
        // Width changes against height, which looks like squashing: a stretch of 0.06 gives 1.06
        // in height and 0.964 in width.
        _whole.Scale = new Vector2(1 - 0.6f * stretch, 1 + stretch);
        _quills.Scale = new Vector2(1 + 0.08f * hop + 0.15f * recoil - 0.05f * _sadness);
        _head.Rotation = 0.35f * (_aim - RestingAim) + 4;
        _bow.Rotation = _aim;
        _nocked.Active = BowDraw > 0;
        // Must match the nock in PaintString, or the arrow leaves the string. Half drawn, 0.19
        // seconds after a shot, both are at -72.
        _nocked.Position = new Vector2(-float.Lerp(BowTip, FullDraw, BowDraw), 0);
    }

    /// <summary>
    /// Offsets the part's centre so that its joint lies on the parent's origin, with y flipped from
    /// the drawing. Rotating or scaling the parent then works around the joint.
    /// </summary>
    private static SceneObject Limb(string name, Vector2 corner, Vector2 joint)
    {
        SceneObject limb = ShootingRange.Part(name);
        return limb.At(corner.X + limb.Size.X / 2 - joint.X, joint.Y - corner.Y - limb.Size.Y / 2);
    }

    /// <summary>
    /// DrawStanding gets the middle of the bottom edge, so the top left corner is converted using
    /// the picture's size.
    /// </summary>
    private static void PaintPart(SKCanvas canvas, string name, Vector2 corner)
    {
        Vector2 size = Picture.Named("ArrowRush/" + name).Size;
        canvas.DrawStanding(name, corner.X + size.X / 2, corner.Y + size.Y);
    }

    // Paints the bowstring and the arm that pulls it, relative to the bow's grip.
    private void PaintString(SKCanvas canvas, float width, float height)
    {
        // For the first 0.08 seconds after a shot the string swings up to 16 around its resting
        // place; then it follows the draw.
        float nock = BowDraw > 0 ? -float.Lerp(BowTip, FullDraw, BowDraw) : -BowTip + 16 * MathF.Cos(120 * _sinceShot);
        // The paw holds the string while drawing, and waits at -128 until then.
        float paw = BowDraw > 0 ? nock - 10 : -FullDraw - 24;
        canvas.Line(-BowTip, -HalfBowHeight, nock, 0, new(0xFFFFF6DF), 4);
        canvas.Line(-BowTip, HalfBowHeight, nock, 0, new(0xFFFFF6DF), 4);
        // The wider dark line beneath the green one leaves an outline of 5.5 on each side.
        canvas.Line(-176, -34, paw, 6, new(0xFF123E20), 36);
        canvas.Line(-176, -34, paw, 6, new(0xFF4DB84C), 25);
        canvas.Disc(paw + 4, 6, 19, new(0xFF5A2C14));
        canvas.Disc(paw + 4, 6, 14, new(0xFFFFE2B0));
    }

    // Paints the eyes and the mouth, relative to the neck.
    private void PaintFace(SKCanvas canvas, float width, float height)
    {
        // Restored before the mouth is painted, so the eyes' offsets and the smaller scale of the
        // second eye don't affect it.
        canvas.Save();
        canvas.Translate(-16, -68);
        PaintEye(canvas, isLeft: true);
        canvas.Translate(48, -6);
        canvas.Scale(0.86f);
        PaintEye(canvas, isLeft: false);
        canvas.Restore();
        if (IsCheering)
        {
            canvas.Arc(new SKRect(0, -54, 44, -6), -6, 180, new(0xFF7A1C28));
            canvas.Oval(23, -13, 11, 6, new(0xFFFF8F8A));
            return;
        }
        // The mouth switches halfway through the change of mood, whereas brows and pupils move
        // gradually.
        if (_sadness > 0.5f)
            canvas.Arc(new SKRect(4, -28, 40, -6), 200, 130, new(0xFF5A2C14), 5);
        else
            canvas.Arc(new SKRect(-2, -50, 46, -20), 40, 120, new(0xFF5A2C14), 5);
    }

    private void PaintEye(SKCanvas canvas, bool isLeft)
    {
        // Mirrored for the two eyes. From 3 when calm it falls to -6 when fully sad, which raises
        // the brows' inner ends.
        float slant = (isLeft ? 1 : -1) * (IsCheering ? -3 : 3 - 9 * _sadness);
        canvas.Line(-13, -29 - slant, 13, -29 + slant, new(0xFF5A2C14), 6);
        // A blink takes 0.12 of every 3.7 seconds. isLeft limits only the last condition, the
        // squint after a shot.
        bool isClosed = IsCheering || _age % 3.7f < 0.12f || isLeft && _sinceShot < NockSeconds;
        if (isClosed)
        {
            canvas.Arc(new SKRect(-14, -8, 14, 16), 190, 160, new(0xFF2C140C), 6);
            return;
        }
        canvas.Oval(0, 0, 18, 21, new(0xFF2C140C));
        canvas.Oval(0, 0, 15, 18, SKColors.White);
        canvas.Disc(4, -3 + 9 * _sadness, 11, new(0xFF2C140C));
        canvas.Disc(1, -7 + 9 * _sadness, 4, SKColors.White);
    }
}
