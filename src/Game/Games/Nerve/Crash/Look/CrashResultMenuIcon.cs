// The picture above the result popup of Crash: a golden craft after a win, a parachute after a crash.
using static Orvel.Games.Nerve.Crash.Crew;

namespace Orvel.Games.Nerve.Crash;

internal static class CrashResultMenuIcon
{
    /// <summary>Functions that build the picture shown after a crash, one for each pilot.</summary>
    public static readonly Func<SceneObject>[] Lost = [.. Paints.Select(static (_, skin) => (Func<SceneObject>)(() => BuildLost(skin)))];

    public static SceneObject Won(int skin)
    {
        Craft craft = CraftOf(skin);
        SceneObject figure = Assemble(craft, skin, Mood.Cheer);
        Tint(figure, 0.35f).Color = Look.Bright;
        figure.Scale = new Vector2(0.8f);
        figure.Rotation = craft == Craft.Rocket ? -52 : 10;
        return new SceneObject("Won").With(new SceneObject("Sway").With(figure).Swinging(new(0.5f), 4, 0.9f).At(30, -20));
    }

    private static SceneObject BuildLost(int skin) =>
        new SceneObject("Lost").With(Parachute(skin).Swinging(new(0.5f, 0.9f), 5, 1.2f).At(0, 130));
}
