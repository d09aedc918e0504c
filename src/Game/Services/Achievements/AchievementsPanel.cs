// The achievements screen, which lists the player's medals.
using Orvel.Platform;
using Orvel.Services.Notifications;
using Orvel.Ui;
using Orvel.Ui.Stating;

namespace Orvel.Services.Achievements;

/// <summary>
/// Each opening creates a new panel, whose constructor builds all three views up front. Load then
/// switches between them, and Retry on the failed view runs it again. The static part works without
/// an open panel: Connect subscribes to unlocked achievements and shows their messages during play.
/// </summary>
public sealed class AchievementsPanel : OrvelBehaviour
{
    private const int PerShelf = 3;
    private const float ShelfWidth = 960, CardPitch = MedalCard.Width + 12;
    private const double SecondsOfRest = 0.5, SecondsToRead = 1.7;

    private readonly Cabinet _cabinet = new();
    private readonly SceneObject _panel, _shelves;
    private readonly Label _count;
    private readonly Label[] _tallies = new Label[MedalCard.Tiers];
    private readonly ProgressBar _whole;
    private readonly StateBy<View> _view;
    /// <summary>
    /// Open sets this right after construction, because the page needs the finished panel. The
    /// close button therefore reads the field when clicked, not when built.
    /// </summary>
    private SystemPanel _page = null!;

    private AchievementsPanel()
    {
        SceneObject loading = EmptyShelf("Loading").With(
            Make.Spinner().At(0, -90),
            Make.Paragraph(Text("ACHIEVEMENTS.LOADING"), 760, 130, 46, SKColors.White).At(0, -240));
        SceneObject failed = EmptyShelf("Failed").With(
            Make.Paragraph(Text("ACHIEVEMENTS.FAILED"), 760, 150, 46, SKColors.White).At(0, -90),
            Make.Button(Text("ACHIEVEMENTS.RETRY"), Look.Green, Load, 520, 124, "retry").Named("Retry").At(0, -290));
        SceneObject ready = new SceneObject("Ready").Stretch().With(
            Make.Well(912, 104).Top(22).With(
                Make.Progress(0, 380, 60).Left(24).Out(out _whole).With(Make.Text("", 40, weight: 800, outline: 5).Named("Count").Stretch().Out(out _count)),
                Tally(0), Tally(1), Tally(2)),
            Make.List(0, 0, out _shelves, 14, 12).Stretch(0, 130, 0, 0));
        _view = new() { { View.Loading, loading }, { View.Failed, failed }, { View.Ready, ready } };
        SceneObject content = new SceneObject("Inside").With(loading, failed, ready);
        _panel = _cabinet.Build(Text("ACHIEVEMENTS.TITLE"), Text("ACHIEVEMENTS.LOCAL"), content, () => _page.Close()).At(0, 50);
    }

    private enum View { Loading, Failed, Ready }

    /// <summary>Registers all achievements, and congratulates the player on each one earned.</summary>
    public static void Connect()
    {
        // The merge must come first, so that the ids registered next include the game's own
        // achievements and omit the excluded ones. Call Connect once: a second call would add the
        // game's own achievements again and subscribe twice.
        AchievementsConfig.Instance.MergeGameFile(Configs.OrvelApp);
        GameServices.Current.AchievementIds = [.. AchievementsConfig.Instance.Achievements.Select(static one => one.Id)];
        GameServices.Current.Unlocked += Congratulate;
    }

    public static void Open()
    {
        var panel = new AchievementsPanel();
        panel._page = SystemPanel.Open("Medals", panel._panel.With(panel));
        panel.Load();
    }

    /// <summary>
    /// Throws for an id that isn't configured. Connect registers the ids from this same list, so
    /// the configuration and the games service must agree.
    /// </summary>
    private static AchievementModel FindAchievement(string id) => AchievementsConfig.Instance.Achievements.First(one => one.Id == id);

    internal static void Congratulate(string id) => CongratulateAsync(id).Forget("the message for an achievement");

    // Shows a message for an earned achievement between rounds, because it covers the board.
    private static async Task CongratulateAsync(string id)
    {
        // A new round or another message can start during the short rest, so both conditions are
        // checked again afterwards, and the wait starts over if either fails.
        do
        {
            await Frame.Until(static () => IsBetweenRounds && InGameNotification.IsFree);
            await Frame.Delay(SecondsOfRest);
        }
        while (!IsBetweenRounds || !InGameNotification.IsFree);
        AchievementModel earned = FindAchievement(id);
        InGameNotification.AddNotification(new InGameNotification.Args(Text("ACHIEVEMENTS.EARNED", Text(earned.Name)), id)
        {
            Icon = MedalCard.CupOf(MedalCard.TierOf(earned)),
            Feedback = Feedback.BonusReveal,
            ShowTime = 3,
        });
        // Leaves at least 1.7 seconds for reading, even if a round starts sooner. After that, the
        // start of a round removes the message, found by the achievement's id.
        await Frame.Delay(SecondsToRead);
        await Frame.Until(static () => !IsBetweenRounds);
        InGameNotification.RemoveNotificationByUniqeId(id);
    }

    private static async Task SignInAsync()
    {
        // Sign in to the cloud first: only then can the player link the games service, which stores achievements.
        if (!GameManager.Instance.AuthManager.IsLoggedIn)
            await GameManager.Instance.AuthManager.LoginAsync(AuthenticationType.Guest);
        // Not an else branch: it also runs after the guest login above, and skips linking if that
        // login failed. No result is returned; the caller goes on to load the list either way.
        if (GameManager.Instance.AuthManager.IsLoggedIn)
            await GameManager.Instance.AuthManager.LinkAccountAsync(AuthenticationType.Google, isSilent: false);
    }

    private static SceneObject Shelf() => new SceneObject("Shelf") { Size = new Vector2(ShelfWidth, MedalCard.Height + 40) }
        .With(Make.Drawing(Picture.Named("Achievements/shelf")).Bottom(0));

    private static SceneObject EmptyShelf(string name)
    {
        SceneObject shelf = Shelf().Top(110);
        for (int place = 0; place < PerShelf; place++)
        {
            SceneObject locked = Make.Icon("Achievements/locked", 240).With(Make.Icon("question", 96).At(0, 12));
            // CardPitch is 296 + 12 = 308, so the three places lie at -308, 0 and 308, just like a
            // full row of real medals.
            shelf.Add(Make.Well(MedalCard.Width, MedalCard.Height).Top(0, (place - 1) * CardPitch).With(locked));
        }
        return new SceneObject(name).Stretch().With(shelf);
    }

    /// <summary>
    /// Puts the tiers side by side at 428, 588 and 748, and stores each label in _tallies.
    /// ShowAsync fills all of these labels, so every tier needs its call in the constructor.
    /// </summary>
    private SceneObject Tally(int tier) => Make.Icon(MedalCard.MedalOf(tier), 88).Left(428 + 160 * tier).With(
        Make.Icon("star", 38).At(0, 5), Make.Text("", 52, weight: 800, align: Align.Left).At(50, 0).Out(out _tallies[tier]));

    private void Load() => LoadAsync().Forget("the list of achievements");

    private async Task LoadAsync()
    {
        _view.UpdateItems(View.Loading, isForce: true);
        // Clears the worried look left by a failed attempt, since Retry comes through here too.
        _cabinet.IsWorried = false;
        if (!AchievementService.IsAuthenticated)
            await SignInAsync();
        // Does nothing if signing in failed. Otherwise activation runs on in the background, so
        // the sync below only covers achievements that are already active.
        AchievementService.Instance.ActivateAchievements();
        // Sends progress held back by the sync interval before the list is requested, so that the
        // medals can show it.
        AchievementService.Instance.SyncAchievements();
        IReadOnlyList<GameAchievement>? loaded = await GameServices.Current.LoadAchievementsAsync();
        // The player may have closed the screen during the waits above, and then its views must
        // not be touched.
        if (!IsAlive)
            return;
        // Only null means failure. An empty list still counts as ready and shows no medals.
        _view.State = loaded == null ? View.Failed : View.Ready;
        _cabinet.IsWorried = loaded == null;
        if (loaded != null)
            await ShowAsync(loaded);
    }

    // Shows earned achievements first, then those closest to completion.
    private async Task ShowAsync(IReadOnlyList<GameAchievement> loaded)
    {
        // Holds one tier for each earned achievement: 0, 0, 2 gives a count of 3 and tallies of 2,
        // 0 and 1.
        int[] earnedTiers = [.. loaded.Where(static one => one.PercentCompleted >= 100).Select(static one => MedalCard.TierOf(FindAchievement(one.Id)))];
        _count.Text = Text("ACHIEVEMENTS.COUNT", earnedTiers.Length, loaded.Count);
        // The lower limit of 1 keeps an empty list at 0 instead of dividing by zero.
        _whole.Value = (float)earnedTiers.Length / Math.Max(1, loaded.Count);
        foreach ((int tier, Label tally) in _tallies.Index())
            tally.Text = $"{earnedTiers.Count(earned => earned == tier)}";
        // The sort is stable, so achievements with equal progress keep the order in which they
        // were loaded. Shelves are added without clearing old ones, so a second run on the same
        // panel would repeat the medals.
        foreach (GameAchievement[] row in loaded.OrderByDescending(static one => one.PercentCompleted).Chunk(PerShelf))
        {
            SceneObject shelf = _shelves.Add(Shelf());
            foreach ((int place, GameAchievement achievement) in row.Index())
            {
                // Centers the row, which matters for a last row that isn't full: two cards lie at
                // -154 and 154, a single one at 0.
                float x = (place - (row.Length - 1) / 2f) * CardPitch;
                SceneObject card = shelf.Add(MedalCard.Build(FindAchievement(achievement.Id), achievement.PercentCompleted).Top(0, x));
                card.Alpha = 0;
                // The fade isn't awaited, so the next card can be added while this one is still
                // appearing.
                _ = card.FadeTo(1, 0.15f).Real();
                // Add only one card per frame, because building all at once would drop frames.
                await Frame.Next(Lifetime);
            }
        }
    }
}
