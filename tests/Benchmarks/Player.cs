// Plays Plinko as a player does: with the pointer on the play button, and Escape for whatever comes in between.
using Orvel.App;
using Orvel.Foundation;
using Orvel.Games.Plinko;

namespace Orvel.Benchmarks;

internal sealed class Player
{
    private const long Riches = 1_000_000;

    private PlinkoMainMenu? _menu;
    private SceneObject? _play;
    private double _nextEscape;

    /// <summary>Chips in the air.</summary>
    public int Falling => _menu?.Machine.ChipSpawner.Falling.Count ?? 0;

    public bool IsInRound => _menu is { IsGameRunning: true };

    public static void Build() => GameStart.Build(OrvelApp.Plinko);

    /// <summary>True when the play button can be pressed now; otherwise does what a player would to get there.</summary>
    public bool MakeWay()
    {
        _menu ??= Scene.Find<PlinkoMainMenu>();
        if (_menu is not { Machine.IsReadyToUse: true })
            return false;
        _play ??= _menu.Object.Child("Play");
        if (GameManager.Instance.Account.SoftCurrencyBalance < Riches / 2)
            new GemPurchasedEvent(Riches, EconomyPlace.None).Raise();
        if (Input.HitTest(_play!.WorldRect.Center) == _play)
            return true;
        if (Time.Real >= _nextEscape)
        {
            _nextEscape = Time.Real + 0.5;
            Input.State.PressKey("Escape");
        }
        return false;
    }

    public void TapPlay()
    {
        Input.State.PointerDown(_play!.WorldRect.Center);
        Input.State.PointerUp(_play.WorldRect.Center);
    }
}
