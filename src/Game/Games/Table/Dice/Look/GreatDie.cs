// The large 3D die. Its front face has a porthole, a round window that shows the rolled number.
namespace Orvel.Games.Table.Dice;

/// <summary>The object's origin is the point on which the die stands.</summary>
public sealed class GreatDie : Component
{
    /// <summary>Hops of a thrown die: landing time, as a fraction of the throw, and height.</summary>
    private static readonly (float Lands, float Height)[] s_hops = [(0.36f, 120), (0.56f, 56), (0.68f, 16)];

    /// <summary>
    /// Build sets these before it returns the die. _body rises with each hop, while _shadow stays
    /// on the ground and only fades. _slant narrows the porthole along one direction, and _porthole
    /// turns inside it, because a single object can't turn both before and after its scaling.
    /// </summary>
    private SceneObject _body = null!, _shadow = null!, _slant = null!, _porthole = null!;
    private DieCube _cube = null!;
    private Burst _dust = null!;

    public static SceneObject Build(out Label number, out SceneObject won, out SceneObject lost)
    {
        var die = new GreatDie
        {
            _cube = GreatDieArt.CreateCube(),
            _dust = new Burst
            {
                Count = 12, Spread = 80, Speed = (160, 420), Gravity = -500,
                Size = (12, 26), Life = (0.25f, 0.5f), Area = new Vector2(210, 10),
            },
        };
        SceneObject text = Make.Text("-", 176, weight: 800, outline: 8, outlineColor: DiceArt.Navy).Named("Roll").Stretch(38, 0, 38, 0).Out(out number);
        number.AutoShrink = true;
        // Won, lost and the text are children of the porthole, so Pose distorts them together with
        // it.
        die._porthole = Make.Drawing(GreatDieArt.Porthole).With(won = Make.Drawing(GreatDieArt.Won), lost = Make.Drawing(GreatDieArt.Lost), text);
        die._slant = new SceneObject("Slant") { Children = { die._porthole } };
        die._body = new SceneObject("Cube") { Components = { die._cube }, Children = { die._slant } };
        die._shadow = new SceneObject("Shadow") { Size = new Vector2(500, 124), Components = { new Image(GreatDieArt.Shadow) { KeepAspect = false } } };
        return new SceneObject("Die") { Components = { die } }.With(die._shadow, die._body, new SceneObject("Dust") { Components = { die._dust } }.At(0, -30));
    }

    /// <summary>
    /// Completes running tweens first, so that no half-finished punch is left in the scale or
    /// position.
    /// </summary>
    public void Rest()
    {
        Tween.Kill(Object, complete: true);
        Pose(Quaternion.Identity, 0);
    }

    /// <summary>Throws the die, which hops and rattles until it lies flat at the very end.</summary>
    public Tween Throw(float seconds)
    {
        Rest();
        // Mirrors the throw at random: the sign flips the spin axis and the sense in which the
        // rattle circles.
        float direction = Rng.Value < 0.5f ? -1 : 1;
        float startAngle = Rng.Range(0, MathF.Tau);
        Vector3 axis = Vector3.Normalize(new Vector3(1, direction * Rng.Range(0.4f, 0.9f), direction * 0.3f));
        // The progress runs linearly because Tumble and HeightAt do their own easing.
        var flight = new Sequence()
            .Call(static () => Sounds.Play(DiceSounds.Throw))
            .Append(Tween.Value(0f, 1f, seconds, Tumble).Ease(Ease.Linear));
        // Knocks get weaker with the hops: heights 120, 56 and 16 give about 0.8, 0.53 and 0.37.
        // Of these, only the first is strong enough for dust in Knock.
        foreach ((float lands, float height) in s_hops)
            flight.Insert(lands * seconds, () => Knock(0.3f + height / 240));
        return flight.Call(() => Knock(1));

        void Tumble(float progress)
        {
            // One full spin, done at progress 0.42 and slowing down on the way: at 0.21 the value
            // is about 0.67. Math.Min keeps the base of the power from going negative, which would
            // give NaN.
            float turn = 1 - MathF.Pow(1 - Math.Min(1, progress / 0.42f), 1.6f);
            // Tilt in radians. It grows during the first fifth, is about 0.27 at progress 0.5, and
            // the square root brings it to exactly 0 at progress 1, so the die ends flat.
            float tilt = 0.42f * Math.Min(1, 5 * progress) * MathF.Sqrt(1 - progress * progress * progress) * (1 - 0.6f * progress);
            // The tilt's direction circles ever more slowly, by 17 * 0.6 = 10.2 radians in all.
            float angle = startAngle + direction * 17 * progress * (1 - 0.4f * progress);
            var rattleAxis = new Vector3(0.7f * MathF.Cos(angle), 0.5f * MathF.Cos(angle + 1), MathF.Sin(angle));
            var rattle = Quaternion.CreateFromAxisAngle(Vector3.Normalize(rattleAxis), tilt);
            // The right-hand rotation applies first, so the die spins and the rattle then tilts
            // the result. A whole turn equals no turn, which leaves just the rattle after 0.42.
            Pose(rattle * Quaternion.CreateFromAxisAngle(axis, MathF.Tau * turn), HeightAt(progress));
        }
    }

    /// <summary>Makes the die swell after a win, and shake sideways after a loss.</summary>
    public void React(bool isWin)
    {
        Tween.Kill(Object, complete: true);
        if (isWin)
            Object.PunchScale(0.1f, 0.45f, 5, 0.4f);
        else
            Object.PunchPosition(new Vector2(14, 0), 0.4f, 12);
    }

    /// <summary>
    /// Each hop is a parabola that is 0 at both ends and reaches its height halfway. At progress
    /// 0.46, between 0.36 and 0.56, that is 4 * 56 * 0.1 * 0.1 / 0.04 = 56. The hops must be sorted
    /// by landing time.
    /// </summary>
    private static float HeightAt(float progress)
    {
        float from = 0;
        foreach ((float lands, float height) in s_hops)
        {
            if (progress < lands)
                return 4 * height * (progress - from) * (lands - progress) / MathF.Pow(lands - from, 2);
            from = lands;
        }
        return 0;
    }

    private void Knock(float strength)
    {
        Sounds.Play(DiceSounds.Knock, volume: strength);
        if (strength < 0.7f)
            return;
        _dust.Play();
        // Ends the previous punch, so that squashes don't add up.
        Tween.Kill(Object, complete: true);
        Object.PunchScale(new Vector2(0.05f, -0.07f), 0.2f, 8, 0.3f);
    }

    private void Pose(Quaternion turn, float height)
    {
        // Must come first: the setter calculates CenterHeight and OnePipFace, which are read
        // below.
        _cube.Rotation = turn * GreatDieArt.Askew;
        _body.Position = new Vector2(0, _cube.CenterHeight + height);
        _shadow.Alpha = 1 - height / 240;

        // The one-pip face has a porthole (round window). Distort its picture to fit the turning die.
        (Vector3 right, Vector3 facing) = _cube.OnePipFace;
        // Z is 1 for a face turned straight to the viewer and 0 for one seen edge-on. The limit
        // also keeps the division by Z below away from zero.
        _slant.Active = facing.Z > 0.05f;
        if (!_slant.Active)
            return;
        float angle = MathF.Atan2(facing.Y, facing.X);
        // The face's right edge, measured from the direction in which the face leans, so that X is
        // the foreshortened part.
        Vector2 edge = Vector2.Transform(new Vector2(right.X, right.Y), Matrix3x2.CreateRotation(-angle));
        _slant.Position = DieCube.Half * new Vector2(facing.X, facing.Y);
        _slant.Rotation = float.RadiansToDegrees(angle);
        _slant.Scale = new Vector2(facing.Z, 1);
        // Dividing by Z undoes the narrowing by _slant before the angle is taken. If the face
        // leans straight down and its right edge is (1, 0), _slant turns by -90 and this by +90
        // degrees, so the text stays upright.
        _porthole.Rotation = float.RadiansToDegrees(MathF.Atan2(edge.Y, edge.X / facing.Z));
    }
}
