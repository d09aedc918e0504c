// The square button of a feature beside the board: a picture, maybe an amount, and below it a word or the time to wait.
using Orvel.Services.Ads;
using Orvel.Ui.Controls;

namespace Orvel.Ui.Widgets;

public sealed class SideButton : Component
{
    public const float Size = 116;

    /// <summary>From one button of a column to the next, with room for the caption.</summary>
    public const float Pitch = 184;

    // As wide as it can be without leaving the screen, when the button stands at the margin.
    private const float CaptionWidth = Size + 40;

    private readonly SceneObject _icon;
    private readonly Label _amount;
    private SceneObject? _videoBadge;

    private SideButton(SceneObject icon, Label amount, Label caption) => (_icon, _amount, Caption) = (icon, amount, caption);

    public Label Caption { get; }

    /// <summary>What it is worth, on the button below a smaller picture; nothing with an empty text.</summary>
    public string Amount
    {
        get => _amount.Text;
        set
        {
            _amount.Text = value;
            _icon.Size = new Vector2(value.Length == 0 ? 86 : 68);
            _icon.At(0, value.Length == 0 ? 0 : 18);
        }
    }

    public static SceneObject Build(string icon, ButtonLook? look = null, Action? clicked = null)
    {
        SceneObject button = Make.IconButton(icon, look ?? Look.Gold, clicked, Size, Size).Out(out ButtonFace face);
        SceneObject amount = Line("Amount", 30, Size - 14, out Label amountText).Bottom(6);
        SceneObject caption = Line("Caption", 28, CaptionWidth, out Label captionText).Bottom(-52);
        face.Face.Add(amount);
        return button.With(caption).With(new SideButton(button.Child("Icon")!, amountText, captionText));
    }

    /// <summary>One that asks for a video and says so on its corner.</summary>
    public static SceneObject Build(string icon, AdPlaces place, ButtonLook? look = null)
    {
        SceneObject button = Build(icon, look).Out(out SideButton side), loading = Make.Spinner(90).At(0, 0);
        loading.Active = false;
        side._videoBadge = Make.Icon("video-badge", 54).Pin(1, 1, -8, -8);
        return button.With(side._videoBadge, loading).With(new BaseRewardedVideoBtn { AdPlace = place, LoadingObj = loading });
    }

    /// <summary>While the player has to wait, the button offers nothing.</summary>
    public void SetWaiting(bool isWaiting)
    {
        _amount.Object.Alpha = isWaiting ? 0.6f : 1;
        if (_videoBadge != null)
            _videoBadge.Active = !isWaiting;
        Object.Require<Button>().Interactable = !isWaiting && Object.Get<BaseRewardedVideoBtn>() is not { AdRequestInProgress: true };
    }

    private static SceneObject Line(string name, float size, float width, out Label label)
    {
        SceneObject line = Make.Text("", size, null, 800, outline: 4).Named(name).Out(out label);
        line.Size = new Vector2(width, 42);
        label.AutoShrink = true;
        return line;
    }
}
