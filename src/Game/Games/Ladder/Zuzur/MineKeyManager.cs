// The lucky chest above the board, which opens with enough keys.
using Orvel.Games.Common.Cells;
using Orvel.Services.Notifications;
using Orvel.Ui.Effects;

namespace Orvel.Games.Ladder.Zuzur;

/// <summary>
/// MineMenu calls Setup whenever the board changes and again when a round starts, then
/// OnCellRevealed after each opened stone. The chest itself is opened by the callback given to
/// Setup, so this class only counts and animates keys.
/// </summary>
public sealed class MineKeyManager : OrvelBehaviour
{
    private const float SecondsBetweenKeys = 0.1f;
    private const float KeyScale = 2.6f;

    private Label _keyCountText = null!;
    private SceneObject _keyIcon = null!;
    private SceneObject _chest = null!;
    private int _targetKeyCount;
    private float _keyChance;
    private Action<bool>? _onKeyCollectCompleted;

    public int CollectedKeyCount { get; private set; }
    /// <summary>
    /// Also true for a target of 0, which makes OnCellRevealed return at once on boards without a
    /// chest.
    /// </summary>
    public bool IsCompleted => CollectedKeyCount >= _targetKeyCount;

    public static SceneObject Build()
    {
        var keys = new MineKeyManager { _chest = Make.Icon("chest", 152, 128).Top(0), _keyIcon = Make.Icon("key", 58).Left(12) };
        SceneObject count = Make.Text("", 44, weight: 800, outline: 3, outlineColor: ZuzurArt.DarkTeal).Out(out keys._keyCountText);
        SceneObject plaque = ZuzurArt.Part("plaque", 0.84f).Bottom(0).With(keys._keyIcon, count.At(26, 0));
        return new SceneObject("Keys")
        {
            Size = new Vector2(164, 190),
            Components = { keys, new Button { Clicked = keys.OnKeyClicked } },
        }.With(keys._chest, plaque);
    }

    /// <param name="onKeyCollectCompleted">Opens the chest: false when the last key arrives, true when the player taps the chest.</param>
    public void Setup(int targetKeyCount, float keySpawnChance, Action<bool> onKeyCollectCompleted)
    {
        _targetKeyCount = targetKeyCount;
        _keyChance = keySpawnChance;
        _onKeyCollectCompleted = onKeyCollectCompleted;
        Clear();
    }

    /// <summary>
    /// Reads the target, so Setup stores that first. It also brings back a chest that SetCompleted
    /// has hidden, unless the target is 0.
    /// </summary>
    public void Clear()
    {
        CollectedKeyCount = 0;
        UpdateInfo();
        Object.Active = _targetKeyCount > 0;
    }

    public void SetCompleted() => Object.Active = false;

    public void OnKeyClicked()
    {
        Sounds.Play(Sounds.ButtonClickSoft);
        if (!IsCompleted)
            InGameNotification.AddWithLocalizationUnique("KEY.NOT_COLLECTED");
        else
            _onKeyCollectCompleted?.Invoke(true);
    }

    /// <summary>Gives the player a key to the chest, if the revealed gem hides one.</summary>
    public async Task OnCellRevealed(Cell cell, int remainingGemReveals, CancellationToken token)
    {
        if (cell.CellResult != Cell.Result.Gem || IsCompleted)
            return;
        // Give a key for certain if too few hidden gems are left for the missing keys.
        bool isKeyCertain = _targetKeyCount - CollectedKeyCount > remainingGemReveals;
        // With 3 keys needed and 1 held, 2 are missing: if 1 gem remains, 2 > 1 makes the key
        // certain, but with 2 gems left the random draw decides.
        if (!isKeyCertain && Rng.Value >= _keyChance)
            return;
        // Counted before the flight, so IsCompleted is already right while the key is in the air;
        // the text follows when it lands.
        CollectedKeyCount++;
        await FlyAsync(cell.Object, _keyIcon, GemAttractMode.Arc, token);
        UpdateInfo();
        if (!IsCompleted)
            return;
        // As many keys as were needed fly on to the chest, starting 0.1 s apart: 0.1, 0.2 and 0.3
        // s for three. The chest opens only when the last has landed.
        await Task.WhenAll(Enumerable.Range(1, _targetKeyCount).Select(turn => UnlockAsync(turn, token)));
        _onKeyCollectCompleted?.Invoke(false);
    }

    private static async Task FlyAsync(SceneObject from, SceneObject to, GemAttractMode mode, CancellationToken token)
    {
        var arrival = new Arrival(to, ZuzurSounds.Key);
        GemVFX? key = WinShow.Spawn<GemVFX>()
            ?.SetupAttract(Picture.Named("key"), to, from.WorldPosition, KeyScale, mode, arrival.Play);
        key?.Play();
        // If no effect could be spawned, `key` is null and the condition holds at once, so the
        // caller goes on without an animation instead of waiting forever.
        await Frame.Until(() => key is not { IsPlaying: true }, token);
    }

    private async Task UnlockAsync(int turn, CancellationToken token)
    {
        await Frame.Delay(turn * SecondsBetweenKeys, token);
        await FlyAsync(_keyIcon, _chest, GemAttractMode.Reactive, token);
    }

    private void UpdateInfo() => _keyCountText.Text = $"{CollectedKeyCount}/{_targetKeyCount}";
}
