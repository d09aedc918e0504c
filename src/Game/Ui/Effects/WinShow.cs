// Animates a win with its amount, a sound and flying gems, but pays nothing.
using Orvel.App.Models;

namespace Orvel.Ui.Effects;

/// <summary>Shows wins on the current game screen, if one is open.</summary>
public sealed class WinShow : Component
{
    /// <summary>Name of the layer for a big win's light. Add it to a board that would hide the light, which is behind the board by default.</summary>
    public const string LightPlace = "BigWinPlace";

    private const float GemInterval = 0.06f, SingleWinZoom = 1.9f;

    // Minimum seconds between two banners for small, medium and big wins.
    private static readonly double[] s_secondsBetweenBanners = [0.25, 1, BigWinLight.SecondsBetweenLights];

    private readonly VFXSpawner _gems = new(GemVFX.Build);
    private readonly VFXSpawner _gemsOverPopups = new(GemVFX.Build);
    private readonly VFXSpawner _amounts = new(SlotVFX.Build);
    private readonly VFXSpawner _words = new(BubbleVFX.Build);
    private readonly SceneObject _balance;
    private readonly Action _onArrived;
    private readonly BigWinLight _light;
    private readonly double[] _nextBanners = new double[s_secondsBetweenBanners.Length];

    private WinShow(SceneObject balance, BigWinLight light)
    {
        _balance = balance;
        _light = light;
        _onArrived = new Arrival(balance, Sounds.GemLand).Play;
    }

    private static WinShow? Current { get => Runtime.Get<Shown>().Show; set => Runtime.Get<Shown>().Show = value; }

    /// <summary>Builds the layers of the effects. Add them to the screen last, so that they're drawn on top.</summary>
    public static SceneObject Build(SceneObject balance, SceneObject lightPlace)
    {
        var show = new WinShow(balance, lightPlace.Add(BigWinLight.Build()).Require<BigWinLight>());
        return new SceneObject("WinShow").With(show).With(
            new SceneObject("FlyingGems").With(show._gems),
            new SceneObject("WinTexts").With(show._amounts),
            new SceneObject("Praise").With(show._words),
            new SceneObject("GemsOverPopups") { Lift = new Lift(Layer.Popover, 100, Clickable: false) }.With(show._gemsOverPopups));
    }

    /// <summary>The effect for a win with this multiplier, for games whose configuration doesn't name an effect.</summary>
    public static EffectType EffectFor(float multiplier) => multiplier switch
    {
        >= 10 => EffectType.SlotBigWin,
        >= 3 => EffectType.SlotMediumWin,
        > 1 => EffectType.SlotSmallWin,
        _ => EffectType.Default,
    };

    /// <summary>Shows a won amount rising from a point of the scene.</summary>
    /// <param name="isOneOfMany">Smaller, for wins in quick succession.</param>
    public static void Play(EffectType type, long amount, Vector2 place, Color? color = null, int? gems = null, bool isOneOfMany = false)
    {
        if (Current is not { } show)
            return;
        if (isOneOfMany)
            type = show.ReserveBanner(type);
        float zoom = isOneOfMany ? 1 : SingleWinZoom;
        show._amounts.Spawn<SlotVFX>().Setup(type, $"+{StringUtils.ToDotNumber(amount)}", color ?? Look.Bright, place, zoom: zoom).Play();
        VFXSpawner.PlaySoundForEffect(type);
        FlyGems(place + new Vector2(0, 70), gems ?? DefaultGems(type));
        if (type == EffectType.SlotBigWin)
            show._light.Play(place + new Vector2(0, 40));
    }

    /// <summary>Makes gems fly from a point of the scene to the balance.</summary>
    public static void FlyGems(Vector2 from, int count) => FlyGemsAsync(from, count).Forget("flying gems");

    /// <summary>Makes gems fly from an object to the balance, even if the object is in a popup.</summary>
    public static void FlyGems(SceneObject from, int count = 10)
    {
        bool isInPopup = from.FindAbove<BaseMenu>() is { IsRoot: false };
        Current?.FlyAsync(isInPopup, from.WorldRect.Center, count, GemInterval / 2, GemAttractMode.Arc).Forget("flying gems");
    }

    /// <summary>Completes when the last gem has started to fly, not when it arrives.</summary>
    public static Task FlyGemsAsync(Vector2 from, int count, float interval = GemInterval, GemAttractMode mode = GemAttractMode.Arc) =>
        Current?.FlyAsync(isOverPopups: false, from, count, interval, mode) ?? Task.CompletedTask;

    /// <summary>Returns an effect to set up and play, or null while no game's screen is shown.</summary>
    public static T? Spawn<T>() where T : VFX
    {
        if (Current is not { } show)
            return null;
        if (typeof(T) == typeof(GemVFX))
            return show._gems.Spawn<T>();
        return typeof(T) == typeof(SlotVFX) ? show._amounts.Spawn<T>() : show._words.Spawn<T>();
    }

    protected override void OnActivated() => Current = this;

    protected override void OnDeactivated()
    {
        if (Current == this)
            Current = null;
    }

    private static int DefaultGems(EffectType type) => type switch
    {
        EffectType.SlotSmallWin => 2,
        EffectType.SlotMediumWin => 6,
        EffectType.SlotBigWin => 14,
        _ => 0,
    };

    // Chooses a smaller effect for a win that comes too soon after another, so that their banners don't overlap.
    private EffectType ReserveBanner(EffectType type)
    {
        if (type is < EffectType.SlotSmallWin or > EffectType.SlotBigWin)
            return type;
        int kind = type - EffectType.SlotSmallWin;
        if (Time.Real < _nextBanners[kind])
            return ReserveBanner(type - 1);
        _nextBanners[kind] = Time.Real + s_secondsBetweenBanners[kind];
        return type;
    }

    private Task FlyAsync(bool isOverPopups, Vector2 from, int count, float interval, GemAttractMode mode)
    {
        if (count <= 0)
            return Task.CompletedTask;
        VFXSpawner spawner = isOverPopups ? _gemsOverPopups : _gems;
        float spread = Math.Min(130, 13 * (count - 1));
        return spawner.PlayAttractBurstAsync(Picture.Named("gem"), _balance, from, count, interval, mode, _onArrived, spread);
    }

    private sealed class Shown
    {
        public WinShow? Show { get; set; }
    }
}
