// What is said of a round that needs no answer, in the place of the popup's window. The board stays in sight and in reach: the press
// that begins the next round takes the word away.
using Orvel.Ui;
using Orvel.Ui.Screens;

namespace Orvel.Play.Popups;

internal sealed class RoundWord : Component
{
    private readonly BaseMenu _popup;
    private readonly SceneObject _window, _win, _lose, _cheer;
    private readonly Label _winTitle, _loseTitle, _text;

    private RoundWord(BaseMenu popup, SceneObject window, SceneObject word)
    {
        (_popup, _window) = (popup, window);
        _win = Make.Ribbon("", 720).Top(0).Out(out _winTitle);
        _lose = Make.Ribbon("", 720, Look.Violet).Top(0).Out(out _loseTitle);
        _cheer = Make.Cheer(900, 300).At(0, 0);
        SceneObject text = Make.Box(Look.Toast, 520, 124, "Text").Top(122).With(Make.Text("", 50, SKColors.White, 700).Stretch(24, 48, 24, 0).Out(out _text));
        _text.AutoShrink = true;
        word.With(text, _win, _lose, _cheer);
    }

    /// <param name="window">What opens when there is more to say.</param>
    public static SceneObject Build(BaseMenu popup, SceneObject window)
    {
        SceneObject word = new SceneObject("Word") { Size = new Vector2(720, 246), Scale = new Vector2(0.72f), CatchesInput = true }.Top(Header.Height - 26);
        return word.With(new RoundWord(popup, window, word));
    }

    public void Say(string title, string text, RewardArgs reward)
    {
        (_winTitle.Text, _loseTitle.Text, _text.Text) = (title, title, text);
        _win.Active = reward.PaysPlainReward;
        _lose.Active = !reward.PaysPlainReward;
        _cheer.Active = reward.PaysPlainReward && !reward.IsOnlyBack;
        // It is what the window's button is.
        Object.Name = reward.PaysPlainReward ? "Collect" : "Continue";
        Choose(isWord: true);
    }

    public void LeaveItToTheWindow() => Choose(isWord: false);

    protected override void OnActivated() => Input.AnyPressed += OnPressed;

    protected override void OnDeactivated() => Input.AnyPressed -= OnPressed;

    // The word darkens nothing, and what lies beside it can be pressed.
    private void Choose(bool isWord)
    {
        Object.Active = isWord;
        _window.Active = _popup.Object.Find<Shade>()!.Object.Active = _popup.Object.CatchesInput = !isWord;
    }

    private void OnPressed(Pointer pointer) => RoundPopup.Leave(_popup);
}
