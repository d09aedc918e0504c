/*
 * Opens the achievements screen in different states for the gallery: with some progress, for a
 * newcomer, while loading and after a failure. Pages that need a special state set it on the
 * current games service before they open the screen, because opening it starts loading at once.
 */
using Orvel.Platform;
using Orvel.Ui;

namespace Orvel.Services.Achievements;

internal static class AchievementPages
{
    [GalleryPage("achievements")]
    private static void Collection() => CollectAsync().Forget("a page of the gallery");

    [GalleryPage("achievements-new")]
    private static void Newcomer() => AchievementsPanel.Open();

    [GalleryPage("achievements-loading")]
    private static void Loading()
    {
        GameServices.Current.AnswerTime = 3600;
        AchievementsPanel.Open();
    }

    [GalleryPage("achievements-failed")]
    private static void Failed()
    {
        GameServices.Current.IsDown = true;
        AchievementsPanel.Open();
    }

    private static async Task CollectAsync()
    {
        await GameServices.Current.SignInAsync(isSilent: false);
        // Must come before the reports below, so that achievements they unlock don't queue
        // congratulation messages.
        GameServices.Current.Unlocked -= AchievementsPanel.Congratulate;
        (string Id, int Percent)[] progress =
        [
            ("play_1", 100), ("play_100", 100), ("own_1m", 100), ("top_10", 100),
            ("win_50", 84), ("won_100k", 61), ("chest_10", 40), ("play_1000", 23),
        ];
        foreach ((string id, int percent) in progress)
            GameServices.Current.ReportProgress(id, percent);
        AchievementsPanel.Open();
    }
}
