// How the button of every booster looks: round and bright with a video on its corner, or shaded in a dark ring that closes while it rests.
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Ui.Animations;
using Orvel.Ui.Widgets;

namespace Orvel.Meta.Boosters;

public static class BoosterButton
{
    /// <summary>One of the game's own buttons, to be handed to its screen. It takes no room until the booster is offered.</summary>
    /// <param name="color">The booster's own, as in its popup.</param>
    public static SceneObject Build<TModel, TEarned>(BaseTimedFeatureButton<TModel, TEarned> booster, string icon, Color color)
        where TModel : class, ITimedFeatureModel
        where TEarned : IEvent
    {
        SceneObject button = SideButton.Build(icon, Look.Accent(color), booster.OnClick).Named("Button").Out(out SideButton side).Out(out ButtonFace face);
        SceneObject badge = Make.Icon("video-badge", 48).Pin(1, 1, -18, -8).With(new LoopedLocalZOscillationAnimation { HalfAmplitudeDegrees = 8, Duration = 0.7f });
        // Dark all over it would have the colour of the night, and seem to be made of glass.
        var ring = new Ring { Thickness = 14, Color = color.Mix(SKColors.White, 0.35f), Track = color.Mix(SKColors.Black, 0.78f) };
        SceneObject rest = Make.Box(SurfaceLook.Plain(SKColors.Black.Fade(0.22f), SideButton.Size), 0, 0, "Rest").Stretch().With(new SceneObject("Ring") { Components = { ring } }.Stretch());
        face.IsRound = true;
        face.Face.Add(rest);

        var place = new LayoutItem();
        booster.Container = button.With(badge).With(new Arrival());
        booster.LayoutElement = place;
        booster.TimerText = side.Caption;
        booster.Cooldown = ring;
        booster.States.Add(TimedFeatureState.Enabled, badge);
        booster.States.Add(TimedFeatureState.Running, rest);
        return new SceneObject($"{booster.TargetMenu}Button") { Size = button.Size, Components = { place, booster }, Children = { button } };
    }

    private sealed class Arrival : Component
    {
        protected override void OnActivated()
        {
            Object.Scale = Vector2.Zero;
            Object.ScaleTo(1, 0.35f).Ease(Ease.OutBack).Real();
        }
    }
}
