// The player scratches exactly what the pointer touches, and gets what the card shows.
using Orvel.Games.Quick.Scratch;
using Orvel.Ui;
using Orvel.Ui.Kit;

namespace Orvel.Game.Tests.Games.Quick.Scratch;

/// <summary>
/// Plays scratch cards in the running game with a simulated pointer and checks gems, foil, texts
/// and menus. Most tests start the game, let Deal replace the card until its prize is of the wanted
/// kind, and then stroke it through OnFoil or Uncover. Deal has to come before any scratching, and
/// a prize has to be read before the round ends, because Card then refers to the next card.
/// </summary>
public sealed class ScratchScreenTests() : RestartableGame(OrvelApp.Scratch)
{
    /// <summary>
    /// Menu and Card are looked up at each use, so they stay right after a restart or a change of
    /// card.
    /// </summary>
    private static ScratchMenu Menu => Scene.Find<ScratchMenu>()!;
    private static OrvelScratchCard Card => Menu.Machine.CurrentCard!;
    private static string PlayText => Menu.PlayButton.Object.Require<ButtonFace>().Text;

    [Fact]
    public void OneLeapOfThePointerBuysTheCardAndClearsItsWholeWayAndNothingElse()
    {
        Start(1);
        // The hint and the sparkles move by themselves and would change pixels between the two
        // pictures.
        Card.StopHint();
        Card.Object.Child("Sparkles")!.Active = false;
        using SKBitmap before = new(540, 960), after = new(540, 960);
        Run.Draw(before);
        // Pressing beside the foil costs nothing yet. The release at the other side comes without
        // any move between, so the game itself must fill in the way and charge the 10 gems.
        Input.State.PointerDown(OnFoil(-430, 100));
        Assert.Equal(1000, Gems);
        Input.State.PointerUp(OnFoil(430, 100));
        Run.Step(1.5);
        Run.Draw(after);

        Assert.Equal(990, Gems);
        // The stroke runs at y = 100. Foil 40 above it must be gone, while foil 85 above or below
        // it must be untouched.
        for (int x = -380; x <= 380; x += 20)
            Assert.Equal((true, false, false), (HasChanged(x, 140), HasChanged(x, 185), HasChanged(x, 15)));

        bool HasChanged(float x, float y)
        {
            Vector2 share = (OnFoil(x, y) - new Vector2(Scene.Root.WorldRect.X, Scene.Root.WorldRect.Y)) / Scene.Root.Rect.Size;
            int column = (int)(540 * share.X);
            // Rows of a bitmap count downwards but y in the scene grows upwards: a share of 0.75
            // is row 240 of 960.
            int row = (int)(960 * (1 - share.Y));
            return before.GetPixel(column, row) != after.GetPixel(column, row);
        }
    }

    /// <summary>
    /// A winning card ends at its third matching field, even if the other three are still covered.
    /// A losing one ends only when all six are open.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AWinEndsWithItsLastWinnerAndALossWithItsLastField(bool isWin)
    {
        Start(1);
        Deal(isWin);
        long win = Card.Reward.Value;
        // A winner is recognised by its text, which equals the reward; for a loss every field is
        // needed.
        int[] needed = [.. Enumerable.Range(0, 6).Where(i => !isWin || Card.Items[i].Text == $"{win}")];
        Assert.Equal(isWin ? 3 : 6, needed.Length);
        foreach (int field in needed)
        {
            Run.Step();
            // Checked before each field is uncovered, so the card must not end early, and the
            // button must change its text after the first field.
            Assert.Equal((false, field == needed[0] ? "PLAY" : "SCRATCH ON!"), (Card.IsFinalizing, PlayText));
            Uncover(field);
        }
        Run.Step(0.5);
        Assert.Equal(isWin ? needed : [], Enumerable.Range(0, 6).Where(static i => Card.Items[i].IsWinner));
        Assert.Equal((990, "PLAY"), (Gems, PlayText));

        Run.Step(6);
        Assert.Equal(isWin ? MenuType.RewardCollect : MenuType.Main, CurrentMenu);
        if (isWin)
            WatchVideo("RewardCollect/Video");
        // The video doubles the win, so a win of 20 ends at 990 + 40 = 1030 gems. The progress of
        // 0 belongs to the fresh card.
        Assert.Equal((990 + 2 * win, 0f), (Gems, Card.ScratchMask.GetRevealProgress()));
    }

    /// <summary>
    /// The card is a losing one, because a win would end it at the third winner, before all the
    /// foil is gone.
    /// </summary>
    [Fact]
    public void ACardWithoutFoilEnds()
    {
        Start(1);
        Deal(isWin: false);
        // Strokes one brush width apart must clear all the foil.
        foreach (int y in (int[])[160, 54, -54, -160])
            new Move(OnFoil(-390, y), OnFoil(390, y)).Make();
        Assert.True(Card.IsFinalizing);
    }

    [Fact]
    public void TheLastShredOfACardWithManyFieldsMeltsAndEndsIt()
    {
        Start(1);
        ScratchCardModel kind = ((ScratchModel)GameConfigs.Instance.MachineModel!).Segments[0].Risks[0].Cards[0];
        kind.ItemCount = ScratchCardModel.MaxItems;
        // The new field count only shows on a card printed after the change. Deal can't be relied
        // on for that, as it keeps a card that already loses.
        new BetIndexChangedEvent(0).Raise();
        Run.Step(1);
        Deal(isWin: false);
        // Clears everything but the field in the top right corner.
        SceneObject mask = Card.ScratchMask.Object;
        Vector2 corner = mask.Rect.Max;
        // The field with the largest sum of x and y is the top right one; its lower left corner
        // bounds the foil that must stay.
        Vector2 field = mask.ToLocal(Card.Items.MaxBy(static item => item.Object.WorldPosition.X + item.Object.WorldPosition.Y)!.Object.WorldRect.Min);
        float brush = mask.Height / 8;
        // Strokes lie half a brush apart so that no gaps remain. From one brush below the field
        // upwards they stop one brush left of it.
        for (float y = -corner.Y; y < corner.Y; y += brush / 2)
            new Move(OnFoil(-corner.X, y), OnFoil(y > field.Y - brush ? field.X - brush : corner.X, y)).Make();
        Assert.False(Card.IsFinalizing);
        // No input follows: the rest of the foil has to vanish by itself within 0.6 seconds.
        Run.Step(0.6);
        Assert.True(Card.IsFinalizing);
    }

    [Fact]
    public void APointerThatStaysDownDoesNotBuyTheNextCard()
    {
        Start(1);
        Deal(isWin: false);
        Input.State.PointerDown(OnFoil(0, 0));
        for (int i = 0; i < 200; i++)
        {
            // x jumps between -380 and 380 while y falls in ten steps from 190 to -188, so the 200
            // moves cross the card's height 20 times without a release.
            Input.State.PointerMove(OnFoil(i % 2 * 760 - 380, 190 - i % 10 * 42));
            Run.Step();
        }
        Assert.Equal((990, false, 0f), (Gems, Menu.IsGameRunning, Card.ScratchMask.GetRevealProgress()));
    }

    /// <summary>
    /// Play is tapped while the card for board 1 and the raised bet is still on its way. Nothing is
    /// charged until that card lies there; then it costs 25 gems and has 9 fields.
    /// </summary>
    [Fact]
    public void PlayDuringAChangeWaitsForTheCardOfTheLatestChoice()
    {
        Start(1);
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedBoardIndex, 2).Raise();
        new BoardIndexChangedEvent(1).Raise();
        Run.Tap("More");
        Run.Tap("Play");
        Assert.Equal(1000, Gems);

        Run.Step(1);
        Assert.Equal((975, true, 9), (Gems, Card.Hand.IsScratching, Card.Items.Count));
        Assert.Equal(Card.Ticket.Values.Select(static value => $"{25 * value}"), Card.Items.Select(static item => item.Text));
    }

    /// <summary>
    /// Spending 995 of 1000 gems leaves 5, too few for a card at 10.
    /// </summary>
    [Fact]
    public void WithoutGemsNeitherHandNorPointerScratches()
    {
        Start(1);
        new GemSpentEvent(995, EconomyPlace.None).Raise();
        Run.Tap("Play");
        Run.Step(1);
        Assert.False(Card.Hand.IsScratching);
        Run.PressKey("Escape");
        Run.Step(1);
        Uncover(0);
        Assert.Equal((5, 0f), (Gems, Card.ScratchMask.GetRevealProgress()));
    }

    [Fact]
    public void AFreeCardIsPrintedAndPaidForItsOwnBet()
    {
        Start(1);
        Deal(isWin: true);
        // The win is worked out from the ticket before the free play is granted, since the card
        // keeps its prize and only its bet changes. A multiplier of 2 would give 400.
        long win = 200 * (long)Card.Ticket.Item.Multiplier;
        new RewardedPlayEarnedEvent(200).Raise();
        Assert.Equal(3, Card.Items.Count(item => item.Text == $"{win}"));
        Run.StepUntil(static () => CurrentMenu == MenuType.RewardCollect);
        // Restarting with the win still uncollected must not lose it, and the free card itself
        // costs nothing.
        Restart();
        Assert.Equal(1000 + win, Gems);
    }

    /// <summary>
    /// The three delays leave the screen at different moments of the card's end, so neither the
    /// payment nor the reset may depend on that sequence finishing.
    /// </summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(1)]
    [InlineData(2.4)]
    public void ACardThatIsBrokenOffIsPaidOnceAndANewOneLiesThere(double secondsAfterItsEnd)
    {
        Start(1);
        Deal(isWin: true);
        long win = Card.Reward.Value;
        Run.Tap("Play");
        Run.StepUntil(static () => Card.IsFinalizing);
        Run.Step(secondsAfterItsEnd);
        MenuManager.Navigate(MenuType.Boot);
        Run.Step(1);
        MenuManager.CloseAllMenusBeforeNavigate(MenuType.Main);
        Run.Step(4);
        Assert.Equal((990 + win, MenuType.Main, true), (Gems, CurrentMenu, Menu.Machine.IsReadyToUse));
        // The new card must not inherit foil, fading, position or scale from the interrupted one.
        Assert.Equal((0f, 1f), (Card.ScratchMask.GetRevealProgress(), Card.ScratchMask.Object.Alpha));
        Assert.Equal((Vector2.Zero, Vector2.One), (Card.Object.Position, Card.Object.Scale));
    }

    [Fact]
    public void TheHandGreetsANewcomerAndLaterOnlyTheIdle()
    {
        Start(1);
        Assert.True(Card.TutorialHandObject.Active);
        Run.Tap(OnFoil(0, 0));
        Assert.False(Card.TutorialHandObject.Active);

        // After the first play the hand is no longer shown at the start; it appears only between 8
        // and 11 idle seconds.
        Restart(8);
        Assert.False(Card.TutorialHandObject.Active);
        Run.Step(3);
        Assert.Equal((true, 0f), (Card.TutorialHandObject.Active, Card.ScratchMask.GetRevealProgress()));
    }

    [Fact]
    public void TheNextSegmentBringsItsOwnCardAndNoChoiceWhereItHasOnlyOne()
    {
        Start(1);
        var model = (ScratchModel)GameConfigs.Instance.MachineModel!;
        var five = new ScratchCardModel
        {
            ItemCount = 5,
            WinningItemCount = 3,
            Items = [new() { Probability = 1 }, new() { Multiplier = 1 }, new() { Multiplier = 2 }, new() { Multiplier = 3 }],
        };
        model.Segments.Add(new SegmentedScratchCardModel { MinPlayCount = 1, Risks = [new() { Cards = [five] }] });
        new MachineConfigChangedEvent().Raise();
        Run.Step(1);
        // The first round is still played on the old segment's card. It must lose too, or the
        // balance wouldn't be 990 after it.
        Deal(isWin: false);
        for (int round = 1; round <= 2; round++)
        {
            Run.Tap("Play");
            Run.Step(8);
            Assert.Equal((1000 - 10 * round, false, 5), (Gems, Menu.IsGameRunning, Card.Items.Count));
        }
        Assert.False(Menu.ControlGroup.SelectionController.BoardSelector!.Root!.Active);
    }

    /// <summary>
    /// Takes a point relative to the middle of the foil, with y upwards, so the tests don't depend
    /// on where the card lies on the screen.
    /// </summary>
    private static Vector2 OnFoil(float x, float y) => Card.ScratchMask.Object.ToWorld(new Vector2(x, y));

    private static void Uncover(int field)
    {
        Vector2 middle = Card.ScratchMask.Object.ToLocal(Card.Items[field].Object.WorldPosition);
        // The two strokes are 90 apart, closer than the 108 that ACardWithoutFoilEnds shows to
        // leave no gap.
        foreach (int y in (int[])[-45, 45])
            new Move(OnFoil(middle.X - 90, middle.Y + y), OnFoil(middle.X + 90, middle.Y + y)).Make();
    }

    // Replaces the card until it's a winning or a losing one, as asked.
    private void Deal(bool isWin)
    {
        // Each change draws a new prize by chance and costs no gems. The loop ends only if the
        // model at index 0 can yield the wanted kind.
        while (Card.Ticket.Item.IsWinning != isWin)
        {
            Menu.Machine.ChangeCardIndex(0);
            Run.Step(0.7);
        }
    }
}
