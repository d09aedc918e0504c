// Holds back the tutorials of the finer points until the player has played a few rounds.
using System.Globalization;
using Orvel.App.Models;

namespace Orvel.Tutorial;

internal static class TotalPlayCountPropertyValidator
{
    private const string PlayCount = "play_count";

    /// <summary>A count that is missing, or no number, holds nothing back.</summary>
    public static bool Allows(TutorialData entry) =>
        entry.TutorialType is not (TutorialType.BoardSelection or TutorialType.RiskSelection or TutorialType.PartialCollect or TutorialType.Collect or TutorialType.FreePlay)
        || !double.TryParse(Convert.ToString(entry.Properties?.GetValueOrDefault(PlayCount), CultureInfo.InvariantCulture), CultureInfo.InvariantCulture, out double required)
        || GameManager.Instance.Account.TotalPlayCount >= required;
}
