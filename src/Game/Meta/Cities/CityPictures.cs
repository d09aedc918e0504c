// Names of the city pictures. Each city has a panorama (".background"), a detail of it for its card (".visual") and a landmark (".landmark").
namespace Orvel.Meta.Cities;

public static class CityPictures
{
    private const string DefaultBackgroundName = "Cities/neon_bay.background";

    /// <summary>Panorama for a city without pictures. 4600 x 1000, with the shoreline 76 % down from the top.</summary>
    public static Picture DefaultBackground => Picture.Named(DefaultBackgroundName);

    public static Picture DefaultVisual => Picture.Named("Cities/neon_bay.visual");

    /// <summary>True if the picture needn't be loaded before the game starts, because only the list of cities uses it.</summary>
    public static bool CanWait(string picture) => picture.StartsWith("Cities/", StringComparison.Ordinal) && picture != DefaultBackgroundName;
}
