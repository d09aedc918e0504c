// Effects while the winning numbers appear: the flying balls, the host's moods, and the texts on the monitor.
namespace Orvel.Games.Table.Keno;

/// <summary>
/// Stages one round of Keno on the drum, the host, the flying ball and the monitor. A round runs
/// through OpenAsync, then ThrowAsync for each drawn ball with CheerHit for hits, and finally
/// Close. OpenAsync must come first, because it stores the draw count that ThrowAsync displays.
/// Texts reach the monitor through Announce, and Rest returns the stage to idle at any point.
/// </summary>
public sealed class KenoEffects : Component
{
    public const float BallSize = 190;

    private const float MixSeconds = 0.55f, BigWinMultiplier = 10;

    private int _drawCount;

    public required KenoDrum Drum { get; init; }
    public required KenoHost Host { get; init; }
    public required KenoBall Ball { get; init; }
    public required Label Caption { get; init; }
    public required Label Value { get; init; }
    public required SceneObject OnAir { get; init; }
    public required Burst Stars { get; init; }
    public required Burst Confetti { get; init; }

    /// <summary>Stops all effects, even in the middle of a round.</summary>
    public void Rest()
    {
        // ThrowAsync ties its tween to Ball, so this stops the flight before the ball is hidden.
        Tween.Kill(Ball);
        Drum.IsBlowing = Ball.Object.Active = OnAir.Active = false;
        Host.SetMood(KenoHost.Idle);
    }

    public void ShowPicks(int count, int max) => Announce(Text("KENO.PICKED"), $"{count} / {max}", SKColors.White);

    public void Nod() => Host.SetMood(KenoHost.Nodding);

    public Task OpenAsync(int drawCount, CancellationToken token)
    {
        _drawCount = drawCount;
        Drum.IsBlowing = OnAir.Active = true;
        Host.SetMood(KenoHost.Presenting);
        // Shows zero balls drawn, such as "0 / 20", until the first throw.
        ShowBall(0);
        Sounds.Play(KenoSounds.Jingle);
        return Frame.Delay(MixSeconds, token);
    }

    /// <summary>A ball leaves the drum, shows its number, and flies into its cell.</summary>
    /// <param name="place">Position of the ball in the draw, starting at 1.</param>
    public async Task ThrowAsync(KenoNumberCell cell, int place, float seconds, CancellationToken token)
    {
        ShowBall(place);
        Ball.Show(cell.Number);
        Ball.Object.Active = true;
        Sounds.Play(KenoSounds.Throw);
        // Puts the ball at its starting point right away, since it is already active and would
        // otherwise appear where the last flight ended.
        Fly(cell, 0);
        await Tween.Value(0f, 1f, seconds, time => Fly(cell, time)).Ease(Ease.Linear).For(Ball).Wait(token);
        Ball.Object.Active = false;
    }

    public void CheerHit(KenoNumberCell cell, int hits)
    {
        Stars.Play(Stars.Object.ToLocal(cell.Object.WorldPosition));
        Host.SetMood(KenoHost.Thrilled);
        // The sound climbs one step per hit and stays at step 7 from the eighth hit on.
        Sounds.Play(KenoSounds.Climb, Sounds.Step(Math.Min(hits - 1, 7)));
    }

    public void Close(int hits, float multiplier)
    {
        // The sign at OnAir stays lit until Rest. A multiplier of 0.5 or 1 gets a nod without sigh
        // or applause, because just values above 1 count as a win.
        Drum.IsBlowing = false;
        (Color color, string mood) = multiplier switch
        {
            > 1 => (Look.Bright, KenoHost.Cheering),
            > 0 => (SKColors.White, KenoHost.Nodding),
            _ => (KenoArt.Quiet, KenoHost.Sorry),
        };
        Announce($"{hits} {KenoHitCount.WordFor(hits)}".ToUpperInvariant(), KenoArt.FormatMultiplier(multiplier), color);
        Host.SetMood(mood);
        if (multiplier == 0)
            Sounds.Play(KenoSounds.Sigh);
        if (multiplier <= 1)
            return;
        Sounds.Play(KenoSounds.Applause);
        Confetti.Play();
        Value.Object.PunchScale(multiplier >= BigWinMultiplier ? 0.6f : 0.3f, 0.6f, 4);
    }

    private void ShowBall(int place) => Announce(Text("KENO.BALL"), $"{place} / {_drawCount}", SKColors.White);

    private void Announce(string caption, string value, Color color)
    {
        // Finishes a running punch from Close first, so that the new text doesn't start at a
        // half-changed scale.
        Tween.Kill(Value.Object, complete: true);
        Caption.Text = caption;
        Value.Text = value;
        Value.Color = color;
    }

    private void Fly(KenoNumberCell cell, float time)
    {
        // The ball rises until time 0.35, quickly at first: at 0.175 it has done 0.875 of the way.
        // It then rests until 0.55, while its number can be read, and dives with growing speed
        // until 1.
        float rise = 1 - MathF.Pow(1 - Math.Min(1, time / 0.35f), 3);
        float dive = MathF.Pow(Math.Max(0, time - 0.55f) / 0.45f, 2);
        Vector2 shown = Drum.Object.ToWorld(new Vector2(0, -176 + 176 * rise));
        Ball.Object.WorldPosition = Vector2.Lerp(shown, cell.Object.WorldPosition, dive);
        // Grows from a quarter to full size, then shrinks to fit the cell: a cell ball of 95 ends
        // at scale 0.5.
        Ball.Object.Scale = new Vector2(float.Lerp(0.25f + 0.75f * rise, cell.BallSize / BallSize, dive));
        Ball.Object.Rotation = 120 * (1 - rise);
    }
}
