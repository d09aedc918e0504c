// Which pointer gestures count as the expected swipe.
using Orvel.Engine.Hosting;
using Orvel.Tutorial;

namespace Orvel.Game.Tests.Spare;

/// <summary>
/// Feeds presses, moves and releases into the input state and counts how often a swipe detector
/// raises its event. Most tests go through one helper, which adds a detector, draws the way point
/// by point and returns the count. The model says what is expected, either a direction or a row of
/// waypoints, and the config how strictly.
/// </summary>
public sealed class SwipeTests : IDisposable
{
    private readonly HeadlessHost _host = new() { FailOnErrors = true };

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// A length of 50 is enough and 49.9 isn't; 30 degrees off still counts and 31 doesn't. Angles
    /// are compared around the circle: 350 and 10 are only 20 apart, and -90 is the same as 270.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 50, 1)]
    [InlineData(0, 0, 49.9, 0)]
    [InlineData(0, 30, 200, 1)]
    [InlineData(0, 31, 200, 0)]
    [InlineData(350, 10, 200, 1)]
    [InlineData(-90, 270, 200, 1)]
    [InlineData(-90, 90, 200, 0)]
    public void ASwipeInADirectionNeedsItsAngleAndItsLength(float wanted, float angle, float length, int detected)
    {
        // CosPi and SinPi take half turns, which keeps right angles exact, so that the length of
        // 50 isn't spoilt by rounding.
        var direction = new Vector2(float.CosPi(angle / 180), float.SinPi(angle / 180));
        Assert.Equal(detected, Swipe(new SwipePathModel(wanted, 300), null, Vector2.Zero, length * direction));
    }

    [Theory]
    [InlineData("ABC", true, 1)]
    [InlineData("BAC", true, 0)]
    [InlineData("BAC", false, 1)]
    [InlineData("AB", false, 0)]
    public void ASwipeOverWaypointsReachesThemAll(string way, bool inOrder, int detected)
    {
        Vector2[] places = [new(-400, 0), new(0, 400), new(400, 0)];
        var model = new SwipePathModel([.. places.Select(static place => Scene.Root.Add(new SceneObject("Waypoint") { Position = place }))]);
        // Each letter picks a place by its distance from 'A'. "BAC" reaches all three but in the
        // wrong order, so it counts only without the exact path; "AB" misses the last one.
        Assert.Equal(detected, Swipe(model, new(RequireExactPath: inOrder), [.. way.Select(name => places[name - 'A'])]));
    }

    [Fact]
    public void AFlickWithinOneFrameCountsAndAPressIsEnoughWhereThatIsAsked()
    {
        int detected = 0;
        var detector = new SwipeDetector(new SwipePathModel(90, 300), new(DetectionType: SwipeDetectionType.OnPointerDown), Scene.Root);
        Scene.Root.Add(detector).OnSwipeDetected += () => detected++;
        Input.State.PointerDown(Vector2.Zero);
        Assert.Equal(1, detected);
        // The release comes without a move or a frame after the press, so the detector has to use
        // the release point itself. The press has already counted once, which makes two.
        Input.State.PointerUp(new Vector2(0, 200));
        _host.Step(0.1);
        Assert.Equal(2, detected);
    }

    private int Swipe(SwipePathModel model, SwipeDetectionConfig? config, params Vector2[] way)
    {
        int detected = 0;
        Scene.Root.Add(new SwipeDetector(model, config, Scene.Root)).OnSwipeDetected += () => detected++;
        Input.State.PointerDown(way[0]);
        foreach (Vector2 point in way)
        {
            Input.State.PointerMove(point);
            // Each point gets a frame of its own, so the detector sees the way and not just its
            // ends.
            _host.Step(0.05);
        }
        Input.State.PointerUp(way[^1]);
        _host.Step(0.05);
        return detected;
    }
}
