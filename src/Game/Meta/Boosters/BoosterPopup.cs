// How the offer of every booster looks: its name on a ribbon, its picture on a lit stage, a sentence, the video and the way out.
using Orvel.Play.Popups;
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Meta.Boosters;

public static class BoosterPopup
{
    /// <summary>The room of the picture; what reaches beyond it is cut off by the stage's frame.</summary>
    public static readonly Vector2 StageSize = new(760, 400);

    private const float StageRadius = 44;

    /// <summary>With a picture of the assets, which floats over the stage.</summary>
    public static SceneObject Build(BaseRewardedFeatureMenu menu, string titleKey, AdPlaces place, Color color, string picture) =>
        Build(menu, titleKey, place, color, Floating(Make.Icon(picture, 320)));

    /// <param name="color">The booster's own: that of the ribbon and of the light behind the picture.</param>
    /// <param name="picture">Its parts stand around the middle of the stage, the last in front.</param>
    public static SceneObject Build(BaseRewardedFeatureMenu menu, string titleKey, AdPlaces place, Color color, params SceneObject[] picture)
    {
        SceneObject description = Make.Paragraph("", 760, 150, 44, SKColors.White).Named("Description").Top(492).Out(out Label text);
        SceneObject video = RoundPopup.VideoButton(place).Out(out BaseRewardedVideoBtn videoButton).Out(out ButtonFace watch);
        SceneObject reject = RoundPopup.LowerButton("BOOSTER.REJECT", Look.Violet).Named("Reject").Out(out Button refuse);
        watch.Text = LocalizationUtils.GetLocalizedString("REWARDED.WATCH");
        refuse.Clicked += menu.OnRejectButtonClick;
        (menu.DescriptionText, menu.RewardedVideoButton) = (text, videoButton);
        return MenuFrame.Popup(menu, Make.Popup(LocalizationUtils.GetLocalizedString(titleKey), 880, 980, Look.Accent(color)).At(0, -20).With(
            Stage(color, picture).Top(72),
            description,
            video,
            reject));
    }

    /// <summary>Lets a part of a picture rise and sink a little.</summary>
    public static SceneObject Floating(SceneObject part) => part.With(new Hover());

    private static SceneObject Stage(Color color, SceneObject[] picture)
    {
        SurfaceLook ground = Look.Well with { Top = color.Mix(Look.Night, 0.62f), Bottom = Look.Night, Radius = StageRadius };
        var frame = new SurfaceLook { Top = default, Bottom = default, Radius = StageRadius, Rim = color.Mix(SKColors.White, 0.25f), RimWidth = 6, RimInset = -1 };
        Picture light = Art.Light("booster-light", [0, 0.5f, 1], color.Fade(0.8f), color.Fade(0.3f), color.Fade(0));
        SceneObject inside = new SceneObject("Inside") { Clip = true, ClipRadius = StageRadius }.Stretch()
            .With(Make.Rays(600, color.Fade(0.2f), 12, 10), new SceneObject("Light") { Size = new Vector2(520), Components = { new Image(light) } })
            .With(picture)
            .With(Make.Sparkles(StageSize.X - 80, StageSize.Y - 60, 7));
        return Make.Box(ground, StageSize.X, StageSize.Y, "Stage").With(inside, Make.Box(frame, 0, 0, "Frame").Stretch());
    }

    private sealed class Hover : Component
    {
        private float _rest;

        protected override void OnCreated() => _rest = Object.Position.Y;

        protected override void OnUpdate() => Object.Position = Object.Position with { Y = _rest + 9 * (float)Math.Sin(2.6 * Time.Real + 0.01 * Object.Position.X) };
    }
}
