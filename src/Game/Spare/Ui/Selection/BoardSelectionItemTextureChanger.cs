// Gives the first and last item of a row a different picture.
namespace Orvel.Ui.Selection;

public enum BoardPositionType { Corner = 0, Middle = 1 }

public sealed record BoardSelectionItemTextureVariant(BoardPositionType PositionType, Picture Sprite);

/// <summary>Pictures that an item's image shows at the ends and in the middle of its row.</summary>
public sealed record BoardSelectionItemTextureVariantList(Image Image, params IReadOnlyList<BoardSelectionItemTextureVariant> Variants);

public sealed class BoardSelectionItemTextureChanger(params IReadOnlyList<BoardSelectionItemTextureVariantList> textureVariants) : Component
{
    protected override void OnStart()
    {
        if (Object.Parent is not { } row)
            return;
        // Look only for active items: inactive ones are hidden, and kept in the row for later use.
        bool isLast = Object == row.Children.Last(static item => item.Active);
        BoardPositionType place = isLast || Object == row.Children.First(static item => item.Active) ? BoardPositionType.Corner : BoardPositionType.Middle;
        foreach ((Image image, IReadOnlyList<BoardSelectionItemTextureVariant> variants) in textureVariants)
        {
            if (variants.FirstOrDefault(variant => variant.PositionType == place) is not { } fitting)
                continue;
            image.Picture = fitting.Sprite;
            float width = Math.Abs(image.Object.Scale.X);
            image.Object.Scale = image.Object.Scale with { X = isLast ? -width : width };
        }
    }
}
