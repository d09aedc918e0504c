// The types of tutorials, and the conditions under which each may start.
namespace Orvel.App.Models;

/// <summary>
/// Gives each tutorial a fixed number and describes, per tutorial, whether it is enabled and how it
/// is shown. A TutorialsConfig holds a list of TutorialData entries, each tying one TutorialType to
/// its switches and optional Properties. The entries only carry data; nothing here acts on the
/// switches.
/// </summary>
public enum TutorialType
{
    Play = 0,
    BoardSelection = 1,
    RiskSelection = 2,
    EarthTwistElement = 3,
    SaturnTwistElement = 4,
    MarsTwistElement = 5,
    RocketTwistElement = 6,
    BlackHoleTwistElement = 7,
    InstantRewardAndMoveBack = 8,
    ZiridurUzovIronHay = 9,
    BasketWithAds = 10,
    FirstStepTutorial = 11,
    FreePlay = 12,
    HabriseBet = 13,
    HeadOrTail = 14,
    PartialCollect = 15,
    Collect = 16,
    Rewind = 17,
    Leaderboard = 18,
    CardSwap = 19,
    SideBet = 20,
}

public sealed class TutorialsConfig(List<TutorialData> tutorialsData) : JsonModel
{
    public TutorialsConfig() : this([]) { }

    public List<TutorialData> TutorialsData { get; set; } = tutorialsData;
}

public sealed class TutorialData(TutorialType tutorialType, Dictionary<string, object>? properties, bool enabled) : JsonModel
{
    /// <summary>
    /// Starts as a disabled Play entry without Properties, so a field that is absent from the JSON
    /// keeps that default.
    /// </summary>
    public TutorialData() : this(TutorialType.Play, false) { }

    public TutorialData(TutorialType tutorialType, bool enabled) : this(tutorialType, properties: null, enabled) { }

    public TutorialType TutorialType { get; set; } = tutorialType;
    public Dictionary<string, object>? Properties { get; set; } = properties;
    public bool Enabled { get; set; } = enabled;
    /// <summary>
    /// This and AutoShow are not constructor parameters: both start as true whichever constructor
    /// runs.
    /// </summary>
    public bool CanShowCloseButton { get; set; } = true;
    public bool AutoShow { get; set; } = true;
}
