// A casino chip in the bet carousel.
namespace Orvel.Ui.Selection;

/// <summary>
/// Shows one bet as a round chip with its amount, and with a glow while it is selected. A tap
/// doesn't mark the chip directly: Select passes Index to the bound PagingController, and
/// CarouselBetController calls SetSelected on its chips when the page change comes back. Chips are
/// pooled, so Setup, Index and Bind are applied again whenever one is taken for a bet.
/// </summary>
public sealed class BetCarouselItem : OrvelBehaviour
{
    public const float ChipSize = 132;

    private const float SelectedScale = 1.15f, ScaleSeconds = 0.15f;
    private const long AbbreviationThreshold = 100_000;

    private readonly SceneObject _glow;
    private readonly Image _image;
    private readonly Label _amount;
    private PagingController? _paging;
    private bool _isSelected;

    private BetCarouselItem(SceneObject glow, Image image, Label amount) => (_glow, _image, _amount) = (glow, image, amount);

    /// <summary>Index of the chip's bet in the list of bets.</summary>
    public int Index { get; set; }

    /// <summary>
    /// Setup assigns the picture, so read this only after it has run.
    /// </summary>
    public Picture ChipSprite => _image.Picture!;
    public Vector2 ChipWorldPosition => _image.Object.WorldPosition;

    public static SceneObject Build()
    {
        SceneObject glow = Make.Box(SurfaceLook.Plain(Look.Bright) with { Radius = 100 }, ChipSize + 14, ChipSize + 14, "Glow").At(0, 0);
        SceneObject chip = new SceneObject("Chip") { Size = new Vector2(ChipSize), Components = { new Image() } }.At(0, 0);
        SceneObject text = Make.Text("", 38, weight: 800, outline: 4, outlineColor: new(0xFF1A0F52)).Named("Amount")
            .Stretch(26, 0, 26, 0).Out(out Label amount);
        amount.AutoShrink = true;
        var item = new BetCarouselItem(glow, chip.Require<Image>(), amount);
        return new SceneObject("BetChip")
        {
            Size = new Vector2(ChipSize),
            Components = { new Button { Pressed = static () => Sounds.Play(Sounds.ButtonClickSoft), Clicked = item.Select }, item },
            Children = { glow, chip.With(text) },
        };
    }

    public void Setup(long betAmount, Picture sprite)
    {
        _image.Picture = sprite;
        _amount.Text = NumberUtils.ToAbbreviatedValue(betAmount, AbbreviationThreshold);
    }

    /// <summary>Sets the controller that selects this chip's bet when the player taps the chip.</summary>
    public void Bind(PagingController paging) => _paging = paging;

    /// <summary>
    /// Does nothing if the chip is already selected or Bind hasn't supplied a controller yet.
    /// </summary>
    public void Select()
    {
        if (!_isSelected)
            _paging?.SetIndex(Index);
    }

    public void SetSelected(bool isSelected)
    {
        _isSelected = isSelected;
        _glow.Active = isSelected;
        Tween.Kill(Object);
        float scale = isSelected ? SelectedScale : 1;
        // An inactive chip gets its final scale at once, 1.15 or 1; only an active one is
        // animated.
        if (IsActive)
            Object.ScaleTo(scale, ScaleSeconds).Ease(Ease.OutBack).Real();
        else
            Object.Scale = new Vector2(scale);
    }

    /// <summary>
    /// Ends a running scale tween at its target, so that a chip hidden halfway isn't left between
    /// the two sizes.
    /// </summary>
    protected override void OnDeactivated() => Tween.Kill(Object, complete: true);
}
