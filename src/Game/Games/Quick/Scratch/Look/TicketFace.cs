// The look of a scratch card, with the coin at the pointer and crumbs of foil.
using Orvel.Games.Common.Cards;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Quick.Scratch;

/// <summary>
/// Builds the scratch card's scene and shows what happens on it, while OrvelScratchCard receives
/// the parts that Build wires together. Dress prepares a card by setting its design and hiding the
/// amounts, and the mask's first crumbs reveal them again. ShowRule and ShowResult write to the
/// same footer, so the later call replaces the earlier text. Finds and results are passed on to the
/// seller as moods, and each crumb as a point to watch.
/// </summary>
public sealed class TicketFace(Raccoon seller, ScratchCardMaskUI mask) : Component
{
    public static readonly Vector2 Size = new(900, 700);

    /// <summary>
    /// Vertical centre of the foil, relative to the card's centre. OnFoil puts the amounts, the
    /// foil and the tools at the same place.
    /// </summary>
    public const float FoilY = -49;

    private readonly Burst _crumbs = new()
    {
        Picture = Picture.From(24, 24, static (canvas, width, height) => PaintCrumb(canvas, width / 24)),
        Count = 1, Capacity = 90, Size = (12, 27), Life = (0.45f, 0.85f), Area = new Vector2(14),
        Speed = (120, 460), Spread = 110, Gravity = -2100, Spin = 520,
    };

    /// <summary>
    /// Build fills these fields right after the constructor, so a face is usable only if it comes
    /// from Build.
    /// </summary>
    private SwapImage _skin = null!;
    private Label _title = null!, _footer = null!;
    private SceneObject _amounts = null!, _coin = null!, _glints = null!, _confetti = null!;
    /// <summary>
    /// Frame of the latest find, which limits the sound to one per frame.
    /// </summary>
    private long _lastFindFrame;

    public static SceneObject Build(Raccoon seller)
    {
        // The order follows the dependencies: the mask needs the foil, and the face needs the
        // mask.
        var foil = new Foil();
        var mask = new ScratchCardMaskUI(foil);
        var face = new TicketFace(seller, mask);
        var swipe = new SwipeCard { EnableInput = false, AncestorLevel = 2 };
        var hand = new ScratchHand();
        var content = new GridLayout();
        SceneObject card = new SceneObject("Card") { Size = Size, Components = { swipe, face } }.With(
            Make.Icon("Scratch/ticket.surface", Size.X, Size.Y).Out(out Image paper),
            Make.Text("", 88, SKColors.White, weight: 800, outline: 8).Named("Title").At(0, 258).Out(out face._title),
            Make.Text("", 42, SKColors.White, weight: 800, outline: 4).Named("Footer").At(0, -300).Out(out face._footer),
            face._amounts = OnFoil("Amounts").With(content),
            OnFoil("Foil").With(foil).With(mask).With(new ScratchCardMaskUIDissolve(mask, foil)),
            face._glints = Make.Sparkles(740, 380, 5).At(0, -50),
            OnFoil("Tools").With(
                new SceneObject("Crumbs").With(face._crumbs),
                face._coin = Coin(),
                new SceneObject("Hand") { Active = false, Components = { hand } }.With(Finger())),
            face._confetti = Make.Confetti(60).At(0, 380),
            new SceneObject("Reach").Stretch().With(new ScratchCardMaskUI.Reach(mask)));
        // Wraps the paper's image, so it can only be created once the tree above has handed that
        // image out.
        face._skin = new SwapImage(paper, SwapImageAssetType.Surface) { ResetToDefaultOnFail = true };
        face._title.Shadow = 7;
        return card.With(new OrvelScratchCard
        {
            ScratchMask = mask,
            ItemTracker = new ScratchItemTracker(mask),
            Content = content,
            SwipeCard = swipe,
            Hand = hand,
            Face = face,
        });
    }

    /// <summary>Shows the card design for this skin key, and returns the design's foil.</summary>
    public Picture Dress(string? skinKey, int rows, int columns)
    {
        // An unknown or null key gives the first design's title, colours and foil.
        TicketDesign design = TicketDesign.For(skinKey);
        _skin.Load(skinKey);
        _title.Text = Text(design.Title);
        _title.Gradient = (SKColors.White, design.Letters);
        _title.OutlineColor = _title.ShadowColor = _footer.OutlineColor = design.Ink;
        _crumbs.Colors = [design.Metal, design.Metal.Mix(SKColors.White, 0.7f), design.Metal.Mix(design.Shade, 0.3f)];
        // The glints invite the player to scratch, until the first crumb switches them off.
        _glints.Active = true;
        // Don't draw the amounts while the intact foil covers them.
        _amounts.Alpha = 0;
        // Only returned, not applied: the caller has to put it on the foil.
        return design.Cover(rows, columns);
    }

    public void ShowRule(int matches, long topPrize) => Say(SKColors.White, "SCRATCH.RULE", matches, Amount(topPrize));

    /// <summary>Reacts to an uncovered amount: the seller gasps if one more equal amount would win.</summary>
    /// <param name="equals">Number of equal amounts uncovered so far, with this one.</param>
    public void ShowFind(int equals, int needed)
    {
        // Play only one sound if a quick stroke uncovers a whole row in one frame.
        if (_lastFindFrame != Time.Frame)
            Sounds.Play(ScratchSounds.Find, Sounds.Step(2 * Math.Min(equals - 1, 3)));
        // Set on every find, also on silent ones, so that all further finds of this frame stay
        // silent.
        _lastFindFrame = Time.Frame;
        // With three needed, the seller gasps at the second equal amount, but not at the third,
        // which ShowResult answers.
        if (equals == needed - 1)
            seller.SetMood(Raccoon.Gasp);
    }

    public void ShowResult(long win, bool isGain)
    {
        bool isWin = win > 0;
        Say(isWin ? Look.Bright : SKColors.White, isWin ? "SCRATCH.WON" : "SCRATCH.LOST", Amount(win));
        // The mood for a win that isn't a gain, or for a loss. If isGain is set, Cheer takes its
        // place and confetti is added.
        string mood = isWin ? Raccoon.Gasp : Raccoon.Sigh;
        seller.SetMood(isGain ? Raccoon.Cheer : mood);
        Sounds.Play(isWin ? ScratchSounds.Till : ScratchSounds.Sigh);
        if (isGain)
            _confetti.Find<Burst>()!.Play();
    }

    /// <summary>
    /// The place is in the mask's coordinates. The crumbs use it directly, while the seller needs
    /// it in world coordinates, to convert it into its own.
    /// </summary>
    protected override void OnCreated() => mask.Crumbled += place =>
    {
        _glints.Active = false;
        _amounts.Alpha = 1;
        _crumbs.Play(place);
        seller.Watch(mask.Object.ToWorld(place));
    };

    /// <summary>
    /// The card is opaque up to x = 700, half transparent at 900 and invisible from 1100 on. The
    /// coin shows only while the mask is held.
    /// </summary>
    protected override void OnLateUpdate()
    {
        // Fade out the leaving card, which would otherwise stop in full view in a wide window.
        Object.Alpha = Math.Clamp((1100 - Object.Position.X) / 400, 0, 1);
        _coin.Active = mask.IsHeld;
        if (!_coin.Active)
            return;
        // The mask's coordinates also suit the coin, because the foil and the tools have the same
        // size and position.
        Vector2 place = mask.Object.ToLocal(Input.Pointer.Position);
        // The coin's old position minus the new one is its movement in this frame, so this has to
        // come before the position is set. At rest the coin tilts to -24, and a move of 10 to the
        // right aims for -34. The limits keep a fast stroke from spinning it.
        _coin.Rotation = float.Lerp(_coin.Rotation, Math.Clamp(_coin.Position.X - place.X, -30, 30) - 24, 0.3f);
        _coin.Position = place;
    }

    private static SceneObject OnFoil(string name) => new SceneObject(name) { Size = TicketDesign.FoilSize }.At(0, FoilY);

    // The coin with which the player scratches. Its lower edge is at the pointer.
    private static SceneObject Coin()
    {
        SceneObject coin = Make.Icon("coin", 112);
        coin.Pivot = new Vector2(0.5f, 0.12f);
        coin.Active = false;
        return coin;
    }

    /// <summary>
    /// The pivot is near the picture's top edge, so the hand is placed and turned by that point and
    /// not by its middle.
    /// </summary>
    private static SceneObject Finger()
    {
        SceneObject finger = Make.Drawing(Picture.Named("Tutorial/hand"), 0.9f);
        finger.Pivot = new Vector2(0.39f, 0.93f);
        finger.Rotation = 18;
        return finger;
    }

    private static string Amount(long gems) => $"{LocalizationUtils.Gem} {StringUtils.ToDotNumber(gems)}";

    private static void PaintCrumb(SKCanvas canvas, float scale)
    {
        // The shape is drawn on a grid of 24 units and scaled to the requested width. The grey
        // polygon shows around the smaller white one as a darker edge.
        canvas.Scale(scale);
        canvas.Polygon(new(0xFF8A8A98), (0, 9), (14, 1), (24, 11), (17, 22), (9, 17));
        canvas.Polygon(SKColors.White, (3, 9), (14, 3), (21, 11), (11, 14));
    }

    /// <summary>
    /// Replaces the footer's text and colour together, so no message keeps the colour of the one
    /// before.
    /// </summary>
    private void Say(Color color, string key, params object[] arguments) => (_footer.Text, _footer.Color) = (Text(key, arguments), color);
}
