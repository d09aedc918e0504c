// Base for main-screen buttons whose feature is available only at certain times.
using Orvel.Ui;

namespace Orvel.Play;

public abstract class BaseTimedButton : OrvelBehaviour
{
    /// <summary>Parent of the visible parts; hiding it leaves this component active, so that it can show the button again.</summary>
    public SceneObject Container { get; set; } = null!;

    /// <summary>The button's layout item, which takes no space while the button is hidden.</summary>
    public LayoutItem? LayoutElement { get; set; }

    public Label TimerText { get; set; } = null!;

    public abstract MenuType TargetMenu { get; }

    protected Timer Timer { get; private set; } = null!;

    public virtual void OnClick() => MenuManager.Navigate(TargetMenu);

    /// <summary>Shows or hides the button, depending on whether its feature is configured and available to the player.</summary>
    protected abstract void UpdateVisibility();

    protected override void OnCreated()
    {
        base.OnCreated();
        Timer = new Timer(0, 0, OnTimeElapsed, OnTimeOver);
    }

    protected override void OnActivated()
    {
        ListenWhileActive<PlayerDataUpdateRequestEvent>(OnPlayerDataUpdated);
        ListenWhileActive<MachineConfigChangedEvent>(OnMachineConfigChanged);
        RemoteConfigManager.OnConfigChanged += OnRemoteConfigChanged;
        UpdateVisibility();
    }

    protected override void OnDeactivated() => RemoteConfigManager.OnConfigChanged -= OnRemoteConfigChanged;

    protected override void OnDestroyed() => Timer.Dispose();

    protected void ConfigureLayout(bool isContainerActive)
    {
        Container.Active = isContainerActive;
        if (LayoutElement != null)
            LayoutElement.Ignore = !isContainerActive;
    }

    protected virtual void OnPlayerDataUpdated(PlayerDataUpdateRequestEvent update) { }

    protected virtual void OnTimeElapsed(Timer timer) => TimerText.Text = timer.ToStringHHDDMM();

    protected virtual void OnTimeOver(Timer timer) => UpdateVisibility();

    private void OnMachineConfigChanged(MachineConfigChangedEvent changed) => UpdateVisibility();

    private void OnRemoteConfigChanged(object? sender, EventArgs change) => UpdateVisibility();
}
