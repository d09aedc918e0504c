using Orvel.Engine.Drawing;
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
        gem.SetupAttract(Picture.Named("gem"), aim, new Vector2(0, 500), onComplete: () => landed.Add(2)).Play();
        Assert.Equal([1], landed);
        Assert.True(gem.IsPlaying && gem.Object.Active);
        host.Step(1.1);
        Assert.Equal([1, 2], landed);
        Assert.False(spawner.IsPlaying);

        Task burst = spawner.PlayAttractBurstAsync(Picture.Named("gem"), aim, Vector2.Zero, 0, -1);
        Assert.True(burst.IsCompleted && spawner.IsPlaying);
        host.Step(1.1);
        Assert.Equal(2, landed.Count);
    }
}
