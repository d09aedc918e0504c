// Button for a booster that the player earns with a video.
using Orvel.App.Models;
using Orvel.Play.Popups;
using Orvel.Ui;

namespace Orvel.Play;

public sealed class RewardedFeatureButton(RewardedFeatureType feature) : OrvelBehaviour
{
    private AutoPopupPlayCountFeatureModel _config = new();
    private MenuType _targetMenu;
    private int _playCountInterval;

    public bool IsUnlocked => _config.Enabled && Account.TotalPlayCount >= _config.PlayCountThreshold;

    public static SceneObject Build(RewardedFeatureType feature, string icon, string text = "")
    {
        var button = new RewardedFeatureButton(feature);
        return Make.Button(text, Look.Gold, button.ShowPopup, 300, 136, icon)
            .Named(feature.ToString())
            .With(Make.Icon("video-badge", 54).Pin(1, 1, -8, -8))
            .With(button);
    }

    /// <summary>Applies the configuration, hides the button and starts counting rounds until its next automatic popup.</summary>
    public void Setup(AutoPopupPlayCountFeatureModel config, MenuType targetMenu)
    {
        _config = config;
        _targetMenu = targetMenu;
        SetButtonActive(false);
        Unsubscribe<PlayEvent>(OnPlay);
        if (!config.Enabled)
            return;
        // Count as if enough rounds had passed: the first popup opens right after the unlock.
        if (!IsUnlocked)
            _playCountInterval = config.PlayCountInterval;
        Subscribe<PlayEvent>(OnPlay);
    }

    public void SetButtonActive(bool isActive) => Object.Active = isActive && IsUnlocked;

    /// <summary>Opens this button's popup if enough rounds have passed since the last time; true if opened.</summary>
    public bool ShowAutoPopup()
    {
        if (!IsUnlocked || _playCountInterval < _config.PlayCountInterval)
            return false;
        _playCountInterval = 0;
        ShowPopup();
        return true;
    }

    public void ShowPopup() =>
        MenuManager.Navigate(_targetMenu, new BaseRewardedFeatureMenu.Args(null, () => new RewardedFeatureEarnedEvent(feature).Raise()));

    protected override void OnDestroyed() => Unsubscribe<PlayEvent>(OnPlay);

    private void OnPlay(PlayEvent play)
    {
        if (IsUnlocked)
            _playCountInterval++;
    }
}
