// Names of each city's pictures: a panorama, a detail of it, and a landmark.
namespace Orvel.Meta.Cities;

public static class CityPictures
{
    private const string DefaultBackgroundName = "Cities/neon_bay.background";

    /// <summary>Panorama for a city without pictures, 4600 x 1000.</summary>
    public static Picture DefaultBackground => Picture.Named(DefaultBackgroundName);

    public static Picture DefaultVisual => Picture.Named("Cities/neon_bay.visual");

    /// <summary>True if only the list of cities uses the picture, so it can load later.</summary>
    public static bool CanWait(string picture) => picture.StartsWith("Cities/", StringComparison.Ordinal) && picture != DefaultBackgroundName;
}
