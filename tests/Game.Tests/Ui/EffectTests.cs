/*
 * Checks the gems that fly to a target and the effects that show a win, mostly where one is set up
 * again while it still runs. Each test opens its own headless host, builds the effect in the scene
 * and steps time by hand. Callbacks, scales and the clock are then read to see that nothing of the
 * earlier run leaks into the next.
 */
using Orvel.App.Models;
using Orvel.Engine.Hosting;
using Orvel.Ui.Effects;

namespace Orvel.Game.Tests.Ui;

public sealed class EffectTests
{
    [Fact]
    public void AnEffectTakenAgainEndsWhatItWasDoingAndEveryGemArrivesOnce()
    {
        using var host = new HeadlessHost { FailOnErrors = true };
        SceneObject aim = Scene.Root.Add(new SceneObject("Aim"));
        var spawner = new VFXSpawner(GemVFX.Build);
        Scene.Root.Add(spawner);
        var landed = new List<int>();
        GemVFX gem = spawner.Spawn<GemVFX>().SetupAttract(Picture.Named("gem"), aim, new Vector2(0, 500), onComplete: () => landed.Add(1));
        gem.Play();
        host.Step(0.3);
        // Setting up a gem in flight must finish its first flight at once, so callback 1 has run
        // before any further step and no arrival is lost.
        gem.SetupAttract(Picture.Named("gem"), aim, new Vector2(0, 500), onComplete: () => landed.Add(2)).Play();
        Assert.Equal([1], landed);
        Assert.True(gem.IsPlaying && gem.Object.Active);
        host.Step(1.1);
        Assert.Equal([1, 2], landed);
        Assert.False(spawner.IsPlaying);

        Task burst = spawner.PlayAttractBurstAsync(Picture.Named("gem"), aim, Vector2.Zero, 0, -1);
        // With 0 and -1 as its numbers the burst still sends something off, yet its task is
        // already complete, so a caller waiting for it is not held up.
        Assert.True(burst.IsCompleted && spawner.IsPlaying);
        host.Step(1.1);
        // The callbacks of earlier flights must not run again when the spawner plays anew.
        Assert.Equal(2, landed.Count);
    }

    [Fact]
    public void WhatFliesLeavesItsAimAloneAndANodEndsOnlyTheNodBefore()
    {
        using var host = new HeadlessHost { FailOnErrors = true };
        SceneObject aim = Scene.Root.Add(new SceneObject("Aim"));
        VFXSpawner spawner = Scene.Root.Add(new VFXSpawner(GemVFX.Build));
        // This tween runs on the aim throughout, to show that gems flying there do not stop tweens
        // they did not start.
        Tween move = aim.MoveXTo(1000, 10).Ease(Ease.Linear);
        foreach (Action? arrived in new Action?[] { null, new Arrival(aim).Play })
        {
            spawner.PlayAttractBurstAsync(Picture.Named("gem"), aim, Vector2.Zero, 5, 0.05f, onArrived: arrived).Forget();
            float largest = 0;
            for (int frame = 0; frame < 120; frame++, host.Step())
                largest = Math.Max(largest, aim.Scale.X);
            // Without an arrival action the aim keeps its size exactly. With one it grows, but
            // arrivals 0.05 apart must not add up beyond 1.121.
            Assert.InRange(largest, arrived == null ? 1 : 1.05f, arrived == null ? 1 : 1.121f);
        }
        Assert.True(move.IsPlaying && aim.Scale == Vector2.One);
        // Two rounds of 120 frames at 1/60 second are 4 seconds, and 1000 in 10 seconds gives 400
        // by then.
        Assert.Equal(400, aim.Position.X, 5f);
    }

    [Theory]
    [InlineData(EffectType.None, 0)]
    [InlineData(EffectType.Default, 1.05)]
    [InlineData(EffectType.SlotSmallWin, 1)]
    [InlineData(EffectType.SlotMediumWin, 0.91)]
    [InlineData(EffectType.SlotBigWin, 2.15)]
    public void AWinIsSeenForItsTimeWhateverItsEffectShowedBefore(EffectType type, double seconds)
    {
        using var host = new HeadlessHost { FailOnErrors = true };
        SlotVFX effect = Scene.Root.Add(SlotVFX.Build()).Require<SlotVFX>();
        effect.Setup(EffectType.SlotBigWin, "+1", SKColors.White, Vector2.Zero).Play();
        // Two seconds is just short of the 2.15 a big win lasts, so the next setup meets an effect
        // that is still playing and has changed its parts.
        host.Step(2);
        double start = Time.Real;
        effect.Setup(type, "+2", SKColors.White, Vector2.Zero).Play();
        if (seconds > 0)
        {
            // The shortest visible effect lasts 0.91, so at 0.6 each of them must still be fully
            // opaque and near full size.
            host.Step(0.6);
            Assert.True(effect.Object.Child("Amount") is { Alpha: 1, Scale.X: > 0.8f } && effect.Object.Scale.X > 0.6f);
        }
        if (effect.IsPlaying)
            host.StepUntil(() => !effect.IsPlaying);
        Assert.InRange(Time.Real - start, seconds - 0.02, seconds + 0.05);
        Assert.False(effect.Object.Active);
    }

    [Fact]
    public void ABigWinNearTheTopStaysBelowTheBalanceAndInTheWindow()
    {
        const float balanceRow = 150;
        using var host = new HeadlessHost { FailOnErrors = true };
        SlotVFX effect = Scene.Root.Add(SlotVFX.Build()).Require<SlotVFX>();
        effect.Setup(EffectType.SlotBigWin, "+12.500.000.000", SKColors.White, new Vector2(0, Scene.Root.Height / 2)).Play();
        host.Step(1.6);
        // The effect is asked for at the very top edge, as y counts upwards from the middle; it
        // has to move itself down by at least the 150 of the balance row.
        Assert.InRange(effect.Object.Child("Ribbon")!.WorldRect.Top, 0, Scene.Root.Height / 2 - balanceRow);
        Assert.InRange(effect.Object.Child("Amount")!.Require<Label>().TextBounds.Width, 500, Units.CanvasWidth);
    }
}
