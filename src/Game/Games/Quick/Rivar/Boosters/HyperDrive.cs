// The hyper drive, a booster that moves planets several steps per spin.
using Newtonsoft.Json;
using Orvel.App.Models;
using Orvel.Meta.Boosters;
using Orvel.Play;
using Orvel.Services.Ads;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Quick.Rivar;

/// <summary>
/// Settings read by both the menu, which grants the booster, and the button, which offers it.
/// </summary>
public sealed class HyperDriveModel : PlayCountFeatureModel, ITimedFeatureModel
{
    public int PlayCount { get; set; }
    public long IntervalMs { get; set; }
    public int StepCount { get; set; }
    public bool ShowButtonAlways { get; set; }
    /// <summary>
    /// Fixed at 0 and kept out of the JSON, so a configuration can't give the booster a duration;
    /// its extent is set by `PlayCount` and `StepCount`.
    /// </summary>
    [JsonIgnore] public long DurationMs => 0;
}

public static class RivarBoosterConfigs
{
    extension(GameConfigs configs)
    {
        // Looks the model up on each access instead of keeping a reference, so callers needn't
        // refresh anything themselves.
        public HyperDriveModel HyperDriveModel => configs.Get<HyperDriveModel>();
    }
}

/// <summary>
/// Links the menu to the game: `Grant` raises it, and the button names it as its type argument.
/// </summary>
public readonly record struct HyperDriveEarnedEvent(int PlayCount) : IEvent { public string EventName => EventNames.HyperDriveEarned; }

public sealed class HyperDriveMenu : BoosterMenu
{
    public override MenuType MenuType => MenuType.HyperDrive;
    protected override string DescriptionKey => "HYPER_DRIVE.DESCRIPTION";
    /// <summary>
    /// The order must match the placeholders in the localized text: plays first, then steps per
    /// spin.
    /// </summary>
    protected override object[] DescriptionArgs => [Configs.HyperDriveModel.PlayCount, Configs.HyperDriveModel.StepCount];
    /// <summary>
    /// Must be the same key as in `HyperDriveButton`, since both refer to one stored time of last
    /// use.
    /// </summary>
    protected override string LastUsageTimeDataKey => PlayerDataKeys.LastHyperDriveUsageTime;

    public static SceneObject Build() => BoosterPopup.Build(
        new HyperDriveMenu(), "HYPER_DRIVE.TITLE", AdPlaces.hyper_drive_rewarded, HyperDriveButton.Color,
        RivarArt.Part("earth", 0.7f).At(-260, 110),
        RivarArt.Part("mars", 0.55f).At(290, 140),
        RivarArt.Part("saturn", 0.85f).At(250, -110),
        BoosterPopup.Floating(Make.Icon("Rivar/drive", 420).At(-20, 0)));

    /// <summary>
    /// Only announces the reward. The play count is read from the configuration at this moment and
    /// travels with the event, so listeners needn't look it up.
    /// </summary>
    protected override void Grant() => new HyperDriveEarnedEvent(Configs.HyperDriveModel.PlayCount).Raise();
}

public sealed class HyperDriveButton : BaseTimedFeatureButton<HyperDriveModel, HyperDriveEarnedEvent>
{
    /// <summary>
    /// Also used by the menu's popup, so that button and popup match.
    /// </summary>
    public static readonly Color Color = new(0xFF1488D8);

    public override MenuType TargetMenu => MenuType.HyperDrive;
    protected override HyperDriveModel Config => Configs.HyperDriveModel;
    protected override long LastUsageTime => Account.LastHyperDriveUsageTime;
    protected override string LastUsageTimeDataKey => PlayerDataKeys.LastHyperDriveUsageTime;
    protected override string CooldownTooltipKey => "HYPER_DRIVE.COOLDOWN_TOOLTIP";
    protected override Tooltip.Placement TooltipPlacement => Tooltip.Placement.BottomLeft;

    public static SceneObject Build() => BoosterButton.Build(new HyperDriveButton(), "Rivar/drive", Color);
}
