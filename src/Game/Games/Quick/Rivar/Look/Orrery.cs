// What is played with: the great instrument on its stand, the astronomer beside it, and how both take what the reel brings.
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Effects;
using static Orvel.Games.Quick.Rivar.RivarArt;

namespace Orvel.Games.Quick.Rivar;

public sealed class Orrery : Component
{
    private const float Middle = 46;

    private Astronomer _astronomer = null!;
    private Vortex _vortex = null!;
    private SceneObject _instrument = null!, _warp = null!;
    private Burst _stardust = null!;

    public bool IsHyperDriving { set => _warp.Active = value; }

    public static SceneObject Build(out SceneObject rewindButton)
    {
        var orrery = new Orrery();
        SceneObject[] rings = BuildRings();
        orrery._stardust = new Burst { Count = 26, Speed = (700, 1300), Gravity = 0, Drag = 3, Life = (0.3f, 0.55f), Size = (16, 34) };
        orrery._warp = Make.Rays(Dial.LensRadius, Drive.Fade(0.55f), 14, 120);
        orrery._instrument = new SceneObject("Instrument") { Size = new Vector2(2 * Dial.Radius) }.With(
            Make.Drawing(Dial.Frame),
            orrery._warp,
            Twister.Build(Dial.LensRadius).Out(out Twister twister),
            Make.Drawing(Dial.Glass)).With(rings).With(
            Vortex.Build().Out(out orrery._vortex),
            new SceneObject("Stardust") { Components = { orrery._stardust } });
        SceneObject board = new SceneObject("Board") { Size = new Vector2(1080, 1080), Components = { new FreeCorners { Size = new Vector2(230, 470) }, orrery } }.With(
            new SceneObject(WinShow.LightPlace),
            Part("stand").Bottom(-14),
            Part("globe", 0.6f).Bottom(-4, 446),
            new SceneObject("Mount").At(0, Middle).With(orrery._instrument),
            Astronomer.Build().Pin(0.5f, 0, -426, 4).Out(out orrery._astronomer),
            rewindButton = BuildRewindButton().Bottom(26, 424));
        Ring[] parts = [.. rings.Select(static ring => ring.Require<Ring>())];
        foreach (Ring ring in parts)
            ring.RewardShown = orrery.Cheer;
        return board.With(new TwistMachine(twister, parts, orrery));
    }

    /// <summary>The instrument with the steps of a board and risk, for a card that shows a choice.</summary>
    public static SceneObject BuildSample(TwistRiskModel risk, float size)
    {
        SceneObject[] rings = BuildRings();
        foreach ((SceneObject ring, RingModel model) in rings.Zip(risk.Rings))
            ring.Require<Ring>().Configure(model, keepProgress: false);
        return new SceneObject("Sample") { Scale = new Vector2(size / 2 / Dial.Radius) }
            .With(Make.Drawing(Dial.Frame), Make.Icon(PictureOf(ElementType.Green), 250), Make.Drawing(Dial.Glass)).With(rings);
    }

    public void Watch() => _astronomer.Feel(Astronomer.Watching);

    public void React(ElementType element)
    {
        _astronomer.Feel(element switch { ElementType.Black => Astronomer.Hiding, ElementType.Gray => Astronomer.Puzzled, _ => Astronomer.Pleased });
        if (element == ElementType.Black)
        {
            _vortex.Play(isInwards: true);
            Rest(_instrument);
            _instrument.ShakePosition(new Vector2(12), 0.55f);
        }
        else if (element != ElementType.Gray)
        {
            _stardust.Colors = [ColorOf(element), ColorOf(element), SKColors.White];
            _stardust.Play();
        }
    }

    public void Cheer() => _astronomer.Feel(Astronomer.Cheering);

    public void Rewind()
    {
        _vortex.Play(isInwards: false);
        Cheer();
    }

    public void Rest()
    {
        _astronomer.Feel(Astronomer.Idle);
        Rest(_instrument);
    }

    private static void Rest(SceneObject shaken)
    {
        Tween.Kill(shaken);
        shaken.Position = Vector2.Zero;
    }

    private static SceneObject[] BuildRings() => [.. TwistRules.Planets.Select(static (planet, i) => Ring.Build(planet, Dial.RingRadius(i)))];

    private static SceneObject BuildRewindButton()
    {
        SceneObject button = Make.Control(new Button(), Look.Gold, 184, 150, "Rewind").Out(out ButtonFace face);
        SceneObject loading = Make.Spinner(96).At(0, 18);
        loading.Active = false;
        face.KeepsColorDisabled = true;
        face.Face.With(
            Make.Icon("Rivar/rewind", 88).At(0, 20),
            Make.Text(LocalizationUtils.GetLocalizedString("TWIST.REWIND"), 34, Look.Brown, 800).At(0, -46),
            Make.Icon("video-badge", 60).Pin(1, 1, -14, -4),
            loading);
        return button.With(new BaseRewardedVideoBtn { AdPlace = AdPlaces.twist_rewind_rewarded, LoadingObj = loading }).With(new PopIn());
    }

    private sealed class PopIn : Component
    {
        protected override void OnActivated() => Tween.Value(0f, 1f, 0.25f, size => Object.Scale = new Vector2(size)).Ease(Ease.OutBack).For(this);
    }
}
