// The settings popup: sound, vibration, and buttons for more games, rating and legal pages.
namespace Orvel.Ui.Shell;

/// <summary>
/// Shows the sound and vibration switches, a version text and buttons that lead out of the game.
/// Build creates everything once, but leaves the buttons without a position. OnBeforeShow fills in
/// the player's settings and the version, and has ArrangeButtons place the buttons and size the
/// panel. A switch doesn't write to the account itself; it raises a request event with the new
/// value.
/// </summary>
public sealed class SettingsMenu : BaseMenu
{
    /// <summary>
    /// The second row ends at 236 + 132 = 368, so RowsHeight leaves 26 below it. ButtonStep is a
    /// button's 120 plus the same 26. Links 370 wide, set 195 to either side of the middle, are 20
    /// apart.
    /// </summary>
    private const float Width = 880, RowWidth = 760, RowsHeight = 394, Foot = 140, ButtonStep = 146, LinksStep = 134, LinkX = 195;

    private SceneObject _panel = null!, _moreApps = null!, _rateUs = null!, _privacyPolicy = null!, _termsOfUse = null!;
    private Toggle _sound = null!, _vibration = null!;
    private Label _version = null!;

    public override MenuType MenuType => MenuType.Settings;

    public static SceneObject Build()
    {
        var menu = new SettingsMenu();
        menu._panel = Make.Popup(Text("SETTINGS.TITLE"), Width, RowsHeight + Foot, Look.Violet, menu.ReturnPreviousMenu).With(
            Row("sound", "SETTINGS.SOUND", "SETTINGS.SOUND_HINT", menu.OnSoundToggleChange, out menu._sound).Top(80),
            Row("vibration", "SETTINGS.VIBRATION", "SETTINGS.VIBRATION_HINT", menu.OnVibrationToggleChange, out menu._vibration).Top(236),
            menu._moreApps = Make.Button(Text("SETTINGS.MORE_APPS"), Look.Gold, menu.OnMoreAppsBtnClicked, RowWidth, 120, "grid").Named("MoreApps"),
            menu._rateUs = Make.Button(Text("SETTINGS.RATE_US"), Look.Green, menu.OnRateUsBtnClicked, RowWidth, 120, "star").Named("RateUs"),
            menu._privacyPolicy = Make.Button(Text("SETTINGS.PRIVACY_POLICY"), Look.Violet, menu.OnPrivacyPolicyClicked, 370, 84).Named("PrivacyPolicy"),
            menu._termsOfUse = Make.Button(Text("SETTINGS.TERMS_OF_USE"), Look.Violet, menu.OnTermsOfUseClicked, 370, 84).Named("TermsOfUse"),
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
        // Set silently, so that showing the stored values doesn't count as a change by the player
        // and raise update requests.
        _sound.SilentValue = Account.Sound;
        _vibration.SilentValue = Account.Vibration;
        _version.Text = "v" + GameConfigs.Version;
        ArrangeButtons();
        base.OnBeforeShow(param);
    }

    // Stacks the buttons from the bottom up, hiding those without a link.
    private void ArrangeButtons()
    {
        // Decide first which buttons are visible, since the positions and the height below depend
        // on it.
        _moreApps.Active = MenuTemplates.Has(MenuType.MoreApps);
        _rateUs.Active = HasAddress(RemoteConfigKeys.RateUs);
        _privacyPolicy.Active = HasAddress(RemoteConfigKeys.PrivacyPolicy);
        _termsOfUse.Active = HasAddress(RemoteConfigKeys.TermsOfUse);
        float bottom = Foot;
        // A link without its neighbour moves to the middle.
        _privacyPolicy.Bottom(bottom, _termsOfUse.Active ? -LinkX : 0);
        _termsOfUse.Bottom(bottom, _privacyPolicy.Active ? LinkX : 0);
        // With all buttons visible, the links sit at 140, the rating at 274 and more apps at 420,
        // and the panel is 394 + 566 = 960 high. With none, it is 534, the height that Build gave
        // it.
        bottom += _privacyPolicy.Active || _termsOfUse.Active ? LinksStep : 0;
        _rateUs.Bottom(bottom);
        bottom += _rateUs.Active ? ButtonStep : 0;
        _moreApps.Bottom(bottom);
        bottom += _moreApps.Active ? ButtonStep : 0;
        _panel.Size = new Vector2(Width, RowsHeight + bottom);
    }

    /// <summary>
    /// A key without a configured value yields the empty default, which hides its button.
    /// </summary>
    private static bool HasAddress(string key) => RemoteConfigManager.GetConfig(key, "").Length > 0;

    private static void RedirectWithConfigKey(string key) => OpenLink(RemoteConfigManager.GetConfig(key, ""));

    /// <summary>
    /// Hands the switch back through toggle, because OnBeforeShow has to set its state later.
    /// </summary>
    private static SceneObject Row(string icon, string key, string hintKey, Action<bool> changed, out Toggle toggle) => Make.Card(RowWidth, 132, icon).With(
        Make.Icon(icon, 84).Left(30),
        Make.Text(Text(key), 46, align: Align.Left).Left(146, 20),
        Make.Caption(Text(hintKey)).Left(146, -28),
        Make.Switch(changed: changed).Out(out toggle).Right(26));
}
