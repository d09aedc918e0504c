// Players start as guests, and keep their identity when they link an account.
using Orvel.Engine.Hosting;
using Orvel.Platform;
using Orvel.Services.Auth;

namespace Orvel.Game.Tests.Services;

/// <summary>
/// Signs players in through the authentication manager, or directly through a backend, and checks
/// the login events, the login state and the stored "user_id". The constructor subscribes before
/// any login, so the list holds the events from the first on. Run steps the host until a task ends,
/// as retries wait in game time.
/// </summary>
public sealed class SignInTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    /// <summary>
    /// Field initializers run in this order and before the constructor, so the host is up when the
    /// manager is made and the events are subscribed to.
    /// </summary>
    private readonly AuthenticationManager _manager = new();
    private readonly List<LoginCompletedEvent> _logins = [];

    public SignInTests() => Observer.Instance.Get<LoginCompletedEvent>().Subscribe(_logins.Add);

    private static string StoredId => PrefsUtils.GetValue("user_id", "0");

    public void Dispose() => _host.Dispose();

    [Fact]
    public void AGuestHasOneIdentityAndCanBeLinked()
    {
        Run(_manager.LoginAsync(AuthenticationType.Guest));
        string id = Assert.Single(_logins).UserID;
        Assert.Equal((true, StoredId), (_manager.IsLoggedIn, id));

        // A silent link can't ask the player, so it is canceled at first. It works once the player
        // has linked openly.
        Run(_manager.LinkAccountAsync(AuthenticationType.Google, true));
        Assert.Equal("GPGS Sign-in failed: Canceled", _logins[^1].Error);
        Run(_manager.LinkAccountAsync(AuthenticationType.Google, false));
        Run(_manager.LinkAccountAsync(AuthenticationType.Google, true));
        // Skips the guest login and the canceled link. Both later links must report the guest's
        // own ID.
        Assert.All(_logins.Skip(2), login => Assert.Equal((true, true, id), (login.IsSuccess, login.IsAccountLinking, login.UserID)));
        Assert.Equal(4, _logins.Count);
    }

    /// <summary>
    /// With two failures the third try succeeds, with three there is no fourth. Both cases take the
    /// same 6 seconds, because the waits lie between the tries.
    /// </summary>
    [Theory]
    [InlineData(2, true, 6)]
    [InlineData(3, false, 6)]
    public void ACloudThatFailsIsAskedThreeTimes(int failures, bool success, int seconds)
    {
        PrefsUtils.SetValue("user_id", "known");
        CloudAuthentication.Current.FailingRequests = failures;
        double start = Time.Game;
        Run(_manager.LoginAsync(AuthenticationType.Guest));
        Assert.InRange(Time.Game - start, seconds, seconds + 1);
        // However many tries there were, one event tells the outcome. Success replaces the stored
        // ID, while failure leaves "known" in place.
        Assert.Equal((success, success, !success), (Assert.Single(_logins).IsSuccess, _manager.IsLoggedIn, StoredId == "known"));
    }

    [Fact]
    public void WhereTheCloudBreaksDownTheLastKnownPlayerIsSignedIn()
    {
        PrefsUtils.SetValue("user_id", "known");
        // The first backend fails at sign-in, not at Initialize, so the second has to take over in
        // the middle of work.
        var backend = new HybridBackend<BrokenBackend, PrefsBackend>();
        Run(backend.Initialize());
        Run(backend.SignIn(new GuestPlatform(), default));
        Run(backend.LinkAccount(new GPGSPlatform(), isSilent: true, default));
        // Single also shows that the link, which fails in the first backend as well, raises no
        // event of its own.
        Assert.Equal(new LoginCompletedEvent(AuthenticationType.Guest, "known", IsAccountLinking: false, ""), Assert.Single(_logins));
        Assert.Equal((true, "known"), (backend.LoggedIn, backend.UserId));
    }

    private void Run(Task task)
    {
        _host.StepUntil(() => task.IsCompleted);
        // Rethrows the task's own exception, not wrapped in an AggregateException.
        task.GetAwaiter().GetResult();
    }

    /// <summary>
    /// Its failures are thrown by the call itself, before there is a task to await.
    /// </summary>
    private sealed class BrokenBackend : IBackend
    {
        public string UserId { get; set; } = "";
        public bool LoggedIn { get; set; }

        public Task Initialize() => Task.CompletedTask;

        public Task SignIn(IAuthenticationProvider provider, CancellationToken cancellationToken) =>
            throw new InvalidOperationException("broken");

        public Task LinkAccount(IAuthenticationProvider provider, bool isSilent, CancellationToken cancellationToken) =>
            throw new InvalidOperationException("broken");

        public void SignOut()
        {
        }
    }
}
