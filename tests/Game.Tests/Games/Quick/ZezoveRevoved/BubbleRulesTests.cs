// Bubbles pop as often as configured, and the larger ones pay more.
using Orvel.Games.Quick.ZezoveRevoved;

namespace Orvel.Game.Tests.Games.Quick.ZezoveRevoved;

/// <summary>
/// Checks the calculations behind the bubbles: how often a kind pops, how large it is drawn, which
/// colour it gets and which configured boards are accepted. Most tests call small models built by
/// hand. Only the popping test and the last one start the game, and the last one first writes a
/// remote configuration for it to read.
/// </summary>
public sealed class BubbleRulesTests() : RestartableGame(OrvelApp.ZezoveRevoved)
{
    /// <summary>
    /// Multipliers up to 3 fall into the small phase, those above it into the large one.
    /// </summary>
    private static readonly BubbleModel s_model = new()
    {
        Phases = [new() { Threshold = 3, MinScale = 0.8f, MaxScale = 1.2f }, new() { Threshold = 10, MinScale = 1.3f, MaxScale = 1.5f }],
    };

    [Fact]
    public void EveryThousandTapsPopTheExactShareAndThePinDrawsFromABagOfItsOwn()
    {
        Start();
        var kind = new BubblePopModel { PopProbability = 0.3f, GoldenPinProbability = 0.6f };
        // The first thousand plain taps are split into 400 and 600 with pin taps between them.
        // Their sum is exactly 300 only if the pin doesn't draw from the same bag.
        int before = Pops(400, pin: false);
        Assert.Equal(600, Pops(1000, pin: true));
        Assert.Equal((300, 300), (before + Pops(600, pin: false), Pops(1000, pin: false)));
        // Pops reads the variable, so the calls below use this new kind.
        kind = new BubblePopModel { PopProbability = 0, GoldenPinProbability = 1 };
        Assert.Equal((0, 50), (Pops(50, pin: false), Pops(50, pin: true)));

        int Pops(int taps, bool pin) => Enumerable.Range(0, taps).Count(_ => kind.IsPopped(pin));
    }

    /// <summary>
    /// The scale follows the multiplier between the lowest and highest of its phase: 1.5 lies a
    /// sixth of the way from 1.2 to 3, giving 0.8 + 0.4 / 6 = 0.867. A kind alone in its phase gets
    /// the middle, two equal ones the smallest scale.
    /// </summary>
    [Theory]
    [InlineData(new[] { 1.2f, 1.5f, 3 }, new[] { 0.8, 0.867, 1.2 })]
    [InlineData(new[] { 2f, 5, 5 }, new[] { 1, 1.3, 1.3 })]
    [InlineData(new[] { 4f, 500 }, new[] { 1.3, 1.5 })]
    public void AKindIsSizedWithinItsPhaseAndOneAboveAllBelongsToTheLast(float[] multipliers, double[] scales)
    {
        var board = new BubbleBoardModel { Bubbles = [.. multipliers.Select(static multiplier => new BubblePopModel { Multiplier = multiplier })] };
        Assert.Equal(scales, s_model.GetKinds(board).Select(static kind => Math.Round(kind.Scale, 3)));
    }

    [Fact]
    public void TheGrowingBubbleBeginsAsLargeAsTheLargestKind()
    {
        var board = new BubbleBoardModel { GrowingBubbles = [new() { ScalePerGrowth = 0.25f }, new() { ScalePerGrowth = 0.5f }, new()] };
        // Each stage's growth is added to the next one, 1 + 0.25 + 0.5 = 1.75, so that of the last
        // stage has no effect.
        Assert.Equal([1, 1.25f, 1.75f], s_model.GetStages(board).Select(static stage => stage.Scale));
        board.Bubbles.Add(new BubblePopModel { Multiplier = 5 });
        Assert.Equal(1.4, s_model.GetStages(board)[0].Scale, 3);
    }

    /// <summary>
    /// Alpha comes last in the text but first in the number.
    /// </summary>
    [Theory]
    [InlineData("#00FF00", 0xFF00FF00, 0xFF00FF00)]
    [InlineData("#00FF0080", 0x8000FF00, 0x8000FF00)]
    [InlineData("", 0xFFFFFFFF, 0xFFFFD700)]
    [InlineData("#no", 0xFFFFFFFF, 0xFFFFD700)]
    public void WhatIsNoColourGivesWhiteOrGold(string text, uint phase, uint growing)
    {
        Assert.Equal(phase, (uint)new BubblePhaseModel { ColorHex = text }.Color);
        Assert.Equal(growing, (uint)new BubbleModel { GrowingBubbleColor = text }.GrowingBubbleColorValue);
    }

    [Theory]
    [InlineData(1, 0.5, 100, 7)]
    [InlineData(0, 0.5, 100, 5)]
    [InlineData(9, 0.5, 100, 5)]
    [InlineData(1, 1.5, 100, 5)]
    [InlineData(1, 0.5, 0, 5)]
    public void ABoardThatCannotBePlayedGivesWayToTheShippedOnes(int least, double chance, int speed, float playedBoard)
    {
        // The file must exist before Start. Invariant formatting keeps the decimal point that JSON
        // needs.
        WriteFile("remote-config.json", FormattableString.Invariant($$"""
            {
              "game_machine_model": {
                "bets": [20],
                "phases": [{ "threshold": 1, "min_scale": 1, "max_scale": 1 }],
                "segments": [{ "models_by_risk": [{ "boards": [{
                  "max_multiplier": 7,
                  "bubbles": [{
                    "multiplier": 2, "pop_probability": {{chance}},
                    "min_bubble_count": {{least}}, "max_bubble_count": 3,
                    "min_bubble_speed": {{speed}}, "max_bubble_speed": 100
                  }]
                }] }] }]
              }
            }
            """));
        // The refused rows may report errors, which would otherwise fail the test.
        FailOnErrors = false;
        Start(3);
        Assert.Equal(playedBoard, ((BubbleModel)GameConfigs.Instance.MachineModel!).Segments[0].ModelsByRisk[0].Boards[0].MaxMultiplier);
        // Arguments are evaluated from left to right: the first Gems is the balance before the
        // round, the second the one after it.
        Assert.Equal(Gems + PlayRound(), Gems);
    }
}
