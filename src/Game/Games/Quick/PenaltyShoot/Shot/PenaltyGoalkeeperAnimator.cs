// Animates the goalkeeper: dives, saves, and the ice while the freeze booster is active.
namespace Orvel.Games.Quick.PenaltyShoot;

/// <param name="iceMask">Clips the ice around the frozen goalkeeper. As the mask shrinks, the ice melts from the top.</param>
public sealed class PenaltyGoalkeeperAnimator(Goalkeeper keeper, SceneObject iceMask) : OrvelBehaviour
{
    public const float ReactionDelay = 0.12f;
    private const float DeflectionDuration = 0.9f, DeflectionHeight = 0.5f * Units.World, DeflectionExitDistance = 2.2f * Units.World;

    // The dives, each with the ids of the targets in its reach.
    private static readonly (string Trigger, int[] Ids)[] s_zones =
    [
        (Goalkeeper.LeftCatch, [0, 2, 4, 7]),
        (Goalkeeper.RightCatch, [1, 3, 6, 9]),
        (Goalkeeper.MiddleCatch, [5]),
        (Goalkeeper.BelowCatch, [8]),
    ];

    private readonly Vector2 _iceSize = iceMask.Size;
    private bool _isFrozen, _isInShot;
    private Tween? _melting;

    public static string FindTriggerIdBy(ShootPoint point) => Array.Find(s_zones, zone => zone.Ids.Contains(point.Id)).Trigger;

    /// <summary>Targets that the given dive can't reach.</summary>
    public static IEnumerable<ShootPoint> FindDistantPointsBy(string trigger, IReadOnlyList<ShootPoint> shootPoints) =>
        s_zones.Where(zone => zone.Trigger != trigger).SelectMany(static zone => zone.Ids).Select(id => shootPoints[id]);

    public void ConfigureVisual(int riskIndex) => keeper.Dress(Math.Clamp(Configs.Character, 0, Goalkeeper.SkinCount - 1), riskIndex);

    /// <summary>Gets the goalkeeper ready for a shot, unless the freeze booster has frozen it.</summary>
    public void PrepareForShot()
    {
        _isInShot = true;
        if (!_isFrozen)
            keeper.Play(Goalkeeper.Ready);
    }

    public void React(bool isBeaten) => keeper.Mood = isBeaten ? KeeperMood.Sad : KeeperMood.Happy;

    public void Rest()
    {
        _isInShot = false;
        iceMask.Active = _isFrozen;
        keeper.Play(_isFrozen ? Goalkeeper.Freeze : Goalkeeper.Idle);
    }

    public async Task DiveAsync(ShootPoint aim, CancellationToken token)
    {
        await Frame.Delay(ReactionDelay, token);
        keeper.Aim = keeper.Object.ToLocal(aim.Object.WorldPosition);
        keeper.Play(FindTriggerIdBy(aim));
        await Frame.Delay(Goalkeeper.DiveSeconds, token);
    }

    public async Task DeflectBallAsync(SceneObject ball, CancellationToken token)
    {
        Vector2 start = ball.Position;
        float peak = start.Y + DeflectionHeight * Rng.Range(0.6f, 1);
        float spin = Rng.Value < 0.5f ? -540 : 540;
        await Tween.Value(0f, 1f, DeflectionDuration, time =>
        {
            float progress = 1 - MathF.Pow(1 - time, 3);
            float y = PenaltyBallPostImpact.ParabolicArc(start.Y, peak, start.Y + DeflectionExitDistance, progress);
            ball.Position = start with { Y = y };
            ball.Scale = new Vector2(Football.EndScale * Math.Clamp((1 - progress) / 0.4f, 0, 1));
            ball.Rotation = spin * time * (2 - time);
        }).Ease(Ease.Linear).For(ball).Wait(token);
    }

    /// <summary>Freezes the goalkeeper in ice that melts over the given duration, or frees it again.</summary>
    public void SetFrozen(bool isFrozen, float durationSeconds)
    {
        _isFrozen = isFrozen;
        _melting?.Kill();
        if (isFrozen)
        {
            iceMask.Size = _iceSize;
            _melting = iceMask.SizeTo(_iceSize with { Y = 0 }, durationSeconds).Ease(Ease.Linear);
        }
        // During a shot, the goalkeeper has to play the dive that was decided.
        if (!_isInShot)
            Rest();
    }

    protected override void OnUpdate() => PauseWhileAway(_melting);
}
