// The page dots and the two side buttons of a paged scroll view.
using Orvel.Ui.Widgets;

namespace Orvel.Ui.Scrolling;

/// <summary>
/// Mirrors the state of a ScrollPaging as a row of dots and two side buttons. Once created, it
/// redraws on the view's page event, so a click never changes the dots directly: it asks the view
/// to turn, and the view reports back. Side buttons and automatic turns share one check of whether
/// a turn is allowed, while dots go straight to their page.
/// </summary>
public sealed class ScrollPagingPreview(ScrollPaging scrollPaging, SceneObject itemParent) : Component
{
    /// <summary>Seconds without automatic page turns after the player has turned a page.</summary>
    private const float RestSeconds = 4;

    private readonly List<PreviewItem> _previewItems = [];
    /// <summary>
    /// Negative infinity lets the first automatic turn pass the rest check, even at game time 0.
    /// </summary>
    private double _lastChangeTime = double.NegativeInfinity;

    public bool IsPreviewClickable { get; init; }

    public Func<int, SceneObject> PreviewItem { get; init; } = static _ => Widgets.PreviewItem.Build();

    public Picture? Selected { get; init; } = Widgets.PreviewItem.Selected;
    public Picture? Deselected { get; init; } = Widgets.PreviewItem.Deselected;

    /// <summary>Lets the side buttons go from the last page to the first, and back.</summary>
    public bool CanChangePageOnExtremities { get; init; }

    public Button? LeftBtn { get; init; }
    public Button? RightBtn { get; init; }

    /// <summary>
    /// With 3 pages and no wrapping, page 0 allows only right and page 2 only left; a single page
    /// allows neither, even with wrapping.
    /// </summary>
    public bool CanGoLeft => scrollPaging.PageCount > 1 && (CanChangePageOnExtremities || scrollPaging.CurrentPageIndex > 0);
    public bool CanGoRight =>
        scrollPaging.PageCount > 1 && (CanChangePageOnExtremities || scrollPaging.CurrentPageIndex < scrollPaging.PageCount - 1);

    public void ChangePageButtonClick(int direction)
    {
        _lastChangeTime = Time.Game;
        ChangePage(direction);
    }

    public void ChangePage(int direction)
    {
        if (direction < 0 ? CanGoLeft : CanGoRight)
            scrollPaging.Next(direction);
    }

    /// <summary>Turns the page automatically, unless the player has just turned one.</summary>
    public void ChangePageAnim()
    {
        if (Time.Game - _lastChangeTime >= RestSeconds)
            ChangePage(1);
    }

    protected override void OnCreated()
    {
        scrollPaging.OnPageChanged += UpdatePreview;
        LeftBtn?.Clicked += () => ChangePageButtonClick(-1);
        RightBtn?.Clicked += () => ChangePageButtonClick(1);
        // Draws the current state at once, because page events raised before the subscription were
        // missed.
        UpdatePreview(scrollPaging.CurrentPageIndex, scrollPaging.PageCount);
    }

    protected override void OnDestroyed() => scrollPaging.OnPageChanged -= UpdatePreview;

    private void UpdatePreview(int currentPage, int totalPage)
    {
        // Dots are only ever added: going from 5 pages to 3 hides dots 3 and 4, which are reused
        // if the count grows again.
        while (_previewItems.Count < totalPage)
            AddDot(_previewItems.Count);
        for (int page = 0; page < _previewItems.Count; page++)
        {
            _previewItems[page].Object.Active = page < totalPage;
            _previewItems[page].SetSprite(page == currentPage ? Selected : Deselected);
        }
        LeftBtn?.Object.Active = CanGoLeft;
        RightBtn?.Object.Active = CanGoRight;
    }

    private void AddDot(int page)
    {
        PreviewItem dot = itemParent.Add(PreviewItem(page)).Require<PreviewItem>();
        // Each handler captures its own page number, which stays right because dots keep their
        // place in the list.
        if (IsPreviewClickable)
            dot.GetButtonComponent().Clicked += () => scrollPaging.ChangeCurrentPage(page);
        _previewItems.Add(dot);
    }
}
