// A round in each of some games, from one to the next through the menu of the other games; then the window is closed in the middle
// of one more. Every wait is for something that the game shows, and counts its frames: a slow machine only takes longer.
using Orvel.Ui;

namespace Orvel.WindowPlay;

internal sealed class Visit
{
    private const int MostFrames = 60 * 60;

    private readonly Dictionary<OrvelApp, long> _gems = [];
    private readonly IEnumerator<string> _script;
    private Desktop _desktop = null!;
    private Runtime? _heard;
    private bool _isMoveOnItsWay, _isClosing;
    private string _step = "";
    private int _frames;

    public Visit(OrvelApp[] apps) => _script = Script(apps).GetEnumerator();

    private static AccountViewModel Account => GameManager.Instance.Account;

    /// <summary>To be called after each frame.</summary>
    public void Step()
    {
        if (!_isMoveOnItsWay && !Input.Pointer.IsDown && _script.MoveNext() && _script.Current != _step)
            (_step, _frames) = (_script.Current, 0);
        if (++_frames > MostFrames)
            throw new InvalidOperationException($"Stuck in {MenuManager.Service.CurrentMenu} at: {_step}{(_isMoveOnItsWay ? "; the last move never reached the game" : "")}.");
    }

    /// <summary>The gems that each game must have stored, once the window is closed.</summary>
    public IReadOnlyDictionary<OrvelApp, long> Finish() => _isClosing ? _gems : throw new InvalidOperationException($"The window closed at: {_step}.");

    // Goes on after each frame, and tells what it is doing.
    private IEnumerable<string> Script(OrvelApp[] apps)
    {
        while ((_desktop = Desktop.Find()!) == null)
            yield return "waiting for the window";
        foreach ((int i, OrvelApp app) in apps.Index())
        {
            while (!GameManager.Instance.IsDataLoaded)
                yield return $"starting {app}";
            long start = Account.SoftCurrencyBalance;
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
            for (int rounds = visitor.Rounds + 1; visitor.Rounds < rounds;)
                yield return Make(visitor.NextMove(rounds), $"the last round of {app}");
            _gems[app] = start + visitor.Expected + visitor.Gifts;
        }
        _isClosing = true;
        _desktop.CloseWindow();
        yield return "closing the window";
    }

    private string Make(Move? move, string step)
    {
        if (move == null)
            return step;
        if (_heard != Runtime.Current)
        {
            _heard = Runtime.Current;
            Input.AnyPressed += _ => _isMoveOnItsWay = false;
            Input.BackPressed += () => _isMoveOnItsWay = false;
        }
        _isMoveOnItsWay = true;
        _desktop.Make(move.Value);
        return step;
    }

    private static void Require(long gems, string when)
    {
        if (Account.SoftCurrencyBalance != gems)
            throw new InvalidOperationException($"{Account.SoftCurrencyBalance} gems {when}, but there should be {gems}.");
    }
}
