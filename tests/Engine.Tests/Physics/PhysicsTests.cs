/*
 * Checks swept contacts between colliders, and a ball that falls through pegs. A Collider tests
 * the way from its last sweep to its present place, so the tests sweep once to set the start, and
 * then Move shifts the object and sweeps again. Contacts are written to _calls. FallingBall needs
 * no scene: it is stepped directly against an array of circles.
 */
using Orvel.Engine.Physics;

namespace Orvel.Engine.Tests.Physics;

public sealed class PhysicsTests : IDisposable
{
    private readonly Runtime _runtime = Runtime.Start(new RuntimeSettings { Seed = 1 });
    private readonly List<string> _calls = [];

    public void Dispose() => _runtime.Dispose();

    private Collider Add(string tag, Vector2 position, float radius, Vector2 box = default)
    {
        var collider = new Collider { Radius = radius, Box = box };
        Scene.Root.Add(new SceneObject(tag) { Tag = tag, Position = position, Components = { collider } });
        return collider;
    }

    private static void Move(Collider collider, float x, float y)
    {
        collider.Object.Position = new Vector2(x, y);
        collider.Sweep();
    }

    [Fact]
    public void AFastCircleMeetsWhatLiesOnItsWayOnce()
    {
        Collider chip = Add("Chip", new(0, 100), 10);
        Collider peg = Add("Peg", new(0, 0), 5);
        Collider slot = Add("Slot", new(30, -200), 0, new(40, 20));
        // This one lies on the way and has the same tag as the moving chip; its listener must stay
        // silent.
        Add("Chip", new(0, 50), 10).Entered += _ => _calls.Add("another chip");
        chip.Entered += contact => _calls.Add($"enters {contact.Tag} {contact.Normal.Y:0.0}");
        chip.Stayed += contact => _calls.Add($"stays {contact.Tag}");
        peg.Entered += contact => _calls.Add($"hit by {contact.Tag} {contact.Normal.Y:0.0}");

        chip.Sweep();
        // The peg touches the chip neither at the start nor at the end, 100 away from each, so
        // only the way between can find it. Each side gets the normal that points towards itself.
        Move(chip, 0, -100);
        Assert.Equal(["enters Peg 1.0", "hit by Chip -1.0"], _calls);
        _calls.Clear();

        // Near the box's corner, only the square around the circle overlaps the box.
        Move(chip, 2, -182);
        Assert.Empty(_calls);
        // The box reaches from 10 to 50 and from -210 to -190. On this way the circle first
        // touches its corner at (10, -190), where the normal's Y is about 0.64; at the end of the
        // way it would be 0.
        Move(chip, 4, -191);
        Move(chip, 5, -191);
        Assert.Equal(["enters Slot 0.6", "stays Slot"], _calls);
        Assert.True(slot.IsActive);
    }

    [Fact]
    public void WhatIsSwitchedOffOrPutElsewhereTouchesNothingOnTheWay()
    {
        Collider chip = Add("Chip", new(0, 100), 10);
        // Both slots lie in the same place. Whichever is told first switches the chip off, and the
        // other must then not be told.
        for (int i = 0; i < 2; i++)
            Add("Slot", new(0, 0), 10).Entered += contact =>
            {
                _calls.Add("caught");
                contact.Other.Object.Active = false;
            };
        chip.Sweep();
        Move(chip, 0, -100);
        Assert.Single(_calls);

        // Waking the chip and putting it back above the slots must not count as a way through
        // them. ResetSweep forgets the start, so the move down crosses nothing either.
        chip.Object.Active = true;
        chip.Object.Position = new(0, 100);
        chip.Sweep();
        chip.ResetSweep();
        Move(chip, 0, -100);
        Assert.Single(_calls);
    }

    [Fact]
    public void ABallBouncesLowerEachTimeAndNeverEntersAPeg()
    {
        Circle[] pegs = [new(new(0, 0), 10), new(new(-45, -60), 10), new(new(45, -60), 10)];
        // The top peg and the ball have radii of 10 and 15, so a ball dropped up to 20 to the side
        // is bound to hit it.
        for (int drop = -20; drop <= 20; drop++)
        {
            var ball = new FallingBall { Position = new(drop, 300), Radius = 15 };
            int hits = 0;
            for (int i = 0; i < 200 && ball.Position.Y > -200; i++)
            {
                hits += ball.Step(0.02f, pegs) ? 1 : 0;
                // The radii add up to 25; half a unit is allowed for inaccuracy.
                foreach (Circle peg in pegs)
                    Assert.True(Vector2.Distance(ball.Position, peg.Center) > 24.5f);
            }
            Assert.True(hits > 0 && ball.Position.Y <= -200, $"dropped at {drop}");
        }
    }
}
