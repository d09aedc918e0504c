// What stands over the popup of a flight: the craft in gold, or its pilot under the parachute.
using static Orvel.Games.Nerve.Crash.Crew;

namespace Orvel.Games.Nerve.Crash;

internal static class CrashResultMenuIcon
{
    /// <summary>One for each pilot.</summary>
    public static readonly Func<SceneObject>[] Lost =
        [.. Paints.Select(static (_, skin) => (Func<SceneObject>)(() => new SceneObject("Lost").With(Parachute(skin).Swinging(new(0.5f, 0.9f), 5, 1.2f).At(0, 130))))];

    public static SceneObject Won(int skin)
    {
        Craft craft = CraftOf(skin);
        SceneObject figure = Assemble(craft, skin, Mood.Cheer);
        Tint(figure, 0.35f).Color = Look.Bright;
        (figure.Scale, figure.Rotation) = (new Vector2(0.8f), craft == Craft.Rocket ? -52 : 10);
        return new SceneObject("Won").With(new SceneObject("Sway").With(figure).Swinging(new(0.5f), 4, 0.9f).At(30, -20));
    }
}
