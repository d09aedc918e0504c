// Hands out the effects of a screen and plays their sounds. It stands last among its siblings, so that they fly over all.
using Orvel.App.Models;
using Orvel.Engine.Sound;
using Orvel.Ui.Pooling;
using Orvel.Ui.Selection;

namespace Orvel.Ui.Effects;

/// <param name="template">Builds one effect: <c>new VFXSpawner(SlotVFX.Build)</c>.</param>
public sealed class VFXSpawner(Func<SceneObject> template) : OrvelBehaviour
{
    private const int InitialSize = 5, MaxSize = 100;

    private static readonly Clip[] s_slotSounds = [Sounds.BonusReveal, Sounds.Success, Sounds.BigWin];

    private ObjectPool<VFX> _pool = null!;

    public bool IsPlaying => _pool.GetActiveObjects().Exists(static effect => effect.IsPlaying);

    /// <summary>A free effect, to be set up and played. When all are busy the oldest one ends for it.</summary>
    public T Spawn<T>() where T : VFX => _pool.GetObject<T>(concrete: false) ?? throw new InvalidOperationException($"{this} has no {typeof(T).Name}.");

    /// <summary>So many pictures fly to an object, one after the other. A spawner of other effects shows none.</summary>
    public async Task PlayAttractBurstAsync(Picture picture, SceneObject attractor, Vector2 fromPosition, int count, float interval, GemAttractMode mode = GemAttractMode.Reactive)
    {
        for (int i = Math.Max(1, count); i > 0; i--)
        {
            if (_pool.GetObject<GemVFX>(concrete: false) is not { } gem)
                return;
            gem.SetupAttract(picture, attractor, fromPosition, mode: mode).Play();
            await Frame.Delay(interval, Lifetime);
        }
    }

    /// <summary>Gems fly to the balance of the screen. They are only a picture: what they stand for is paid by the caller.</summary>
    public void FlyToBalance(Vector2 fromPosition, int count)
    {
        if (GemDisplay.FindGem() is { } balance)
            PlayAttractBurstAsync(Picture.Named("gem"), balance, fromPosition, count, 0.06f, GemAttractMode.Arc).Forget("flying gems");
    }

    /// <param name="notes">So many notes higher or lower: what is worth more sounds brighter.</param>
    public static void PlaySoundForEffect(EffectType effectType, int notes = 0)
    {
        int kind = effectType - EffectType.SlotSmallWin;
        if (kind >= 0 && kind < s_slotSounds.Length)
            Sounds.Play(s_slotSounds[kind]);
        else
            Sounds.Play(Sounds.Land, Sounds.Step(notes));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _pool = new ObjectPool<VFX>(template, Object, InitialSize, MaxSize);
    }
}
