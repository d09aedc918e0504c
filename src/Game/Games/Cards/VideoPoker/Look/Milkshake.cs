// The diner's regular: a strawberry shake on the cabinet's shoulder, who follows every card.
using static Orvel.Games.Cards.VideoPoker.DinerArt;

namespace Orvel.Games.Cards.VideoPoker;

/// <summary>
/// Animates a milkshake whose pose, face and cherry express a mood. Build assembles the parts, and
/// Feel sets the mood and restarts its clock. OnUpdate derives a target height, stretch and lean
/// from both, then eases the parts towards it, so a change of mood needs no transition of its own.
/// </summary>
internal sealed class Milkshake(SceneObject body, Image face, SceneObject cherry) : Component
{
    private const float Scale = 0.66f, CherryHeight = 176;

    /// <summary>
    /// Indexed by the numeric value of Mood, so keep both in the same order.
    /// </summary>
    private readonly Picture[] _faces = [Named("face-calm"), Named("face-eager"), Named("face-glad"), Named("face-sad")];
    private readonly Picture _blink = Named("face-blink");
    private Mood _mood;
    private float _time;

    public enum Mood { Calm, Eager, Glad, Sad }

    /// <summary>It stands on its origin.</summary>
    public static SceneObject Build()
    {
        SceneObject cherry = Part("cherry", Scale).At(0, CherryHeight);
        SceneObject body = new SceneObject("Body").With(Part("shake", Scale).At(0, 92), Part("face-calm", Scale).At(0, 82).Out(out Image face), cherry);
        return new SceneObject("Milkshake").With(body).With(new Milkshake(body, face, cherry));
    }

    public void Feel(Mood mood) => (_mood, _time) = (mood, 0);

    protected override void OnUpdate()
    {
        _time += Time.Delta;
        // The absolute sine makes bounces of about 0.42 seconds. When glad, the stretch goes from
        // -0.14 on the ground to 0.1 at the top.
        float hop = MathF.Abs(MathF.Sin(7.5f * _time));
        (float height, float stretch, float lean) = _mood switch
        {
            Mood.Eager => (0, 0.05f, -9 + 1.5f * MathF.Sin(30 * _time)),
            Mood.Glad => (22 * hop, 0.24f * hop - 0.14f, 7 * MathF.Sin(7.5f * _time)),
            Mood.Sad => (0, -0.11f, 6),
            _ => (0f, 0.018f * MathF.Sin(2.6f * _time), 2.5f * MathF.Sin(1.3f * _time)),
        };

        // It follows its pose softly, and the cherry follows it.
        float follow = Math.Min(1, 22 * Time.Delta);
        // At 60 frames per second, follow is about 0.37; its cap of 1 keeps a long frame from
        // overshooting the pose.
        body.Position = Vector2.Lerp(body.Position, new Vector2(0, height), follow);
        body.Scale = Vector2.Lerp(body.Scale, new Vector2(1 - stretch / 2, 1 + stretch), follow);
        body.Rotation = float.Lerp(body.Rotation, lean, follow);
        cherry.Position = Vector2.Lerp(cherry.Position, _mood == Mood.Sad ? new Vector2(-36, CherryHeight - 24) : new Vector2(0, CherryHeight + height / 2), follow / 2);
        cherry.Rotation = -1.6f * cherry.Position.X;
        // When calm, it blinks for the last 0.14 of every 3.4 seconds.
        face.Picture = _mood == Mood.Calm && _time % 3.4f > 3.26f ? _blink : _faces[(int)_mood];
    }
}
