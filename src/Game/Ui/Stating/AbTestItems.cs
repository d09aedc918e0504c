// Elements that look different in each variant of an A/B test.
namespace Orvel.Ui.Stating;

public enum AbTestUiState { A, B, C, D }

public abstract class BaseAbTestItem(BaseAbTestItem.TimeType timeType, string key) : OrvelBehaviour
{
    /// <summary>When the active A/B-test variant is read and applied.</summary>
    public enum TimeType
    {
        Enable,
        Created,
        Manual,

        /// <summary>When the object is activated; in the first session, only after the remote configuration has loaded.</summary>
        ConfigSynced,
    }

    public string Key { get; set; } = key;

    public int StateByConfig => RemoteConfigManager.GetConfig(Key, 0);

    public abstract void Apply();

    protected override void OnCreated()
    {
        if (timeType == TimeType.Created)
            Apply();
    }

    protected override void OnActivated()
    {
        if (timeType is not (TimeType.Enable or TimeType.ConfigSynced))
            return;
        RemoteConfigManager.OnConfigChanged -= OnConfigChanged;
        if (timeType == TimeType.ConfigSynced && Account.IsFirstSession && !RemoteConfigManager.IsSynced.IsCompletedSuccessfully)
            RemoteConfigManager.OnConfigChanged += OnConfigChanged;
        else
            Apply();
    }

    protected override void OnDestroyed() => RemoteConfigManager.OnConfigChanged -= OnConfigChanged;

    private void OnConfigChanged(object? sender, EventArgs nothing)
    {
        RemoteConfigManager.OnConfigChanged -= OnConfigChanged;
        Apply();
    }
}

/// <summary>Shows the objects of the active A/B-test variant, or none if the configured variant doesn't exist.</summary>
public sealed class AbTestItem(BaseAbTestItem.TimeType timeType, string key) : BaseAbTestItem(timeType, key)
{
    public StateBy<AbTestUiState> States { get; } = [];

    public override void Apply() => States.State = (AbTestUiState)StateByConfig;
}

/// <summary>Gives UI elements, such as texts, the settings of the active A/B-test variant, such as a colour.</summary>
public abstract class BaseAbTestByConfig<TItem, TConfig>(BaseAbTestItem.TimeType timeType, string key, TItem[] items) : BaseAbTestItem(timeType, key)
    where TConfig : IConfig<TItem>
{
    public ConfigByState<AbTestUiState, TItem, TConfig> States { get; } = [];

    public override void Apply() => States.UpdateItems((AbTestUiState)StateByConfig, items);
}

public sealed class AbTestTextMesh(BaseAbTestItem.TimeType timeType, string key, params Label[] items)
    : BaseAbTestByConfig<Label, TextMeshConfig>(timeType, key, items);
