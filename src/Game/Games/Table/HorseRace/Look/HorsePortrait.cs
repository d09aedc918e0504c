// Horse and jockey on a betting card, who cheer when the player bets on them.
using static Orvel.Engine.Animation.Posing;

namespace Orvel.Games.Table.HorseRace;

/// <summary>
/// Brings a card to life by turning and lifting two still pictures. Build wires up the animator,
/// which loops Rest and, once Cheer has set its trigger, plays Jump and goes back to idle. Both
/// methods choose the pictures for the moment and hand their offsets to Pose, which writes them to
/// the scene objects.
/// </summary>
public sealed class HorsePortrait(HorseData data) : Component
{
    private const float Scale = 0.9f;

    private readonly Image _horse = new(), _jockey = new();
    private readonly PoseAnimator _animator = new();

    public static SceneObject Build(HorseData data)
    {
        var portrait = new HorsePortrait(data);
        portrait._animator.States.AddRange(
            new("idle", 5.3f + 0.61f * data.Number, portrait.Rest) { Loops = true },
            new("cheer", 0.9f, portrait.Jump) { Next = static () => "idle" });
        return new SceneObject("Riders") { Scale = new Vector2(Scale) }.With(portrait).With(portrait._animator).With(
            Part(portrait._horse, PortraitArt.HorseArea, 52, 0, 0, 200),
            Part(portrait._jockey, PortraitArt.JockeyArea, -82, 34, 0, 130));
    }

    public void Cheer() => _animator.SetTrigger("cheer");

    // The horse or the jockey, which rotates about a pivot in its own drawing's coordinates.
    private static SceneObject Part(Image image, SKRect area, float x, float y, float pivotX, float pivotY) => new SceneObject("Part")
    {
        Size = new Vector2(area.Width, area.Height),
        Pivot = new Vector2((pivotX - area.Left) / area.Width, (area.Bottom - pivotY) / area.Height),
    }.With(image).At(x + pivotX, -y - pivotY);

    private void Rest(float time)
    {
        // Shifts the cycle by the horse's number, so that the cards don't blink in step: number 1
        // starts at 0.37, number 3 at 1.11 % 1 = 0.11.
        time = (time + 0.37f * data.Number) % 1;
        bool isBlinking = time is > 0.3f and < 0.325f or > 0.36f and < 0.38f or > 0.8f and < 0.825f;
        _horse.Picture = isBlinking ? data.Portrait.Blinking : data.Portrait.Horse[0];
        _jockey.Picture = data.Portrait.Jockey[0];
        // The sine is 0 at both ends of the window from 0.55 to 0.7, so the toss fades in and out
        // without a jerk.
        float toss = time is > 0.55f and < 0.7f ? Wave((time - 0.55f) / 0.15f) * MathF.Sin((time - 0.55f) / 0.15f * MathF.PI) : 0;
        Pose(1.6f * Wave(2 * time) + 5 * toss, 2.5f * Wave(3 * time), -2.2f * Wave(2 * time + 0.2f), 2 * Wave(3 * time + 0.4f));
    }

    private void Jump(float time)
    {
        _horse.Picture = data.Portrait.Horse[(int)Mood.Win];
        _jockey.Picture = data.Portrait.Jockey[(int)Mood.Win];
        float strength = 1 - time;
        Pose(
            horseTurn: 7 * strength * Wave(2 * time),
            horseRise: 24 * strength * MathF.Abs(Wave(time)),
            jockeyTurn: -9 * strength * Wave(2 * time),
            jockeyRise: 30 * strength * MathF.Abs(Wave(time + 0.12f)));
    }

    /// <summary>
    /// The resting heights -200 and -164 repeat what Part works out for Build, -0 - 200 and -34 -
    /// 130. Change them together, or the figures leave their place at the first pose.
    /// </summary>
    private void Pose(float horseTurn, float horseRise, float jockeyTurn, float jockeyRise)
    {
        Place(_horse.Object, horseTurn, -200 + horseRise);
        Place(_jockey.Object, jockeyTurn, -164 + jockeyRise);

        static void Place(SceneObject figure, float degrees, float y)
        {
            figure.Rotation = degrees;
            figure.Position = figure.Position with { Y = y };
        }
    }
}
