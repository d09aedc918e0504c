// What is said of a loss that offers nothing. The board stays in sight and in reach: the press that begins the next round takes it away.
using Orvel.Ui.Screens;

namespace Orvel.Play.Popups;

internal sealed class LossWord : Component
{
    private readonly Label _title, _text;
    private readonly Action _leave;

    private LossWord(Label title, Label text, Action leave) => (_title, _text, _leave) = (title, text, leave);

    public static SceneObject Build(Action leave)
    {
        SceneObject ribbon = Make.Ribbon("", 720, Look.Violet).Top(0).Out(out Label title);
        SceneObject text = Make.Box(Look.Toast, 520, 124, "Lost").Top(122).With(Make.Text("", 50, SKColors.White, 700).Stretch(24, 48, 24, 0).Out(out Label label));
        label.AutoShrink = true;
        SceneObject word = new SceneObject("Continue") { Size = new Vector2(720, 246), Scale = new Vector2(0.72f), CatchesInput = true }.Top(Header.Height - 26);
        return word.With(text, ribbon).With(new LossWord(title, label, leave));
    }

    public void Say(string title, string text) => (_title.Text, _text.Text) = (title, text);

    protected override void OnActivated() => Input.AnyPressed += OnPressed;

    protected override void OnDeactivated() => Input.AnyPressed -= OnPressed;

    private void OnPressed(Pointer pointer) => _leave();
}
