// Names of the city pictures. Each city has a panorama (".background"), its centre for the card (".visual") and a ".landmark".
namespace Orvel.Meta.Cities;

public static class CityPictures
{
    private const string DefaultBackgroundName = "Cities/neon_bay.background";

    /// <summary>Shown for a city without pictures. 4600 x 1000, with the shoreline 76 % down from the top.</summary>
    public static Picture DefaultBackground => Picture.Named(DefaultBackgroundName);

    public static Picture DefaultVisual => Picture.Named("Cities/neon_bay.visual");

    /// <summary>True for the large pictures that only games set in cities preload. False for the default panorama, which any game's poster may show.</summary>
    public static bool CanWait(string picture) => picture.StartsWith("Cities/", StringComparison.Ordinal) && picture != DefaultBackgroundName;
}
