// Builds a booster's side button, with a ring that fills up during its cooldown.
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Ui.Animations;
using Orvel.Ui.Widgets;

namespace Orvel.Meta.Boosters;

public static class BoosterButton
{
    /// <summary>Builds the button, hidden until the booster has been offered for the first time.</summary>
    public static SceneObject Build<TModel, TEarned>(BaseTimedFeatureButton<TModel, TEarned> booster, string icon, Color color)
        where TModel : class, ITimedFeatureModel
        where TEarned : IEvent
    {
        SceneObject button = SideButton.Build(icon, Look.Accent(color), booster.OnClick).Named("Button").Out(out SideButton side).Out(out ButtonFace face);
        SceneObject badge = Make.Icon("video-badge", 48)
            .Pin(1, 1, -18, -8)
            .With(new LoopedLocalZOscillationAnimation { HalfAmplitudeDegrees = 8, Duration = 0.7f });
        // Make only the ring's track dark: a completely dark button would look transparent in front of a dark game.
        var ring = new Ring { Thickness = 14, Color = color.Mix(SKColors.White, 0.35f), Track = color.Mix(SKColors.Black, 0.78f) };
        SceneObject cooldown = Make.Box(SurfaceLook.Plain(SKColors.Black.Fade(0.22f), SideButton.Size), 0, 0, "Rest")
            .Stretch()
            .With(new SceneObject("Ring") { Components = { ring } }.Stretch());
        face.IsRound = true;
        face.Face.Add(cooldown);

        var layout = new LayoutItem();
        booster.Container = button.With(badge).With(new Arrival());
        booster.LayoutElement = layout;
        booster.TimerText = side.Caption;
        booster.Cooldown = ring;
        booster.States.Add(TimedFeatureState.Enabled, badge);
        booster.States.Add(TimedFeatureState.Running, cooldown);
        return new SceneObject($"{booster.TargetMenu}Button") { Size = button.Size, Components = { layout, booster }, Children = { button } };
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
