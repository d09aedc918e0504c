// Result popup of Keno, which also shows the hits after a win.
using System.Diagnostics.CodeAnalysis;
using Orvel.Play.Popups;
using Orvel.Ui.Pooling;

namespace Orvel.Games.Table.Keno;

/// <summary>
/// Copies the plain arguments and adds the hits. The numbers arrive as a finished list, so the
/// popup doesn't need the machine.
/// </summary>
public sealed class KenoResultMenuArgs(ResultMenuArgs plain, IReadOnlyList<int> selectedHitNumbers, int totalSelectionCount)
    : ResultMenuArgs(plain.RewardArgs, plain.Multiplier, plain.OnRejected, plain.IsWin, plain.OnMenuShowCompleted, finishTemplate: null)
{
    public IReadOnlyList<int> SelectedHitNumbers => selectedHitNumbers;
    public int TotalSelectionCount => totalSelectionCount;
}

public sealed class KenoResultMenu : ResultMenu
{
    private const float Width = 780, BadgeSize = 116;
    /// <summary>
    /// Limits both the pool and the row of badges. Further hits still count in the text but get no
    /// badge.
    /// </summary>
    private const int MaxBadges = 20;

    private readonly Label _hitText;
    private readonly SceneObject _numbersContainer;
    private readonly ObjectPool<KenoBall> _pool;

    [SetsRequiredMembers]
    private KenoResultMenu(SceneObject hitText, SceneObject numbersContainer)
        : base(new SceneObject("Hits") { Size = new Vector2(Width, 180) }.With(hitText.Pin(0.5f, 1, 0, -24), numbersContainer.Bottom(0)))
    {
        _hitText = hitText.Require<Label>();
        _numbersContainer = numbersContainer;
        _pool = new ObjectPool<KenoBall>(static () => KenoBall.Build(BadgeSize), numbersContainer, 1, MaxBadges);
    }

    /// <summary>
    /// The text and container are made before the constructor runs, because its call to the base
    /// class already needs both.
    /// </summary>
    public static new SceneObject Build()
    {
        SceneObject hitText = Make.Text("", 48, SKColors.White, weight: 800).Named("HitText");
        var numbers = new SceneObject("Numbers") { Size = new Vector2(Width, BadgeSize) };
        return new KenoResultMenu(hitText, numbers).BuildFrame();
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        // After a loss, the popup stays as the base class left it. A win means a reward above
        // zero, so it can also come with no hits and show "0 / 5".
        if (CurrentArgs is not KenoResultMenuArgs { IsWin: true } args)
            return;
        Note.Text = KenoArt.FormatMultiplier(args.Multiplier);
        _hitText.Text = $"{args.SelectedHitNumbers.Count} / {args.TotalSelectionCount} {KenoHitCount.WordFor(args.SelectedHitNumbers.Count)}";
        CreateHitNumbers(args.SelectedHitNumbers);
    }

    private void CreateHitNumbers(IReadOnlyList<int> numbers)
    {
        const float step = BadgeSize + 12;
        int count = Math.Min(numbers.Count, MaxBadges);
        _pool.ResetPool();
        // Shrinks the row only when it is wider than the popup. Each badge takes 128, so six fit
        // at full size, while ten need 1280 and are scaled to about 0.61. No hits count as one,
        // which keeps the scale at 1.
        _numbersContainer.Scale = new Vector2(Math.Min(1, Width / (step * Math.Max(1, count))));
        for (int i = 0; i < count; i++)
        {
            KenoBall badge = _pool.GetObject()!;
            badge.Show(numbers[i]);
            // Badges are reused, and a tween left from an earlier result would disturb the new
            // position or scale.
            Tween.Kill(badge.Object);
            // Centres the row on 0: three badges stand at -128, 0 and 128, and four at -192, -64,
            // 64 and 192.
            badge.Object.At(step * (i - (count - 1) / 2f), 0).Scale = Vector2.Zero;
            badge.Object.ScaleTo(1, 0.25f).Ease(Ease.OutBack, 3).Delay(0.2 + 0.07 * i);
        }
    }
}
