// The list of games: a row of posters, and the games' emblems below.
using Orvel.Engine.Sound;
using Orvel.Services.Notifications;
using Orvel.Ui;
using Orvel.Ui.Scrolling;
using Orvel.Ui.Shell;
using Orvel.Ui.Widgets;

namespace Orvel.Meta.MoreApps;

/// <summary>Registered as a popup, because opening a full screen would end a running round.</summary>
public sealed class MoreAppsMenu : BaseMenu
{
    private const float HeadHeight = 262, Margin = 24, Peek = 100;
    private const float LargestScale = 1.42f;
    private const float LeaveSeconds = 0.12f, PreloadDelay = 30;

    private readonly IOtherGames _others;
    private readonly List<GameDefinition> _games;
    private readonly List<MoreAppsItem> _items;
    private readonly ScrollPaging _scrollPaging;
    private readonly SceneObject _stage = new("Stage") { Size = new Vector2(MoreAppsItem.Pitch, MoreAppsItem.Height) };
    private readonly EmblemTray _tray;
    private bool _hasArrived, _isLeaving;

    private MoreAppsMenu(IOtherGames others)
    {
        _others = others;
        _games = Choose(others.Games);
        _items = [.. _games.Select(BuildItem)];
        var row = new SceneObject("Row")
        {
            Size = new Vector2(_items.Count * MoreAppsItem.Pitch, MoreAppsItem.Height),
            Children = { _items.Select(static item => item.Object) },
        };
        _scrollPaging = new ScrollPaging { Content = _stage.Add(row), Viewport = _stage, MoveDuration = 0.35f };
        _scrollPaging.OnPageChanged += OnPageChanged;
        _tray = new EmblemTray(_games);
    }

    public override MenuType MenuType => MenuType.MoreApps;

    public static void Register(IOtherGames others)
    {
        MenuTemplates.Add(MenuType.MoreApps, () => Build(others));
        PreloadAssetsAsync(others).Forget("the emblems of the other games");
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        _hasArrived = false;
        Arrange();
        _scrollPaging.Setup([.. _items.Select(static item => item.Object)]);
        // Start at a random page with neighbours on both sides. Behind a full screen the list is inactive, and can't turn pages.
        if (_scrollPaging.IsActive)
            _scrollPaging.ChangeCurrentPage(_items.Count > 4 ? Rng.Range(2, _items.Count - 2) : (_items.Count - 1) / 2, true);
    }

    // Lets the posters load after the opening animation, which would stutter otherwise.
    protected override void OnAfterInAnimation(object? param)
    {
        base.OnAfterInAnimation(param);
        _hasArrived = true;
    }

    protected override void OnRectChanged() => Arrange();

    // Places the posters, and loads one at a time to avoid stutter.
    protected override void OnLateUpdate()
    {
        float reach = Object.Width / 2 / _stage.Scale.X / MoreAppsItem.Pitch + 0.5f;
        float seen = (_items.Count - 1) / 2f - _scrollPaging.Content.Position.X / MoreAppsItem.Pitch;
        int next = -1;
        float nearest = reach + 1;
        for (int page = 0; page < _items.Count; page++)
        {
            MoreAppsItem item = _items[page];
            item.Place(page - seen, reach);
            int away = Math.Abs(page - _scrollPaging.CurrentPageIndex);
            if (item is { State: UIStates.Loading, IsActive: true } && away < nearest)
            {
                next = page;
                nearest = away;
            }
        }
        if (next >= 0 && _hasArrived && !_isLeaving && !_items.Exists(static item => item.IsSpawning))
            _items[next].Spawn();
    }

    private static SceneObject Build(IOtherGames others)
    {
        var menu = new MoreAppsMenu(others);
        // The area is wider than any window, so that players can also drag beside the posters.
        SceneObject posters = new SceneObject("Posters") { Components = { menu._scrollPaging } }.Stretch(-4000, 0, -4000, 0).With(menu._stage.With(
            Make.IconButton("arrow-left", Look.Violet, width: 96, height: 116).Out(out Button left).Left(-48).Named("Previous"),
            Make.IconButton("arrow-right", Look.Violet, width: 96, height: 116).Out(out Button right).Right(-48).Named("Next")));
        SceneObject tray = menu._tray.Build();
        SceneObject popup = MenuFrame.Popup(menu,
            posters.With(new ScrollPagingPreview(menu._scrollPaging, tray)
            {
                IsPreviewClickable = true,
                // Never hide an arrow: a repeated click would hit the poster behind it.
                CanChangePageOnExtremities = true,
                PreviewItem = menu._tray.BuildDot,
                Selected = EmblemTray.Lit,
                Deselected = EmblemTray.Unlit,
                LeftBtn = left,
                RightBtn = right,
            }),
            Make.Ribbon("", 800, Look.Gold).Top(28).With(new HeaderTitleSetter(new LocalizedString("MORE_APPS.TITLE"))),
            Make.Text(Text("MORE_APPS.TEXT"), 36, SKColors.White, weight: 600, outline: 4).Top(230),
            Make.IconButton("close", Look.Violet, width: 96, height: 96).Pin(1, 1, -Margin - 48, -84).Named("Close").With(new PopupCloseButton()),
            tray);
        popup.Child("Shade")!.Add(Foyer.Build(isRoomy: menu._items.Count == 1));
        return popup;
    }

    // The games to show: the configured ones in their order, or all if none is configured.
    private static List<GameDefinition> Choose(IEnumerable<GameDefinition> games)
    {
        List<GameDefinition> all = [.. games];
        List<GameDefinition> named = [.. Configs.MoreAppsModel.AppPreviews
            .SelectMany(preview => all.Where(game => preview.IsOf(game.App))).Distinct()];
        return named.Count > 0 ? named : all;
    }

    // Loads the emblems in advance, one per frame, so that the list opens without a delay.
    private static async Task PreloadAssetsAsync(IOtherGames others)
    {
        await Frame.Delay(PreloadDelay);
        foreach (GameDefinition game in others.Games)
        {
            Picture.Named(game.Emblem);
            await Frame.Next();
        }
    }

    // Fits the games' large posters between the header and the small emblems at the bottom.
    private void Arrange()
    {
        float edge = Account.HasRemoveAds ? Margin : AdBannerSafeAreaAdjuster.BannerSize;
        float bottom = edge + _tray.Arrange(Object.Width - 2 * Margin, edge) + 12;
        float height = Object.Height - HeadHeight - bottom;
        float widestScale = Object.Width / (MoreAppsItem.Pitch + 2 * (_items.Count > 1 ? Peek : 2 * Margin));
        _stage.Scale = new Vector2(Math.Min(Math.Min(LargestScale, widestScale), height / MoreAppsItem.Height));
        _stage.Position = new Vector2(0, (bottom - HeadHeight) / 2);
    }

    private MoreAppsItem BuildItem(GameDefinition game, int page) =>
        MoreAppsItem.Build(game, () => OnPageTapped(page)).Left(page * MoreAppsItem.Pitch).Require<MoreAppsItem>();

    private void OnPageChanged(int currentPage, int totalPage)
    {
        if (currentPage < 0 || totalPage == 0)
            return;
        _items[currentPage].Reset();
        _tray.Bounce(currentPage);
        Sounds.Play(Sounds.Pick, Sounds.Step(currentPage % 5 - 5), 0.5f);
    }

    private void OnPageTapped(int page)
    {
        GameDefinition game = _games[page];
        if (page != _scrollPaging.CurrentPageIndex)
            _scrollPaging.ChangeCurrentPage(page);
        else if (Configs.MoreAppsModel.AppPreviews.Find(preview => preview.IsOf(game.App)) is { Link.Length: > 0 } preview)
            OpenLink(preview.Link);
        else if (_others.IsOpenElsewhere(game.App))
            InGameNotification.AddWithLocalizationUnique("MORE_APPS.OPEN_ELSEWHERE", NotificationIconType.Regular, game.Title);
        else if (!_isLeaving)
            LeaveFor(game);
    }

    // Opens another game once its loading screen has faded in. That screen blocks all taps from its first frame.
    private void LeaveFor(GameDefinition game)
    {
        _isLeaving = true;
        Mixer.Current.FadeOut(LeaveSeconds);
        SceneObject boot = Boot.Build(game);
        boot.Alpha = 0;
        boot.Lift = new Lift(Layer.System);
        Scene.Root.Add(boot).FadeTo(1, LeaveSeconds).Real().Done(() => _others.Open(game.App));
    }
}
