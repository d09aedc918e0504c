// The chest on the beam and its keys: some gems throw one, and all of them in one round open it.
using Orvel.Games.Common.Cells;
using Orvel.Services.Notifications;
using Orvel.Ui.Effects;

namespace Orvel.Games.Ladder.Zuzur;

public sealed class MineKeyManager : OrvelBehaviour
{
    private const float SecondsBetweenKeys = 0.1f, KeyScale = 2.6f;

    private Label _keyCountText = null!;
    private SceneObject _keyIcon = null!, _chest = null!;
    private int _targetKeyCount;
    private float _keyChance;
    private Action<bool>? _onKeyCollectCompleted;

    public int CollectedKeyCount { get; private set; }
    public bool IsCompleted => CollectedKeyCount >= _targetKeyCount;

    public static SceneObject Build()
    {
        var keys = new MineKeyManager { _chest = Make.Icon("chest", 152, 128).Top(0), _keyIcon = Make.Icon("key", 58).Left(12) };
        SceneObject plaque = ZuzurArt.Part("plaque", 0.84f).Bottom(0).With(keys._keyIcon, Make.Text("", 44, weight: 800, outline: 3, outlineColor: ZuzurArt.Deep).At(26, 0).Out(out keys._keyCountText));
        return new SceneObject("Keys") { Size = new Vector2(164, 190), Components = { keys, new Button { Clicked = keys.OnKeyClicked } } }.With(keys._chest, plaque);
    }

    /// <param name="onKeyCollectCompleted">Hears whether it was the player's tap that asked for the chest.</param>
    public void Setup(int targetKeyCount, float keySpawnChance, Action<bool> onKeyCollectCompleted)
    {
        _targetKeyCount = targetKeyCount;
        _keyChance = keySpawnChance;
        _onKeyCollectCompleted = onKeyCollectCompleted;
        Clear();
    }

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

    /// <summary>Where the gems that are left wouldn't do for the missing keys, each one has a key.</summary>
    public async Task OnCellRevealed(Cell cell, int remainingGemReveals, CancellationToken token)
    {
        if (cell.CellResult != Cell.Result.Gem || IsCompleted || _targetKeyCount - CollectedKeyCount <= remainingGemReveals && Rng.Value >= _keyChance)
            return;
        CollectedKeyCount++;
        await FlyAsync(cell.Object, _keyIcon, GemAttractMode.Arc, token);
        UpdateInfo();
        if (!IsCompleted)
            return;
        await Task.WhenAll(Enumerable.Range(1, _targetKeyCount).Select(turn => UnlockAsync(turn, token)));
        _onKeyCollectCompleted?.Invoke(false);
    }

    private static async Task FlyAsync(SceneObject from, SceneObject to, GemAttractMode mode, CancellationToken token)
    {
        GemVFX? key = WinShow.Spawn<GemVFX>()?.SetupAttract(Picture.Named("key"), to, from.WorldPosition, KeyScale, mode, new Arrival(to, ZuzurSounds.Key).Play);
        key?.Play();
        await Frame.Until(() => key is not { IsPlaying: true }, token);
    }

    private async Task UnlockAsync(int turn, CancellationToken token)
    {
        await Frame.Delay(turn * SecondsBetweenKeys, token);
        await FlyAsync(_keyIcon, _chest, GemAttractMode.Reactive, token);
    }

    private void UpdateInfo() => _keyCountText.Text = $"{CollectedKeyCount}/{_targetKeyCount}";
}
