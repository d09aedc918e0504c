// The list of cities, in the order in which they unlock.
using Orvel.App.Cities;
using Orvel.App.Models;
using Orvel.Services.Analytics;
using Orvel.Ui;
using Orvel.Ui.Widgets;

namespace Orvel.Meta.Cities;

/// <summary>
/// Each time the menu is shown, the cards are filled from the city service. Without pending
/// unlocks, the list jumps to the selected city; otherwise the new cities first appear locked, and
/// their locks break once the menu's opening animation has ended.
/// </summary>
public sealed class ExploreWorldMenu : BaseMenu
{
    private const float ScrollDuration = 0.4f, DelayBetweenUnlocks = 0.2f;

    private static readonly Picture s_cloud = Landscape.Cloud(new Color(0xFF9F8AF0));

    private readonly List<CityCardView> _cards = [];
    private readonly SceneObject _list, _cardContainer;
    private readonly ScrollView _scrollRect;
    /// <summary>
    /// Belongs to the latest run of the unlock animation; CancelAnimations cancels, disposes and
    /// clears it.
    /// </summary>
    private CancellationTokenSource? _cts;

    private ExploreWorldMenu()
    {
        IsRoot = true;
        _list = Make.List(0, 0, out _cardContainer, spacing: 40, padding: 30).Out(out _scrollRect);
    }

    public override MenuType MenuType => MenuType.ExploreWorld;

    /// <summary>Makes this menu available; called by games in which the player unlocks cities, such as blackjack.</summary>
    public static void Register() => MenuTemplates.Add(MenuType.ExploreWorld, Build);

    public static Task PreloadAssetsAsync(Func<bool> isQuiet, CancellationToken token) => Picture.Preload(CityPictures.CanWait, isQuiet, token);

    public void OnCloseButtonClicked() => ReturnPreviousMenu();

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        BuildCards();
        // Needed because closing the menu during the unlock animation leaves the list switched
        // off.
        SetInteractable(true);
        // Comes after BuildCards, which lays out the list. With pending unlocks, the animation
        // does the scrolling instead.
        if (!CityService.HasPendingUnlock)
            _scrollRect.VerticalPosition = GetNormalizedPosition(CityService.SelectedIndex);
    }

    protected override void OnAfterInAnimation(object? param)
    {
        base.OnAfterInAnimation(param);
        if (CityService.HasPendingUnlock)
            PlayPendingUnlocksAsync().Forget("opening the cities");
    }

    protected override void OnBeforeHide()
    {
        base.OnBeforeHide();
        // Stops the run before it reaches MarkUnlocksShown, so the unlocks stay pending.
        CancelAnimations();
    }

    private static SceneObject Build()
    {
        var menu = new ExploreWorldMenu();
        menu._list.Require<FadedVerticalScrollView>().SetShade(Look.Night);
        // The list is wider than any window, so that players can also drag beside the cards.
        return MenuFrame.Screen(menu, Make.Backdrop().With([.. CityService.Cities.Take(6).Select(Landmark)]),
            menu._list.Stretch(-2000, 190, -2000, AdBannerSafeAreaAdjuster.BannerSize),
            Make.Ribbon(Text("EXPLORE_WORLD.TITLE"), 800, Look.Gold).Top(28),
            Make.IconButton("close", Look.Violet, menu.OnCloseButtonClicked, 96, 96).Pin(1, 1, -72, -84).Named("Close"));
    }

    // A city's landmark on a cloud, visible beside the list in a wide window.
    private static SceneObject Landmark(CityModel city, int index)
    {
        var picture = new Image();
        new SwapImage(picture, SwapImageAssetType.Landmark).Load(city.RemoteAssetKey);
        // Even indices go left and odd ones right, in three rows from the top, with the middle row
        // further out. Index 3, for example, is on the right in row 1, at (1380, 30).
        int side = index % 2 == 0 ? -1 : 1, row = index / 2;
        return new SceneObject("Landmark").At(side * (row == 1 ? 1380 : 920), 470 - 440 * row).With(
            Make.Drawing(s_cloud, 1.5f).At(0, -220), new SceneObject("Picture") { Size = new Vector2(440), Components = { picture } });
    }

    /// <summary>
    /// Scroll position of a city: 1 is the top and 0 the bottom. With five cities, index 1 gives 1
    /// - 1/4 = 0.75. Fewer than two cities give 1, which avoids dividing by zero.
    /// </summary>
    private static float GetNormalizedPosition(int index) => CityService.Cities.Count < 2 ? 1 : 1 - Math.Clamp(index / (CityService.Cities.Count - 1f), 0, 1);

    /// <summary>
    /// The list reacts to the player while BlocksInput is true.
    /// </summary>
    private void SetInteractable(bool isOn) => _list.BlocksInput = isOn;

    private void BuildCards()
    {
        ICityService cities = CityService;
        // Cards are only added, never removed; the loop below hides those beyond the number of
        // cities.
        while (_cards.Count < cities.Cities.Count)
            _cards.Add(_cardContainer.Add(CityCardView.Build()).Require<CityCardView>());
        foreach ((int index, CityCardView card) in _cards.Index())
        {
            card.Object.Active = index < cities.Cities.Count;
            // Pending cities are already unlocked in the service, but are shown locked so that the
            // animation has a lock to break. If the first pending index is 2 and UnlockedIndex is
            // 4, this covers 2, 3 and 4.
            bool isPending = cities.HasPendingUnlock && index >= cities.FirstPendingUnlockIndex && index <= cities.UnlockedIndex;
            if (cities.Get(index) is { } city)
            {
                bool isUnlocked = !isPending && cities.GetState(index) == CityState.Unlocked;
                card.Setup(city, index, isUnlocked, cities.GetRevealProgress(index), () => OnCityPlayClicked(index));
            }
        }
        _cardContainer.Require<LinearLayout>().Rebuild();
    }

    // Breaks the locks of newly unlocked cities one by one.
    private async Task PlayPendingUnlocksAsync()
    {
        // Ends an earlier run first, so that two runs never move the list at once.
        CancelAnimations();
        CancellationToken token = (_cts = new CancellationTokenSource()).Token;
        SetInteractable(false);
        for (int index = CityService.FirstPendingUnlockIndex, last = CityService.UnlockedIndex; index <= last && index < _cards.Count; index++)
        {
            float target = GetNormalizedPosition(index);
            // Bound to the scroll view, which is how CancelAnimations finds this tween.
            await Tween.Value(_scrollRect.VerticalPosition, target, ScrollDuration, position => _scrollRect.VerticalPosition = position)
                .Ease(Ease.OutCubic)
                .For(_scrollRect)
                .Wait(token);
            await _cards[index].PlayUnlockAsync(token);
            await Frame.Delay(DelayBetweenUnlocks, token);
        }
        // Only now: if the player closes the menu earlier, the animation plays again.
        CityService.MarkUnlocksShown();
        SetInteractable(true);
    }

    /// <summary>
    /// Does nothing harmful if no animation has run. A card's own sequence is bound to the card, so
    /// the card's next Setup clears what remains of it.
    /// </summary>
    private void CancelAnimations()
    {
        _cts?.Cancel();
        _cts?.Dispose();
        _cts = null;
        Tween.Kill(_scrollRect);
    }

    private void OnCityPlayClicked(int index)
    {
        // Read before SelectCity, which may change the selected city.
        string? previous = CityService.SelectedCity?.RemoteAssetKey;
        // If the city can't be selected, the menu stays open.
        if (!CityService.SelectCity(index))
            return;
        string selected = CityService.SelectedCity!.RemoteAssetKey;
        // Choosing the current city again reports nothing, but still closes the menu.
        if (selected != previous)
            AnalyticFactory.Instance.CitySelected(selected, Account.Level);
        ReturnPreviousMenu();
    }

    [GalleryPage("cities")]
    private static void Page()
    {
        Register();
        // The level is set before the menu opens, because the cards take their state when it is
        // shown.
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.Level, 12).Raise();
        MenuManager.Navigate(MenuType.ExploreWorld);
    }
}
