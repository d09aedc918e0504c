// A square button beside the board, for example for the fortune wheel.
using Orvel.Services.Ads;
using Orvel.Ui.Controls;

namespace Orvel.Ui.Widgets;

public sealed class SideButton : Component
{
    public const float Size = 104;

    /// <summary>Upward offset from the centre of <see cref="FullSize"/>, which leaves more room below for the caption.</summary>
    public const float OffsetY = 6;

    /// <summary>Size of the button including its video badge and caption.</summary>
    public static readonly Vector2 FullSize = new(114, 140);

    private readonly SceneObject _icon;
    private readonly Label _amount;
    private SceneObject? _videoBadge;

    private SideButton(SceneObject icon, Label amount, Label caption) => (_icon, _amount, Caption) = (icon, amount, caption);

    /// <summary>The text at the button's bottom edge, on a plate that is hidden while the text is empty.</summary>
    public Label Caption { get; }

    /// <summary>True for an offer that all games have, false for a game's own button.</summary>
    public bool IsCommonOffer { get; internal set; }

    /// <summary>True if the caption counts down to the end of the offer, false if to its start.</summary>
    public bool IsExpiring { get; set; }

    /// <summary>True while the offer isn't available yet, and the caption counts down to its start, as in 4:59.</summary>
    public bool IsWaiting => Caption.Text.Contains(':') && !IsExpiring;

    /// <summary>The offer's gems, such as "50", shown below the icon.</summary>
    public string Amount
    {
        get => _amount.Text;
        set
        {
            _amount.Text = value;
            _icon.Size = new Vector2(value.Length == 0 ? 80 : 58);
            _icon.At(0, value.Length == 0 ? 4 : 22);
        }
    }

    public void SetLook(ButtonLook look)
    {
        ButtonFace face = Object.Require<ButtonFace>();
        if (face.Look == look)
            return;
        face.Look = look;
        Caption.Object.Parent!.Require<Surface>().Look = Plate(look.Surface);
    }

    public static SceneObject Build(string icon, ButtonLook? look = null, Action? clicked = null)
    {
        SceneObject button = Make.IconButton(icon, look ?? Look.Gold, clicked, Size, Size).Out(out ButtonFace face);
        SceneObject amount = Line("Amount", 28, Size - 14, out Label amountText).Bottom(6);
        SceneObject plate = Make.Box(Plate(face.Look.Surface), FullSize.X, 34, "Plate").Bottom(-20)
            .With(Line("Caption", 26, FullSize.X - 8, out Label captionText));
        captionText.Outline = 0;
        face.Face.Add(amount);
        var side = new SideButton(button.Child("Icon")!, amountText, captionText) { Amount = "" };
        return button.With(plate).With(side);
    }

    /// <summary>Builds a button that requests a rewarded video, with a video badge on its corner.</summary>
    public static SceneObject Build(string icon, AdPlaces place, ButtonLook? look = null)
    {
        SceneObject button = Build(icon, look).Out(out SideButton side);
        SceneObject loading = Make.Spinner(80).At(0, 0);
        loading.Active = false;
        side._videoBadge = Make.Icon("video-badge", 48).Pin(1, 1, -18, -6);
        return button.With(side._videoBadge, loading).With(new BaseRewardedVideoBtn { AdPlace = place, LoadingObj = loading });
    }

    /// <summary>Disables the button while the player has to wait for the next offer.</summary>
    public void SetWaiting(bool isWaiting)
    {
        _amount.Object.Alpha = isWaiting ? 0.6f : 1;
        if (_videoBadge != null)
            _videoBadge.Active = !isWaiting;
        Object.Require<Button>().Interactable = !isWaiting && Object.Get<BaseRewardedVideoBtn>() is not { AdRequestInProgress: true };
    }

    protected override void OnLateUpdate() => Caption.Object.Parent!.Alpha = Caption.Text.Length == 0 ? 0 : 1;

    // The caption's plate overlaps the button's bottom edge, so colour it darker to stand out.
    private static SurfaceLook Plate(SurfaceLook button) => new()
    {
        Top = button.Base.Mix(Look.Night, 0.35f),
        Bottom = button.Base.Mix(Look.Night, 0.55f),
        Base = button.Base.Mix(Look.Night, 0.75f),
        Rim = button.Top.WithAlpha(0xB0),
        RimWidth = 2,
        Radius = 14,
        Depth = 4,
        Shadow = 0.25f,
        ShadowDrop = 4,
        ShadowBlur = 6,
    };

    private static SceneObject Line(string name, float size, float width, out Label label)
    {
        SceneObject line = Make.Text("", size, weight: 800, outline: 4).Named(name).Out(out label);
        line.Size = new Vector2(width, 42);
        label.AutoShrink = true;
        return line;
    }
}
