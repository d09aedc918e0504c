// Starts the achievements once the player is signed in, and sends progress when the game loses the focus or quits.
namespace Orvel.Services.Achievements;

public sealed class AchievementHelper : OrvelBehaviour
{
    private static AchievementService Service => AchievementService.Instance;

    // On quit, runs after the current round has been paid out, but before the last save.
    protected override int QuitOrder => int.MaxValue - 1;

    protected override void OnActivated()
    {
        Service.ActivateAchievements();
        ListenWhileActive<LoginCompletedEvent>(static login =>
        {
            if (login.IsSuccess)
                Service.ActivateAchievements();
        });
    }

    protected override void OnFocusChanged(bool focused)
    {
        if (!focused)
            Service.SyncAchievements();
    }

    protected override void OnQuitting() => Service.SyncAchievements();
}
