// How the player's hands ended. It lies over the controls and leaves the cards in sight, and goes by itself unless it offers a video.
using System.Diagnostics.CodeAnalysis;
using Orvel.Play.Popups;
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Cards.Blackjack;

public sealed class BlackjackResultMenu : BaseResultMenu<BlackjackResultMenu.Args, BlackjackHandResult>
{
    // What the side bets brought is a line more to read.
    private const float AutoReturnSeconds = 1.3f, SecondsForSideBets = 1;

    // Who taps to hurry his neighbours taps on while the result comes up. Until he rests, no tap asks for the video, nor closes what leaves by itself.
    private const double SecondsWithoutTap = 0.5;

    private readonly SceneObject _panel, _amount, _tapToContinue, _anywhere;
    private Tween? _wait;
    private double _answersFrom;

    [SetsRequiredMembers]
    private BlackjackResultMenu()
    {
        _panel = Make.Box(Look.PopupPanel, 1032, 400, "Panel").Bottom(6);
        _amount = RoundPopup.Amount(146).Out(out Label amount);
        _tapToContinue = Make.Text(Text("BLACKJACK.TAP_TO_CONTINUE"), 40, Look.Quiet, 700).Named("TapToContinue").Bottom(42);
        _anywhere = new SceneObject("Continue") { Components = { new Button { Clicked = () => OnCollectButtonClick(false) } } }.Stretch(-2000, 0, -2000, 0);
        SceneObject video = RoundPopup.VideoButton(AdPlaces.result_rewarded), cheer = Make.Cheer(1000, 500).At(0, 260);
        video.Size = video.Size with { X = 460 };

        ResultState = [];
        foreach (BlackjackHandResult result in Enum.GetValues<BlackjackHandResult>())
        {
            string title = Text($"BLACKJACK.RESULT.{result.ToString().ToUpperInvariant()}");
            ResultState.Add(result, _panel.Add(Make.Ribbon(title, 880, BlackjackArt.LookOf(result)).Named($"{result}").Top(-12)));
        }
        ResultState.Add(BlackjackHandResult.Win, cheer);
        ResultState.Add(BlackjackHandResult.Blackjack, cheer);
        _panel.With(_amount, video.Top(174, 250), _tapToContinue, cheer);
        // The confetti flies behind the words.
        cheer.MoveToBack();
        (RewardedVideoButton, RewardTexts, CollectButtons) = (video.Require<BaseRewardedVideoBtn>(), [amount], [_anywhere.Require<Button>()]);
    }

    protected override string DescriptionKey => "";

    public static SceneObject Build()
    {
        var menu = new BlackjackResultMenu();
        SceneObject overBanner = new SceneObject("OverBanner") { Components = { new AdBannerSafeAreaAdjuster() } }.Stretch(0, 0, 0, AdBannerSafeAreaAdjuster.BannerSize);
        SceneObject frame = MenuFrame.Popup(menu, menu._anywhere.With(overBanner.With(menu._panel)));
        frame.Find<Shade>()!.Color = Look.Scrim.WithAlpha(0);
        return frame;
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        _amount.Size = _amount.Size with { X = IsRewardedActive ? 470 : 700 };
        _amount.Top(IsRewardedActive ? 170 : 200, IsRewardedActive ? -246 : 0);
        _tapToContinue.Active = false;
        // The offer has a moment in which a tap that was meant for the cards doesn't close it.
        UpdateButtonInteractable(false);
        (_panel.BlocksInput, _answersFrom) = (false, Time.Real + SecondsWithoutTap);
        float seconds = IsRewardedActive ? CurrentArgs.TapToContinueDelay : AutoReturnSeconds + (CurrentArgs.SideBets.Count > 0 ? SecondsForSideBets : 0);
        _wait = new Sequence().Interval(seconds).Real().For(this).Done(IsRewardedActive ? ShowTapToContinue : () => RoundPopup.Leave(this));
    }

    protected override void OnUpdate()
    {
        WaitForPlayer(_wait, MenuType);
        if (_panel.BlocksInput)
            return;
        if (Input.Pointer.IsDown)
            _answersFrom = Time.Real + SecondsWithoutTap;
        if (Time.Real < _answersFrom)
            return;
        _panel.BlocksInput = true;
        if (!IsRewardedActive)
            UpdateButtonInteractable(true);
    }

    protected override void OnBeforeHide()
    {
        _wait?.Kill();
        base.OnBeforeHide();
    }

    protected override void SetTexts()
    {
        base.SetTexts();
        (bool isWin, long amount, Label text) = (CurrentArgs.IsWin, CurrentArgs.RewardArgs.Amount, RewardTexts[0]);
        (text.Text, text.Color, text.Size) = (BlackjackArt.Amount(amount, isWin ? "+" : "-"), isWin ? SKColors.White : Look.Bad, 92);
        if (CurrentArgs.SideBets.Count == 0)
            return;
        // Those were paid when their cards had been seen, and a video enlarges only what the hand has won: one sum would be true of neither.
        long won = CurrentArgs.SideBets.Sum(static bet => bet.Payout), lost = CurrentArgs.SideBets.Sum(static bet => bet.Bet);
        (text.Text, text.Size) = (Line("BLACKJACK.HAND", amount, isWin) + "\n" + Line("BLACKJACK.SIDE_BETS", won > 0 ? won : lost, won > 0), 56);

        static string Line(string key, long gems, bool isWon) =>
            $"<color={(isWon ? "#FFFFFF" : "#FF7582")}>{Text(key, BlackjackArt.Amount(gems, isWon ? "+" : "-"))}</color>";
    }

    protected override void UpdateState()
    {
        ResultState.State = CurrentArgs.Resolution?.Result ?? BlackjackHandResult.Lose;
        Sounds.Play(BlackjackSounds.For(CurrentArgs.RewardArgs.IsOnlyBack ? BlackjackHandResult.Push : ResultState.State));
    }

    private void ShowTapToContinue()
    {
        _tapToContinue.Active = true;
        _tapToContinue.Pop(0.6f);
        UpdateButtonInteractable(true);
    }

    public new sealed class Args(BlackjackRoundResolvedEvent? resolution, float tapToContinueDelay, IReadOnlyList<SideBetOutcome> sideBets, ResultMenuArgs baseArgs)
        : ResultMenuArgs(baseArgs.RewardArgs, baseArgs.Multiplier, baseArgs.OnRejected, baseArgs.IsWin, baseArgs.OnMenuShowCompleted, null)
    {
        public BlackjackRoundResolvedEvent? Resolution => resolution;
        public float TapToContinueDelay => tapToContinueDelay;
        public IReadOnlyList<SideBetOutcome> SideBets => sideBets;
    }
}
