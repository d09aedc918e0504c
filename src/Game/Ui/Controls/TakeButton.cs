// The gold button that takes the win, with the amount that it would pay. It is grey while there is nothing to take.
namespace Orvel.Ui.Controls;

public sealed class TakeButton(Button button, ButtonFace face, Label text) : Component
{
    private const long AbbreviatedFrom = 100_000;

    private readonly float _wordSize = text.Size;

    public Action? Clicked { get; set; }

    /// <summary>What it pays. It stands there at once, since a press takes it; a higher one bounces. 0 leaves the word alone.</summary>
    public long Amount
    {
        get;
        set
        {
            if (field == value)
                return;
            bool isHigher = value > field;
            // Gold that comes while it has to wait comes dimmed, instead of flashing first.
            if (field == 0 && !IsInteractable)
                Object.Alpha = UsableFade.UnusableAlpha;
            field = value;
            face.KeepsColorDisabled = value > 0;
            Fade();
            Show();
            if (isHigher)
                text.Object.PopFrom(1.15f, 0.35f);
        }
    }

    public bool IsInteractable
    {
        get => button.Interactable;
        set
        {
            button.Interactable = value;
            Fade();
        }
    }

    public static SceneObject Build(float width, float height = 136)
    {
        SceneObject take = Make.Button(" ", Look.Gold, width: width, height: height).Named("Take").Out(out Button button).Out(out ButtonFace face).Out(out Label text);
        TakeButton self = take.Add(new TakeButton(button, face, text));
        (button.Clicked, button.Interactable) = (() => self.Clicked?.Invoke(), false);
        self.Show();
        return take;
    }

    // Grey says enough by itself; gold that has to wait is dimmed.
    private void Fade() => Object.FadeAsUsable(IsInteractable || Amount == 0);

    private void Show()
    {
        // Small enough for the usual amounts, so that the letters keep their size from step to step.
        text.Size = Amount == 0 ? _wordSize : Math.Min(_wordSize, MathF.Round(0.13f * Object.Width));
        string gems = Amount > 0 ? LocalizationUtils.Gem + NumberUtils.ToAbbreviatedValue(Amount, AbbreviatedFrom) : "";
        text.Text = Text("MINE.TAKE", gems).TrimEnd();
    }
}

internal static class UsableFade
{
    public const float UnusableAlpha = 0.4f;

    public static void FadeAsUsable(this SceneObject button, bool isUsable)
    {
        Tween.Kill(button);
        button.Cached = !isUsable;
        button.FadeTo(isUsable ? 1 : UnusableAlpha, isUsable ? 0.15f : 0.3f).Ease(Ease.OutSine);
    }
}
