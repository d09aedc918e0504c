// Stands in for the games service's own screen: it signs the player in where that is still to do, and lists his medals.
using Orvel.Platform;
using Orvel.Services.Notifications;
using Orvel.Ui;
using Orvel.Ui.Stating;

namespace Orvel.Services.Achievements;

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
    private readonly StateBy<Face> _face;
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
        _face = new() { { Face.Loading, loading }, { Face.Failed, failed }, { Face.Ready, ready } };
        _panel = _cabinet.Build(Text("ACHIEVEMENTS.TITLE"), Text("ACHIEVEMENTS.LOCAL"), new SceneObject("Inside").With(loading, failed, ready), () => _page.Close()).At(0, 50);
    }

    private enum Face { Loading, Failed, Ready }

    /// <summary>Tells the games service what this app declares, and gives it a way to congratulate.</summary>
    public static void Connect()
    {
        AchievementsConfig.Instance.Join(Configs.OrvelApp);
        GameServices.Current.AchievementIds = [.. AchievementsConfig.Instance.Achievements.Select(static one => one.Id)];
        GameServices.Current.Unlocked += Congratulate;
    }

    public static void Open()
    {
        var panel = new AchievementsPanel();
        panel._page = SystemPanel.Open("Medals", panel._panel.With(panel));
        panel.Load();
    }

    private static AchievementModel Declared(string id) => AchievementsConfig.Instance.Achievements.First(one => one.Id == id);

    // The last round's result is collected, and the next round hasn't begun.
    private static bool IsPlayerResting => !IsRoundRunning && !IsPlayerAway;

    internal static void Congratulate(string id) => CongratulateAsync(id).Forget("a word on an achievement");

    // The message lies over the board, so it comes when the player rests between two rounds, and leaves early for the next one, but not unread.
    private static async Task CongratulateAsync(string id)
    {
        do
        {
            await Frame.Until(static () => IsPlayerResting && InGameNotification.IsFree);
            await Frame.Delay(SecondsOfRest);
        }
        while (!IsPlayerResting || !InGameNotification.IsFree);
        AchievementModel earned = Declared(id);
        InGameNotification.AddNotification(new InGameNotification.Args(Text("ACHIEVEMENTS.EARNED", Text(earned.Name)), id)
        {
            Icon = MedalCard.CupOf(MedalCard.TierOf(earned)),
            Feedback = Feedback.BonusReveal,
            ShowTime = 3,
        });
        await Frame.Delay(SecondsToRead);
        await Frame.Until(static () => !IsPlayerResting);
        InGameNotification.RemoveNotificationByUniqeId(id);
    }

    private static async Task SignInAsync()
    {
        // The cloud's own sign-in may have failed at the start, and nothing can be linked to nobody.
        if (!GameManager.Instance.AuthManager.IsLoggedIn)
            await GameManager.Instance.AuthManager.LoginAsync(AuthenticationType.Guest);
        if (GameManager.Instance.AuthManager.IsLoggedIn)
            await GameManager.Instance.AuthManager.LinkAccountAsync(AuthenticationType.Google, false);
    }

    private static SceneObject Shelf() => new SceneObject("Shelf") { Size = new Vector2(ShelfWidth, MedalCard.Height + 40) }.With(Make.Drawing(Picture.Named("Achievements/shelf")).Bottom(0));

    private static SceneObject EmptyShelf(string name)
    {
        SceneObject shelf = Shelf().Top(110);
        for (int place = 0; place < PerShelf; place++)
            shelf.Add(Make.Well(MedalCard.Width, MedalCard.Height).Top(0, (place - 1) * CardPitch).With(Make.Icon("Achievements/locked", 240).With(Make.Icon("question", 96).At(0, 12))));
        return new SceneObject(name).Stretch().With(shelf);
    }

    private SceneObject Tally(int tier) => Make.Icon(MedalCard.MedalOf(tier), 88).Left(428 + 160 * tier).With(
        Make.Icon("star", 38).At(0, 5), Make.Text("", 52, weight: 800, align: Align.Left).At(50, 0).Out(out _tallies[tier]));

    private void Load() => LoadAsync().Forget("the list of achievements");

    private async Task LoadAsync()
    {
        _face.UpdateItems(Face.Loading, true);
        _cabinet.IsWorried = false;
        if (!AchievementService.IsAuthenticated)
            await SignInAsync();
        AchievementService.Instance.ActivateAchievements();
        AchievementService.Instance.SyncAchievements();
        IReadOnlyList<GameAchievement>? loaded = await GameServices.Current.LoadAchievementsAsync();
        if (!IsAlive)
            return;
        _face.State = loaded == null ? Face.Failed : Face.Ready;
        _cabinet.IsWorried = loaded == null;
        if (loaded != null)
            await ShowAsync(loaded);
    }

    // The earned ones first, then the nearest. A card a frame: they run in, and no frame has to build them all.
    private async Task ShowAsync(IReadOnlyList<GameAchievement> loaded)
    {
        int[] earned = [.. loaded.Where(static one => one.PercentCompleted >= 100).Select(static one => MedalCard.TierOf(Declared(one.Id)))];
        (_count.Text, _whole.Value) = (Text("ACHIEVEMENTS.COUNT", earned.Length, loaded.Count), (float)earned.Length / Math.Max(1, loaded.Count));
        foreach ((int tier, Label tally) in _tallies.Index())
            tally.Text = $"{earned.Count(one => one == tier)}";
        foreach (GameAchievement[] neighbours in loaded.OrderByDescending(static one => one.PercentCompleted).Chunk(PerShelf))
        {
            SceneObject shelf = _shelves.Add(Shelf());
            foreach ((int place, GameAchievement one) in neighbours.Index())
            {
                SceneObject card = shelf.Add(MedalCard.Build(Declared(one.Id), one.PercentCompleted).Top(0, (place - (neighbours.Length - 1) / 2f) * CardPitch));
                card.Alpha = 0;
                _ = card.FadeTo(1, 0.15f).Real();
                await Frame.Next(Lifetime);
            }
        }
    }
}
