// The pointing hand stays in the window and never hides its target's text.
using Orvel.Game.Tests.Games;
using Orvel.Tutorial;

namespace Orvel.Game.Tests.Tutorial;

/// <summary>
/// Runs each game in a tall and a wide window and looks for pointing hands that leave the window or
/// cover words of their target. Each window gets two games: one where the idle hint is checked at
/// two fixed moments, and one with tutorials, where a component added to the scene repeats the
/// check while rounds are played. The checks only collect faults, and a single assertion at the end
/// reports them together.
/// </summary>
public sealed class HandTests
{
    private static readonly (int Width, int Height)[] s_windows = [(540, 960), (1600, 900)];

    /// <summary>
    /// A set, because the same fault is usually found again in many frames but should be listed
    /// once.
    /// </summary>
    private readonly HashSet<string> _faults = [];

    [Theory]
    [MemberData(nameof(EveryGameTests.Apps), MemberType = typeof(EveryGameTests))]
    public void ItHidesNoWordOfWhatItPointsAtAndStaysInTheWindow(OrvelApp app)
    {
        foreach ((int width, int height) in s_windows)
        {
            using (var game = new RestartableGame(app))
            {
                game.Launch();
                game.Run.Resize(width, height);
                game.Run.Step(12);
                // In Scratch, a hand that scratches the card replaces the pointing hand.
                Assert.True(app == OrvelApp.Scratch || Hands.Any(static hand => hand.Object.Scale.X > 0.9f), "No hand is seen.");
                CheckHands();
                // Without the ad banner, the control panel moves down.
                new GemPurchasedEvent([new ProductItem(ProductType.RemoveAds, 1)], EconomyPlace.Purchase).Raise();
                game.Run.Step(0.1);
                CheckHands();
            }
            using (var game = new RestartableGame(app) { Tutorials = true })
            {
                game.Start();
                game.Run.Resize(width, height);
                Visitor.GetRich();
                // Added only after the start, when the game's scene is there to take it. From then
                // on the check runs along with the rounds below.
                Scene.Root.Add(new SceneObject("Watch") { Components = { new Watch(CheckHands) } });
                for (int round = 0; round < 9; round++)
                {
                    game.Visitor.Play(game.Run);
                    game.Run.Step(1);
                }
            }
        }
        Assert.Empty(_faults);
    }

    /// <summary>
    /// Hands without a target, or with a hidden one, are left out, so the check below can rely on
    /// the target.
    /// </summary>
    private static IEnumerable<BaseHandPointer> Hands =>
        Scene.FindAll<BaseHandPointer>().Where(static hand => hand is { IsActive: true, Target.ActiveInTree: true });

    private void CheckHands()
    {
        foreach (BaseHandPointer hand in Hands)
        {
            Rect area = hand.Area;
            // One unit of tolerance, so that a hand flush with the edge doesn't count as outside.
            Rect window = Scene.Root.WorldRect.Inflate(1);
            string where = $"{hand.GetType().Name} at {hand.Target!.Name} in {window.Width:0} x {window.Height:0}";
            // This pointer's figure moves inside its object, so the area is shifted by the
            // figure's place before it is compared with the window.
            Vector2 offset = hand is TutorialMoveAndClickPointer ? hand.Object.Child("Figure")!.Position : Vector2.Zero;
            if (!window.Contains(area.Min + offset) || !window.Contains(area.Max + offset))
                _faults.Add($"{where} leaves the window.");
            // Only tapping hands must leave the text free; for others, the window is all that
            // counts.
            if (hand is not BaseTappingPointer)
                continue;
            IEnumerable<Label> hidden = hand.Target!.FindAll<Label>()
                .Where(static label => label is { IsActive: true, Text.Length: > 0, Object.Alpha: > 0.1f })
                .Where(label => label.Object.ToWorld(label.TextBounds).Overlaps(area));
            _faults.UnionWith(hidden.Select(label => $"{where} hides \"{label.Text}\"."));
        }
    }

    private sealed class Watch(Action check) : Component
    {
        /// <summary>
        /// Runs as the game steps, so a hand that shows only in the middle of a round is checked as
        /// well.
        /// </summary>
        protected override void OnLateUpdate() => check();
    }
}
