// Popups that offer Radivavi's two boosters: one empty cup less, or a second pick.
using Orvel.Meta.Boosters;
using Orvel.Play.Popups;
using Orvel.Services.Ads;
using static Orvel.Games.Quick.Radivavi.RadivaviArt;

namespace Orvel.Games.Quick.Radivavi;

/// <summary>
/// RadivaviGame registers Build under the same menu type that this class returns, so change both
/// together. BoosterPopup.Build gets the new menu along with its title, ad place, colour and
/// pictures.
/// </summary>
public sealed class RemoveCupMenu : BaseRewardedFeatureMenu<BaseRewardedFeatureMenu.Args>
{
    public override MenuType MenuType => MenuType.RemoveCup;
    protected override string DescriptionKey => "RADIVAVI.REMOVE_CUP_DESC";

    /// <summary>
    /// The pictures act out the offer: two calm cups stay at x -255 and 255, while a dizzy one with
    /// a minus sign floats between them.
    /// </summary>
    public static SceneObject Build() => BoosterPopup.Build(
        new RemoveCupMenu(), "RADIVAVI.REMOVE_CUP_TITLE", AdPlaces.radivavi_remove_cup, new Color(0xFFE8632A),
        Cup.Portrait(0, "calm", 0.8f).At(-255, -80),
        Cup.Portrait(0, "calm", 0.8f).At(255, -80),
        Part("puff", 1.9f).At(0, -120),
        BoosterPopup.Floating(Cup.Portrait(0, "dizzy", 0.95f).At(0, 70).With(Part("minus").At(105, 80))));
}

public sealed class MultiSelectMenu : BaseRewardedFeatureMenu<BaseRewardedFeatureMenu.Args>
{
    public override MenuType MenuType => MenuType.MultiSelect;
    protected override string DescriptionKey => "RADIVAVI.MULTI_SELECT_DESC";

    /// <summary>
    /// Here two cups float for the two picks: a sulking one at the left and a happy one with a plus
    /// sign in the middle.
    /// </summary>
    public static SceneObject Build() => BoosterPopup.Build(
        new MultiSelectMenu(), "RADIVAVI.MULTI_SELECT_TITLE", AdPlaces.radivavi_multi_select, new Color(0xFF1488D8),
        Cup.Portrait(0, "calm", 0.8f).At(255, -80),
        Part("ball").At(0, -135),
        BoosterPopup.Floating(Cup.Portrait(0, "sulk", 0.8f).At(-255, 30)),
        BoosterPopup.Floating(Cup.Portrait(0, "happy", 0.95f).At(0, 70).With(Part("plus").At(105, 80))));
}
