// Whatever moves while nobody plays, such as traffic, goes on as long as the game is open.
using Orvel.Ui;

namespace Orvel.Game.Tests.Games;

public sealed class EveryGameRestTests
{
    private const double SecondsBetweenLooks = 0.1;

    // Fish, for example, come only now and then.
    private const double LongestPause = 60;

    [Theory]
    [MemberData(nameof(EveryGameTests.Apps), MemberType = typeof(EveryGameTests))]
    public void WhatMovesAtTheStartStillMovesAfterAMinuteAnotherScreenAndARound(OrvelApp app)
    {
        using var game = new RestartableGame(app);
        game.Start(3);
        var moves = new Movement();
        moves.Watch(game, 8);
        // Leave out what moves only for a moment, such as a popover that opens.
        HashSet<string> moving = [.. moves.Counts.Where(static one => one.Value > 8).Select(static one => one.Key)];
        Assert.NotEmpty(moving);

        game.Run.Step(60);
        ExpectAllToMove("a minute");
        LookAtAnotherScreen();
        ExpectAllToMove("another screen");
        game.PlayRound();
        LookAtAnotherScreen();
        ExpectAllToMove("a round and another screen");

        void LookAtAnotherScreen()
        {
            MenuManager.Navigate(MenuType.Leaderboard);
            game.Run.Step(2);
            MenuManager.ReturnPreviousMenu();
            game.Run.Step(12);
        }

        void ExpectAllToMove(string after)
        {
            var now = new Movement();
            for (double passed = 0; passed < LongestPause && !moving.IsSubsetOf(now.Counts.Keys); passed++)
                now.Watch(game, 1);
            string[] still = [.. moving.Except(now.Counts.Keys)];
            Assert.True(still.Length == 0, $"After {after}, these stand still: {string.Join(", ", still)}");
        }
    }

    /// <summary>Counts how often objects were seen to move, turn, grow or fade. Those with the same name and parent's name count as one.</summary>
    private sealed class Movement
    {
        private readonly Dictionary<SceneObject, (Vector2, Vector2, float, float)> _last = [];

        public Dictionary<string, int> Counts { get; } = [];

        public void Watch(RestartableGame game, double seconds)
        {
            for (double passed = 0; passed < seconds; passed += SecondsBetweenLooks)
            {
                game.Run.Step(SecondsBetweenLooks);
                Look(Scene.Root);
            }
        }

        private void Look(SceneObject one)
        {
            if (!one.Active)
                return;
            var now = (one.Position, one.Scale, one.Rotation, one.Alpha);
            if (_last.TryGetValue(one, out var before) && before != now)
            {
                string name = $"{one.Parent?.Name}/{one.Name}";
                Counts[name] = Counts.GetValueOrDefault(name) + 1;
            }
            _last[one] = now;
            foreach (SceneObject child in one.Children)
                Look(child);
        }
    }
}
