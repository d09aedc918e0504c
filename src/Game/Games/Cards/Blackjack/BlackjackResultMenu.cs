// The popup with a Blackjack round's result, which leaves the cards visible.
using System.Diagnostics.CodeAnalysis;
using Orvel.Play.Popups;
using Orvel.Services.Ads;
using Orvel.Ui.Controls;

namespace Orvel.Games.Cards.Blackjack;

/// <summary>
/// There are two ways out of this popup. While a rewarded offer is active, the player may think
/// about it, and the continue button appears only after CurrentArgs.TapToContinueDelay. Without an
/// offer, the button stays hidden and the popup leaves by itself after AutoReturnSeconds.
/// OnAfterShow picks the way.
/// </summary>
public sealed class BlackjackResultMenu : BaseResultMenu<BlackjackResultMenu.Args, BlackjackHandResult>
{
    private const float AutoReturnSeconds = 1.3f;

    // Seconds for which the closing popup still blocks taps, so that no tap accidentally deals the next hand.
    private const float LeaveSeconds = 0.6f;

    private readonly ResultPanel _panel;
    private readonly SceneObject _tapToContinue;
    /// <summary>
    /// The running delay: started after the popup is shown, handed to PauseWhileAway on every
    /// update, and killed before hiding. It is null until the first show.
    /// </summary>
    private Tween? _wait;

    /// <summary>
    /// The attribute tells the compiler that this constructor sets the required members, so Build
    /// can call it without an object initializer.
    /// </summary>
    [SetsRequiredMembers]
    private BlackjackResultMenu()
    {
        _tapToContinue = RoundPopup.LowerButton("PLAIN.CONTINUE", Look.Green).Named("Continue").Out(out Button continueButton);
        continueButton.Clicked += () => OnCollectButtonClick(false);
        ResultState = [];
        // Every enum value gets its own ribbon, so UpdateState can select any result. A new value
        // also needs a text: Win, for example, uses the key BLACKJACK.RESULT.WIN.
        foreach (BlackjackHandResult result in Enum.GetValues<BlackjackHandResult>())
        {
            string text = Text($"BLACKJACK.RESULT.{result.ToString().ToUpperInvariant()}");
            ResultState.Add(result, Make.Ribbon(text, 840, RibbonOf(result)).Named($"{result}").At(0, 0));
        }
        _panel = new ResultPanel(this, AdPlaces.result_rewarded, [.. ResultState.States.SelectMany(static state => state.Items)], _tapToContinue);
        DescriptionText = _panel.Offer;
        RewardedVideoButton = _panel.Video.Require<BaseRewardedVideoBtn>();
        RewardTexts = [_panel.AmountText];
        CollectButtons = [continueButton];
    }

    public static SceneObject Build() => new BlackjackResultMenu()._panel.BuildFrame(LeaveSeconds);

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        _tapToContinue.Active = false;
        _wait = IsRewardedActive
            ? new Sequence().Interval(CurrentArgs.TapToContinueDelay).Done(ShowTapToContinue)
            // Close the popup directly: OnCollectButtonClick does nothing while another menu is opening, and the popup would stay.
            : new Sequence().Interval(AutoReturnSeconds).Done(() => RoundPopup.Leave(this));
        _wait.Real().For(this);
    }

    protected override void OnUpdate() => PauseWhileAway(_wait, MenuType);

    protected override void OnBeforeHide()
    {
        // The delay must not end after hiding has begun, or it would show the button or leave a
        // second time.
        _wait?.Kill();
        base.OnBeforeHide();
    }

    protected override void UpdateState()
    {
        // Without a resolution the popup shows the Lose ribbon and plays its sound. Whether it
        // celebrates is decided separately, by IsWin.
        ResultState.State = CurrentArgs.Resolution?.Result ?? BlackjackHandResult.Lose;
        Sounds.Play(BlackjackSounds.For(ResultState.State));
        _panel.CoverControls(IsRewardedActive, hasButton: IsRewardedActive);
        if (CurrentArgs.IsWin)
            _panel.Celebrate(CurrentArgs.RewardArgs, CurrentArgs.Multiplier);
        else
            ShowLoss();
    }

    // Colour of the result's ribbon; null is the default red.
    private static ButtonLook? RibbonOf(BlackjackHandResult result) => result switch
    {
        BlackjackHandResult.Win => null,
        BlackjackHandResult.Lose => Look.Violet,
        _ => BlackjackArt.ResultLook(result),
    };

    /// <summary>
    /// The lost stake is shown as a negative amount: a stake of 200 goes to RoundPopup.Short as
    /// -200.
    /// </summary>
    private void ShowLoss()
    {
        _panel.Commiserate(Text(LostKey));
        // Free rounds have no stake, so no loss is shown.
        if (CurrentArgs.RewardArgs.Stake > 0)
            _panel.AmountText.Text = RoundPopup.Short(-CurrentArgs.RewardArgs.Stake);
    }

    private void ShowTapToContinue()
    {
        _tapToContinue.Active = true;
        _tapToContinue.Pop(0.6f);
    }

    /// <summary>
    /// Adds the round's resolution, which may be null, and the continue delay to the general
    /// arguments. The values in baseArgs are passed on one by one, except that the finish template
    /// is always null.
    /// </summary>
    public new sealed class Args(BlackjackRoundResolvedEvent? resolution, float tapToContinueDelay, ResultMenuArgs baseArgs)
        : ResultMenuArgs(baseArgs.RewardArgs, baseArgs.Multiplier, baseArgs.OnRejected, baseArgs.IsWin, baseArgs.OnMenuShowCompleted, finishTemplate: null)
    {
        public BlackjackRoundResolvedEvent? Resolution => resolution;
        public float TapToContinueDelay => tapToContinueDelay;
    }
}
