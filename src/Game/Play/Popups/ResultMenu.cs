// The `Result` popup, where a video increases a win or returns part of a loss.
using System.Diagnostics.CodeAnalysis;
using Orvel.Services.Ads;
using Orvel.Ui.Controls;
using Orvel.Ui.Stating;

namespace Orvel.Play.Popups;

public enum ResultType { Win = 0, Lose = 1 }

public class ResultMenu : BaseResultMenu<ResultMenuArgs, ResultType>
{
    private const float CharacterScale = 0.38f;

    private readonly ResultPanel _panel;
    private readonly Label _winTitle, _loseTitle;
    private readonly ButtonFace _collect;
    private readonly SceneObject _characterParent = new SceneObject("Character") { Scale = new Vector2(CharacterScale) }.At(0, 12);
    private readonly SceneObject? _winDetails;
    private SceneObject? _activeCharacter;
    private Func<SceneObject>? _activeCharacterTemplate;
    private Tween? _autoClose;

    /// <param name="figure">Object to show beside the amount, in place of the game's character.</param>
    [SetsRequiredMembers]
    public ResultMenu(SceneObject? winDetails = null, SceneObject? figure = null)
    {
        SceneObject win = Make.Ribbon("").Named("Win").At(0, 0).Out(out _winTitle);
        SceneObject lose = Make.Ribbon("", look: Look.Violet).Named("Lose").At(0, 0).Out(out _loseTitle);
        SceneObject collect = RoundPopup.LowerButton("COLLECT.PLAIN", Look.Green).Named("Collect").Out(out _collect);
        SceneObject goOn = RoundPopup.LowerButton("PLAIN.CONTINUE", Look.Violet).Named("Continue");
        _panel = new ResultPanel(this, AdPlaces.result_rewarded, [win, lose], collect, goOn);
        _panel.Panel.With(_winDetails = winDetails);
        _panel.Figure.With(_characterParent, figure);

        DescriptionText = _panel.Offer;
        RewardedVideoButton = _panel.Video.Require<BaseRewardedVideoBtn>();
        RewardTexts = [_panel.AmountText];
        ResultState = new StateBy<ResultType>
        {
            { ResultType.Win, [win, collect, .. winDetails == null ? [] : (SceneObject[])[winDetails]] },
            { ResultType.Lose, lose, goOn },
        };
        CollectButtons = [collect.Require<Button>(), goOn.Require<Button>()];
        foreach (Button button in CollectButtons)
            button.Clicked += () => OnCollectButtonClick(false);
        // Don't close the popup automatically once the player has asked for the video.
        RewardedVideoButton.Object.Require<Button>().Clicked += () => _autoClose?.Kill();
    }

    /// <summary>Seconds until the popup closes by itself; 0 for never. Be careful: a tap on COLLECT that comes too late places the next bet.</summary>
    public float AutoCloseSeconds { get; init; }

    /// <summary>Text beside the amount: the multiplier of a win, or an explanation of a loss.</summary>
    protected Label Note => _panel.Note;

    public static SceneObject Build() => new ResultMenu().BuildFrame();

    public SceneObject BuildFrame() => _panel.BuildFrame();

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        PlayJingle();
        SetupCharacter(CurrentArgs.FinishTemplate);
        if (AutoCloseSeconds > 0)
            _autoClose = new Sequence().Interval(AutoCloseSeconds).Real().For(this).Done(() => OnCollectButtonClick(false));
    }

    protected override void OnBeforeHide()
    {
        _autoClose?.Kill();
        base.OnBeforeHide();
    }

    protected virtual void PlayJingle()
    {
        if (CurrentArgs.IsWin)
            ResultPanel.PlayJingle(CurrentArgs.RewardArgs, CurrentArgs.Multiplier);
        else
            Sounds.Play(Sounds.Fail);
    }

    protected override void UpdateState()
    {
        ResultState.State = CurrentArgs.IsWin ? ResultType.Win : ResultType.Lose;
        _panel.CoverControls(IsRewardedActive, CurrentArgs.IsWin ? _winDetails : null);
        _collect.Text = RoundPopup.Collect(CurrentArgs.RewardArgs.Amount);
        _winTitle.Text = ResultPanel.TitleOf(CurrentArgs.RewardArgs, CurrentArgs.Multiplier);
        if (CurrentArgs.IsWin)
            _panel.Celebrate(CurrentArgs.RewardArgs, CurrentArgs.Multiplier);
        else
            ShowLoss();
    }

    // Shows the lost bet, or the win that the player missed by not cashing out in time.
    private void ShowLoss()
    {
        bool isMissedWin = CurrentArgs.Multiplier > 1 && CurrentArgs.RewardArgs.Amount > CurrentArgs.RewardArgs.Bet;
        _panel.Commiserate(Text(isMissedWin ? "RESULT.MISSED" : LostKey));
        _loseTitle.Text = Text(isMissedWin ? "RESULT.CLOSE" : "RESULT.LOSE");
    }

    private void SetupCharacter(Func<SceneObject>? template)
    {
        if (template == _activeCharacterTemplate)
            return;
        _activeCharacter?.Destroy();
        _activeCharacter = template == null ? null : _characterParent.Add(template());
        _activeCharacterTemplate = template;
    }
}
