// What stands around the board: nothing covers anything, in any game and any window.
using Orvel.Pages;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Screens;
using Orvel.Ui.Widgets;

namespace Orvel.Game.Tests.Ui;

public sealed class ScreenLayoutTests
{
    private static readonly (int Width, int Height)[] s_windows = [(360, 640), (360, 840), (600, 960), (680, 960), (768, 1024), (1000, 1000), (1600, 900), (2520, 1080)];

    private static SceneObject Board => Scene.Root.Child("BoardArea")!;
    private static IReadOnlyList<SceneObject> Places => Scene.Root.Child("Around")!.Children;
    private static List<SceneObject> Shown => [.. Places.Where(static place => place.Alpha > 0)];

    /// <summary>Null is the page with a square board.</summary>
    public static TheoryData<OrvelApp?> Screens => [null, .. GameStart.Apps.Cast<OrvelApp?>()];

    [Theory]
    [MemberData(nameof(Screens))]
    public void WithEveryButtonOutNoneCoversAnythingAndTheBoardStaysLarge(OrvelApp? app)
    {
        using RestartableGame game = WithEveryButton(app);
        foreach ((int width, int height) in s_windows)
        {
            game.Run.Resize(width, height);
            game.Run.Step(0.1);
            Assert.True(Shown.Count >= Enum.GetValues<Offer>().Length - 1, "At most the free play is missing.");
            Rect window = Scene.Root.WorldRect, controls = Scene.Find<GameControlGroup>()!.Object.WorldRect, header = Scene.Root.Child("Header")!.WorldRect;
            List<Rect> taken = [controls, header.Inflate(-1), Scene.Root.Child("BannerStrip")!.WorldRect];
            Assert.DoesNotContain(taken, Board.WorldRect.Inflate(-1).Overlaps);
            foreach (Rect place in Shown.Select(static place => place.WorldRect))
            {
                Assert.True(window.Contains(place.Min) && window.Contains(place.Max), $"A button leaves a window of {width} x {height}.");
                Assert.False(taken.Exists(place.Inflate(-0.1f).Overlaps) || CoversBoard(place), $"A button covers something at {width} x {height}.");
                taken.Add(place);
            }
            float room = header.Y - controls.Top;
            Assert.True(Board.WorldRect.Height >= 0.75f * room || Board.WorldRect.Width >= 0.8f * controls.Width, $"The board is small at {width} x {height}.");
        }
    }

    [Fact]
    public void ButtonsStandInARowInANarrowWindowAndInColumnsInAWideOne()
    {
        using RestartableGame game = WithEveryButton(null);
        Assert.Single(Shown.Select(static place => MathF.Round(place.WorldPosition.Y)).Distinct());
        float narrow = Board.WorldRect.Width;
        game.Run.Resize(1600, 900);
        game.Run.Step();
        Assert.Equal(2, Shown.Select(static place => MathF.Round(place.WorldPosition.X)).Distinct().Count());
        Assert.True(Board.WorldRect.Width > narrow + 100);
    }

    [Fact]
    public void PlinkoStaysLargeBetweenNineButtonsItsBonusBarAndItsHistory()
    {
        var room = new ScreenRoom(new Vector2(1080, 1600), 580, new Vector2(1080, 1020), new Vector2(357, 887));
        Thing[] things = [new(new(228, 136), -1), .. Enumerable.Repeat(new Thing(SideButton.Room, -1), 5), new(new(114, 264), 1), .. Enumerable.Repeat(new Thing(SideButton.Room, 1), 4)];
        Assert.InRange(room.Plan(things).Board.Width, 0.85f * 1080, 1080);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void ButtonsDoNotWindAroundAPanel(int count)
    {
        var room = new ScreenRoom(new Vector2(1080, 1600), 580, new Vector2(1080, 1020), new Vector2(357, 887));
        ScreenPlan plan = room.Plan([new(new(114, 264), 1, IsPanel: true), .. Enumerable.Repeat(new Thing(SideButton.Room, 1), count)]);
        Assert.Single(plan.Things.Skip(1).DistinctBy(static place => place.X));
        Assert.True(plan.Things[0].Top == 0 && plan.Board.Width > 0.9f * 1080);
    }

    [Fact]
    public void AHiddenButtonGivesItsPlaceToTheNextWhichGlidesThere()
    {
        using RestartableGame game = WithEveryButton(null);
        game.Run.Resize(1600, 900);
        game.Run.Step(0.1);
        (SceneObject hidden, SceneObject next) = (Places[0], Places[1]);
        Vector2 place = hidden.WorldPosition, before = next.WorldPosition;
        hidden.Find<SideButton>()!.Object.Add(new LayoutItem { Ignore = true });
        for (int frame = 0; frame < 30; frame++, before = next.WorldPosition)
        {
            game.Run.Step();
            Assert.InRange(Vector2.Distance(before, next.WorldPosition), 0, 40);
        }
        Assert.Equal(place.Y, next.WorldPosition.Y, 0.1f);
        Assert.DoesNotContain(hidden, Shown);
    }

    [Fact]
    public void ANewcomerSeesNoOfferAndTheFirstJoinsBetweenTwoRounds()
    {
        using var game = new RestartableGame(OrvelApp.Plinko);
        game.WriteFile("remote-config.json", """{ "offer_play_counts": { "FreeGems": 1, "FortuneWheel": 50, "FreePlay": 50, "EndlessChain": 50 } }""");
        game.Start(3);
        Assert.Empty(Scene.FindAll<SideButton>());
        game.Run.Tap("Play");
        game.Run.Step(0.5);
        Assert.Empty(Scene.FindAll<SideButton>());
        game.Run.Step(8);
        Assert.Equal(["FreeGems"], Scene.FindAll<SideButton>().Select(static button => button.Object.Name));
        game.Restart();
        Assert.Single(Scene.FindAll<SideButton>());
    }

    [Fact]
    public void AnOfferThatSwitchesItselfOffStaysAwayAfterARound()
    {
        using RestartableGame game = WithEveryButton(null);
        SceneObject offer = Places[0].Find<SideButton>()!.Object;
        offer.Active = false;
        new GameStateChangedEvent(false).Raise();
        game.Run.Step(0.5);
        Assert.Equal((false, Places.Count - 1), (offer.ActiveInTree, Shown.Count));
    }

    [Theory]
    [InlineData(3, 3, 0)]
    [InlineData(1, 3, 1)]
    [InlineData(3, 1, 2)]
    [InlineData(1, 1, 3)]
    public void AChoiceOfOneLeavesItsRoomToTheOtherOrToTheBoard(int risks, int boards, int layout)
    {
        var group = new GameControlGroup();
        SceneObject board = new SceneObject("Sky").Stretch();
        using var game = new RestartableGame(() => GameStart.Build(OrvelApp.Plinko, GameStart.Find(OrvelApp.Plinko)! with
        {
            Build = () => MenuTemplates.Add(MenuType.Main, () => GameScreen.Build(new PlainMenu { IsRoot = true }, new SceneObject(), board, [ControlPanel.Build(group)], without: Enum.GetValues<Offer>())),
        }));
        game.Start(1);
        (float panel, float sky, Rect foretold) = (group.Object.Height, board.Height, group.MachineRectReferences[layout].WorldRect);
        group.SelectionController.ConfigureRisks(risks, ["A", "B", "C"]).ConfigureBoards(boards, ["1", "2", "3"]).SetVisibilities();
        game.Run.Step(0.5);

        float freed = layout == 3 ? 160 : 0;
        Assert.Equal((panel - freed, sky + freed), (group.Object.Height, board.Height));
        Assert.Equal(foretold, board.WorldRect);
        Assert.Equal(board.WorldRect, group.MachineRectReferences[layout].WorldRect);
        Assert.Equal(layout switch { 0 => 944, 3 => 0, _ => 968 }, group.BlockWhilePlaying.Skip(1).Where(static choice => choice.Active).Sum(static choice => choice.Width));
    }

    private static RestartableGame WithEveryButton(OrvelApp? app)
    {
        var game = new RestartableGame(() =>
        {
            if (app is { } one)
                Scene.Root.Add(ScreenPages.WithEveryButton(GameStart.Find(one)!));
            else
                Gallery.Show("screen-square");
        });
        game.Start(0.1);
        // A game's own buttons come out at times that only they know.
        foreach (LayoutItem hidden in Places.SelectMany(static place => place.FindAll<LayoutItem>()))
            hidden.Ignore = false;
        game.Run.Step(0.5);
        Assert.Equal(Places.Count, Shown.Count);
        return game;
    }

    private static bool CoversBoard(Rect place)
    {
        Rect board = Board.WorldRect;
        Vector2 corners = (Board.Find<FreeCorners>()?.Size ?? default) * Board.Scale;
        // The board as thin slices from the top, each as wide as its corners leave it.
        for (float depth = 0; depth < board.Height; depth += 2)
        {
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
