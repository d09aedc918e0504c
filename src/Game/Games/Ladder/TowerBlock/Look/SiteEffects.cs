// Effects that react to the tower: dust, swaying, falling bricks and the foreman's moods.
using Orvel.Ui.Widgets;
using GameState = Orvel.Games.Ladder.TowerBlock.TowerBlockMachine.GameState;

namespace Orvel.Games.Ladder.TowerBlock;

/// <summary>
/// Turns events of the machine and its block manager into sounds, particles and movement. A drop
/// stores the falling block, the hit shows dust or flying bricks, and the landing plays a floor
/// sound or a splash. A built floor starts the sway, a win drops the roof on, and a tower reset
/// clears the leftovers. Roof and most particles are children of the tower and share its
/// coordinates, while splash, plume and verdict belong to the returned object.
/// </summary>
internal sealed class SiteEffects(TowerBlockMachine machine, Foreman foreman, SceneObject load, SceneObject slings) : Component
{
    /// <summary>How many floors sway, counted from the top. The floors below them are out of view.</summary>
    private const int SwayingFloors = 4;

    private const float SwaySeconds = 1.3f;

    private readonly SceneObject _roof = TowerArt.Part("roof");
    private readonly SceneObject _plume = TowerArt.Part("splash");
    private readonly PerfectTextAnim _verdict = BuildingSite.Exclamation(Look.Bad).Require<PerfectTextAnim>();

    private readonly Burst _dust = new()
    {
        Picture = TowerArt.Named("puff"), Colors = [SKColors.White, new(0xFFFFF0D8)], Count = 7,
        Spread = 24, Speed = (120, 480), Gravity = 120, Drag = 4, Size = (44, 92), Life = (0.4f, 0.75f),
    };

    private readonly Burst _smoke = new()
    {
        Picture = TowerArt.Named("puff"), Colors = [SKColors.White], Count = 20,
        Area = new(130, 170), Speed = (60, 320), Gravity = 80, Drag = 3, Size = (120, 200), Life = (0.3f, 0.55f),
    };

    private readonly Burst _bricks = new()
    {
        Picture = TowerArt.Named("brick"), Colors = [new(0xFFF0553F), new(0xFFFF9A60), new(0xFFFFEBC4)], Count = 14,
        Area = new(90, 0), Spread = 70, Speed = (350, 800), Gravity = -2200, Spin = 500, Size = (20, 38), Life = (0.6f, 0.9f),
    };

    private readonly Burst _splash = new()
    {
        Picture = TowerArt.Named("drop"), Colors = [SKColors.White, new(0xFFB8F0FF)], Count = 22,
        Area = new(70, 20), Spread = 17, Speed = (700, 1650), Gravity = -2600, Drag = 0.4f, Size = (16, 40), Life = (0.7f, 1.1f),
    };

    private readonly Burst _confetti = new()
    {
        Picture = Scenery.Paper, Colors = [new(0xFFF0553F), new(0xFFFFD23A), new(0xFF20BFA6), new(0xFFFF7FA8), SKColors.White], Count = 50,
        Spread = 65, Speed = (500, 1300), Gravity = -1100, Drag = 2, Spin = 420, Size = (18, 32), Life = (0.9f, 1.4f),
    };

    /// <summary>
    /// Set when a block starts dropping. OnHit and OnLanded rely on it, so the BlockDropping state
    /// has to be announced before either event.
    /// </summary>
    private TowerBlock? _falling;
    private Tween? _sway;

    private BlockManager Blocks => machine.BlockManager;
    private Vector2 Top => Blocks.TopObject.Position + new Vector2(0, Blocks.TopObject.Height / 2);

    public static SceneObject Build(TowerBlockMachine machine, Foreman foreman, SceneObject tower, SceneObject load, SceneObject slings)
    {
        var effects = new SiteEffects(machine, foreman, load, slings);
        effects._roof.Pivot = new Vector2(0.5f, 0);
        effects._roof.Active = false;
        // With the pivot at the bottom edge, scaling makes the plume rise out of the water instead
        // of growing both ways.
        effects._plume.Pivot = new Vector2(0.5f, 0);
        effects._plume.Active = false;
        SceneObject particles = new SceneObject("Particles")
            .With(effects._dust).With(effects._smoke).With(effects._bricks).With(effects._confetti);
        tower.With(effects._roof, particles);
        return new SceneObject("Show").With(effects).With(effects._splash).With(effects._plume, effects._verdict.Object);
    }

    protected override void OnCreated()
    {
        // The block manager must already exist here, because its events are subscribed to as well.
        machine.OnStateChanged += OnStateChanged;
        machine.OnFloorBuilt += Sway;
        Blocks.OnBlockHitTargetEvent += OnHit;
        Blocks.OnBlockLandedEvent += OnLanded;
        Blocks.OnTowerReset += OnReset;
    }

    private void OnStateChanged(GameState state)
    {
        // Any state other than Lost restores the bright colour, so the red number doesn't stay for
        // the next round.
        machine.MultiplierScroll.Current.Text.Color = state == GameState.Lost ? Look.Bad : Look.Bright;
        if (state == GameState.BlockDropping)
        {
            _falling = Blocks.CurrentBlock;
            foreman.SetMood(Mood.Watching);
        }
        else if (state == GameState.Won)
        {
            PutRoofOn();
        }
    }

    private void OnHit(bool isSuccess)
    {
        // Height comes from the tower's top, x from the falling block, so the effect appears where
        // the two meet.
        Vector2 seam = Top with { X = _falling!.Object.Position.X };
        foreman.SetMood(isSuccess ? Mood.Cheering : Mood.Shocked);
        if (isSuccess)
        {
            Puff(seam);
            return;
        }
        _bricks.Play(seam);
        _verdict.Play(Text("TB.FELL"));
    }

    private void OnLanded(bool isSuccess)
    {
        // The sound's step rises with the tower: height 1 gives 0, height 13 and above give 12. A
        // miss splashes at a fixed height, with x kept within 320 of the middle.
        if (isSuccess)
            Sounds.Play(TowerBlockSounds.Floor, Sounds.Step(Math.Min(machine.TowerHeight - 1, 12)));
        else
            Splash(new Vector2(Math.Clamp(_falling!.Object.Position.X, -320, 320), -670));
    }

    // Plays a splash when a fallen floor hits the water behind the control panel.
    private void Splash(Vector2 from)
    {
        Sounds.Play(TowerBlockSounds.Splash);
        _splash.Play(from + new Vector2(0, 70));
        // Stops an earlier splash before the plume is shown again, so two animations don't fight
        // over it.
        Tween.Kill(_plume);
        _plume.Active = true;
        _plume.Alpha = 1;
        _plume.Position = from;
        _plume.Scale = new Vector2(0.7f, 0.2f);
        // Rising and falling take 0.22 + 0.36 = 0.58 seconds. The fade starts at 0.45 and lasts
        // 0.13, so it ends together with them.
        new Sequence()
            .Append(_plume.ScaleTo(new Vector2(1, 1.1f), 0.22f).Ease(Ease.OutCubic))
            .Append(_plume.ScaleTo(new Vector2(1.15f, 0.2f), 0.36f).Ease(Ease.InQuad))
            .Insert(0.45f, _plume.FadeTo(0, 0.13f))
            .For(_plume).Done(() => _plume.Active = false);
    }

    // The tower vanishes in a cloud of smoke.
    private void OnReset()
    {
        // The sway's callback reads the topmost floor, so it must not run on once the tower is
        // empty.
        _sway?.Kill();
        Tween.Kill(_roof);
        _roof.Active = false;
        // PutRoofOn faded these two out. Its sequence is tied to the roof and was stopped above,
        // so it can't fade them again.
        load.Alpha = slings.Alpha = 1;
        // An empty tower makes no smoke. The cloud's x is halfway between 0 and the top's x, to
        // cover a leaning tower.
        if (machine.TowerHeight > 0)
            _smoke.Play(new Vector2(Top.X / 2, Top.Y - 130));
    }

    private void Puff(Vector2 seam)
    {
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // Side -1 gives 170 degrees and side 1 gives 10, so the dust shoots out almost flat,
            // away from the seam.
            _dust.Direction = 90 - side * 80;
            _dust.Play(seam + new Vector2(side * 0.42f * TowerBlock.Width, 0));
        }
    }

    // The new floor squashes, and the tower sways towards the side where the floor landed.
    private void Sway()
    {
        _sway?.Kill(complete: true);
        // Needs two floors. The bracket gets the top floor's offset from the one below: x = 30
        // over x = 10 gives 20.
        if (Blocks.TowerBlocks is [.., var below, var top])
            top.AddBracket(top.Object.Position.X - below.Object.Position.X);
        // The reach grows from 8 at height 1 to 23 at height 6 and stays at 24 from height 7. Its
        // sign follows the side the top is on.
        float reach = MathF.CopySign(Math.Min(24, 5 + 3 * machine.TowerHeight), Top.X);
        _sway = Tween.Value(0f, 1f, SwaySeconds, time =>
        {
            IReadOnlyList<TowerBlock> floors = Blocks.TowerBlocks;
            // Two and a half swings that fade with the square of the time left. The value is 0 at
            // both ends, so the floors start and finish in line.
            float swing = reach * (1 - time) * (1 - time) * MathF.Sin(2.5f * MathF.Tau * time);
            // The squash is over after a seventh of the time, about 0.19 seconds. At its peak the
            // floor is 0.86 high and 1.07 wide.
            float squash = 0.14f * MathF.Sin(MathF.PI * Math.Min(1, 7 * time));
            // The share falls from the top down: 1, 0.75, 0.5, 0.25. Only Body moves, while
            // offsets are measured on Object.
            for (int down = 0; down < Math.Min(SwayingFloors, floors.Count); down++)
                floors[^(down + 1)].Body.Position = new Vector2(swing * (1 - (float)down / SwayingFloors), 0);
            floors[^1].Body.Scale = new Vector2(1 + squash / 2, 1 - squash);
        }).Ease(Ease.Linear).For(this);
    }

    private void PutRoofOn()
    {
        // Ends the last sway early, so that it doesn't move the floors under the arriving roof.
        _sway?.Kill(complete: true);
        // Kept in a local so that the roof, the dust and the confetti share one spot, even though
        // the last two start later.
        Vector2 top = Top;
        _roof.Active = true;
        _roof.Alpha = 0;
        _roof.Position = top + new Vector2(0, 200);
        foreman.SetMood(Mood.Cheering);
        Sounds.Play(TowerBlockSounds.Horn);
        // The roof falls from 200 above the top to 8 below it in 0.18 seconds, while load and
        // slings fade out. Dust and confetti wait for the impact, and the punch follows.
        new Sequence()
            .Append(_roof.MoveYTo(top.Y - 8, 0.18f).Ease(Ease.InQuad))
            .Join(_roof.FadeTo(1, 0.08f))
            .Join(load.FadeTo(0, 0.1f))
            .Join(slings.FadeTo(0, 0.1f))
            .Call(() => Puff(top))
            .Call(() => _confetti.Play(top + new Vector2(0, 120)))
            .Append(_roof.PunchScale(0.12f, 0.3f))
            .For(_roof);
    }
}
