// The board of Durid Ezoroz: the chart's screen on a desk, a bull and a bear.
using Orvel.Ui.Effects;
using static Orvel.Games.Nerve.DuridEzoroz.TraderArt;

namespace Orvel.Games.Nerve.DuridEzoroz;

/// <summary>
/// Assembles the game's board and shows the state of the market through the moods of a bull and a
/// bear and the colour of the light on the desk. Build creates the figures, the chart's screen, the
/// light and the row of past sales, then hands the screen and the desk to the machine component.
/// From then on, SetMarket is the one way to change the state, and it updates both moods and the
/// light together.
/// </summary>
public enum Market { Closed, Opening, Rising, Falling, SoldHigh, SoldLow, Crashed }

public sealed class TradingDesk(Broker bull, Broker bear, Image light) : Component
{
    /// <summary>Distance from the playing area's top down to the desk's far edge.</summary>
    private const float DeskTop = 905;

    public Market Market { get; private set; }

    public static SceneObject Build()
    {
        // The box starts at 905 + 6 - 500 = 411 and ends 6 below the desk's far edge. It clips the
        // animals there, so their lower parts can't show beneath the desk.
        SceneObject behind = new SceneObject("BehindDesk") { Size = new Vector2(1200, 500), Clip = true }.Top(DeskTop + 6 - 500).With(
            Broker.Bear().Pin(0.5f, 0, -372, 0).Out(out Broker bear),
            Broker.Bull().Pin(0.5f, 0, 345, 0).Out(out Broker bull));
        // The screen's pivot is at its bottom, so its foot rests 772 below the top of the machine
        // and it grows upwards.
        SceneObject screen = ChartScreen.Build().Pin(0.5f, 1, 0, -772);
        SceneObject glow = new SceneObject("Light")
        {
            Size = new Vector2(900, 90),
            Components = { new Image(Glow) { KeepAspect = false } },
        }.Top(DeskTop - 2).Out(out Image light);
        var desk = new TradingDesk(bull, bear, light);
        SceneObject machine = new SceneObject("Machine").Stretch().With(
            new SceneObject(WinShow.LightPlace),
            Part("stand").Top(752),
            screen,
            behind,
            Part("desk").Top(DeskTop),
            glow,
            Part("things").Top(DeskTop - 120),
            StockTraderHistoryController.Build(984).Top(DeskTop + 100))
            .With(desk).With(new StockTraderMachine { Screen = screen.Require<ChartScreen>(), Desk = desk });
        // Keep the desk's legs out of `machine`, or they'd cover the control panel in tutorials.
        return new SceneObject("Board") { Size = new Vector2(1080, 1090) }.With(Part("desk-legs").Top(DeskTop), machine);
    }

    /// <summary>
    /// The animals mostly react in opposite ways: what cheers the bull beats the bear. Closed has
    /// no case of its own and falls to the last one, as would a new member of Market.
    /// </summary>
    public void SetMarket(Market market)
    {
        Market = market;
        (bull.Mood, bear.Mood) = market switch
        {
            Market.Opening => (Mood.Keen, Mood.Lurking),
            Market.Rising => (Mood.Glad, Mood.Hiding),
            Market.Falling => (Mood.Worried, Mood.Glad),
            Market.SoldHigh => (Mood.Cheering, Mood.Beaten),
            Market.SoldLow => (Mood.Worried, Mood.Calm),
            Market.Crashed => (Mood.Beaten, Mood.Cheering),
            _ => (Mood.Calm, Mood.Lurking),
        };
        light.Color = GetLightColor(market).Fade(0.5f);
    }

    /// <summary>
    /// A new state gets the negative colour unless it's added to one of the first two cases.
    /// </summary>
    private static Color GetLightColor(Market market) => market switch
    {
        Market.Closed or Market.Opening => Cyan,
        Market.Rising or Market.SoldHigh => Neon(Sign.Positive),
        _ => Neon(Sign.Negative),
    };
}
