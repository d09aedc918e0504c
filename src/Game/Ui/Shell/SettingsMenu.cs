// Sound and vibration, and the way to what is around the game.
using Orvel.Engine.Hosting;
using Orvel.Services.Notifications;

namespace Orvel.Ui.Shell;

public sealed class SettingsMenu : BaseMenu
{
    private const float Width = 880, RowWidth = 760, PlainHeight = 814, MoreAppsHeight = 146;

    private SceneObject _panel = null!, _moreApps = null!;
    private Toggle _sound = null!, _vibration = null!;
    private Label _version = null!;

    public override MenuType MenuType => MenuType.Settings;

    public static SceneObject Build()
    {
        var menu = new SettingsMenu();
        menu._panel = Make.Popup(Text("SETTINGS.TITLE"), Width, PlainHeight, Look.Violet, menu.ReturnPreviousMenu).With(
            Row("sound", "SETTINGS.SOUND", "SETTINGS.SOUND_HINT", menu.OnSoundToggleChange, out menu._sound).Top(80),
            Row("vibration", "SETTINGS.VIBRATION", "SETTINGS.VIBRATION_HINT", menu.OnVibrationToggleChange, out menu._vibration).Top(236),
            menu._moreApps = Make.Button(Text("SETTINGS.MORE_APPS"), Look.Gold, menu.OnMoreAppsBtnClicked, RowWidth, 120, "grid").Top(420).Named("MoreApps"),
            Make.Button(Text("SETTINGS.RATE_US"), Look.Green, menu.OnRateUsBtnClicked, RowWidth, 120, "star").Bottom(274).Named("RateUs"),
            Make.Button(Text("SETTINGS.PRIVACY_POLICY"), Look.Violet, menu.OnPrivacyPolicyClicked, 370, 84).Bottom(140, -195).Named("PrivacyPolicy"),
            Make.Button(Text("SETTINGS.TERMS_OF_USE"), Look.Violet, menu.OnTermsOfUseClicked, 370, 84).Bottom(140, 195).Named("TermsOfUse"),
            Make.Caption("", Align.Center).Out(out menu._version).Bottom(66).Named("Version"));
        return MenuFrame.Popup(menu, menu._panel);
    }

    public void OnMoreAppsBtnClicked() => RedirectToMoreApps();

    public void OnRateUsBtnClicked() => RedirectWithConfigKey(RemoteConfigKeys.RateUs);

    public void OnPrivacyPolicyClicked() => RedirectWithConfigKey(RemoteConfigKeys.PrivacyPolicy);

    public void OnTermsOfUseClicked() => RedirectWithConfigKey(RemoteConfigKeys.TermsOfUse);

    public void OnSoundToggleChange(bool isOn) => new PlayerDataUpdateRequestEvent(PlayerDataKeys.SoundSetting, isOn).Raise();

    public void OnVibrationToggleChange(bool isOn) => new PlayerDataUpdateRequestEvent(PlayerDataKeys.VibrationSetting, isOn).Raise();

    protected override void OnBeforeShow(object? param)
    {
        _sound.SilentValue = Account.Sound;
        _vibration.SilentValue = Account.Vibration;
        _version.Text = "v" + GameConfigs.Version;
        _moreApps.Active = MenuTemplates.Has(MenuType.MoreApps);
        _panel.Size = new Vector2(Width, PlainHeight + (_moreApps.Active ? MoreAppsHeight : 0));
        base.OnBeforeShow(param);
    }

    // A browser may take seconds, or open behind the game: the message answers at once.
    private static void RedirectWithConfigKey(string key) =>
        InGameNotification.AddWithLocalizationUnique(Host.OpenLink(RemoteConfigManager.GetConfig(key, "")) ? "LINK.OPENED" : "LINK.FAILED", 3);

    private static SceneObject Row(string icon, string key, string hintKey, Action<bool> changed, out Toggle toggle) => Make.Card(RowWidth, 132, icon).With(
        Make.Icon(icon, 84).Left(30),
        Make.Text(Text(key), 46, align: Align.Left).Left(146, 20),
        Make.Caption(Text(hintKey)).Left(146, -28),
        Make.Switch(changed: changed).Out(out toggle).Right(26));
}
