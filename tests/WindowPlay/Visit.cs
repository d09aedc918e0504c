// Plays a round in each given game, then closes the window during one more.
using Orvel.Ui;

namespace Orvel.WindowPlay;

/// <summary>
/// Runs a scripted player inside the game's own frame loop and tracks how many gems each game
/// should hold. Step resumes the iterator from Script, which yields the name of the current step
/// once per frame. Make sends a move and marks it as pending until one of the game's input events
/// confirms it. GetExpectedGems gives a result only after the script has begun to close the window
/// itself.
/// </summary>
internal sealed class Visit
{
    // Counted in frames, so that a slow machine gets more time.
    private const int MostFrames = 60 * 60;

    private readonly Dictionary<OrvelApp, long> _gems = [];
    private readonly IEnumerator<string> _script;
    private GameWindow _window = null!;
    private Runtime? _subscribedTo;
    private bool _isMovePending, _isClosing;
    private string _step = "";
    /// <summary>
    /// Frames since the step's name last changed, not since the last move, so the limit covers all
    /// moves of a step together.
    /// </summary>
    private int _frames;

    public Visit(OrvelApp[] apps) => _script = Script(apps).GetEnumerator();

    private static AccountViewModel Account => GameManager.Instance.Account;

    /// <summary>Makes the player's next move, if any. Call after each frame.</summary>
    public void Step()
    {
        // The order matters: MoveNext would send the next move, so it must not run while a move is
        // pending or the button is down. After the script's end the count goes on, so a window
        // that doesn't close is reported too.
        if (!_isMovePending && !Input.Pointer.IsDown && _script.MoveNext() && _script.Current != _step)
        {
            _step = _script.Current;
            _frames = 0;
        }
        if (++_frames <= MostFrames)
            return;
        string lostMove = _isMovePending ? "; the last move never reached the game" : "";
        throw new InvalidOperationException($"Stuck in {MenuManager.Service.CurrentMenu} at: {_step}{lostMove}.");
    }

    /// <summary>For each game, the gems that its save file should contain.</summary>
    public IReadOnlyDictionary<OrvelApp, long> GetExpectedGems() =>
        _isClosing ? _gems : throw new InvalidOperationException($"The window closed at: {_step}.");

    // Each yield waits for the next frame, and names the step for error messages.
    private IEnumerable<string> Script(OrvelApp[] apps)
    {
        while ((_window = GameWindow.Find()!) == null)
            yield return "waiting for the window";
        foreach ((int i, OrvelApp app) in apps.Index())
        {
            while (!GameManager.Instance.IsDataLoaded)
                yield return $"starting {app}";
            long start = Account.SoftCurrencyBalance;
            // On the first visit the default is the balance itself, so this passes. On a later one
            // it compares with what the previous visit left.
            Require(_gems.GetValueOrDefault(app, start), $"on coming back to {app}");

            var visitor = new Visitor(app);
            while (visitor.Rounds < 1 || !visitor.IsAtRest)
                yield return Make(visitor.NextMove(1), $"a round of {app}");
            Require(_gems[app] = start + visitor.Expected + visitor.Gifts, $"after a round of {app}");

            if (i + 1 < apps.Length)
            {
                while (GameConfigs.Instance.OrvelApp == app)
                    yield return Make(visitor.NextMoveTo(apps[i + 1]), $"the way to {apps[i + 1]}");
                continue;
            }
            // The target is fixed before the loop: after 1 round it is 2. Unlike the first loop,
            // this one doesn't wait for the visitor to rest.
            for (int rounds = visitor.Rounds + 1; visitor.Rounds < rounds;)
                yield return Make(visitor.NextMove(rounds), $"the last round of {app}");
            _gems[app] = start + visitor.Expected + visitor.Gifts;
        }
        // Must be set before the window closes, or GetExpectedGems would report an unplanned end.
        _isClosing = true;
        _window.Close();
        yield return "closing the window";
    }

    private string Make(Move? move, string step)
    {
        if (move == null)
            return step;
        // Subscribes once for each new runtime, not for each move.
        if (_subscribedTo != Runtime.Current)
        {
            _subscribedTo = Runtime.Current;
            Input.AnyPressed += _ => _isMovePending = false;
            Input.BackPressed += () => _isMovePending = false;
        }
        _isMovePending = true;
        _window.Make(move.Value);
        return step;
    }

    private static void Require(long gems, string when)
    {
        if (Account.SoftCurrencyBalance != gems)
            throw new InvalidOperationException($"{Account.SoftCurrencyBalance} gems {when}, but there should be {gems}.");
    }
}
