// The buttons around the board: they cover nothing, in any game and any window.
using Orvel.Pages;
using Orvel.Play;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Screens;
using Orvel.Ui.Widgets;

namespace Orvel.Game.Tests.Ui;

public sealed class ScreenLayoutTests
{
    /// <summary>
    /// Runs from narrow upright windows through a square one to very wide ones. One game is resized
    /// through all of them, so leftovers from one size would show up in the next.
    /// </summary>
    private static readonly (int Width, int Height)[] s_windows =
        [(360, 640), (360, 840), (600, 960), (680, 960), (768, 1024), (1000, 1000), (1600, 900), (2520, 1080)];

    /// <summary>
    /// These properties search the scene anew at each access, so they need a started game and
    /// follow each change of the layout. Keep a result in a local variable to compare before and
    /// after.
    /// </summary>
    private static SceneObject Board => Scene.Root.Child("BoardArea")!;
    private static IReadOnlyList<SceneObject> Places => Scene.Root.Child("Around")!.Children;
    private static IReadOnlyList<SceneObject> Gifts => [.. Scene.Root.Child("Gifts")!.Children.Where(static child => child.Name == "Place")];
    /// <summary>
    /// A place without a visible button remains a child of "Around" with Alpha 0, so only Alpha
    /// tells what the player sees.
    /// </summary>
    private static List<SceneObject> Shown => [.. Places.Where(static place => place.Alpha > 0)];

    /// <summary>All games, and null for a sample screen with a square board.</summary>
    public static TheoryData<OrvelApp?> Screens => [null, .. GameStart.Apps.Cast<OrvelApp?>()];

    /// <summary>
    /// Measures the board in each window with the timed buttons left out, then brings them all out
    /// and goes through the same windows again, checking sizes, borders and overlaps.
    /// </summary>
    [Theory]
    [MemberData(nameof(Screens))]
    public void WithEveryButtonOutNoneCoversAnythingAndTheBoardKeepsItsSize(OrvelApp? app)
    {
        using RestartableGame game = WithEveryButton(app);
        BringOut(all: false);
        float[] alone = [.. s_windows.Select(SizeOfBoard)];
        BringOut(all: true);
        foreach (((int width, int height), float before) in s_windows.Zip(alone))
        {
            // SizeOfBoard also resizes the window, so this call sets up the size that the rest of
            // the loop examines. A board side of 400 may shrink to 388, but no further.
            Assert.True(SizeOfBoard((width, height)) >= 0.97f * before, $"The board shrinks at {width} x {height}.");
            // Opens the chest so that its buttons lie where the player would see them. The same
            // tap at the end of the loop closes it before the next size.
            if (Gifts.Count > 0)
                game.Run.Tap("Chest");
            game.Run.Step(0.5);
            Assert.True(Places.Count + Gifts.Count >= Enum.GetValues<Offer>().Length - 1, "At most the free play is missing.");
            Rect window = Scene.Root.WorldRect;
            // Starts with the fixed parts and grows by each button around the board, so a later
            // button is also compared with the earlier ones.
            List<Rect> taken =
            [
                Scene.Find<GameControlGroup>()!.Object.WorldRect,
                Scene.Root.Child("BannerStrip")!.WorldRect,
                .. Scene.Root.Child("Header")!.Children.Select(static child => child.WorldRect),
            ];
            // Shrinking the board by 1 on each side lets edges touch without counting as an
            // overlap.
            Assert.DoesNotContain(taken, Board.WorldRect.Inflate(-1).Overlaps);
            // The buttons around the board come first, so all of them are in the list by the time
            // the chest's buttons are compared with it.
            foreach (SceneObject place in Shown.Concat(Gifts))
            {
                Rect rect = place.WorldRect;
                Assert.True(window.Contains(rect.Min) && window.Contains(rect.Max), $"A button leaves a window of {width} x {height}.");
                // While the chest is open, its buttons may cover the board: the player isn't using it.
                bool isInChest = !Places.Contains(place);
                // The board is tested apart from the list, because its upper corners may be free
                // and its plain rectangle would be too strict.
                bool covers = taken.Exists(rect.Inflate(-0.1f).Overlaps) || !isInChest && CoversBoard(rect);
                Assert.False(covers, $"A button covers something at {width} x {height}.");
                if (!isInChest)
                    taken.Add(rect);
            }
            if (Gifts.Count > 0)
                game.Run.Tap("Chest");
        }

        float SizeOfBoard((int Width, int Height) window)
        {
            game.Run.Resize(window.Width, window.Height);
            game.Run.Step(0.1);
            // The side of a square with the board's area, so a board that only changes its
            // proportions counts as equally large.
            return MathF.Sqrt(Board.WorldRect.Width * Board.WorldRect.Height);
        }
    }

    [Fact]
    public void ANarrowWindowShowsWhatIsReadyInItsHeaderAndTheRestInAChest()
    {
        using RestartableGame game = WithEveryButton(OrvelApp.Crash);
        game.Run.Resize(540, 960);
        game.Run.Step(0.5);
        // NamesOf sorts by name, so these strings tell which buttons are in each group, not their
        // order on the screen.
        Assert.Equal(("Character FreeGems", "ChainButton FreePlay WheelButton"), (NamesOf(Shown), NamesOf(Gifts)));

        // When the free gems disappear, the next offer that's ready moves into the header.
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.NextFortuneWheelRunTime, Time.UtcMilliseconds + 600_000).Raise();
        // The event above sets the wheel's next run 600,000 ms, or ten minutes, ahead. The wheel
        // is therefore not ready, and the free play is the one to move up.
        Scene.Root.Child("FreeGems")!.Active = false;
        game.Run.Step(1.5);
        Assert.Equal(("Character FreePlay", "ChainButton WheelButton"), (NamesOf(Shown), NamesOf(Gifts)));

        // The chest's buttons work, and it closes when a round starts.
        game.Run.Tap("Chest");
        game.Run.Step(0.5);
        game.Run.Tap("WheelButton");
        game.Run.Step(0.5);
        Assert.Equal(MenuType.FortuneWheel, RestartableGame.CurrentMenu);
        game.Run.PressKey("Escape");
        game.Run.Step(0.5);
        // A closed chest keeps its places in the scene and only turns them transparent, so Alpha
        // is checked and not their number.
        Assert.All(Gifts, static gift => Assert.Equal(0, gift.Alpha));
        game.Run.Tap("Chest");
        game.Run.Step(0.5);
        Assert.All(Gifts, static gift => Assert.Equal(1, gift.Alpha));
        game.Run.Tap("Play");
        game.Run.Step(0.5);
        Assert.All(Gifts, static gift => Assert.Equal(0, gift.Alpha));

        game.Run.Resize(1600, 900);
        game.Run.Step(0.5);
        Assert.Empty(Gifts);
        // Two different X positions mean two columns. Rounding keeps tiny differences within a
        // column from counting as a third.
        Assert.Equal(2, Shown.Select(static place => MathF.Round(place.WorldPosition.X)).Distinct().Count());
    }

    /// <summary>
    /// A button that is on show keeps its place when it stops being ready and also when another
    /// offer comes back. Only after the chest has been opened and closed again is the place given
    /// away.
    /// </summary>
    [Fact]
    public void WhatTheHandReachesForStaysWhereItIs()
    {
        using RestartableGame game = WithEveryButton(OrvelApp.Crash);
        game.Run.Resize(540, 960);
        SceneObject gift = Scene.Root.Child("FreeGems")!;
        SceneObject wheel = Scene.Root.Child("WheelButton")!;
        // Hide two offers, so that the fortune wheel's button always fits into the header.
        gift.Active = Scene.Root.Child("FreePlay")!.Active = false;
        game.Run.Step(0.5);
        float place = wheel.WorldPosition.X;
        SetWheelReady(false);
        // Nothing else is waiting for the place, so a wheel that isn't ready must neither move nor
        // leave.
        Assert.Equal(place, wheel.WorldPosition.X);
        SetWheelReady(true);

        // The header can't hold three offers: the wheel stays, a chest takes the others.
        gift.Active = true;
        game.Run.Step(0.5);
        Assert.Equal(("Character WheelButton", "ChainButton FreeGems"), (NamesOf(Shown), NamesOf(Gifts)));

        // While the chest is open, nothing moves, or the player would tap the wrong button.
        game.Run.Tap("Chest");
        SetWheelReady(false);
        Assert.Equal("Character WheelButton", NamesOf(Shown.Except(Gifts)));
        game.Run.Tap("Chest");
        game.Run.Step(0.5);
        // Closing the chest applies the change that was held back: the gems are ready and the
        // wheel isn't, so the gems take the place in the header.
        Assert.Equal("Character FreeGems", NamesOf(Shown));

        // A next run at 0 lies in the past and makes the wheel ready; one ten minutes ahead makes
        // it wait. The step afterwards gives the layout time to react, so callers can check at
        // once.
        void SetWheelReady(bool isReady)
        {
            new PlayerDataUpdateRequestEvent(PlayerDataKeys.NextFortuneWheelRunTime, isReady ? 0L : Time.UtcMilliseconds + 600_000).Raise();
            game.Run.Step(1.5);
        }
    }

    [Fact]
    public void NothingOpensByItselfWhileThePlayerLooksIntoTheChest()
    {
        using var game = new RestartableGame(OrvelApp.Plinko);
        // The file must be there before the game starts. WithEveryButton can't be used here, since
        // it writes an empty list that opens nothing.
        game.WriteFile("remote-config.json", """{ "auto_lb": [{ "reason": 4, "type": 1, "interval": 0, "initial_delay": 1 }] }""");
        game.Start(3);
        game.Run.Tap("Play");
        game.Run.Step(1);
        game.Run.Tap("Chest");
        game.Run.Step(8);
        // A wait of 8 is far longer than the configured delay of 1, so only the open chest can
        // hold the menu back.
        Assert.Equal(MenuType.Main, RestartableGame.CurrentMenu);
        game.Run.Tap("Play");
        game.Run.Step(8);
        // The counterpart: after another round and the same wait with no tap on the chest, the
        // menu does open. Without this, the check above would also pass if the setting had no
        // effect at all.
        Assert.Equal(MenuType.FortuneWheel, RestartableGame.CurrentMenu);
    }

    [Fact]
    public void AHiddenButtonGivesItsPlaceToTheNextWhichGlidesThere()
    {
        using RestartableGame game = WithEveryButton(null);
        game.Run.Resize(1600, 900);
        game.Run.Step(0.1);
        SceneObject hidden = PlaceOf("FreeGems");
        SceneObject next = PlaceOf("WheelButton");
        Vector2 place = hidden.WorldPosition, before = next.WorldPosition;
        // Takes the button out of the layout without deactivating it, which is another way to
        // disappear than the Active flag used in the other tests.
        hidden.Find<SideButton>()!.Object.Add(new LayoutItem { Ignore = true });
        for (int frame = 0; frame < 30; frame++, before = next.WorldPosition)
        {
            game.Run.Step();
            // No frame may move the button by more than 40, so a jump fails here. The loop stores
            // the new position only after this check, so each distance covers a single frame.
            Assert.InRange(Vector2.Distance(before, next.WorldPosition), 0, 40);
        }
        Assert.Equal(place.Y, next.WorldPosition.Y, 0.1f);
        Assert.DoesNotContain(hidden, Shown);
    }

    [Fact]
    public void AnOfferThatSwitchesItselfOffStaysAwayAfterARound()
    {
        using RestartableGame game = WithEveryButton(null);
        SceneObject offer = Scene.Root.Child("FreeGems")!;
        offer.Active = false;
        // Raises the event that ends a round, at which the side buttons are brought out again. The
        // offer must stay off, while all other places are shown.
        new GameStateChangedEvent(false).Raise();
        game.Run.Step(0.5);
        Assert.Equal((false, Places.Count - 1), (offer.ActiveInTree, Shown.Count));
    }

    /// <summary>
    /// The layout number adds 1 if there is a single risk and 2 if there is a single board, so one
    /// of each gives 3. It is also the index into MachineRectReferences.
    /// </summary>
    [Theory]
    [InlineData(3, 3, 0)]
    [InlineData(1, 3, 1)]
    [InlineData(3, 1, 2)]
    [InlineData(1, 1, 3)]
    public void AChoiceOfOneLeavesItsRoomToTheOtherOrToTheBoard(int risks, int boards, int layout)
    {
        // The panel and the board are made outside the builder so that the test can measure the
        // very objects the screen uses.
        var group = new GameControlGroup();
        SceneObject board = new SceneObject("Sky").Stretch();
        GameDefinition plinko = GameStart.Find(OrvelApp.Plinko)!;
        using var game = new RestartableGame(() => GameStart.Build(OrvelApp.Plinko, plinko with
        {
            Build = () => MenuTemplates.Add(MenuType.Main, () => GameScreen.Build(
                new PlainMenu { IsRoot = true }, new SceneObject(), board, [ControlPanel.Build(group)], without: Enum.GetValues<Offer>())),
        }));
        game.Start(1);
        float panel = group.Object.Height;
        float sky = board.Height;
        // Read before the choices are configured: the reference must already tell where the board
        // will be once this layout applies.
        Rect foretold = group.MachineRectReferences[layout].WorldRect;
        group.SelectionController.ConfigureRisks(risks, ["A", "B", "C"]).ConfigureBoards(boards, ["1", "2", "3"]).SetVisibilities();
        game.Run.Step(0.5);

        // Only when both choices are gone does the panel give up 160 of its height, and the board
        // gains exactly that much. With one choice left, both heights stay the same.
        float freed = layout == 3 ? 160 : 0;
        Assert.Equal((panel - freed, sky + freed), (group.Object.Height, board.Height));
        Assert.Equal(foretold, board.WorldRect);
        Assert.Equal(board.WorldRect, group.MachineRectReferences[layout].WorldRect);
        int choicesWidth = layout switch
        {
            0 => 944,
            3 => 0,
            _ => 968,
        };
        // The first entry isn't one of the choices and is skipped. Two choices have 944 together;
        // one left alone widens to 968.
        Assert.Equal(choicesWidth, group.BlockWhilePlaying.Skip(1).Where(static choice => choice.Active).Sum(static choice => choice.Width));
    }

    /// <summary>
    /// Starts a game, or the sample screen for null, and returns it with the main menu in front.
    /// The caller must dispose of it.
    /// </summary>
    private static RestartableGame WithEveryButton(OrvelApp? app)
    {
        var game = new RestartableGame(() =>
        {
            if (app is { } chosen)
                Scene.Root.Add(ScreenPages.WithEveryButton(GameStart.Find(chosen)!));
            else
                Gallery.Show("screen-square");
        });
        // An empty list keeps menus from opening by themselves in the middle of a test.
        game.WriteFile("remote-config.json", """{ "auto_lb": [] }""");
        game.Start(0.6);
        // Closes a popup that a game opens at first, e.g. to choose a character.
        if (RestartableGame.CurrentMenu != MenuType.Main)
            game.Run.PressKey("Escape");
        game.Run.Step(0.5);
        return game;
    }

    // Shows every side button, or only those that a new player sees.
    private static void BringOut(bool all)
    {
        // The play count goes first, so that whatever reacts to the state change already finds the
        // new number.
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.TotalPlayCount, all ? 1000L : 0).Raise();
        new GameStateChangedEvent(false).Raise();
        IEnumerable<LayoutItem> items = Places.SelectMany(static place => place.FindAll<LayoutItem>());
        // Only timed buttons are taken in or out. Other layout items keep their setting.
        foreach (LayoutItem own in items.Where(static item => item.Object.Get<BaseTimedButton>() != null))
            own.Ignore = !all;
    }

    /// <summary>
    /// Throws if the button is in no place or in several, so a wrong name can't go unnoticed.
    /// </summary>
    private static SceneObject PlaceOf(string button) => Places.Single(place => place.Child(button) != null);

    private static string NamesOf(IEnumerable<SceneObject> places) =>
        string.Join(" ", places.Select(static place => place.Find<SideButton>()!.Object.Name).Order());

    private static bool CoversBoard(Rect place)
    {
        Rect board = Board.WorldRect;
        // The corner size is scaled to match the world rectangle. Without free corners it is zero,
        // so the condition in the loop is false from the start and nothing is divided by zero.
        Vector2 corners = (Board.Find<FreeCorners>()?.Size ?? default) * Board.Scale;
        // The board's upper corners may be empty, so look for overlaps in thin slices.
        for (float depth = 0; depth < board.Height; depth += 2)
        {
            // The free width shrinks evenly with depth. For corners of 100 x 50 it is 100 on each
            // side at the top, 50 at depth 25 and 0 from depth 50 on.
            float free = depth < corners.Y ? corners.X * (1 - depth / corners.Y) : 0;
            if (place.Overlaps(new Rect(board.X + free, board.Top - depth - 1, board.Width - 2 * free, 1)))
                return true;
        }
        return false;
    }

    private sealed class PlainMenu : BaseMenu
    {
        public override MenuType MenuType => MenuType.Main;
    }
}
