// Panel of small game emblems; tapping one scrolls the list of games to that game.
using Orvel.Ui.Widgets;

namespace Orvel.Meta.MoreApps;

internal sealed class EmblemTray(IReadOnlyList<GameDefinition> games) : Component
{
    private const float Cell = 142, RowPitch = 136, Padding = 18;

    /// <summary>Smallest scale of the panel, which shrinks only if that saves a row of emblems.</summary>
    private const float SmallestScale = 0.77f;

    /// <summary>Number of emblems loaded in each frame, because loading all at once would stutter.</summary>
    private const int EmblemsPerFrame = 2;

    private readonly List<Image> _emblems = [];
    private int _loaded, _columns = 1;

    public static Picture Unlit { get; } = Tile(new(0xFF1A0F52), new(0xFF2B1A78), new(0xFF5B45C4));
    public static Picture Lit { get; } = Tile(new(0xFFFFE680), new(0xFFF79A0C), SKColors.White);

    public SceneObject Build() => new("Emblems")
    {
        Active = games.Count > 1,
        Pivot = new Vector2(0.5f, 0),
        CatchesInput = true,
        Components = { new Surface(Look.Panel), this },
    };

    public SceneObject BuildDot(int page)
    {
        SceneObject dot = PreviewItem.Build().Named($"{games[page].App}Emblem");
        SceneObject emblem = new("Emblem") { Size = new Vector2(108) };
        Button button = dot.Require<PreviewItem>().GetButtonComponent();
        button.StateChanged += () => dot.Scale = new Vector2(button.IsPressed ? 0.92f : 1);
        dot.Size = new Vector2(Cell);
        dot.Position = PositionOf(page);
        _emblems.Add(emblem.Add(new Image()));
        return dot.With(emblem);
    }

    /// <summary>Places this panel at the bottom of the window, and returns its height.</summary>
    public float Arrange(float width, float bottom)
    {
        if (games.Count <= 1)
            return 0;
        int rows = DivideUp(games.Count, (int)((width / SmallestScale - 2 * Padding) / Cell));
        _columns = DivideUp(games.Count, rows);
        Object.Size = new Vector2(_columns * Cell, rows * RowPitch) + new Vector2(2 * Padding);
        Object.Scale = new Vector2(Math.Min(1, width / Object.Width));
        Object.Pin(0.5f, 0, 0, bottom);
        for (int page = 0; page < _emblems.Count; page++)
            _emblems[page].Object.Parent!.Position = PositionOf(page);
        return Object.Height * Object.Scale.Y;
    }

    public void Bounce(int page)
    {
        if (page >= _loaded)
            return;
        Tween.Kill(_emblems[page].Object, complete: true);
        _emblems[page].Object.PunchScale(0.25f, 0.35f, 2).Real();
    }

    protected override void OnUpdate()
    {
        for (int until = Math.Min(_emblems.Count, _loaded + EmblemsPerFrame); _loaded < until; _loaded++)
        {
            _emblems[_loaded].Picture = Picture.Named(games[_loaded].Emblem);
            _emblems[_loaded].Object.ScaleTo(1, 0.2f).From(new Vector2(0.3f)).Ease(Ease.OutBack).Real();
        }
    }

    private static int DivideUp(int count, int by) => (count + by - 1) / by;

    // Position of the emblem of the game on this page; an incomplete row is centred.
    private Vector2 PositionOf(int page)
    {
        int rows = DivideUp(games.Count, _columns);
        int row = page / _columns;
        int column = page % _columns;
        int columnsInRow = Math.Min(_columns, games.Count - row * _columns);
        return new Vector2((column - (columnsInRow - 1) / 2f) * Cell, ((rows - 1) / 2f - row) * RowPitch);
    }

    private static Picture Tile(Color top, Color bottom, Color rim) => Picture.From(Cell, Cell, (canvas, width, height) =>
    {
        canvas.Scale(width / Cell, height / Cell);
        var area = new SKRect(7, 10, Cell - 7, Cell - 10);
        using SKShader shades = SKShader.CreateLinearGradient(default, new SKPoint(0, Cell), [top, bottom], SKShaderTileMode.Clamp);
        using var face = new SKPaint { IsAntialias = true, Shader = shades };
        using var edge = new SKPaint { IsAntialias = true, Color = rim, IsStroke = true, StrokeWidth = 4 };
        canvas.DrawRoundRect(area, 32, 32, face);
        canvas.DrawRoundRect(area, 32, 32, edge);
    }, "tile");
}
