/*
 * Checks where linear and grid layouts put their children and how an object fits itself to them.
 * The tests build trees under the scene's root and read the corners back with Places, mostly at
 * once, and after a step where children were changed later. Y grows upwards, so the first row or
 * column entry at the top has the largest Y.
 */
using Orvel.Engine.Hosting;

namespace Orvel.Engine.Tests.Interface;

public sealed class LayoutTests : IDisposable
{
    private readonly HeadlessHost _host = new() { FailOnErrors = true };

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// With the pivot in the bottom left corner, a box's local position is that corner, which is
    /// what Places relies on.
    /// </summary>
    private static SceneObject Box(float width = 100, float height = 50) => new() { Size = new(width, height), Pivot = new(0, 0) };

    // Each child's bottom left corner, relative to the parent's.
    private static Vector2[] Places(SceneObject parent) =>
        [.. parent.Children.Where(static child => child.Active).Select(child => child.LocalPosition - parent.Rect.Min)];

    [Fact]
    public void RowsAndColumnsPlaceShareAndStretch()
    {
        SceneObject Line(LinearLayout layout) => Scene.Root.Add(new SceneObject { Size = new(400, 300), Components = { layout }, Children = { Box(), Box() } });
        // The row is 100 + 10 + 100 = 210 wide, so it starts at (400 - 210) / 2 = 95; in height,
        // (300 - 50) / 2 = 125.
        Assert.Equal([new(95, 125), new(205, 125)], Places(Line(new LinearLayout { Spacing = 10 })));
        // Aligned to the top left, with 20 kept free on the left and 10 at the top: 300 - 10 - 50
        // = 240, then 60 less.
        var column = new LinearLayout { Vertical = true, Spacing = 10, Padding = new Margins(20, 10, 0, 0), Align = new(0, 1) };
        Assert.Equal([new(20, 240), new(20, 180)], Places(Line(column)));
        // Each child gets (400 - 20) / 2 = 190 of the width and the full height. Reversed puts the
        // first child last, at 190 + 20 = 210.
        SceneObject filled = Line(new LinearLayout { Fill = true, Stretch = true, Spacing = 20, Reversed = true });
        Assert.Equal([new(210, 0), new(0, 0)], Places(filled));
        Assert.Equal(new Vector2(190, 300), filled.Children[0].Size);
    }

    [Fact]
    public void ALayoutFollowsItsChildrenAndFitsItsObjectUntilItIsSwitchedOff()
    {
        var layout = new LinearLayout { Spacing = 10, Padding = new Margins(5) };
        var ignored = new SceneObject { Components = { new LayoutItem { Ignore = true } } };
        var row = new SceneObject { Components = { layout, new FitContent() }, Children = { Box(), Box(), ignored } };
        Scene.Root.Add(new SceneObject { Size = new(999, 999), Components = { new LinearLayout { Vertical = true } }, Children = { row } });
        // 5 + 100 + 10 + 100 + 5 = 220 by 5 + 50 + 5 = 60; the ignored child adds neither size nor
        // spacing.
        Assert.Equal(new Vector2(220, 60), row.Size);
        row.Children[0].Active = false;
        row.Add(Box(200, 80));
        _host.Step();
        // The inactive box no longer counts: 5 + 100 + 10 + 200 + 5 = 320, and the tallest child
        // gives 80 + 10 = 90.
        Assert.Equal(new Vector2(320, 90), row.Size);
        Assert.Equal(new Vector2(0, 0), row.WorldRect.Center);
        layout.Enabled = false;
        row.Children[1].Position = new Vector2(77, 77);
        row.Children[1].Size = new Vector2(7, 7);
        _host.Step();
        Assert.Equal(new Vector2(77, 77), row.Children[1].Position);
    }

    [Fact]
    public void AGridFillsItsRowsFromTheTopLeft()
    {
        // Three cells and two gaps fill the width exactly: 3 * 100 + 2 * 10 = 320. The fourth box
        // starts a row 50 + 20 = 70 lower, at 180.
        var grid = new GridLayout { CellSize = new(100, 50), Spacing = new(10, 20), Align = new(0, 1) };
        SceneObject table = Scene.Root.Add(new SceneObject { Size = new(320, 300), Components = { grid }, Children = { Box(), Box(), Box(), Box() } });
        Assert.Equal([new(0, 250), new(110, 250), new(220, 250), new(0, 180)], Places(table));
        grid.Columns = 2;
        grid.Rebuild();
        Assert.Equal([new(0, 250), new(110, 250), new(0, 180), new(110, 180)], Places(table));
    }
}
