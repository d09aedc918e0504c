// Shows the picture that a key of the configuration names, such as a city's landmark or the skin of a card.
namespace Orvel.Ui.Widgets;

public enum SwapImageAssetType { Surface, Visual, Landmark, Silhouette, Background }

/// <summary>The landmark of the key "Blackjack/harbour" is the picture "Blackjack/harbour.landmark". What the image showed at first is its default.</summary>
public sealed class SwapImage(Image image, SwapImageAssetType assetType) : Component
{
    private readonly Picture? _defaultSprite = image.Picture;

    /// <summary>A key without a picture shows the default one, not the one before.</summary>
    public bool ResetToDefaultOnFail { get; init; }

    public void Load(string? key)
    {
        string address = $"{key}.{assetType.ToString().ToLowerInvariant()}";
        if (string.IsNullOrWhiteSpace(key))
            image.Picture = _defaultSprite;
        else if (Picture.Exists(address))
            image.Picture = Picture.Named(address);
        else if (ResetToDefaultOnFail)
            image.Picture = _defaultSprite;
    }
}
