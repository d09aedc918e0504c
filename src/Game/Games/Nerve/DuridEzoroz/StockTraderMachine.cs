// Plays the price chart of a round. The price at which the player sells decides the payout.
using Orvel.Play;

namespace Orvel.Games.Nerve.DuridEzoroz;

public sealed class StockTraderMachine : BaseMachine
{
    // The price stands still at first, so the player can reach the TAKE button.
    private const float OpeningSeconds = 0.4f;

    private StockTraderModel? _model;
    private ChartPlaybackPlan? _plan;

    /// <summary>Raised for each new price, and once more at the end of the chart, when <see cref="CurrentPoint"/> is `float.MinValue`.</summary>
    public event Action? PriceChanged;

    public required ChartScreen Screen { get; init; }
    public required TradingDesk Desk { get; init; }

    public StockTraderRiskModel CurrentRisk { get; private set; } = null!;

    /// <summary>How much the price has changed since the start of the chart, in percent; `float.MinValue` after its end.</summary>
    public float CurrentPoint { get; private set; }

    public float CurrentMultiplier => StockTraderRules.GetMultiplier(CurrentPoint);

    private bool HasCrashed => Desk.Market == Market.Crashed;

    public void Setup(StockTraderModel model, int segmentIndex, int boardIndex, int riskIndex)
    {
        IsReadyToUse = false;
        CurrentRisk = model.Segments[segmentIndex].Boards[boardIndex].Risks[riskIndex];
        // Generate an unused chart during the boot screen, because just-in-time compilation makes the first chart slow.
        if (_model == null)
            new ChartPlaybackPlan(RawChartData.Draw(model, CurrentRisk)).At(0);
        _model = model;
        Screen.Setup(CurrentRisk.MaxMultiplier, model.Scale);
        ShowIdle();
    }

    public void ShowIdle()
    {
        StopChart();
        IsRunning = false;
        if (_model == null)
            return;
        CurrentPoint = 0;
        Screen.Clear();
        Desk.SetMarket(Market.Closed);
        IsReadyToUse = true;
    }

    /// <summary>Plays a new random chart until it ends or the player sells.</summary>
    public Task StartChartAsync(CancellationToken token) =>
        PlayAsync(new ChartPlaybackPlan(RawChartData.Draw(_model!, CurrentRisk)), token);

    public async Task PlayAsync(ChartPlaybackPlan plan, CancellationToken token)
    {
        Vector2 start = plan.At(0);
        IsReadyToUse = false;
        IsRunning = true;
        _plan = plan;
        CurrentPoint = start.Y / _model!.Scale;
        Screen.Open(plan.Raw.Points, start);
        Desk.SetMarket(Market.Opening);
        for (float seconds = -OpeningSeconds; seconds < plan.Duration;)
        {
            await Frame.Next(token);
            if (_plan != plan)
                return;
            seconds += IsPlayerAway ? 0 : Time.Delta;
            if (seconds > 0)
                TickPointer(plan.At(seconds), plan.Raw);
        }
        CurrentPoint = float.MinValue;
        Crash();
        PriceChanged?.Invoke();
    }

    /// <summary>Freezes the chart at the current price, and keeps it on the screen.</summary>
    public void StopChart() => _plan = null;

    public void ShowSale(bool isGain)
    {
        Screen.ShowSale(isGain);
        Desk.SetMarket(CurrentPoint >= 0 ? Market.SoldHigh : Market.SoldLow);
    }

    public override void BreakOff() => ShowIdle();

    private void TickPointer(Vector2 point, RawChartData chart)
    {
        CurrentPoint = point.Y / _model!.Scale;
        Screen.Show(point);
        // Show the crash only once the stake is worth nothing: until then, the player can still sell.
        if (CurrentPoint <= -100 && point.X > chart.TotalWidth - chart.StepSize && chart.Points[^1].Y <= point.Y)
            Crash();
        else if (!HasCrashed)
            Desk.SetMarket(CurrentPoint >= 0 ? Market.Rising : Market.Falling);
        PriceChanged?.Invoke();
    }

    private void Crash()
    {
        if (HasCrashed)
            return;
        Screen.ShowCrash();
        Desk.SetMarket(Market.Crashed);
    }
}
