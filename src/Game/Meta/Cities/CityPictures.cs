// The cities' pictures: each key has a panorama (".background"), its middle for a card (".visual") and its ".landmark".
namespace Orvel.Meta.Cities;

public static class CityPictures
{
    private const string DefaultBackgroundName = "Cities/neon_bay.background";

    /// <summary>What stands in for a city without pictures. It is 4600 x 1000, with the shore at 76 % of its height.</summary>
    public static Picture DefaultBackground => Picture.Named(DefaultBackgroundName);

    public static Picture DefaultVisual => Picture.Named("Cities/neon_bay.visual");

    /// <summary>They are large, so only a game that is played in cities reads them ahead; but any game may show the default on a poster.</summary>
    public static bool CanWait(string picture) => picture.StartsWith("Cities/", StringComparison.Ordinal) && picture != DefaultBackgroundName;
}
