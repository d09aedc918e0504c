// The six horses and their jockeys: their colours, and the pictures painted with these colours.
namespace Orvel.Games.Table.HorseRace;

/// <summary>
/// A value is also the horse's index in HorseData.All and the base of its number and text key, so
/// both orders have to change together.
/// </summary>
public enum HorseColor { Yellow = 0, Green = 1, Red = 2, Black = 3, Blue = 4, Purple = 5 }

public sealed record HorseData(HorseColor ColorName, Color Silk, Color Trim, Color Coat, Color Mane, Color Skin, Color Hair)
{
    /// <summary>
    /// The initialiser runs once, so readers share the same six instances and the art these have
    /// cached. Entries stand in the order of HorseColor: Black, with the value 3, is at index 3.
    /// </summary>
    public static IReadOnlyList<HorseData> All { get; } =
    [
        new(HorseColor.Yellow, new(0xFFFFC61F), new(0xFF7A3E00), new(0xFF9A5530), new(0xFF38201C), new(0xFFFFD2AA), new(0xFFC8561E)),
        new(HorseColor.Green, new(0xFF16B364), SKColors.White, new(0xFFF6F1EA), new(0xFFA9B0C8), new(0xFF9C6240), new(0xFF2A1A16)),
        new(HorseColor.Red, new(0xFFEE3540), SKColors.White, new(0xFF524A60), new(0xFF241F30), new(0xFFFFDDBE), new(0xFFF5C542)),
        new(HorseColor.Black, new(0xFF34364A), SKColors.White, new(0xFFEDB75C), new(0xFFFFF4DA), new(0xFFF2BC90), new(0xFFE8E8F0)),
        new(HorseColor.Blue, new(0xFF218BF5), SKColors.White, new(0xFFD2702E), new(0xFF7E3216), new(0xFFD69660), new(0xFF3A2418)),
        new(HorseColor.Purple, new(0xFFA548EE), SKColors.White, new(0xFFAEB6C8), new(0xFF4E5470), new(0xFFFFD6B8), new(0xFF4A2A20)),
    ];

    /// <summary>
    /// Numbers start at 1 while the enum starts at 0: Red is 2, so its number is 3 and Name looks
    /// up CAR_RACE.HORSE_3.
    /// </summary>
    public int Number => (int)ColorName + 1;

    /// <summary>A dark shade of the jockey's colour, on which light text is readable.</summary>
    public Color PlateColor => ColorName == HorseColor.Yellow ? new(0xFF8A4A06) : Silk.Mix(new(0xFF180C30), 0.6f);

    public string Name => Text($"CAR_RACE.HORSE_{Number}");

    public Picture MiniTrackColorSprite => Jockey.Face(Mood.Idle);
    public Picture HorseHeadSprite => Horse.Portrait;
    public Picture RunnerSprite => Runner.Standing;

    /// <summary>
    /// Created on first access and then kept in the property's backing field, as are the four
    /// below, so later reads return the same object.
    /// </summary>
    internal HorseArt Horse => field ??= new HorseArt(this);
    internal JockeyArt Jockey => field ??= new JockeyArt(this);
    internal PortraitArt Portrait => field ??= new PortraitArt(this);
    internal CardArt Card => field ??= new CardArt(this);
    internal RunnerArt Runner => field ??= new RunnerArt(this);
}
