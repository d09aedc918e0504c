// What the components of every layer reach of the services that stand above their base.
using Orvel.Services.Leaderboards;

namespace Orvel.App;

public abstract partial class OrvelBehaviour
{
    protected static LeaderboardManager LeaderboardManager => GameManager.Instance.LeaderboardManager;
}
