// Every effect, played by a tap.
using Orvel.App.Models;
using Orvel.Ui;
using Orvel.Ui.Effects;

namespace Orvel.Pages;

internal static class EffectsPage
{
    [GalleryPage("effects")]
    public static SceneObject Build()
    {
        SceneObject column = new("Column") { Size = new Vector2(1080, 1920) }, balance = Make.Balance(12450).Put(28, 36);
        var slots = new VFXSpawner(SlotVFX.Build);
        var gems = new VFXSpawner(GemVFX.Build);
        var words = new VFXSpawner(BubbleVFX.Build);
        (string Name, Action Play)[] effects =
        [
            ("Slot", () => Slot(EffectType.Default)),
            ("Small", () => Slot(EffectType.SlotSmallWin)),
            ("Medium", () => Slot(EffectType.SlotMediumWin)),
            ("Big", () => Slot(EffectType.SlotBigWin)),
            ("Reactive", () => Fly(GemAttractMode.Reactive)),
            ("Arc", () => Fly(GemAttractMode.Arc)),
            ("Direct", () => Fly(GemAttractMode.Direct)),
            ("Reward", () => gems.Spawn<GemVFX>().SetupRewardPopup(Picture.Named("gem"), "+250", Look.Bright, Vector2.Zero).Play()),
            ("Praise", () => words.Spawn<BubbleVFX>().Setup(Rng.Range(0, 3), Look.Bright, 1.2f, Vector2.Zero).Play()),
        ];
        column.Add(balance);
        for (int i = 0; i < effects.Length; i++)
            column.Add(Make.Button(effects[i].Name, Look.Violet, effects[i].Play, 300).Put(60 + 330 * (i % 3), 1400 + 140 * (i / 3)));
        foreach (VFXSpawner spawner in new[] { slots, gems, words })
            column.Add(new SceneObject("Effects") { Components = { spawner } });
        return new SceneObject("Effects").Stretch().With(Make.Backdrop(), column);

        void Slot(EffectType type) => slots.Spawn<SlotVFX>().Setup(type, "+1.975", Look.Bright, new Vector2(Rng.Range(-400f, 400f), 0)).Play();

        void Fly(GemAttractMode mode) => gems.PlayAttractBurstAsync(Picture.Named("gem"), balance, Vector2.Zero, 8, 0.06f, mode).Forget();
    }
}
