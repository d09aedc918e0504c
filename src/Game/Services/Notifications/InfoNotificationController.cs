// The banner that slides in from the top of the screen to show a message.
using System.Collections;

namespace Orvel.Services.Notifications;

/// <summary>
/// Reuses one banner object for each message. Build must run before Show or Hide, because it
/// creates the parts that they change and attaches this component to the banner. Show fills in the
/// text, icon and button and slides the banner down; Hide slides it up, turns it off and then calls
/// back. Both stop a running slide first, so that either can interrupt the other.
/// </summary>
public sealed class InfoNotificationController : Component
{
    private const float Width = 960, Height = 132, SlideTime = 0.5f;

    // The banner's positions: below the balance, which must stay readable, and hidden above the screen's top edge.
    private static readonly Vector2 s_showPos = new(0, -218), s_hidePos = new(0, Height);

    private Image _icon = null!;
    private Label _text = null!;
    private Button _actionButton = null!;
    private Action? _action;
    private Routine? _hiding;

    internal SceneObject Build()
    {
        SceneObject banner = Make.Box(Look.Toast with { Radius = 44, Rim = Look.Bright, RimWidth = 5, Shadow = 0.45f }, Width, Height, "Notification")
            .Pin(0.5f, 1);
        banner.Position = s_hidePos;
        banner.Lift = new Lift(Layer.System);
        banner.BlocksInput = false;
        banner.Active = false;
        return banner.With(this).With(
            Make.Box(Look.Gold.Surface with { Radius = 30, Depth = 6, Shadow = 0 }, 92, 88, "Tile").Left(24, 3)
                .With(Make.Icon("info", 62).At(0, 0).Out(out _icon)),
            Make.Paragraph("", Width - 180, Height - 20, 42, SKColors.White, Align.Left).Out(out _text),
            Make.Button("", Look.Green, Act, 220, 84).Right(26).Named("Action").Out(out _actionButton));
    }

    /// <param name="autoHideTime">Seconds until the banner hides; 0 keeps it open.</param>
    public void Show(string text, string infoIcon, float autoHideTime, SnackBarCallToActionArgs? args)
    {
        Object.Active = true;
        _text.Text = text;
        _icon.Picture = Picture.Named(infoIcon);
        ShowAction(args);
        Tween.Kill(Object);
        Object.MoveTo(s_showPos, SlideTime).Ease(Ease.OutBack, 0.9f);
        // A timer left from an earlier message would hide this one too soon.
        _hiding?.Stop();
        if (autoHideTime > 0)
            _hiding = StartRoutine(AutoHideRoutine(autoHideTime));
    }

    public void Hide(Action? onHide, float hideDuration)
    {
        Tween.Kill(Object);
        Object.MoveTo(s_hidePos, hideDuration).Ease(Ease.InQuad).Done(() =>
        {
            // Turned off before the callback, which may show the next message and turn the banner
            // on again.
            Object.Active = false;
            onHide?.Invoke();
        });
    }

    private IEnumerator AutoHideRoutine(float seconds)
    {
        yield return Wait.Seconds(seconds);
        Hide(null, SlideTime);
    }

    private void ShowAction(SnackBarCallToActionArgs? args)
    {
        // The button is 220 wide and 26 from the edge, so it takes up 246; 270 leaves a gap of 24
        // beside the text.
        float rightMargin = args == null ? 30 : 270;
        _text.Object.Stretch(148, 10, rightMargin, 10);
        // Without a button, the banner lets input through to what lies beneath it.
        _actionButton.Object.Active = Object.BlocksInput = args != null;
        if (args == null)
            return;
        ButtonFace face = _actionButton.Object.Require<ButtonFace>();
        face.Look = args.ButtonColorType switch
        {
            ButtonColor.Red => Look.Danger,
            ButtonColor.Green => Look.Green,
            ButtonColor.Blue => Look.Accent(0xFF1F9BE6),
            _ => Look.Accent(0xFF7C7A90),
        };
        face.Text = args.CallToActionText;
        _action = args.Action;
        // Act leaves the button disabled if it was pressed for an earlier message.
        _actionButton.Interactable = true;
    }

    private void Act()
    {
        // Disabled first, so that a second press can't run the action again. The press itself
        // doesn't hide the banner.
        _actionButton.Interactable = false;
        _action?.Invoke();
    }
}
