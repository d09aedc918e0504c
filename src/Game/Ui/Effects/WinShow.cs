// The one way to show a win: its amount, its sound, its gems on their way to the balance. It pays nothing.
using Orvel.App.Models;

namespace Orvel.Ui.Effects;

/// <summary>Every game's screen has one. While no such screen is seen, nothing is shown.</summary>
public sealed class WinShow : Component
{
    /// <summary>
    /// The light of a big win breaks out behind the board. A board that would hide it has an empty object of this name
    /// where the light belongs: over its ground, under what is to stay bright.
    /// </summary>
    public const string LightPlace = "BigWinPlace";

    private const float GemInterval = 0.06f, LoneZoom = 1.9f;

    // From the small win to the big one.
    private static readonly double[] s_secondsBetweenBanners = [0.25, 1, BigWinLight.SecondsBetweenLights];

    private readonly VFXSpawner _gems = new(GemVFX.Build), _gemsOverPopups = new(GemVFX.Build), _amounts = new(SlotVFX.Build), _words = new(BubbleVFX.Build);
    private readonly SceneObject _balance;
    private readonly Action _onArrived;
    private readonly BigWinLight _light;
    private readonly double[] _nextBanners = new double[s_secondsBetweenBanners.Length];

    private WinShow(SceneObject balance, BigWinLight light) => (_balance, _light, _onArrived) = (balance, light, new Arrival(balance, Sounds.GemLand).Play);

    private static WinShow? Current { get => Runtime.Get<Shown>().Show; set => Runtime.Get<Shown>().Show = value; }

    /// <summary>The layers of the effects, to stand last on their screen.</summary>
    /// <param name="balance">What gems fly to.</param>
    /// <param name="lightPlace">Gets the light of big wins.</param>
    public static SceneObject Build(SceneObject balance, SceneObject lightPlace)
    {
        var show = new WinShow(balance, lightPlace.Add(BigWinLight.Build()).Require<BigWinLight>());
        return new SceneObject("WinShow").With(show).With(
            new SceneObject("FlyingGems").With(show._gems),
            new SceneObject("WinTexts").With(show._amounts),
            new SceneObject("Praise").With(show._words),
            new SceneObject("GemsOverPopups") { Lift = new Lift(Layer.Popover, 100, Clickable: false) }.With(show._gemsOverPopups));
    }

    /// <summary>How much there is to see of a win, for a game whose configuration doesn't say.</summary>
    public static EffectType EffectFor(float multiplier) => multiplier switch
    {
        >= 10 => EffectType.SlotBigWin,
        >= 3 => EffectType.SlotMediumWin,
        > 1 => EffectType.SlotSmallWin,
        _ => EffectType.Default,
    };

    /// <summary>The amount rises from a place of the scene; the larger the kind, the more there is to see and to hear.</summary>
    /// <param name="gems">So many fly to the balance, instead of as many as the kind has.</param>
    /// <param name="isOneOfMany">Wins come thick and fast, so each is shown smaller, and they take turns with the banners.</param>
    public static void Play(EffectType type, long amount, Vector2 place, Color? color = null, int? gems = null, bool isOneOfMany = false)
    {
        if (Current is not { } show)
            return;
        if (isOneOfMany)
            type = show.TakeTurn(type);
        show._amounts.Spawn<SlotVFX>().Setup(type, $"+{StringUtils.ToDotNumber(amount)}", color ?? Look.Bright, place, zoom: isOneOfMany ? 1 : LoneZoom).Play();
        VFXSpawner.PlaySoundForEffect(type);
        FlyGems(place + new Vector2(0, 70), gems ?? type switch { EffectType.SlotSmallWin => 2, EffectType.SlotMediumWin => 6, EffectType.SlotBigWin => 14, _ => 0 });
        if (type == EffectType.SlotBigWin)
            show._light.Play(place + new Vector2(0, 40));
    }

    /// <summary>Gems fly from a place of the game to the balance.</summary>
    public static void FlyGems(Vector2 from, int count) => FlyGemsAsync(from, count).Forget("flying gems");

    /// <summary>Gems fly from an object to the balance; from one of a popup they fly over the popups.</summary>
    public static void FlyGems(SceneObject from, int count = 10)
    {
        bool isInPopup = from.FindAbove<BaseMenu>() is { IsRoot: false };
        Current?.FlyAsync(isInPopup, from.WorldRect.Center, count, GemInterval / 2, GemAttractMode.Arc).Forget("flying gems");
    }

    /// <summary>Ends when the last gem has set off.</summary>
    public static Task FlyGemsAsync(Vector2 from, int count, float interval = GemInterval, GemAttractMode mode = GemAttractMode.Arc) =>
        Current?.FlyAsync(isOverPopups: false, from, count, interval, mode) ?? Task.CompletedTask;

    /// <summary>A <see cref="GemVFX"/>, <see cref="SlotVFX"/> or <see cref="BubbleVFX"/> of the screen, for what else flies or pops up: set it up and play it.</summary>
    public static T? Spawn<T>() where T : VFX =>
        (typeof(T) == typeof(GemVFX) ? Current?._gems : typeof(T) == typeof(SlotVFX) ? Current?._amounts : Current?._words)?.Spawn<T>();

    protected override void OnActivated() => Current = this;

    protected override void OnDeactivated()
    {
        if (Current == this)
            Current = null;
    }

    // Banners on top of each other can't be read: while one of its kind stands, a win is shown as the next smaller kind.
    private EffectType TakeTurn(EffectType type)
    {
        if (type is < EffectType.SlotSmallWin or > EffectType.SlotBigWin)
            return type;
        int kind = type - EffectType.SlotSmallWin;
        if (Time.Real < _nextBanners[kind])
            return TakeTurn(type - 1);
        _nextBanners[kind] = Time.Real + s_secondsBetweenBanners[kind];
        return type;
    }

    private Task FlyAsync(bool isOverPopups, Vector2 from, int count, float interval, GemAttractMode mode) => count <= 0
        ? Task.CompletedTask
        : (isOverPopups ? _gemsOverPopups : _gems).PlayAttractBurstAsync(Picture.Named("gem"), _balance, from, count, interval, mode, _onArrived, spread: Math.Min(130, 13 * (count - 1)));

    private sealed class Shown
    {
        public WinShow? Show { get; set; }
    }
}
