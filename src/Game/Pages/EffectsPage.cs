// Page of the developers' gallery: a button for each win effect.
using Orvel.App.Models;
using Orvel.Ui;
using Orvel.Ui.Effects;

namespace Orvel.Pages;

/// <summary>
/// Offers one button for each win effect, so that the effects can be compared without playing a
/// round. Build pairs names with actions and lays the buttons out in a grid. The actions run only
/// on a click, by which time WinShow.Build has received the balance's gem and the light object.
/// </summary>
internal static class EffectsPage
{
    [GalleryPage("effects")]
    public static SceneObject Build()
    {
        SceneObject column = new("Column") { Size = new Vector2(1080, 1920) };
        SceneObject balance = Make.Balance(12450).Put(28, 36);
        SceneObject light = new("Light");
        (string Name, Action Play)[] effects =
        [
            ("Slot", () => Slot(EffectType.Default)),
            ("Small", () => Slot(EffectType.SlotSmallWin)),
            ("Medium", () => Slot(EffectType.SlotMediumWin)),
            ("Big", () => Slot(EffectType.SlotBigWin)),
            ("Reactive", () => Fly(GemAttractMode.Reactive)),
            ("Arc", () => Fly(GemAttractMode.Arc)),
            ("Direct", () => Fly(GemAttractMode.Direct)),
            ("Reward", () => WinShow.Spawn<GemVFX>()?.SetupRewardPopup(Picture.Named("gem"), "+250", Look.Bright, Vector2.Zero).Play()),
            ("Praise", () => WinShow.Spawn<BubbleVFX>()?.Setup(Rng.Range(0, 3), Look.Bright, 1.2f, Vector2.Zero).Play()),
        ];
        column.Add(balance);
        // Three buttons to a row: number 4 gets column 1 and row 1, so it sits at 60 + 330 = 390
        // and 1400 + 140 = 1540.
        for (int i = 0; i < effects.Length; i++)
            column.Add(Make.Button(effects[i].Name, Look.Violet, effects[i].Play, 300).Put(60 + 330 * (i % 3), 1400 + 140 * (i / 3)));
        return new SceneObject("Effects").Stretch().With(Make.Backdrop(), light, column, WinShow.Build(balance.Child("Gem")!, light));

        // The random horizontal position shows the effect away from the centre too.
        static void Slot(EffectType type) => WinShow.Play(type, 1975, new Vector2(Rng.Range(-400f, 400f), 0));

        static void Fly(GemAttractMode mode) => WinShow.FlyGemsAsync(Vector2.Zero, 8, mode: mode).Forget();
    }
}
