// Plays a round's price chart. The price at its pointer sets the payout, so the player gets exactly what the chart shows.
using Orvel.Play;

namespace Orvel.Games.Nerve.DuridEzoroz;

public sealed class StockTraderMachine : BaseMachine
{
    // The price doesn't move while the opening bell rings. That gives the player time to reach the TAKE button.
    private const float OpeningSeconds = 0.4f;

    private StockTraderModel? _model;
    private ChartPlaybackPlan? _plan;

    /// <summary>Raised when the price has changed, and when the chart has run out.</summary>
    public event Action? PriceChanged;

    public required ChartScreen Screen { get; init; }
    public required TradingDesk Desk { get; init; }

    public StockTraderRiskModel CurrentRisk { get; private set; } = null!;

    /// <summary>The current price change in percent; `float.MinValue` after the end of the chart.</summary>
    public float CurrentPoint { get; private set; }

    public float CurrentMultiplier => StockTraderRules.GetMultiplier(CurrentPoint);

    private bool HasCrashed => Desk.Market == Market.Crashed;

    public void Setup(StockTraderModel model, int segmentIndex, int boardIndex, int riskIndex)
    {
        IsReadyToUse = false;
        CurrentRisk = model.Segments[segmentIndex].Boards[boardIndex].Risks[riskIndex];
        // The first chart is slow, because its code has to be compiled. Generate an unused one now, during the boot screen.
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

    /// <summary>Completes when the chart has run out or is stopped.</summary>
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

    /// <summary>Stops the pointer, but keeps the line on the screen.</summary>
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
        // The final drop looks like any other until the stake is worth nothing. Only then show the crash.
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
