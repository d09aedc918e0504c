// Layout of the leaderboard screen: podium, ranking, and popups such as the profile editor.
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;
using Orvel.Ui.Scrolling;
using Orvel.Ui.Stating;
using Orvel.Ui.Widgets;

namespace Orvel.Meta.Leaderboards;

public sealed partial class LeaderboardMenu
{
    /// <summary>
    /// The panel starts where the podium ends, at 250 + 620 = 870. FirstFrameSeconds is just longer
    /// than one frame at 60 per second, about 0.0167.
    /// </summary>
    private const float PodiumTop = 250, PanelTop = PodiumTop + Podium.Height, FirstFrameSeconds = 0.02f;

    private readonly Podium _podium = new();
    private readonly StickyInfinityScrollView _infinityScroll;
    private readonly LeaderboardListItem[] _stickyItems;
    private readonly StateBy<States> _states;
    private readonly SceneObject _countdown, _failure;
    private readonly EditProfileController _editProfileController;
    private readonly FlagSelectionController _flagSelectionController;

    /// <summary>
    /// Order matters here: the pinned rows exist before the scroll view that takes their objects,
    /// and both controllers before the overlays that wrap their panels. The states come after the
    /// objects they switch.
    /// </summary>
    private LeaderboardMenu()
    {
        IsRoot = true;
        _editProfileController = new EditProfileController(OnFlagSelectionButtonClick, OnCloseProfileButtonClick);
        _flagSelectionController = new FlagSelectionController(OnConfirmFlagSelection, OnCancelFlagSelectionButtonClick);
        _countdown = Countdown(out Label countdownTimer);
        // The timer's callback writes into the label that Countdown has just returned, so the
        // label needs no field.
        _cooldownTimer = new Timer(timer => countdownTimer.Text = timer.ToStringHHDDMM());
        // These two rows show the player's own entry at the list's edges. They are built once
        // here, not from the scroll view's template, and ShowStandings loads them.
        _stickyItems = [PinnedRow("PinnedTop", static row => row.Top(0)), PinnedRow("PinnedBottom", static row => row.Bottom(6))];
        // The scroll view creates rows from Template and has them filled through this menu's
        // Reload method.
        _infinityScroll = new StickyInfinityScrollView
        {
            Template = LeaderboardListItem.Build,
            InfinityScrollReloader = this,
            Spacing = 16,
            PinnedTopRow = _stickyItems[0].Object,
            PinnedBottomRow = _stickyItems[1].Object,
        };
        // This notice has no state of its own. It lies in the standings beside the list, and
        // ShowStandings turns it on while the state is Ready.
        _failure = Notice(
            "Leaderboards/no-network",
            "LEADERBOARD.FAILED.TITLE", "LEADERBOARD.FAILED.TEXT", "LEADERBOARD.RETRY", OnReloadButtonClick, pictureScale: 0.7f).At(0, -76);

        SceneObject list = _infinityScroll.Build(0, 0)
            .With(new FadedVerticalScrollView(_infinityScroll.ScrollRect))
            .Stretch(24, 24, 24, 68)
            .With(_stickyItems[0].Object, _stickyItems[1].Object);
        SceneObject standings = new SceneObject("Standings").Stretch().With(list, _failure);
        SceneObject loading = Loading();
        SceneObject offline = Notice(
            "Leaderboards/no-network",
            "LEADERBOARD.OFFLINE.TITLE", "LEADERBOARD.OFFLINE.TEXT", "LEADERBOARD.RETRY", OnReloadButtonClick);
        SceneObject unavailable = Notice(
            "lock",
            "LEADERBOARD.UNAVAILABLE.TITLE", "LEADERBOARD.UNAVAILABLE.TEXT", "LEADERBOARD.UNAVAILABLE.BACK", ReturnPreviousMenu);
        SceneObject reload = Overlay("Reload", ReloadQuestion());
        SceneObject profile = Overlay("Profile", _editProfileController.Panel);
        SceneObject flags = Overlay("Flags", _flagSelectionController.Panel);
        // Keep the profile panel open below FlagSelection, or a typed name would be lost.
        _states = new()
        {
            { States.Loading, loading },
            { States.Ready, standings },
            { States.Reload, standings, reload },
            { States.Unavailable, unavailable },
            { States.EditProfile, standings, profile },
            { States.FlagSelection, standings, profile, flags },
            { States.Offline, offline },
        };
        // Sets the first state directly, because SetState also deals with a running tutorial,
        // which has nothing to do with building the screen.
        _states.State = States.Loading;
        _failure.Active = false;

        // Later children are drawn over earlier ones, so the overlays are added after the frame,
        // and the flags after the profile they cover. The four contents of the panel share one
        // place, and _states decides which is seen.
        MenuFrame.Screen(this, Arena.Build(),
            Make.Rays(470, new(0x30FFD84D), 12, 8).Top(PodiumTop - 270),
            _podium.Object.Top(PodiumTop),
            Make.Panel(0, 0).Stretch(24, PanelTop, 24, AdBannerSafeAreaAdjuster.BannerSize + 20).With(new AdBannerSafeAreaAdjuster()).With(
                standings, loading, offline, unavailable,
                Make.Paragraph(Text("LEADERBOARD.SIMULATED"), 980, 48, 30).Bottom(12)),
            Make.Ribbon(Text("LEADERBOARD.TITLE"), 800, Look.Gold).Top(28),
            _countdown.Top(186),
            Make.IconButton("close", Look.Violet, ReturnPreviousMenu, 96, 96).Pin(1, 1, -72, -84).Named("Close"))
            .With(reload, profile, flags).With(BuildTutorial());
        // Looks up the child named "Column", so the screen must be built first.
        InAnimation = Object.Add(new Entrance(Object.Child("Column")!));
    }

    private static SceneObject Countdown(out Label time) => Make.Box(Look.Pill, 490, 64, "Countdown").With(
        Make.Icon("clock", 56).Left(8),
        Make.Caption(Text("LEADERBOARD.SEASON_ENDS")).Left(78),
        Make.Text("", 40, Look.Bright, weight: 800, Align.Left).Named("Time").Left(294).Out(out time));

    private static SceneObject Loading() => new SceneObject("Loading").With(
        Make.Spinner(190).At(0, 90), Make.Icon("gem", 96).At(0, 86), Make.Text(Text("LEADERBOARD.LOADING"), 42, Look.Quiet).At(0, -80));

    /// <summary>
    /// The factor scales the picture but keeps its lower edge at 130, just above the title: the
    /// centre is at 130 + 115 * scale and half the height is 115 * scale. At 0.7 the picture is 161
    /// high and centred at 210.5.
    /// </summary>
    private static SceneObject Notice(string picture, string titleKey, string textKey, string buttonKey, Action clicked, float pictureScale = 1) =>
        new SceneObject("Notice").At(0, -26).With(
            Make.Icon(picture, 280 * pictureScale, 230 * pictureScale).At(0, 130 + 115 * pictureScale),
            Make.Text(Text(titleKey), 64, weight: 800, outline: 4).At(0, 70),
            Make.Paragraph(Text(textKey), 760, 110, 38).At(0, -30),
            Make.Button(Text(buttonKey), Look.Green, clicked, 520, 120).At(0, -176).Named("Answer"));

    /// <summary>
    /// The animation sits on the overlay, so it runs whenever a state activates the overlay, but it
    /// moves only the panel and leaves the scrim still.
    /// </summary>
    private static SceneObject Overlay(string name, SceneObject panel) =>
        new SceneObject(name) { Components = { new OpenAnimation(panel) } }.Stretch().With(Make.Scrim(), panel.At(0, 20));

    private SceneObject ReloadQuestion() => Make.Popup(Text("LEADERBOARD.RELOAD.TITLE"), 880, 660, Look.Violet).With(
        Make.Drawing(Picture.Named("Leaderboards/cup")).Top(70),
        Make.Sparkles(420, 260, 6).Top(60),
        Make.Paragraph(Text("LEADERBOARD.RELOAD.TEXT"), 760, 100, 46, SKColors.White).Top(350),
        Make.Button(Text("LEADERBOARD.RELOAD.REJECT"), Look.Violet, OnDontReloadButtonClick, 360, 116).Bottom(60, -200).Named("Reject"),
        Make.Button(Text("LEADERBOARD.RELOAD.ACCEPT"), Look.Green, OnReloadButtonClick, 360, 116).Bottom(60, 200).Named("Accept"));

    /// <summary>
    /// Returns the row's component, whose Object is the placed and named row. A tap on the row
    /// scrolls the list to the player.
    /// </summary>
    private LeaderboardListItem PinnedRow(string name, Func<SceneObject, SceneObject> place)
    {
        SceneObject row = place(LeaderboardListItem.Build()).Named(name).With(new Button { Clicked = OnStickyItemClick });
        // Starts hidden, because GetPlayerRow takes an active pinned row as the player's visible
        // one.
        row.Active = false;
        return row.Require<LeaderboardListItem>();
    }

    /// <summary>
    /// Both steps wait for the player's row, even the one about the podium, because
    /// LeaderboardPlayerRowStep cannot start without it. The second step keeps the default kind, so
    /// it ends with a tap on the edit button.
    /// </summary>
    private TutorialStepSequence BuildTutorial() => new()
    {
        TutorialType = TutorialType.Leaderboard,
        Steps =
        [
            new LeaderboardPlayerRowStep(this)
            {
                Kind = LeaderboardPlayerRowStep.Interaction.TapAnywhere,
                HighlightTargets = [_podium.Object],
                Description = "LEADERBOARD.TUTORIAL.PODIUM",
            },
            new LeaderboardPlayerRowStep(this) { Description = "LEADERBOARD.TUTORIAL.ROW" },
        ],
    };

    // Shows the content one frame late, because building and rendering it in one frame would stutter.
    private sealed class Entrance(SceneObject content) : BaseAnimation
    {
        protected override Sequence CreateSequence()
        {
            // Only the alpha changes, so the content is already active and laid out when it
            // appears 0.02 seconds later.
            content.Alpha = 0;
            return new Sequence().Insert(FirstFrameSeconds, () => content.Alpha = 1);
        }
    }

    // Plays a panel's opening animation, and makes the panel ignore taps until it ends.
    private sealed class OpenAnimation(SceneObject panel) : Component
    {
        protected override void OnActivated()
        {
            Sounds.Play(Sounds.Open);
            // Stops tweens left from an earlier opening, which would otherwise go on changing the
            // scale and alpha that are reset below.
            Tween.Kill(panel);
            panel.Scale = new Vector2(0.8f);
            panel.Alpha = 0;
            panel.BlocksInput = false;
            panel.Require<Surface>().RendersInBackground = true;
            // The fade ends after 0.02 + 0.1 = 0.12 seconds and the scaling after 0.25, so the
            // longer one turns taps on again.
            panel.FadeTo(1, 0.1f).Delay(FirstFrameSeconds).Real();
            panel.ScaleTo(1, 0.25f).Ease(Ease.OutBack).Real().Done(() => panel.BlocksInput = true);
        }
    }
}
