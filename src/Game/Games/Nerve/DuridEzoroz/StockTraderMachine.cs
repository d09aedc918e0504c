// Plays a round's chart. The value under its pointer is what the stake is worth: what is shown is what is paid.
using Orvel.Play;

namespace Orvel.Games.Nerve.DuridEzoroz;

public sealed class StockTraderMachine : BaseMachine
{
    // The bell rings and the price stands still, while the screen grows and the hand finds the other button.
    private const float OpeningSeconds = 0.4f;

    private StockTraderModel? _model;
    private ChartPlaybackPlan? _plan;

    /// <summary>The pointer has moved, or the chart has run out.</summary>
    public event Action? Moved;

    public required ChartScreen Screen { get; init; }
    public required TradingDesk Desk { get; init; }

    public StockTraderRiskModel CurrentRisk { get; private set; } = null!;

    /// <summary>In percent; the lowest float once the chart has run out.</summary>
    public float CurrentPoint { get; private set; }

    public float CurrentMultiplier => StockTraderRules.GetMultiplier(CurrentPoint);

    private bool HasCrashed => Desk.Market == Market.Crashed;

    public void Setup(StockTraderModel model, int segmentIndex, int boardIndex, int riskIndex)
    {
        IsReadyToUse = false;
        CurrentRisk = model.Segments[segmentIndex].Boards[boardIndex].Risks[riskIndex];
        // The first chart is slow to make, while its code is compiled: that is one for nobody, behind the boot screen.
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
        Desk.Feel(Market.Closed);
        IsReadyToUse = true;
    }

    /// <summary>Ends when the chart has run out or is stopped.</summary>
    public Task StartChartAsync(CancellationToken token) => PlayAsync(new ChartPlaybackPlan(RawChartData.Draw(_model!, CurrentRisk)), token);

    public async Task PlayAsync(ChartPlaybackPlan plan, CancellationToken token)
    {
        Vector2 start = plan.At(0);
        IsReadyToUse = false;
        IsRunning = true;
        _plan = plan;
        CurrentPoint = start.Y / _model!.Scale;
        Screen.Open(plan.Raw.Points, start);
        Desk.Feel(Market.Opening);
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
        Moved?.Invoke();
    }

    /// <summary>The line stays as it is.</summary>
    public void StopChart() => _plan = null;

    public void ShowSale(bool isGain)
    {
        Screen.ShowSale(isGain);
        Desk.Feel(CurrentPoint >= 0 ? Market.SoldHigh : Market.SoldLow);
    }

    public override void BreakOff() => ShowIdle();

    private void TickPointer(Vector2 point, RawChartData chart)
    {
        CurrentPoint = point.Y / _model!.Scale;
        Screen.Show(point);
        // The last drop looks like any other until nothing is left to take.
        if (CurrentPoint <= -100 && point.X > chart.TotalWidth - chart.StepSize && chart.Points[^1].Y <= point.Y)
            Crash();
        else if (!HasCrashed)
            Desk.Feel(CurrentPoint >= 0 ? Market.Rising : Market.Falling);
        Moved?.Invoke();
    }

    private void Crash()
    {
        if (HasCrashed)
            return;
        Screen.ShowCrash();
        Desk.Feel(Market.Crashed);
    }
}
