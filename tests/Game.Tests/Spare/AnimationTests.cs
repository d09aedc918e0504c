// Animations that no game uses yet.
using Orvel.Engine.Hosting;
using Orvel.Ui.Animations;
using Orvel.Ui.Effects;

namespace Orvel.Game.Tests.Spare;

/// <summary>
/// Puts animation components on boxes in a headless scene, steps the host's time and checks where
/// the boxes stand or which callbacks ran. The host is created anew for each test, as xunit makes a
/// new instance of the class for each one, and it has to exist before anything is added to the
/// scene root. Time moves only through the host's steps, so the expected places follow from
/// durations alone.
/// </summary>
public sealed class AnimationTests : IDisposable
{
    private readonly HeadlessHost _host = new() { FailOnErrors = true };

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(true, false, 150, 50)]
    [InlineData(true, true, 50, 150)]
    [InlineData(false, false, 50, 150)]
    public void AMotionKnowsItsOwnPlaceAlsoWhenItIsPlayedAtCreation(bool isIn, bool isRelative, float from, float to)
    {
        // The offset of 100 is added to the box's own place, 50, in each row, so the two ends are
        // 50 and 150. The flags only decide which end comes first.
        var motion = new MotionAnimation { Duration = 1, FromAnchoredPosition = new Vector2(100, 0), IsIn = isIn, IsRelative = isRelative };
        var player = new AnimationPlayer(AnimationPlayer.PlayTime.OnCreated, motion);
        SceneObject box = Scene.Root.Add(new SceneObject { Position = new(50, 0), Components = { player, motion } });
        // No step has run yet: adding the box must already put it at the start of its motion.
        Assert.Equal(from, box.Position.X);
        _host.Step(1.1);
        Assert.Equal(to, box.Position.X);
    }

    [Fact]
    public void WhatLoopsWhileItIsShownDoesNotPileUp()
    {
        int running = 0;
        // The counter goes up with each play and down with each completion, so it shows how many
        // loops are alive. Showing the box a second time must leave one, not two.
        var beat = new LoopedScaleAnimation { Duration = 1, LoopType = LoopMode.Yoyo, OnPlay = () => running++, OnComplete = () => running-- };
        SceneObject box = Scene.Root.Add(new SceneObject { Components = { beat, new AnimationPlayer(AnimationPlayer.PlayTime.OnActivated, beat) } });
        box.Active = false;
        box.Active = true;
        _host.Step();
        Assert.Equal(1, running);
    }

    [Fact]
    public void ALoopedMotionSwingsOn()
    {
        var swing = new LoopedMotionAnimation { FromAnchoredPosition = new Vector2(100, 0), Duration = 1, LoopType = LoopMode.Yoyo };
        SceneObject box = Scene.Root.Add(new SceneObject { Components = { swing } });
        swing.Play();
        _host.Step(3.25);
        // After 3.25 seconds, three legs of one second are over and the fourth has run a quarter:
        // 75 is a quarter of the way back from 100 to 0.
        Assert.Equal(75, box.Position.X, 2f);
    }

    [Fact]
    public void AnEffectLastsAsLongAsItsFigurePlays()
    {
        float shown = 0;
        var animator = new PoseAnimator
        {
            States =
            [
                new PoseState("Idle", 1, static _ => { }),
                new PoseState(AnimationVFX.PlayTrigger, 0.5f, time => shown = time),
            ],
        };
        var effect = new AnimationVFX(animator);
        Scene.Root.Add(new SceneObject { Components = { animator, effect } });
        effect.Play();
        _host.Step(0.25);
        // The pose receives its progress as a fraction, not in seconds: 0.25 of 0.5 seconds gives
        // 0.5. The next step brings the total to 0.55, past the end.
        Assert.Equal((true, 0.5f), (effect.IsPlaying, MathF.Round(shown, 1)));
        _host.Step(0.3);
        Assert.False(effect.IsPlaying);
    }

    [Fact]
    public void ARelayCallsTheEventOfAnIndexAndIgnoresAnyOther()
    {
        string heard = "";
        var relay = new EventRelay(() => heard += "a", () => heard += "b");
        // Only 0 and 1 have an event here. The indexes -1 and 2 lie just outside and must do
        // nothing, which leaves "b" and then "a".
        foreach (int index in (int[])[-1, 1, 2, 0])
            relay.EventTriggered(index);
        Assert.Equal("ba", heard);
    }
}
