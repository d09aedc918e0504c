// Popup with a tab for each fortune wheel; closing it claims any prize that is still unclaimed.
using Orvel.Ui;
using Orvel.Ui.Selection;
using Orvel.Ui.Widgets;

namespace Orvel.Meta.Wheels;

/// <summary>
/// Joins the two wheels in one popup and lets their events decide what the player may do. A
/// starting spin blocks the tabs, and its end or the claim of the prize releases them again.
/// Opening selects the wheel that can be used, with the free one preferred. Hiding claims pending
/// prizes twice, before and after the animation, and then deactivates the current tab.
/// </summary>
public sealed class FortuneWheelMenu : BaseMenu
{
    private readonly BaseWheel[] _wheels;
    private readonly SceneObject _tabs, _buttons, _specialStage;
    private readonly SceneObject[] _content;
    private readonly TabController _tabController;
    private bool _areTabsBlocked;

    private FortuneWheelMenu()
    {
        SceneObject freePage = FortuneWheel.Build().Out(out FortuneWheel free);
        SceneObject specialPage = SpecialWheel.Build().Out(out SpecialWheel special);
        // Keep this order equal to that of the tabs, because the info button looks up its wheel by
        // the index of the selected tab.
        _wheels = [free, special];
        _tabs = TabController.Build(560, 100, (Text("FORTUNE_WHEEL.TAB.FREE"), freePage), (Text("FORTUNE_WHEEL.TAB.SPECIAL"), specialPage))
            .At(0, 764)
            .Out(out _tabController);
        _tabs.Child("Tabs")!.Require<Surface>().Look = Look.Pill with { Radius = 32 };
        // OnAfterShow chooses the tab by availability, so the last one used must not come back by
        // itself.
        _tabController.ActivateLastTabByDefault = false;
        // Switches just the special stage, as the free one stays active behind it. The field is
        // assigned on the next line, so no tab may change before that.
        _tabController.TabIndexChange += tab => _specialStage!.Active = tab == (int)WheelType.Special;
        _specialStage = WheelArt.Stage(WheelTheme.Special);
        _buttons = new SceneObject("Buttons").Stretch().With(
            Make.IconButton("info", Look.Violet, () => _wheels[_tabController.CurrentSelectedIndex].OnInfoButtonClicked(), 92, 88).Put(854, 34).Named("Info"),
            Make.IconButton("close", Look.Violet, ReturnPreviousMenu, 92, 88).Put(964, 34).Named("Close"));
        // Move the wheels out of the tab control, which is only as large as its tabs.
        SceneObject pages = new SceneObject("Pages").Stretch();
        freePage.Stretch().SetParent(pages);
        specialPage.Stretch().SetParent(pages);
        _content = [pages, _tabs, Balance.Build().Put(26, 34), _buttons];

        foreach (BaseWheel wheel in _wheels)
        {
            wheel.InAnimation = null;
            wheel.OnSpinStart += () => UpdateTabs(true);
            // After a free spin the tabs stay blocked until OnFreeClaimed opens a wheel again;
            // after a special spin they are released at once. Both cases also refresh the buttons
            // that the spin has hidden.
            wheel.SpinComplete += type => UpdateTabs(type == WheelType.Free);
        }
        free.Claimed += OnFreeClaimed;
        special.OnUnavailable += OnSpecialUnavailable;
    }

    public static bool IsFreeAvailable => FortuneWheel.RemainingMs <= 0;
    public static bool IsSpecialAvailable => SpecialWheel.IsAvailable;

    public override MenuType MenuType => MenuType.FortuneWheel;

    /// <summary>
    /// A wheel on an inactive page does not count, so it cannot keep the menu from closing.
    /// </summary>
    private bool IsSpinning => Array.Exists(_wheels, static wheel => wheel.IsActive && wheel.IsSpinning);

    public static void Register()
    {
        MenuTemplates.Add(MenuType.FortuneWheel, Build);
        ScreenButtons.Add(Offer.FortuneWheel, FortuneWheelButton.Build);
    }

    public override void ReturnPreviousMenu()
    {
        // Ignores the request while a wheel turns, so the player cannot leave before the result is
        // shown.
        if (!IsSpinning)
            base.ReturnPreviousMenu();
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        // The special wheel comes first only if it alone is available. If both or neither are, the
        // free wheel opens and can show its countdown.
        Open(IsSpecialAvailable && !IsFreeAvailable ? WheelType.Special : WheelType.Free);
    }

    protected override void OnBeforeHide()
    {
        base.OnBeforeHide();
        ClaimAll();
    }

    protected override void OnAfterHide()
    {
        base.OnAfterHide();
        // Also pay the prize of a spin that was bought while the menu was closing.
        ClaimAll();
        _tabController.DeactivateCurrentTabAsync().Forget("the wheel's tab");
    }

    private static SceneObject Build()
    {
        var menu = new FortuneWheelMenu();
        SceneObject popup = MenuFrame.Popup(menu, menu._content);
        SceneObject shade = popup.Child("Shade")!;
        shade.Require<Shade>().Color = Look.Night;
        // Each stage is put directly after the shade, so the free one, added last, pushes the
        // special one a place further. That order lets the special stage cover the free one while
        // it is active.
        foreach (SceneObject stage in (SceneObject[])[menu._specialStage, WheelArt.Stage(WheelTheme.Free)])
            popup.Add(stage.With(new FadingWith(shade))).SiblingIndex = shade.SiblingIndex + 1;
        return popup;
    }

    [GalleryPage("wheel")]
    private static void FreePage() => MenuManager.Navigate(MenuType.FortuneWheel);

    [GalleryPage("wheel-special")]
    private static void SpecialPage()
    {
        // Moves the next free run one full interval ahead, so that the free wheel is unavailable
        // and OnAfterShow can choose the special one.
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.NextFortuneWheelRunTime, Time.UtcMilliseconds + Configs.FortuneWheel.IntervalMs).Raise();
        Services.Purchases.IAPManager.Instance.Load(false);
        FreePage();
    }

    /// <summary>
    /// A repeated call pays nothing more on the special wheel, whose ClaimReward clears its
    /// response first.
    /// </summary>
    private void ClaimAll() => Array.ForEach(_wheels, static wheel => wheel.ClaimReward(false));

    private void Open(WheelType wheel)
    {
        // Lifts the block first, which also brings the tab strip up to date with the special
        // wheel's availability before the tab changes.
        UpdateTabs(false);
        _tabController.ChangeTab((int)wheel);
    }

    private void UpdateTabs(bool blocked)
    {
        _areTabsBlocked = blocked;
        // Without the special wheel there is nothing to switch to, so the strip disappears and the
        // free page stands alone.
        _tabs.Child("Tabs")!.Active = IsSpecialAvailable && !blocked;
        _buttons.Active = !IsSpinning;
    }

    private void OnFreeClaimed()
    {
        // Leads the player on to the special wheel if it is available. Otherwise the free wheel is
        // shown again and the menu is left through RoundPopup.
        Open(IsSpecialAvailable ? WheelType.Special : WheelType.Free);
        if (!IsSpecialAvailable)
            Play.Popups.RoundPopup.Leave(this);
    }

    // Opens the free wheel in the next frame, because the special wheel's tab may still be opening.
    private void OnSpecialUnavailable() => Frame.Post(() =>
    {
        // Checked in the later frame, since the menu may have closed or a spin may have blocked
        // the tabs in the meantime.
        if (IsShowing && !_areTabsBlocked)
            Open(WheelType.Free);
    });

    // Gives the backdrop the shade's opacity: fading both as one object would need a huge texture.
    private sealed class FadingWith(SceneObject shade) : Component
    {
        protected override void OnLateUpdate() => Object.Alpha = shade.Alpha;
    }

    /// <summary>The player's balance, to which collected gems fly.</summary>
    private sealed class Balance(GemAmount amount) : BaseResourceDisplay(amount)
    {
        protected override long ResourceValue => Account.SoftCurrencyBalance;

        public static SceneObject Build()
        {
            SceneObject pill = Make.Balance(0).Out(out GemAmount amount);
            pill.Child("AddGems")!.Active = false;
            amount.Object.Stretch(106, 0, 30, 0);
            return pill.With(new Balance(amount));
        }
    }
}
