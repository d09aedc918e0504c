// Builds the popup that offers a booster for watching a video.
using Orvel.Play.Popups;
using Orvel.Services.Ads;

namespace Orvel.Meta.Boosters;

public static class BoosterPopup
{
    /// <summary>Builds the popup with one of the game's picture assets, which bobs up and down.</summary>
    public static SceneObject Build(BaseRewardedFeatureMenu menu, string titleKey, AdPlaces place, Color color, string picture) =>
        Build(menu, titleKey, place, color, Floating(Make.Icon(picture, 360)));

    /// <param name="color">The booster's accent colour.</param>
    /// <param name="picture">Parts of the popup's picture, from back to front.</param>
    public static SceneObject Build(BaseRewardedFeatureMenu menu, string titleKey, AdPlaces place, Color color, params SceneObject[] picture) =>
        OfferPopup.Build(menu, place, new(titleKey, "REWARDED.WATCH", "BOOSTER.REJECT"), Look.Accent(color), Stage(color, picture));

    /// <summary>Makes part of a picture bob gently up and down.</summary>
    public static SceneObject Floating(SceneObject part) => part.With(new OfferPopup.Sway { BobHeight = 9, Seconds = 1.2f });

    private static SceneObject Stage(Color color, SceneObject[] picture)
    {
        SurfaceLook ground = Look.Well with { Top = color.Mix(Look.Night, 0.62f), Bottom = Look.Night, Radius = OfferPopup.StageRadius };
        var frame = new SurfaceLook
        {
            Top = default,
            Bottom = default,
            Radius = OfferPopup.StageRadius,
            Rim = color.Mix(SKColors.White, 0.25f),
            RimWidth = 6,
            RimInset = -1,
        };
        Picture light = Art.Light("booster-light", [0, 0.5f, 1], color.Fade(0.8f), color.Fade(0.3f), color.Fade(0));
        SceneObject inside = new SceneObject("Inside") { Clip = true, ClipRadius = OfferPopup.StageRadius }.Stretch()
            .With(Make.Rays(600, color.Fade(0.2f), 12, 10), new SceneObject("Light") { Size = new Vector2(520), Components = { new Image(light) } })
            .With(picture)
            .With(Make.Sparkles(OfferPopup.StageWidth - 80, OfferPopup.StageHeight - 80, 7));
        return Make.Box(ground, 0, 0, "Stage").With(inside, Make.Box(frame, 0, 0, "Frame").Stretch());
    }
}
