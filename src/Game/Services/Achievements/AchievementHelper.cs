// Starts the achievements as soon as the player is known, and lets nothing that he has earned stay behind when he leaves.
namespace Orvel.Services.Achievements;

public sealed class AchievementHelper : OrvelBehaviour
{
    private static AchievementService Service => AchievementService.Instance;

    // After the round that the quit pays out, and before the last save.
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
