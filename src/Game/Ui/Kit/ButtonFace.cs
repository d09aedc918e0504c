// Draws a button as a face that sinks onto a darker body when pressed.
namespace Orvel.Ui.Kit;

/// <summary>
/// The darker body is the `Surface` of this component's own object, and the `Surface` of `Face`
/// lies on top of it. Changes of state, look or size all end in `Refresh`, which recolours
/// everything and then moves the face if the press has changed.
/// </summary>
public sealed class ButtonFace : Component
{
    private readonly Control _control;
    private ButtonLook _look;
    private Label? _label;
    private Image? _icon;
    /// <summary>
    /// The press state last shown. `Refresh` runs for many reasons, and comparing with this keeps
    /// it from repeating the movement and the sound.
    /// </summary>
    private bool _wasPressed;

    internal ButtonFace(Control control, SceneObject face, ButtonLook look)
    {
        _control = control;
        _look = look;
        Face = face;
        control.StateChanged += Refresh;
    }

    /// <summary>The part that sinks on a press, along with everything added to it.</summary>
    public SceneObject Face { get; }

    public ButtonLook Look
    {
        get => _look;
        set
        {
            _look = value;
            Refresh();
        }
    }

    /// <summary>Keeps a disabled button coloured, because it shows a message or a value.</summary>
    public bool KeepsColorWhenDisabled
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    /// <summary>Makes the button a circle or a pill; set it while building the button.</summary>
    public bool IsRound { get; set; }

    public string Text
    {
        get => _label?.Text ?? "";
        set => SetContent(value, IconName);
    }

    public string? IconName { get; private set; }

    /// <summary>Sound and vibration of a press, or null for none.</summary>
    public Feedback? Sound { get; set; } = Feedback.ButtonClickLight;

    /// <summary>
    /// A height of 120 gives 10.8, rounded to 11; a height of 60 gives 5.4, raised to 8.
    /// </summary>
    private float Depth => MathF.Round(Math.Max(8, 0.09f * Object.Height));

    /// <summary>Shows a text, an icon, or an icon to the left of a text.</summary>
    public void SetContent(string text, string? icon)
    {
        // The height must be set before this call, because the sizes of text and icon are computed
        // here and not in `Refresh`.
        float height = Object.Height;
        bool hasBoth = text.Length > 0 && icon != null;
        // The icon is created on first need and afterwards only switched on and off. Its size of 0
        // is replaced below.
        if (icon != null && _icon == null)
            _icon = Face.Add(Make.Icon(icon, 0).Named("Icon")).Require<Image>();
        if (_icon != null)
        {
            _icon.Object.Active = icon != null;
            if (icon != null)
                _icon.Picture = Picture.Named(icon);
            // At height 100, a lone icon is 74 wide and centred. Beside a text it is 66 wide with
            // an offset of 36, and the text's left inset grows from 22 to 110.
            float size = (hasBoth ? 0.66f : 0.74f) * height;
            _icon.Object.Size = new Vector2(size);
            if (hasBoth)
                _icon.Object.Left(0.36f * height, 0);
            else
                _icon.Object.At(0, 0);
        }
        // Must come before `Refresh`, where `IconColor` reads the name.
        IconName = icon;
        if (text.Length > 0 && _label == null)
        {
            _label = Face.Add(Make.Text(text, weight: 800).Named("Text")).Require<Label>();
            _label.AutoShrink = true;
        }
        // An empty text is also written to an existing label, which clears the old one.
        if (_label != null)
        {
            _label.Text = text;
            _label.Size = MathF.Round(height >= 130 ? 0.6f * height : 0.55f * height);
            _label.Spacing = height >= 130 && _look.Outline != default ? 4 : 0;
            _label.Object.Stretch(hasBoth ? 1.1f * height : 0.22f * height, 0, 0.22f * height, 0);
        }
        Refresh();
    }

    protected override void OnCreated() => Refresh();

    protected override void OnRectChanged() => Refresh();

    private void Refresh()
    {
        // The look or the control's state can change before the component has an object;
        // `OnCreated` then catches up.
        if (Object == null)
            return;
        ButtonLook look = _control.Interactable || KeepsColorWhenDisabled ? _look : Kit.Look.Disabled;
        float height = Object.Height;
        // Unless round, the radius follows the height within limits: 60 gives 24, 120 gives 41 and
        // 200 gives 46.
        SurfaceLook surface = look.Surface with { Radius = IsRound ? height : MathF.Round(Math.Clamp(0.345f * height, 24, 46)), Depth = Depth };
        Object.Require<Surface>().Look = surface.BaseAndShadow();
        Face.Require<Surface>().Look = surface.Face();
        if (_label != null)
        {
            _label.Color = look.Text;
            _label.Outline = look.Outline == default ? 0 : MathF.Round(0.037f * height);
            _label.OutlineColor = look.Outline;
        }
        if (_icon != null)
            _icon.Color = IconColor(look);
        if (_control.IsPressed == _wasPressed)
            return;
        _wasPressed = _control.IsPressed;
        Sink(_wasPressed);
    }

    /// <summary>
    /// Tests `Interactable` alone, so the icon of a disabled button is tinted even when
    /// `KeepsColorWhenDisabled` keeps the rest coloured.
    /// </summary>
    private Color IconColor(ButtonLook look)
    {
        if (!_control.Interactable)
            return new(0x99D8D0F5);
        return Kit.Look.IsWhiteSymbol(IconName) ? look.Text : SKColors.White;
    }

    private void Sink(bool down)
    {
        // A release animation that is still running would otherwise pull the newly pressed face
        // back up.
        Tween.Kill(Face);
        if (down)
        {
            // Stops 2 short of the full depth, so a depth of 11 moves the face by -9.
            Face.Position = new Vector2(0, 2 - Depth);
            if (Sound is { } sound && ServiceManager.TryGet(out IFeedbackProvider? feedbacks))
                feedbacks.Feed(sound);
        }
        else if (IsActive)
        {
            Face.MoveTo(Vector2.Zero, 0.14f).Ease(Ease.OutBack, 2.5f).Real();
        }
        else
        {
            // An inactive button gets its resting position at once, without an animation.
            Face.Position = Vector2.Zero;
        }
    }
}
