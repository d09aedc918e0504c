// Pins the player's row to the bottom edge while the list hides it.
namespace Orvel.Ui.Widgets;

/// <param name="pinnedRow">The copy of the player's row, a child of the list's viewport.</param>
public sealed class StickyUserRow(ScrollView view, SceneObject pinnedRow) : Component
{
    private SceneObject? _userRow;
    private bool _isPinned;

    /// <summary>Pins the player's row once its top is less than this height above the list's bottom.</summary>
    public float BottomOffset { get; init; }

    public bool UseFade { get; init; } = true;
    public float FadeDuration { get; init; } = 0.12f;

    public void SetUserRow(SceneObject? row)
    {
        _userRow = row;
        UpdatePin();
    }

    /// <summary>Scrolls the player's row to the bottom edge, with `extraOffset` of space below it.</summary>
    public void ScrollToUserBottom(float extraOffset = 0)
    {
        if (_userRow is not { IsAlive: true } row)
            return;
        SceneObject content = view.Content;
        content.Get<Engine.Interface.Layout>()?.Rebuild();
        float depth = content.Rect.Top - content.ToLocal(row.WorldRect.Min).Y;
        float viewHeight = view.Viewport.Height;
        view.StopMovement();
        float scrolled = Math.Clamp(depth + extraOffset - viewHeight, 0, Math.Max(0, content.Height - viewHeight));
        content.Position = content.Position with { Y = scrolled };
        UpdatePin();
    }

    protected override void OnCreated()
    {
        pinnedRow.Active = false;
        pinnedRow.Alpha = 0;
    }

    protected override void OnActivated()
    {
        view.ValueChanged += OnScrolled;
        view.Content.Get<Engine.Interface.Layout>()?.Rebuild();
        UpdatePin();
    }

    protected override void OnDeactivated() => view.ValueChanged -= OnScrolled;

    private void OnScrolled(Vector2 position) => UpdatePin();

    private void UpdatePin()
    {
        bool isPinned = _userRow is { IsAlive: true } row && view.Viewport.ToLocal(row.WorldRect.Max).Y < view.Viewport.Rect.Y + BottomOffset;
        if (isPinned == _isPinned)
            return;
        _isPinned = isPinned;
        Tween.Kill(pinnedRow);
        pinnedRow.Active = true;
        Tween fade = pinnedRow.FadeTo(isPinned ? 1 : 0, FadeDuration).Ease(Ease.Linear).Real().Done(() => pinnedRow.Active = isPinned);
        if (!UseFade)
            fade.Complete();
    }
}
