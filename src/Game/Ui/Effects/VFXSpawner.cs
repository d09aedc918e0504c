// Hands out a screen's effects from a pool, and plays their sounds.
using Orvel.App.Models;
using Orvel.Engine.Sound;
using Orvel.Ui.Pooling;

namespace Orvel.Ui.Effects;

/// <param name="template">Builds one effect, e.g. <c>SlotVFX.Build</c>.</param>
public sealed class VFXSpawner(Func<SceneObject> template) : OrvelBehaviour
{
    private const int InitialSize = 5, MaxSize = 100;

    private static readonly Clip[] s_slotSounds = [Sounds.BonusReveal, Sounds.Success, Sounds.BigWin];

    private ObjectPool<VFX> _pool = null!;

    public bool IsPlaying => _pool.GetActiveObjects().Exists(static effect => effect.IsPlaying);

    /// <summary>Returns an unused effect, or the oldest if all are in use.</summary>
    public T Spawn<T>() where T : VFX =>
        _pool.GetObject<T>(concrete: false) ?? throw new InvalidOperationException($"{this} has no {typeof(T).Name}.");

    /// <summary>Makes copies of a picture fly to an object one after another.</summary>
    /// <param name="spread">Largest random distance from <paramref name="fromPosition"/>.</param>
    public async Task PlayAttractBurstAsync(
        Picture picture, SceneObject attractor, Vector2 fromPosition, int count, float interval,
        GemAttractMode mode = GemAttractMode.Reactive, Action? onArrived = null, float spread = 0)
    {
        for (int i = Math.Max(1, count); i > 0; i--)
        {
            if (_pool.GetObject<GemVFX>(concrete: false) is not { } gem)
                return;
            Vector2 start = fromPosition + spread * new Vector2(Rng.Range(-1f, 1f), Rng.Range(-0.5f, 0.5f));
            gem.SetupAttract(picture, attractor, start, mode: mode, onComplete: onArrived).Play();
            await Frame.Delay(interval, Lifetime);
        }
    }

    public static void PlaySoundForEffect(EffectType effectType) =>
        Sounds.Play(s_slotSounds.ElementAtOrDefault(effectType - EffectType.SlotSmallWin) ?? Sounds.Land);

    protected override void OnCreated()
    {
        base.OnCreated();
        _pool = new ObjectPool<VFX>(template, Object, InitialSize, MaxSize);
    }
}
