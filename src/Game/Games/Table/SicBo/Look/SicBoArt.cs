// Colours and pictures shared by the drawings of Sic Bo.
namespace Orvel.Games.Table.SicBo;

internal static class SicBoArt
{
    public static readonly Color Lacquer = new(0xFFD62A2E), Gold = new(0xFFFFD45E), Ivory = new(0xFFFFF4DA), Ink = new(0xFF3A0A10);

    /// <summary>The faces of a die, starting with one pip.</summary>
    public static IReadOnlyList<Picture> Faces { get; } = [.. Enumerable.Range(1, SicBoOutcomeSampler.DieFaceCount).Select(CreateFace)];

    public static Picture Drawing(string name) => Picture.Named("SicBo/" + name);

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Drawing(name), scale, name);

    /// <summary>Draws attention to an object: enlarges it to this scale, then shrinks it to its normal size.</summary>
    public static void Slam(this SceneObject target, float from)
    {
        target.Scale = new Vector2(from);
        target.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
    }

    public static bool IsRed(int number) => number is 1 or 4;

    private static Picture CreateFace(int number) => Picture.From(100, 100, (canvas, width, height) =>
    {
        canvas.Scale(width / 100, height / 100);
        canvas.Box(0, 0, 100, 100, new(0xFF3A2410), 24);
        canvas.Box(4, 4, 92, 92, new(0xFFD9B882), 20);
        canvas.Box(4, 4, 92, 85, new(0xFFFFFAEA), 20);
        Color ink = IsRed(number) ? new(0xFFE0283C) : new(0xFF1C4084);
        for (int i = 0; i < 9; i++)
            if ((DieCube.PipsOf(number) >> i & 1) != 0)
                canvas.Disc(50 + 23.5f * (i % 3 - 1), 47 - 22.5f * (i / 3 - 1), number == 1 ? 18 : 10, ink);
    }, $"sicbo-face-{number}");
}
