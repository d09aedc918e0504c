// Names of each city's pictures: a panorama, a detail of it, and a landmark.
namespace Orvel.Meta.Cities;

public static class CityPictures
{
    private const string DefaultBackgroundName = "Cities/neon_bay.background";

    /// <summary>Panorama for a city without pictures: 4600 x 1000, with the waterline 76 % down.</summary>
    public static Picture DefaultBackground => Picture.Named(DefaultBackgroundName);

    public static Picture DefaultVisual => Picture.Named("Cities/neon_bay.visual");

    /// <summary>True for the large pictures that only games with cities need. The default panorama is also on a poster that any game may show.</summary>
    public static bool CanWait(string picture) => picture.StartsWith("Cities/", StringComparison.Ordinal) && picture != DefaultBackgroundName;
}
