// Builds and animates Rivar's board.
using Orvel.Play.Popups;
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Effects;
using static Orvel.Games.Quick.Rivar.RivarArt;

namespace Orvel.Games.Quick.Rivar;

/// <summary>
/// Assembles the board's scene tree and offers the effects that accompany a spin. Build creates the
/// instance, fills its fields while it nests the layers, and hands the twister, the rings and the
/// instance to a TwistMachine. The other methods act on those stored objects: Watch, React,
/// SendAsync, Cheer and Rewind start moods and effects, and Rest ends the flight, shake, vortex and
/// darkening. An instance is usable only after Build, because the fields start out as null.
/// </summary>
public sealed class Orrery : Component
{
    private const float InstrumentY = 38;

    private readonly Ring[] _rings = Ring.BuildAll();
    private Astronomer _astronomer = null!;
    private Vortex _vortex = null!;
    private SceneObject _instrument = null!, _dusk = null!;
    private Stardrift _stars = null!;
    private FlyingPlanet _flyingPlanet = null!;
    private Burst _stardust = null!, _gems = null!;

    public bool IsHyperDriving { set => _stars.IsFast = value; }

    /// <summary>
    /// Returns the whole board and hands out the rewind button separately, so that the caller can
    /// control it. The order of the children is the order of the layers.
    /// </summary>
    public static SceneObject Build(out SceneObject rewindButton)
    {
        var orrery = new Orrery();
        orrery._stardust = new Burst { Count = 26, Speed = (700, 1300), Gravity = 0, Drag = 3, Life = (0.3f, 0.55f), Size = (16, 34) };
        orrery._gems = new Burst
        {
            Picture = Picture.Named("gem"), Colors = [SKColors.White],
            Count = 12, Speed = (300, 760), Spin = 200, Life = (0.6f, 0.9f), Size = (44, 78),
        };
        orrery._flyingPlanet = new FlyingPlanet();
        // The stars and the vortex go between the backs and the fronts of the rings, so they cover
        // the former but not the latter. The flying planet comes last, above all rings.
        orrery._instrument = new SceneObject("Instrument") { Size = new Vector2(2 * Dial.Radius), Components = { new StaysAsPlayed() } }
            .With(Make.Drawing(Dial.Frame), Twister.Build(Dial.LensRadius).Out(out Twister twister), Make.Drawing(Dial.Glass))
            .With([.. orrery._rings.Select(static ring => ring.Back)])
            .With(Stardrift.Build().Out(out orrery._stars), Vortex.Build().Out(out orrery._vortex))
            .With([.. orrery._rings.Select(static ring => ring.Front)])
            .With(
                new SceneObject("Stardust") { Components = { orrery._stardust } },
                new SceneObject("FlyingPlanet") { Components = { orrery._flyingPlanet } });
        // The dusk comes before the stand, globe and instrument, so it darkens what is behind them
        // and not the board itself; it is far larger than the board to cover the surroundings too.
        // The instrument sits in a mount that carries its offset, which leaves its own position
        // free for shaking.
        SceneObject board = new SceneObject("Board")
        {
            Size = new Vector2(1080, 1080),
            Components = { new FreeCorners { Size = new Vector2(230, 470) }, orrery },
        }.With(
            new SceneObject(WinShow.LightPlace),
            orrery._dusk = Make.Box(SurfaceLook.Plain(new(0xFF07020F), 0), 5200, 4800, "Dusk"),
            Part("stand").Bottom(-14),
            Part("globe", 0.6f).Bottom(-4, 446),
            new SceneObject("Mount").At(0, InstrumentY).With(orrery._instrument),
            new SceneObject("Gems") { Components = { orrery._gems } },
            Astronomer.Build().Pin(0.5f, 0, -424, -70).Out(out orrery._astronomer),
            rewindButton = BuildRewindButton().Bottom(26, 424));
        orrery._dusk.Alpha = 0;
        foreach (Ring ring in orrery._rings)
            ring.RewardShown = () => orrery.ShowReward(ring);
        // Attached last, when the fields and the reward callbacks are set.
        return board.With(new TwistMachine(twister, orrery._rings, orrery));
    }

    /// <summary>Builds a picture of the rings for tutorials that compare boards and risks.</summary>
    public static SceneObject BuildSample(TwistRiskModel risk, float size)
    {
        Ring[] rings = Ring.BuildAll();
        foreach ((Ring ring, RingModel model) in rings.Zip(risk.Rings))
            ring.Configure(model, keepProgress: false);
        // Dial.Radius is half the natural size, so the scale makes the sample size units wide: a
        // size of Dial.Radius gives 0.5.
        return new SceneObject("Sample") { Scale = new Vector2(size / 2 / Dial.Radius) }
            .With(Make.Drawing(Dial.Frame), Make.Icon(PictureOf(ElementType.Green), 370), Make.Drawing(Dial.Glass))
            .With([.. rings.Select(static ring => ring.Back)])
            .With([.. rings.Select(static ring => ring.Front)]);
    }

    public void Watch() => _astronomer.SetMood(Astronomer.Watching);

    /// <summary>
    /// Black pulls everything inwards and darkens the background, gray changes only the
    /// astronomer's mood, and any other element throws stardust in its colour. The darkening lasts
    /// 1.3 seconds: the sine is multiplied by 2.5 and capped at 1, so it is full from about 0.17 to
    /// 1.13 seconds instead of only at the middle.
    /// </summary>
    public void React(ElementType element)
    {
        _astronomer.SetMood(element switch
        {
            ElementType.Black => Astronomer.Hiding,
            ElementType.Gray => Astronomer.Puzzled,
            _ => Astronomer.Pleased,
        });
        if (element == ElementType.Black)
        {
            _vortex.Play(isInwards: true);
            // The black hole swallows the light: darken the background for a moment.
            Tween.Value(0f, 1f, 1.3f, time => _dusk.Alpha = 0.72f * Math.Min(1, 2.5f * MathF.Sin(MathF.PI * time))).For(_dusk);
            foreach (Ring ring in _rings)
                ring.Planet.Pull();
            // Ends a shake that may still be running, so that the new one starts from the centre
            // and not from a displaced position.
            StopShaking(_instrument);
            _instrument.ShakePosition(new Vector2(12), 0.55f);
        }
        else if (element != ElementType.Gray)
        {
            // The element's colour is listed twice, so that it outweighs white.
            _stardust.Colors = [ColorOf(element), ColorOf(element), SKColors.White];
            _stardust.Play();
        }
    }

    /// <summary>Flies the planet on which the reel stopped to its ring around the reel.</summary>
    public async Task SendAsync(RingPlanet target, ElementType planet, CancellationToken token)
    {
        // Throws if the token is cancelled, and then the ring's planet does not pop.
        await _flyingPlanet.FlyAsync(planet, target.Object, token);
        target.Pop(1.5f);
    }

    /// <summary>Throws gems from the ring's planet. The board paints them, because the rings are frozen while a win is shown.</summary>
    public void Shower(Ring ring) => _gems.Play(_gems.Object.ToLocal(ring.Planet.Object.WorldPosition));

    public void Cheer() => _astronomer.SetMood(Astronomer.Cheering);

    public void Rewind()
    {
        _vortex.Play(isInwards: false);
        Cheer();
    }

    public void Rest()
    {
        _astronomer.SetMood(Astronomer.Idle);
        StopShaking(_instrument);
        _flyingPlanet.Rest();
        _vortex.Stop();
        // The tween must be stopped before the reset, or its next step would darken the background
        // again.
        Tween.Kill(_dusk);
        _dusk.Alpha = 0;
    }

    private void ShowReward(Ring ring)
    {
        Shower(ring);
        Cheer();
    }

    /// <summary>
    /// Zero is the right resting place only for an object whose parent carries the offset, as the
    /// mount does for the instrument.
    /// </summary>
    private static void StopShaking(SceneObject shaken)
    {
        Tween.Kill(shaken);
        shaken.Position = Vector2.Zero;
    }

    private static SceneObject BuildRewindButton()
    {
        SceneObject button = Make.Control(new Button(), Look.Gold, 184, 150, "Rewind").Out(out ButtonFace face);
        // The spinner starts hidden. The same object is shown on the button's face and given to
        // the video button as LoadingObj, so both must keep referring to it.
        SceneObject loading = Make.Spinner(96).At(0, 18);
        loading.Active = false;
        face.KeepsColorWhenDisabled = true;
        face.Face.With(
            Make.Icon("Rivar/rewind", 88).At(0, 20),
            Make.Text(Text("TWIST.REWIND"), 34, Look.Brown, weight: 800).At(0, -46),
            Make.Icon("video-badge", 60).Pin(1, 1, -14, -4),
            loading);
        return button.With(new BaseRewardedVideoBtn { AdPlace = AdPlaces.twist_rewind_rewarded, LoadingObj = loading }).With(new PopIn());
    }

    /// <summary>
    /// Repeats the entrance each time the button is activated, not just when it is built.
    /// </summary>
    private sealed class PopIn : Component
    {
        protected override void OnActivated() => Object.PopFrom(0, 0.25f);
    }
}
