// Two designs for a card's front: a normal playing card, or just a large number.
namespace Orvel.Games.Common.Cards;

public abstract class BaseCardView : OrvelBehaviour
{
    public abstract void Setup(int id);
}

/// <summary>Shows the whole front of a card as one picture.</summary>
public sealed class SpriteCardView(Image cardImage) : BaseCardView
{
    public static SceneObject Build() => CardArt.Layer("Front", null).Out(out Image image).With(new SpriteCardView(image));

    public override void Setup(int id) => cardImage.Picture = CardArt.Faces[id];
}

public sealed record CardFeatures(Picture ColorBackgroundSprite, Picture ShadeSprite);

/// <summary>A Hi-Lo card's front: the background, the suit symbols (`shadeOverlay`), and the rank in large digits.</summary>
public sealed class LayeredCardView(Image colorBackground, Image shadeOverlay, Label centerRank) : BaseCardView
{
    private const float RankSize = 80;

    public static SceneObject Build() => new SceneObject("Front").Stretch().With(
            CardArt.Layer("Color", null).Out(out Image background),
            CardArt.Layer("Shade", null).Out(out Image shade),
            Make.Text("", RankSize, weight: 800, outline: 1.6f).Pin(0.5f, 0.6f).Named("Rank").Out(out Label rank))
        .With(new LayeredCardView(background, shade, rank));

    public override void Setup(int id)
    {
        CardSuite suit = CardUtils.CalculateSuitType(id);
        centerRank.Text = $"{CardUtils.CalculateRank(id)}";
        centerRank.Color = suit.ToColor();
        centerRank.OutlineColor = suit.ToColor().Mix(SKColors.Black, 0.6f);
        (colorBackground.Picture, shadeOverlay.Picture) = CardArt.Features[(int)suit];
    }

    protected override void OnLateUpdate() => centerRank.Object.Scale = new Vector2(Object.Height / PlayingCard.Size.Y);
}
