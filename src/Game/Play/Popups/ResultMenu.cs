// How a round ended, with the character's joy or sorrow: a win to collect or to enlarge, a loss of which a video brings back a part.
// A small win, or a loss without a video, is no window but a word.
using System.Diagnostics.CodeAnalysis;
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Stating;

namespace Orvel.Play.Popups;

public enum ResultType { Win = 0, Lose = 1 }

public class ResultMenu : BaseResultMenu<ResultMenuArgs, ResultType>
{
    private const float BigWinFrom = 10, ContentHeight = 290, CharacterHeight = 300, DetailsGap = 24;

    private readonly SceneObject _panel, _characterParent, _rays, _cheer;
    private readonly Label _winTitle, _multiplierText, _loseTitle, _lossText;
    private readonly ButtonFace _collect;
    private readonly RoundWord _word;
    private readonly AutoClose _autoClose;
    private readonly float _detailsHeight;
    private SceneObject? _activeCharacter;
    private Func<SceneObject>? _activeCharacterTemplate;

    /// <param name="winDetails">What a game's own popup shows of a win below the amount, as the numbers that were hit.</param>
    [SetsRequiredMembers]
    public ResultMenu(SceneObject? winDetails = null)
    {
        _panel = RoundPopup.Panel(out SceneObject description);
        _characterParent = new SceneObject("Character").Top(-CharacterHeight);
        _rays = RoundPopup.Rays();
        _detailsHeight = winDetails == null ? 0 : DetailsGap + winDetails.Size.Y;
        SceneObject win = Make.Ribbon("").Named("Win").Top(-122).Out(out _winTitle);
        SceneObject lose = Make.Ribbon("", look: Look.Violet).Named("Lose").Top(-122).Out(out _loseTitle);
        SceneObject multiplier = Make.Text("", 68, Look.Bright, 800).Named("Multiplier").Top(108).Out(out _multiplierText);
        SceneObject won = RoundPopup.Amount().Named("Won").Top(164).Out(out Label wonAmount);
        SceneObject details = (winDetails ?? new SceneObject("Details")).Top(RoundPopup.ContentTop + ContentHeight + DetailsGap);
        SceneObject lostCaption = Make.Text("", 44, Look.Quiet, 600).Named("LostCaption").Top(108).Out(out _lossText);
        SceneObject lost = RoundPopup.Amount().Named("Lost").Top(164).Out(out Label lostAmount);
        lostAmount.Color = Look.Quiet;
        lostAmount.Object.Alpha = 0.6f;
        _cheer = Make.Cheer().At(0, 200);
        SceneObject video = RoundPopup.VideoButton(AdPlaces.result_rewarded);
        SceneObject collect = RoundPopup.LowerButton("COLLECT.PLAIN", Look.Green).Named("Collect").Out(out _collect);
        SceneObject goOn = RoundPopup.LowerButton("PLAIN.CONTINUE", Look.Violet).Named("Continue");
        _panel.With(_characterParent, win, lose, multiplier, won, details, lostCaption, lost, description, video, collect, goOn, _cheer);

        DescriptionText = description.Require<Label>();
        RewardedVideoButton = video.Require<BaseRewardedVideoBtn>();
        RewardTexts = [wonAmount, lostAmount];
        ResultState = new StateBy<ResultType> { { ResultType.Win, win, won, multiplier, details, collect }, { ResultType.Lose, lose, lostCaption, lost, goOn } };
        CollectButtons = [collect.Require<Button>(), goOn.Require<Button>()];
        foreach (Button button in CollectButtons)
            button.Clicked += Collect;
        RoundWord.Build(this, _panel, video).Out(out _word);
        _autoClose = new AutoClose(this, Collect, collect, video);
        // Who asks for the video has decided.
        video.Require<Button>().Clicked += () => _autoClose.Stop();
    }

    /// <summary>After so many seconds what needs no answer is collected by itself; 0 waits for the player.</summary>
    public float AutoCloseSeconds { get; init; } = 2.5f;

    protected override string DescriptionKey => !IsRewardedActive ? "" : CurrentArgs.IsWin ? "RESULT.REWARDED_DESCRIPTION" : "RESULT.RECLAIM_DESCRIPTION";

    /// <summary>What stands before the stake of a lost round.</summary>
    protected virtual string LostKey => "RESULT.LOST";

    protected override SceneObject GemsFlyFrom => IsWord ? _word.Object : base.GemsFlyFrom;

    // Then a word is enough: the board shows the rest.
    private bool IsWord => CurrentArgs.IsWin ? CurrentArgs.RewardArgs.IsSmallWin : !IsRewardedActive;

    private bool IsBigWin => CurrentArgs.Multiplier >= BigWinFrom;

    public static SceneObject Build() => new ResultMenu().BuildFrame();

    public SceneObject BuildFrame() => MenuFrame.Popup(this, _rays, _panel, _word.Object).With(_autoClose);

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        PlayJingle();
        SetupCharacter(CurrentArgs.FinishTemplate);
        if (CurrentArgs.IsWin)
            Celebrate();
        if (AutoCloseSeconds > 0 && IsWord)
            _autoClose.Start(AutoCloseSeconds);
        if (IsWord && !IsRewardedActive)
            CollectRewards(false);
    }

    protected override void OnBeforeHide()
    {
        _autoClose.Stop();
        base.OnBeforeHide();
    }

    protected virtual void PlayJingle()
    {
        if (CurrentArgs.IsWin && !IsBigWin)
            RoundPopup.PlayJingle(CurrentArgs.RewardArgs);
        else
            Sounds.Play(CurrentArgs.IsWin ? Sounds.BigWin : Sounds.Fail);
    }

    protected override void UpdateState()
    {
        ResultState.State = CurrentArgs.IsWin ? ResultType.Win : ResultType.Lose;
        _winTitle.Text = IsBigWin ? Text("RESULT.BIG_WIN") : RoundPopup.Title(CurrentArgs.RewardArgs);
        _collect.Text = RoundPopup.Collect(CurrentArgs.RewardArgs.Amount);
        _cheer.Active = CurrentArgs.IsWin && !CurrentArgs.RewardArgs.IsOnlyBack;
        _rays.Active = _cheer.Active && !IsWord;
        _multiplierText.Text = CurrentArgs.Multiplier > 0 ? NumberUtils.ToMultiplier(CurrentArgs.Multiplier) : "";
        RoundPopup.FitPanel(_panel, IsRewardedActive, ContentHeight + (CurrentArgs.IsWin ? _detailsHeight : 0), CurrentArgs.FinishTemplate == null ? 0 : CharacterHeight);
        ShowLoss();
        if (!IsWord)
            _word.LeaveItToTheWindow();
        else if (CurrentArgs.IsWin)
            _word.SayWin(_winTitle.Text, CurrentArgs.Multiplier, CurrentArgs.RewardArgs);
        else
            _word.Say(_loseTitle.Text, $"{_lossText.Text}  {RewardTexts[1].Text}", CurrentArgs.RewardArgs);
    }

    // Who has stopped too late has missed a win; anybody else has only lost his bet.
    private void ShowLoss()
    {
        bool isMissedWin = CurrentArgs.Multiplier > 1 && CurrentArgs.RewardArgs.Amount > CurrentArgs.RewardArgs.Stake;
        _loseTitle.Text = Text(isMissedWin ? "RESULT.CLOSE" : "RESULT.LOSE");
        _lossText.Text = Text(isMissedWin ? "RESULT.MISSED" : LostKey);
    }

    private void Collect() => OnCollectButtonClick(false);

    // The multiplier jumps in and the amount answers it; the buttons don't wait for either.
    private void Celebrate()
    {
        SceneObject multiplier = _multiplierText.Object, amount = RewardTexts[0].Object;
        Tween.Kill(multiplier);
        Tween.Kill(amount, complete: true);
        multiplier.Scale = Vector2.Zero;
        multiplier.ScaleTo(1, 0.3f).Ease(Ease.OutBack, 4).Delay(0.15);
        amount.PunchScale(IsBigWin ? 0.2f : 0.1f, 0.4f, 4).Delay(0.3);
    }

    // The view stays from one showing to the next while it is the same character's.
    private void SetupCharacter(Func<SceneObject>? template)
    {
        if (template == _activeCharacterTemplate)
            return;
        _activeCharacter?.Destroy();
        _activeCharacter = template == null ? null : _characterParent.Add(template());
        _activeCharacterTemplate = template;
    }
}
