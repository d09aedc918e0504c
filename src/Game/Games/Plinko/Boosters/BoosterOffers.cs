// The popups that offer Plinko's four boosters, and the buttons that open them.
using Orvel.App.Models;
using Orvel.Meta.Boosters;
using Orvel.Play;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Plinko;

/// <summary>
/// Like the other three popups, this one doesn't start the booster itself: Grant only raises an
/// event, and whatever runs the booster on the board listens for it.
/// </summary>
public sealed class ShieldMenu : BoosterMenu
{
    public override MenuType MenuType => MenuType.Shield;
    protected override string DescriptionKey => "SHIELD.DESCRIPTION";
    /// <summary>
    /// ShieldButton names the same key, and both must stay equal so that the popup and the button
    /// refer to the same last use.
    /// </summary>
    protected override string LastUsageTimeDataKey => PlayerDataKeys.LastShieldUsageTime;
    protected override void Grant() => new ShieldEarnedEvent().Raise();
}

public sealed class MultiplyGateMenu : BoosterMenu
{
    public override MenuType MenuType => MenuType.MultiplyGate;
    protected override string DescriptionKey => "MULTIPLY_GATE.DESCRIPTION";
    protected override string LastUsageTimeDataKey => PlayerDataKeys.LastMultiplyGateUsageTime;
    /// <summary>
    /// MultiplyGateController listens for this while it is active, then looks for free pegs and
    /// opens the gate.
    /// </summary>
    protected override void Grant() => new MultiplyGateEarnedEvent().Raise();
}

public sealed class JackpotMenu : BoosterMenu
{
    public override MenuType MenuType => MenuType.Jackpot;
    protected override string DescriptionKey => "PLINKO.JACKPOT.DESCRIPTION";
    protected override string LastUsageTimeDataKey => PlayerDataKeys.LastJackpotUsageTime;
    /// <summary>
    /// JackpotController answers this event by choosing the slot to raise.
    /// </summary>
    protected override void Grant() => new JackpotEarnedEvent().Raise();
}

/// <summary>Opens by itself between plays, because this booster has no button.</summary>
public sealed class FreeBallsMenu : BoosterMenu
{
    public override MenuType MenuType => MenuType.FreeBalls;
    protected override string DescriptionKey => "FREE_BALLS.DESCRIPTION";
    /// <summary>
    /// Fills the ball count into the description. It comes from the same setting that Grant sends,
    /// so the number promised is the number dropped unless the settings change in between.
    /// </summary>
    protected override object[] DescriptionArgs => [Configs.FreeBallsModel.BallCount];
    protected override string LastUsageTimeDataKey => PlayerDataKeys.LastFreeBallsUsageTime;
    /// <summary>
    /// The event carries the count, so listeners such as FreeBallsEffects needn't read the
    /// settings.
    /// </summary>
    protected override void Grant() => new FreeBallsEarnedEvent(Configs.FreeBallsModel.BallCount).Raise();
}

/// <summary>
/// The type arguments tie the button to its settings and to the event that ShieldMenu raises on a
/// grant. A wrong event type would still compile, but the button would follow another booster.
/// </summary>
public sealed class ShieldButton : BaseTimedFeatureButton<ShieldModel, ShieldEarnedEvent>
{
    public override MenuType TargetMenu => MenuType.Shield;
    protected override ShieldModel Config => Configs.ShieldModel;
    /// <summary>
    /// This is the stored value and the next property is the key it is stored under, so both must
    /// name the same entry of the player's data.
    /// </summary>
    protected override long LastUsageTime => Account.LastShieldUsageTime;
    protected override string LastUsageTimeDataKey => PlayerDataKeys.LastShieldUsageTime;
    protected override string CooldownTooltipKey => "SHIELD.COOLDOWN_TOOLTIP";
    protected override Tooltip.Placement TooltipPlacement => Tooltip.Placement.TopLeft;
}

/// <summary>
/// Menu, settings, time and key must all belong to the multiply gate; the compiler checks only the
/// settings and the event type.
/// </summary>
public sealed class MultiplyGateButton : BaseTimedFeatureButton<MultiplyGateModel, MultiplyGateEarnedEvent>
{
    public override MenuType TargetMenu => MenuType.MultiplyGate;
    protected override MultiplyGateModel Config => Configs.MultiplyGateModel;
    protected override long LastUsageTime => Account.LastMultiplyGateUsageTime;
    protected override string LastUsageTimeDataKey => PlayerDataKeys.LastMultiplyGateUsageTime;
    protected override string CooldownTooltipKey => "MULTIPLY_GATE.COOLDOWN_TOOLTIP";
    protected override Tooltip.Placement TooltipPlacement => Tooltip.Placement.BottomRight;
}

public sealed class JackpotButton : BaseTimedFeatureButton<JackpotModel, JackpotEarnedEvent>
{
    /// <summary>
    /// This must be the menu type under which PlinkoBoosters registers the jackpot popup.
    /// </summary>
    public override MenuType TargetMenu => MenuType.Jackpot;
    protected override JackpotModel Config => Configs.JackpotModel;
    protected override long LastUsageTime => Account.LastJackpotUsageTime;
    protected override string LastUsageTimeDataKey => PlayerDataKeys.LastJackpotUsageTime;
    protected override string CooldownTooltipKey => "JACKPOT.COOLDOWN_TOOLTIP";
    protected override Tooltip.Placement TooltipPlacement => Tooltip.Placement.BottomRight;
}
