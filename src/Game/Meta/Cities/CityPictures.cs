// Names of the city pictures. Each city has three: a panorama (".background"), the middle of that for its card (".visual"), and its
// landmark (".landmark").
namespace Orvel.Meta.Cities;

public static class CityPictures
{
    private const string DefaultBackgroundName = "Cities/neon_bay.background";

    /// <summary>Panorama for a city without pictures. 4600 x 1000, with the shoreline 76 % down from the top.</summary>
    public static Picture DefaultBackground => Picture.Named(DefaultBackgroundName);

    public static Picture DefaultVisual => Picture.Named("Cities/neon_bay.visual");

    /// <summary>True for large city pictures, which are loaded only if a game has cities. Every game needs the default panorama, for its poster.</summary>
    public static bool CanWait(string picture) => picture.StartsWith("Cities/", StringComparison.Ordinal) && picture != DefaultBackgroundName;
}
