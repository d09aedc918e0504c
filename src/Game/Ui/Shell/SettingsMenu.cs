// Sound and vibration, and the way to what is around the game.
using Orvel.Engine.Hosting;
using Orvel.Ui.Kit;

namespace Orvel.Ui.Shell;

public sealed class SettingsMenu : BaseMenu
{
    private const float RowWidth = 760;

    private Toggle _sound = null!, _vibration = null!;
    private Label _version = null!;

    public override MenuType MenuType => MenuType.Settings;

    public static SceneObject Build()
    {
        var menu = new SettingsMenu();
        bool hasMoreApps = Configs.MoreAppsModel.AppPreviews.Count > 0;
        float below = hasMoreApps ? 146 : 0;
        SceneObject panel = Make.Popup(Text("SETTINGS.TITLE"), 880, 814 + below, Look.Violet, menu.ReturnPreviousMenu).With(
            Row("sound", "SETTINGS.SOUND", menu.OnSoundToggleChange, out menu._sound).Top(80),
            Row("vibration", "SETTINGS.VIBRATION", menu.OnVibrationToggleChange, out menu._vibration).Top(236),
            Make.Button(Text("SETTINGS.RATE_US"), Look.Green, menu.OnRateUsBtnClicked, RowWidth, 120, "star").Top(420 + below).Named("RateUs"),
            Make.Button(Text("SETTINGS.PRIVACY_POLICY"), Look.Violet, menu.OnPrivacyPolicyClicked, 370, 92).Top(590 + below, -195).Named("PrivacyPolicy"),
            Make.Button(Text("SETTINGS.TERMS_OF_USE"), Look.Violet, menu.OnTermsOfUseClicked, 370, 92).Top(590 + below, 195).Named("TermsOfUse"),
            Make.Caption("", Align.Center).Out(out menu._version).Bottom(66).Named("Version"));
        if (hasMoreApps)
            panel.Add(Make.Button(Text("SETTINGS.MORE_APPS"), Look.Gold, menu.OnMoreAppsBtnClicked, RowWidth, 120, "grid").Top(420).Named("MoreApps"));
        return MenuFrame.Popup(menu, panel);
    }

    public void OnMoreAppsBtnClicked() => RedirectToMoreApps();

    public void OnRateUsBtnClicked() => RedirectWithConfigKey(RemoteConfigKeys.RateUs);

    public void OnPrivacyPolicyClicked() => RedirectWithConfigKey(RemoteConfigKeys.PrivacyPolicy);

    public void OnTermsOfUseClicked() => RedirectWithConfigKey(RemoteConfigKeys.TermsOfUse);

    public void OnSoundToggleChange(bool isOn) => new PlayerDataUpdateRequestEvent(PlayerDataKeys.SoundSetting, isOn).Raise();

    public void OnVibrationToggleChange(bool isOn) => new PlayerDataUpdateRequestEvent(PlayerDataKeys.VibrationSetting, isOn).Raise();

    protected override void OnBeforeShow(object? param)
    {
        _sound.SetQuietly(Account.Sound);
        _vibration.SetQuietly(Account.Vibration);
        _version.Text = "v" + GameConfigs.Version;
        base.OnBeforeShow(param);
    }

    private static void RedirectWithConfigKey(string key) => Host.OpenLink(RemoteConfigManager.GetConfig(key, ""));

    private static string Text(string key) => LocalizationUtils.GetLocalizedString(key);

    private static SceneObject Row(string icon, string key, Action<bool> changed, out Toggle toggle) => Make.Card(RowWidth, 132, icon).With(
        Make.Icon(icon, 84).Left(30),
        Make.Text(Text(key), 46, align: Align.Left).Left(146),
        Make.Switch(changed: changed).Out(out toggle).Right(26));
}
