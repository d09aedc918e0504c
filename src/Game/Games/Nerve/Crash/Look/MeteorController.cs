// Objects that pass by in space, such as planets, rocks and a space station.
using System.Collections;
using static Orvel.Games.Nerve.Crash.Crew;

namespace Orvel.Games.Nerve.Crash;

public sealed class MeteorController : OrvelBehaviour
{
    private const float SpawnInterval = 1.5f;
    private const float Speed = 260;
    private const float SpawnPadding = 140;
    private const float DriftX = 120;
    private const float StationSpawnChance = 0.2f;
    private const float StationSpeedMultiplier = 0.35f;

    // Keeps planets and rocks near the multiplier in wide windows, so that players notice them.
    private const float MaxSkyWidth = 2000;

    private readonly SceneObject[] _scenery =
    [
        .. new[] { "saturn", "mars", "neptune", "moon", "asteroid", "meteor", "satellite", "ufo" }
            .Select(static name => Part(name, 0.8f).With(new BackgroundItem())),
    ];

    private readonly SceneObject _station;
    private readonly Image _flag;
    private Routine? _spawning;

    private MeteorController() => _station = Part("station", 0.7f)
        .With(new BackgroundItem())
        .With(Make.Drawing(Flags.Of(Flags.Default), 0.85f, "Flag").Out(out _flag).At(41, 70));

    public static SceneObject Build()
    {
        var meteors = new MeteorController();
        SceneObject sky = new SceneObject("Meteors").With(meteors).With([.. meteors._scenery, meteors._station]).Stretch();
        meteors.ResetBackground();
        return sky;
    }

    public void OnFlightStart()
    {
        ResetBackground();
        _flag.Picture = Flags.Of(Account.CountryCode);
        if (IsActive)
            _spawning = StartRoutine(Spawn());
    }

    /// <summary>Sends no more objects across the sky; those already visible fly on.</summary>
    public void StopBackground() => _spawning?.Stop();

    public void ResetBackground()
    {
        StopBackground();
        foreach (SceneObject item in Object.Children)
        {
            Tween.Kill(item);
            item.Active = false;
        }
    }

    // Regularly sends an object across the sky. Only hidden ones are used, so that none appears twice at once.
    private IEnumerator Spawn()
    {
        while (true)
        {
            yield return Wait.Seconds(Rng.Range(0.8f, 1.4f) * SpawnInterval);
            bool isStation = Rng.Value < StationSpawnChance;
            SceneObject[] free = Array.FindAll(isStation ? [_station] : _scenery, static item => !item.Active);
            if (free.Length > 0)
                MoveItem(free[Rng.Range(0, free.Length)], Rng.Range(0.85f, 1.15f) * Speed * (isStation ? StationSpeedMultiplier : 1));
        }
    }

    private void MoveItem(SceneObject item, float speed)
    {
        float x = Rng.Range(0.25f, 0.5f) * Math.Min(Object.Width, MaxSkyWidth) * (Rng.Value < 0.5f ? -1 : 1);
        float top = Object.Height / 2 + SpawnPadding;
        float maxX = (Object.Width - item.Width) / 2;
        float endX = Math.Clamp(x + Rng.Range(-DriftX, DriftX), -maxX, maxX);
        item.Active = true;
        item.Position = new Vector2(Math.Clamp(x, -maxX, maxX), top);
        item.MoveTo(new Vector2(endX, -top), 2 * top / speed).Ease(Ease.Linear).Done(() => item.Active = false);
    }
}

/// <summary>A passing object, which fades out near the bottom so that it doesn't cover the earth.</summary>
public sealed class BackgroundItem : Component
{
    protected override void OnLateUpdate() => Object.Alpha = Math.Clamp((Object.Position.Y + 0.07f * Object.Parent!.Height) / 200, 0, 1);
}

/// <summary>Animates the scrolling of a background, such as the stars, horizontally or vertically.</summary>
public sealed class AxisShifter : OrvelBehaviour
{
    private Tween? _scroll;

    public bool IsHorizontal { get; init; }
    public bool ReverseDirection { get; init; }

    /// <summary>How far the background has scrolled; 1 is its whole width (X) or height (Y).</summary>
    public Vector2 Offset { get; private set; }

    public Vector2 GetVector2(float value) => (ReverseDirection ? -value : value) * (IsHorizontal ? Vector2.UnitX : Vector2.UnitY);

    /// <summary>Starts to scroll the background, unless it's already scrolling.</summary>
    public void Shift(float duration, Curve curve, float speed)
    {
        if (_scroll is not { IsPlaying: true })
            _scroll = Tween.Value(Offset, GetVector2(speed), duration, offset => Offset = offset).Ease(curve);
    }

    public AxisShifter StopAxis()
    {
        _scroll?.Kill();
        return this;
    }

    public AxisShifter ResetAxis()
    {
        Offset = default;
        return this;
    }

    // The flight waits behind popups, so the scrolling has to wait too, or it would end before the flight does.
    protected override void OnUpdate() => PauseWhileAway(_scroll);
}
