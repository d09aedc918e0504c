// The penguin and the rabbit, whose pictures share a layout so one rig moves both.
using static Orvel.Games.Ladder.ZiridurUzov.RoadArt;

namespace Orvel.Games.Ladder.ZiridurUzov;

/// <param name="Name">Prefix of the animal's pictures.</param>
/// <param name="Lanes">Types of the lanes to cross, in order, then repeated.</param>
public sealed record Animal(string Name, float Voice, params Type[] Lanes);

internal static class Animals
{
    public static readonly Animal Penguin = new("penguin", 1, typeof(Lane), typeof(Lane), typeof(WaterLane), typeof(Lane));
    public static readonly Animal Rabbit = new("rabbit", 1.335f, typeof(FolwickLane));

    /// <summary>Body parts, back to front, with top left corners in the assembled picture; pairs are mirrored.</summary>
    public static readonly (string Name, Vector2 Corner, bool IsPair)[] Sheet =
        [
            ("foot", new(56, 284), true),
            ("arm", new(20, 200), true),
            ("body", new(44, 180), false),
            ("ear", new(62, 0), true),
            ("head", new(30, 84), false),
        ];

    /// <summary>The point between the feet, the same in both animals.</summary>
    public static readonly Vector2 Feet = new(121, 312);

    /// <summary>The point between the eyes, the same in both animals, where the eyes' own drawing goes.</summary>
    public static readonly Vector2 Eyes = new(128, 148);

    public static IReadOnlyList<BaseCharacterData> All { get; } = [Data(0, Penguin, top: 30), Data(1, Rabbit, top: -2)];

    /// <summary>Paints a motionless animal, or only its head, on an area of 240 x 320.</summary>
    public static void Paint(SKCanvas canvas, Animal animal, string eyes = "eyes", bool isHeadOnly = false)
    {
        foreach ((string name, Vector2 corner, bool isPair) in isHeadOnly ? Sheet[^2..] : Sheet)
        {
            Picture part = Named($"{animal.Name}-{name}");
            Vector2 foot = corner + part.Size * new Vector2(0.5f, 1);
            canvas.DrawStanding(part, foot.X, foot.Y);
            if (isPair)
                canvas.DrawStanding(part, 2 * Feet.X - foot.X, foot.Y, -1);
        }
        canvas.DrawStanding(eyes, Eyes.X, Eyes.Y + Named(eyes).Size.Y / 2);
    }

    private static BaseCharacterData Data(int id, Animal animal, float top)
    {
        Picture face = Picture.From(200, 200, (canvas, width, height) =>
        {
            canvas.Translate(width / 2, 0);
            canvas.Scale(height / (236 - top));
            canvas.Translate(-Feet.X, -top);
            Paint(canvas, animal, isHeadOnly: true);
        }, animal.Name + "-face");
        return new(id)
        {
            Template = () => ZiridurUzovCharacter.Build(animal),
            FinishTemplate = () => ZiridurUzovCharacter.BuildDizzy(animal),
            ProgressIcon = face,
            ButtonIcon = face,
        };
    }
}
