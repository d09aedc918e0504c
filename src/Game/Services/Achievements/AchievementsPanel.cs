// Stands in for the games service's own screen: it signs the player in where that is still to do, and lists his medals.
using Orvel.Platform;
using Orvel.Services.Notifications;
using Orvel.Ui;
using Orvel.Ui.Stating;

namespace Orvel.Services.Achievements;

public sealed class AchievementsPanel : OrvelBehaviour
{
    private const float Width = 1000, Height = 1480, RowWidth = 930, RowHeight = 184;

    private static readonly string[] s_medals = ["Achievements/bronze", "Achievements/silver", "Achievements/gold"];

    private static readonly SurfaceLook s_earned = Look.Card with { Top = new(0xFF7A4FD8), Bottom = new(0xFF5A35B8), Rim = Look.Bright, RimWidth = 5 };

    private readonly SceneObject _panel, _rows;
    private readonly Label _count;
    private readonly ProgressBar _whole;
    private readonly StateBy<Face> _face;
    private SystemPanel _page = null!;

    private AchievementsPanel()
    {
        SceneObject loading = new SceneObject("Loading").Stretch().With(
            Make.Spinner().At(0, 90),
            Make.Paragraph(Text("ACHIEVEMENTS.LOADING"), 760, 130, 42, Look.Quiet).At(0, -80));
        SceneObject failed = new SceneObject("Failed").Stretch().With(
            Make.Icon("Achievements/locked", 280).At(0, 270).With(Make.Icon("globe", 130).At(0, 12)),
            Make.Paragraph(Text("ACHIEVEMENTS.FAILED"), 760, 150, 44, SKColors.White).At(0, 10),
            Make.Button(Text("ACHIEVEMENTS.RETRY"), Look.Green, Load, 520, 124, "retry").Named("Retry").At(0, -190));
        SceneObject ready = new SceneObject("Ready").Stretch().With(
            Make.Well(RowWidth, 132).Top(64).With(
                Make.Icon("medal-1", 96).Left(26),
                Make.Text("", 56, Look.Bright, 800, Align.Left).Named("Count").Stretch(136, 0, 0, 0).Out(out _count),
                Make.Progress(0, 500, 52).Right(34).Out(out _whole)),
            Make.List(0, 0, out _rows, 18, 12).Stretch(20, 204, 20, 96),
            Make.Caption(Text("ACHIEVEMENTS.LOCAL"), Align.Center).Bottom(58));
        _face = new() { { Face.Loading, loading }, { Face.Failed, failed }, { Face.Ready, ready } };
        _panel = Make.Popup(Text("ACHIEVEMENTS.TITLE"), Width, Height, Look.Gold, () => _page.Close()).At(0, -50).With(loading, failed, ready);
    }

    private enum Face { Loading, Failed, Ready }

    /// <summary>Tells the games service what this app declares, and gives it a way to congratulate.</summary>
    public static void Connect()
    {
        AchievementsConfig.Instance.Join(Configs.OrvelApp);
        GameServices.Current.AchievementIds = [.. AchievementsConfig.Instance.Achievements.Select(static one => one.Id)];
        GameServices.Current.Unlocked += Congratulate;
    }

    [GalleryPage("achievements")]
    public static void Open()
    {
        var panel = new AchievementsPanel();
        panel._page = SystemPanel.Open("Medals", panel._panel.With(panel));
        panel.Load();
    }

    private static string Text(string key, params object[] values) => LocalizationUtils.GetLocalizedString(key, values);

    private static AchievementModel Declared(string id) => AchievementsConfig.Instance.Achievements.First(one => one.Id == id);

    private static void Congratulate(string id)
    {
        AchievementModel earned = Declared(id);
        InGameNotification.AddNotification(new InGameNotification.Args(Text("ACHIEVEMENTS.EARNED", Text(earned.Name)), id) { Icon = "trophy", ShowTime = 3, Priority = 0 });
    }

    private static async Task SignInAsync()
    {
        // The cloud's own sign-in may have failed at the start, and nothing can be linked to nobody.
        if (!GameManager.Instance.AuthManager.IsLoggedIn)
            await GameManager.Instance.AuthManager.LoginAsync(AuthenticationType.Guest);
        if (GameManager.Instance.AuthManager.IsLoggedIn)
            await GameManager.Instance.AuthManager.LinkAccountAsync(AuthenticationType.Google, false);
    }

    private static SceneObject Row(AchievementModel achievement, double percent)
    {
        bool isEarned = percent >= 100;
        SceneObject medal = Make.Icon(isEarned ? s_medals[Math.Clamp(achievement.Tier, 0, s_medals.Length - 1)] : "Achievements/locked", 164).Named("Medal").Left(14, 2)
            .With(Make.Icon(achievement.Icon, 74).At(0, 8));
        SceneObject title = Make.Text(Text(achievement.Name), 46, isEarned ? Look.Bright : null, 800, Align.Left).Named("Title").Out(out Label titleText);
        SceneObject task = Make.Text(Text($"{achievement.Name}.TEXT"), 33, isEarned ? null : Look.Quiet, 600, Align.Left).Named("Task").Out(out Label taskText);
        titleText.AutoShrink = taskText.AutoShrink = true;
        SceneObject row = Make.Box(isEarned ? s_earned : Look.Card, RowWidth, RowHeight, achievement.Id).With(medal, title, task);
        // What is done at one stroke has no way to show.
        bool hasBar = !isEarned && achievement.ProgressType != AchievementProgressType.Unlock;
        float top = hasBar ? 12 : 36, right = isEarned ? 130 : 28;
        title.Stretch(192, top, right, RowHeight - top - 60);
        task.Stretch(192, top + 56, right, RowHeight - top - 102);
        return row.With(hasBar ? Bar(achievement.Target, percent).Bottom(24, 82) : null, isEarned ? Tick().Right(34, 2) : null);
    }

    private static SceneObject Bar(long target, double percent) => Make.Progress((float)percent / 100, 708, 44, Look.Green).With(
        Make.Text($"{StringUtils.ToDotNumber(Math.Min(target - 1, (long)(percent * target / 100 + 0.001)))} / {StringUtils.ToDotNumber(target)}", 30, null, 800, outline: 4).Named("Steps").Stretch());

    private static SceneObject Tick() => Make.Box(Look.Green.Surface with { Radius = 42, Depth = 6 }, 84, 80, "Earned").With(Make.Icon("check", 58).At(0, 1));

    private void Load() => LoadAsync().Forget("the list of achievements");

    private async Task LoadAsync()
    {
        _face.UpdateItems(Face.Loading, true);
        if (!AchievementService.IsAuthenticated)
            await SignInAsync();
        AchievementService.Instance.ActivateAchievements();
        AchievementService.Instance.SyncAchievements();
        IReadOnlyList<GameAchievement>? loaded = await GameServices.Current.LoadAchievementsAsync();
        if (!IsAlive)
            return;
        _face.State = loaded == null ? Face.Failed : Face.Ready;
        if (loaded != null)
            await ShowAsync(loaded);
    }

    // The earned ones first, then the nearest. A row a frame: they run in, and no frame has to build them all.
    private async Task ShowAsync(IReadOnlyList<GameAchievement> loaded)
    {
        int earned = loaded.Count(static one => one.PercentCompleted >= 100);
        (_count.Text, _whole.Value) = (Text("ACHIEVEMENTS.COUNT", earned, loaded.Count), (float)earned / Math.Max(1, loaded.Count));
        foreach (GameAchievement one in loaded.OrderByDescending(static one => one.PercentCompleted))
        {
            SceneObject row = _rows.Add(Row(Declared(one.Id), one.PercentCompleted));
            row.Alpha = 0;
            _ = row.FadeTo(1, 0.15f).Real();
            await Frame.Next(Lifetime);
        }
    }
}
