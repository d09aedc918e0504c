// Pins a copy of the player's row to the lower edge of a list while the real one is scrolled out below.
namespace Orvel.Ui.Widgets;

/// <param name="pinnedRow">The copy, a child of the viewport.</param>
public sealed class StickyUserRow(ScrollView view, SceneObject pinnedRow) : Component
{
    private SceneObject? _userRow;
    private bool _isPinned;

    /// <summary>A row that is seen only below this margin counts as out of sight.</summary>
    public float BottomOffset { get; init; }

    public bool UseFade { get; init; } = true;
    public float FadeDuration { get; init; } = 0.12f;

    public void SetUserRow(SceneObject? row)
    {
        _userRow = row;
        UpdatePin();
    }

    /// <summary>Scrolls until the player's row stands so far above the lower edge, as far as the list allows.</summary>
    public void ScrollToUserBottom(float extraOffset = 0)
    {
        if (_userRow is not { IsAlive: true } row)
            return;
        SceneObject content = view.Content;
        content.Get<Engine.Interface.Layout>()?.Rebuild();
        float depth = content.Rect.Top - content.ToLocal(row.WorldRect.Min).Y, seen = view.Viewport.Height;
        view.StopMovement();
        content.Position = content.Position with { Y = Math.Clamp(depth + extraOffset - seen, 0, Math.Max(0, content.Height - seen)) };
        UpdatePin();
    }

    protected override void OnCreated() => (pinnedRow.Active, pinnedRow.Alpha) = (false, 0);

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
