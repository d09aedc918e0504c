// The root of the running game: owns the account and the configuration, and saves both.
using Orvel.App.Cities;

namespace Orvel.App;

public sealed partial class GameManager : SingletonBehaviour<GameManager>
{
    private CityService? _cityService;

    public static bool IsApplicationFocus => Runtime.Current.Scene.IsFocused;

    /// <summary>True while the game quits, so that components can skip their cleanup.</summary>
    public static bool IsApplicationQuit => Runtime.Get<Life>().HasQuit;

    public AccountViewModel Account { get; } = new();
    public GameConfigs Configs => GameConfigs.Instance;

    /// <summary>True once the account, the inventory and the configuration are loaded.</summary>
    public bool IsDataLoaded { get; private set; }

    protected override int QuitOrder => int.MaxValue;

    /// <summary>Writes the account and the popup schedule to disk before returning.</summary>
    public void Save()
    {
        Guard.Run(Configs.Save, "saving the popup schedule");
        Guard.Run(() => Account.SaveData(isSync: true), "saving the account");
    }

    protected override void OnFocusChanged(bool focused)
    {
        if (!focused)
            Save();
    }

    protected override void OnQuitting()
    {
        Save();
        Runtime.Get<Life>().HasQuit = true;
        _cityService?.Dispose();
        base.OnQuitting();
    }

    private sealed class Life
    {
        public bool HasQuit { get; set; }
    }
}
