// Popup that offers a video for a second chance in a lost round.
using Orvel.Services.Ads;

namespace Orvel.Play.Popups;

/// <summary>
/// Shows one reusable menu for each lost round that still offers a chance. Build creates the menu
/// once and passes it to OfferPopup.Build with the shield as the default picture. Everything that
/// varies between showings is read from LatestArgs, so OnAfterShow has to refresh the picture each
/// time it runs.
/// </summary>
public sealed class FinishMenu : BaseRewardedFeatureMenu<FinishMenu.Args>
{
    private static readonly Picture s_sky = OfferPopup.Sky(new(0xFF1B1A78), new(0xFF2F8FE8), new(0xC8A8F0FF), new(0xFFB9DCFF));

    private readonly SceneObject _templateParent = new("Icon");
    private readonly SceneObject _shield = OfferPopup.Winged(Make.Icon("Play/heart-shield", 280, 320), 104, 250).At(0, 4);
    /// <summary>
    /// Made by the latest showing's IconTemplate and owned by this menu; null while the shield
    /// stands in its place.
    /// </summary>
    private SceneObject? _activeIconInstance;

    public override MenuType MenuType => MenuType.Finish;

    /// <summary>
    /// An empty key counts as missing, just like null, and falls back to the general description.
    /// </summary>
    protected override string DescriptionKey => LatestArgs.DescriptionKey is { Length: > 0 } key ? key : "FINISH.DESCRIPTION";
    protected override object[] DescriptionArgs => LatestArgs.DescriptionArgs ?? [];

    public static SceneObject Build(AdPlaces place)
    {
        var menu = new FinishMenu();
        return OfferPopup.Build(
            menu, place,
            new("FINISH.TITLE", "FINISH.ACCEPT", "FINISH.REJECT"),
            Look.Danger, s_sky, menu._templateParent.With(menu._shield));
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        // The previous showing's icon goes first, because this field is the only handle on it;
        // otherwise icons would pile up under the shared parent.
        _activeIconInstance?.Destroy();
        _activeIconInstance = LatestArgs.IconTemplate is { } template ? _templateParent.Add(template()) : null;
        // Icon and shield share one parent, so only one of them may be visible.
        _shield.Active = _activeIconInstance == null;
        Sounds.Play(Sounds.BonusReveal);
    }

    /// <param name="iconTemplate">Builds the popup's picture, about 380 high.</param>
    /// <param name="onRewardCompleted">Called after the video; must first save the regained win (`Promise`) in case of a crash.</param>
    public new sealed class Args(
        Func<SceneObject>? iconTemplate, Action? onRejected, Action? onRewardCompleted,
        string? descriptionKey = null, object[]? descriptionArgs = null)
        : BaseRewardedFeatureMenu.Args(onRejected, onRewardCompleted)
    {
        public Func<SceneObject>? IconTemplate => iconTemplate;
        public string? DescriptionKey => descriptionKey;
        public object[]? DescriptionArgs => descriptionArgs;
    }
}
