// What is said of a round that needs no answer, in the place of the popup's window. The board stays in sight and in reach: the press
// that begins the next round takes the word away.
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Screens;

namespace Orvel.Play.Popups;

internal sealed class RoundWord : Component
{
    private const float WordTop = Header.Height - 26;

    // In stakes. Confetti for one gem more than was staked would be mockery.
    private const float LeastCheered = 1.2f;

    private readonly BaseMenu _popup;
    private readonly SceneObject _window, _video, _win, _lose, _cheer, _pill;
    private readonly Label _winTitle, _loseTitle, _text;
    private double _saidAt;

    private RoundWord(BaseMenu popup, SceneObject window, SceneObject video, SceneObject word)
    {
        (_popup, _window, _video) = (popup, window, video);
        _win = Make.Ribbon("", 720).Top(0).Out(out _winTitle);
        _lose = Make.Ribbon("", 720, Look.Violet).Top(0).Out(out _loseTitle);
        _cheer = Make.Cheer(900, 300).At(0, 0);
        _pill = Make.Box(Look.Toast, 520, 140, "Text").With(Make.Text("", 50, SKColors.White, 700).Out(out _text));
        _text.AutoShrink = true;
        // The cheer flies behind the words: what is said for 2 seconds can be read from the first.
        word.With(_cheer, _pill, _win, _lose);
    }

    /// <param name="window">What opens when there is more to say.</param>
    /// <param name="video">The window's button of a video, which comes along.</param>
    public static SceneObject Build(BaseMenu popup, SceneObject window, SceneObject video)
    {
        SceneObject word = new SceneObject("Word") { Size = new Vector2(720, 290), Scale = new Vector2(0.72f), CatchesInput = true };
        return word.With(new RoundWord(popup, window, video, word));
    }

    public void SayWin(string title, float multiplier, RewardArgs reward) =>
        Say(title, (multiplier > 0 ? NumberUtils.ToMultiplier(multiplier) + "  " : "") + RoundPopup.Short(reward.Amount), reward);

    public void Say(string title, string text, RewardArgs reward)
    {
        (_winTitle.Text, _loseTitle.Text, _text.Text) = (title, title, text);
        _win.Active = reward.PaysPlainReward;
        _lose.Active = !reward.PaysPlainReward;
        _cheer.Active = reward.PaysPlainReward && reward.Amount >= LeastCheered * reward.Stake;
        Object.Top(WordTop, MenuManager.Service.GetMenu(MenuType.Main) is BaseMainMenuWithoutType game ? game.ResultWordX : 0);
        bool hasVideo = reward.AdAmount > 0;
        _pill.Size = hasVideo ? new Vector2(668, 194) : new Vector2(520, 140);
        _pill.Top(122);
        if (hasVideo)
            Place(_pill, new Vector2(320, 116)).Top(56, 160);
        else
            ReturnVideo();
        // Beside the button, and below the ribbon that hides the pill's upper part.
        _text.Object.Stretch(24, 48, hasVideo ? 340 : 24, hasVideo ? 18 : 8);
        // It is what the window's button is.
        Object.Name = reward.PaysPlainReward ? "Collect" : "Continue";
        _saidAt = Time.Real;
        Choose(isWord: true);
    }

    public void LeaveItToTheWindow()
    {
        ReturnVideo();
        Choose(isWord: false);
    }

    protected override void OnActivated()
    {
        Input.AnyPressed += OnPressed;
        Observer.Instance.Get<GameStateChangedEvent>().Subscribe(OnGameStateChanged);
        Observer.Instance.Get<TutorialStartedEvent>().Subscribe(OnLessonStarted);
    }

    protected override void OnDeactivated()
    {
        Input.AnyPressed -= OnPressed;
        Observer.Instance.Get<GameStateChangedEvent>().Unsubscribe(OnGameStateChanged);
        Observer.Instance.Get<TutorialStartedEvent>().Unsubscribe(OnLessonStarted);
    }

    // The word darkens nothing, and what lies beside it can be pressed.
    private void Choose(bool isWord)
    {
        Object.Active = isWord;
        _window.Active = _popup.Object.Find<Shade>()!.Object.Active = _popup.Object.CatchesInput = !isWord;
    }

    private void ReturnVideo() => Place(_window, RoundPopup.VideoSize).Bottom(RoundPopup.VideoBottom);

    private SceneObject Place(SceneObject parent, Vector2 size)
    {
        if (_video.Parent != parent)
            _video.SetParent(parent);
        _video.Size = size;
        return _video;
    }

    // Or it would wait in the dark behind it, with the gems. Who has asked for its video gets that first.
    private void OnLessonStarted(TutorialStartedEvent lesson)
    {
        if (!_video.Require<BaseRewardedVideoBtn>().AdRequestInProgress)
            RoundPopup.Leave(_popup);
    }

    private void OnGameStateChanged(GameStateChangedEvent state)
    {
        if (state.IsRunning)
            RoundPopup.Leave(_popup);
    }

    // Not by a press on its video, or on an ad or a menu that lies over it, and not by one that was still meant for the round.
    private void OnPressed(Pointer pointer)
    {
        if (Time.Real - _saidAt < Hurry.DoubleClickSeconds)
            return;
        MenuType? menu = pointer.Hit?.FindAbove<BaseMenu>()?.MenuType;
        if (menu == _popup.ParentMenu || menu == _popup.MenuType && pointer.Hit!.FindAbove<BaseRewardedVideoBtn>() == null)
            RoundPopup.Leave(_popup);
    }
}
