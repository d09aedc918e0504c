// Shows a picture chosen by a key in the configuration, such as a city's landmark.
namespace Orvel.Ui.Widgets;

public enum SwapImageAssetType { Surface, Visual, Landmark, Silhouette, Background }

/// <summary>Replaces the picture: key "Blackjack/harbour" and type Landmark load "Blackjack/harbour.landmark".</summary>
public sealed class SwapImage(Image image, SwapImageAssetType assetType) : Component
{
    private readonly Picture? _defaultSprite = image.Picture;

    /// <summary>If a key has no picture, shows the default picture instead of keeping the previous one.</summary>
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
