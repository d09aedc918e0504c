// Base for a booster's button, which shows a countdown during the cooldown.
using Orvel.App.Models;
using Orvel.Ui.Widgets;
using Orvel.Ui.Stating;

namespace Orvel.Play;

/// <typeparam name="TModel">The booster's configuration.</typeparam>
/// <typeparam name="TEarned">Event raised when the player has earned the booster.</typeparam>
public abstract class BaseTimedFeatureButton<TModel, TEarned> : BaseTimedButton
    where TModel : class, ITimedFeatureModel
    where TEarned : IEvent
{
    private bool _showButton;

    public StateBy<TimedFeatureState> States { get; init; } = [];

    /// <summary>Ring that fills up during the cooldown.</summary>
    public Ring? Cooldown { get; set; }

    /// <summary>Text key of the tooltip for a tap during the cooldown; empty for none.</summary>
    protected virtual string CooldownTooltipKey => "";

    protected virtual Tooltip.Placement TooltipPlacement => Tooltip.Placement.Right;
    protected virtual float TooltipOffset => 0;

    protected abstract TModel? Config { get; }

    /// <summary>When the player last earned (and so started) the booster, in UTC milliseconds; 0 for never.</summary>
    protected abstract long LastUsageTime { get; }

    /// <summary>Key of the account property that stores <see cref="LastUsageTime"/>.</summary>
    protected abstract string LastUsageTimeDataKey { get; }

    protected virtual bool IsFeatureEnabled => Config is { Enabled: true };

    /// <summary>True while another booster is active that can't run at the same time as this one.</summary>
    protected virtual bool IsExclusiveFeatureActive => false;

    public override void OnClick()
    {
        if (!Timer.IsRunning)
            base.OnClick();
        else if (CooldownTooltipKey.Length > 0)
            TooltipManager.Instance.ShowTooltip(new Tooltip.Args(Text(CooldownTooltipKey), Object, TooltipPlacement, 3, TooltipOffset));
    }

    protected override void OnActivated()
    {
        ListenWhileActive<MenuChangedEvent>(OnMenuChanged);
        ListenWhileActive<TEarned>(OnFeatureEarned);
        base.OnActivated();
    }

    protected override void UpdateVisibility()
    {
        if (Timer.IsRunning)
            return;
        long last = LastUsageTime;
        _showButton = IsFeatureEnabled && (last > 0 || Config!.ShowButtonAlways);
        long remaining = _showButton && last > 0 ? Config!.IntervalMs - (Time.UtcMilliseconds - last) : 0;
        ApplyExclusiveLayout();
        if (!_showButton)
        {
            SetState(TimedFeatureState.Disabled);
        }
        else if (remaining > 0)
        {
            SetState(TimedFeatureState.Running);
            Timer.Start(remaining);
        }
        else
        {
            SetState(TimedFeatureState.Enabled);
            TimerText.Text = Text("PLAIN.READY");
        }
    }

    protected override void OnTimeElapsed(Timer timer)
    {
        base.OnTimeElapsed(timer);
        Cooldown?.Value = 1 - (float)(timer.CurrentTime / Math.Max(1, Config?.IntervalMs ?? 0));
    }

    protected void ApplyExclusiveLayout() => ConfigureLayout(_showButton && !IsExclusiveFeatureActive);

    protected virtual void OnFeatureEarned(TEarned earned) => UpdateVisibility();

    protected void SetState(TimedFeatureState state)
    {
        States.State = state;
        new TimedFeatureStateChangedEvent(state, TargetMenu).Raise();
    }

    private void OnMenuChanged(MenuChangedEvent change)
    {
        if (change.From != TargetMenu || LastUsageTime > 0)
            return;
        // The player now knows the booster, so keep its button: pretend a last use in 1970.
        new PlayerDataUpdateRequestEvent(LastUsageTimeDataKey, 1L).Raise();
        UpdateVisibility();
    }
}
