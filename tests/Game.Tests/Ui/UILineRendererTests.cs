// The smooth curve that the line renderer draws through given points.
using Orvel.Ui.Widgets;

namespace Orvel.Game.Tests.Ui;

public sealed class UILineRendererTests
{
    [Fact]
    public void TheSplinePassesThroughEveryPointAndKeepsAStraightLineStraight()
    {
        Vector2[] points = [new(0, 0), new(10, 30), new(20, -5)];
        List<Vector2> smooth = UILineRenderer.InterpolatePoints(points, 10);
        // Two segments of 10 steps each, plus the end point.
        Assert.Equal(21, smooth.Count);
        Assert.Equal(points, smooth.Where(static (_, i) => i % 10 == 0));
        // Halfway through the first segment of a Catmull-Rom curve whose first point a is repeated
        // as its own neighbour: (8a + 9b - c) / 16, so x = (90 - 20) / 16 = 4.375.
        Assert.Equal(new Vector2(4.375f, 17.1875f), smooth[5]);
        Assert.Equal([points[2]], UILineRenderer.InterpolatePoints(points, 0));
        Assert.All(UILineRenderer.InterpolatePoints([new(0, 0), new(1, 2), new(3, 6)], 7), static point => Assert.Equal(2 * point.X, point.Y, 0.0001));
    }
}
