// The root of the running game: it owns the account and the configuration, and saves. Its start stands beside GameStart.
using Orvel.App.Cities;

namespace Orvel.App;

public sealed partial class GameManager : SingletonBehaviour<GameManager>
{
    private CityService? _cityService;

    public static bool IsApplicationFocus => Runtime.Current.Scene.IsFocused;

    /// <summary>The game is ending: what is switched off now needs no tidying.</summary>
    public static bool IsApplicationQuit => Runtime.Get<Life>().HasQuit;

    public AccountViewModel Account { get; } = new();
    public GameConfigs Configs => GameConfigs.Instance;

    /// <summary>The account, the inventory and the configuration are there.</summary>
    public bool IsDataLoaded { get; private set; }

    protected override int QuitOrder => int.MaxValue;

    /// <summary>Everything that the player could lose.</summary>
    public void Save()
    {
        Guard.Run(Configs.Save, "saving the popup schedule");
        Guard.Run(() => Account.SaveData(true), "saving the account");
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
