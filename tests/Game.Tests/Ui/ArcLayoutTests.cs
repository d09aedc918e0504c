// Positions and angles of items that are laid out like a fan.
using Orvel.Ui.Layout;

namespace Orvel.Game.Tests.Ui;

public sealed class ArcLayoutTests
{
    [Fact]
    public void RowsAreCentredAndCloseUpToTheirLimit()
    {
        Assert.Empty(ArcLayout.Calculate(0, new()));
        // Seven items with at most four in a row make rows of 4 and 3. Items stand 90 apart around
        // x = 0, and the rows end up 60 apart in spite of the offset of 500.
        ArcSlot[] rows = ArcLayout.Calculate(7, new() { MaxItemsPerRow = 4, VerticalOffset = 500 }, out Vector2 size);
        Vector2[] expected = [new(-135, 30), new(-45, 30), new(45, 30), new(135, 30), new(-90, -30), new(0, -30), new(90, -30)];
        Assert.Equal(expected, rows.Select(static slot => slot.Position));
        Assert.Equal(new Vector2(390, 240), size);
        Assert.Equal(300, ArcLayout.Calculate(8, new() { Curvature = 0.000009f })[^1].Position.X, 0.01f);
    }

    [Fact]
    public void ABentRowDropsAndTurnsAwayAtBothEnds()
    {
        // The curvature turns a row by 90 degrees over one spacing of 90, so the radius is 90 / (π
        // / 2) = 180 / π, which is also the drop of the outer items.
        ArcSlot[] fan = ArcLayout.Calculate(3, new() { Curvature = MathF.PI / 2 / 90 }, out Vector2 size);
        Assert.Equal([90, 0, -90], fan.Select(static slot => MathF.Round(slot.RotationZ)));
        Assert.Equal(180 / MathF.PI, fan[1].Position.Y - fan[0].Position.Y, 0.01f);
        Assert.Equal(180 + 360 / MathF.PI, size.X, 0.01f);
    }

    /// <summary>
    /// Between min and max the values slide evenly: 3 of 2 to 5 is a third of the way, so 1 - 0.15
    /// / 3 = 0.95 and 90 - 30 / 3 = 80. Beyond max they stay put, and equal limits must not divide
    /// by zero.
    /// </summary>
    [Theory]
    [InlineData(2, 5, 2, 1, 90)]
    [InlineData(2, 5, 3, 0.95f, 80)]
    [InlineData(2, 5, 9, 0.85f, 60)]
    [InlineData(4, 4, 3, 1, 90)]
    [InlineData(4, 4, 4, 0.85f, 60)]
    public void MoreItemsAreSmallerAndCloser(int min, int max, int count, float scale, float spacing)
    {
        ArcSlot[] row = ArcLayout.Calculate(count, new() { AdaptToCount = true, AdaptMinCount = min, AdaptMaxCount = max });
        Assert.Equal(scale, row[0].Scale, 0.001f);
        Assert.Equal(scale * spacing, row[1].Position.X - row[0].Position.X, 0.01f);
    }
}
