// The button that takes the win: gold with an amount, grey without.
namespace Orvel.Ui.Controls;

public sealed class TakeButton(Button button, ButtonFace face, Label text) : Component
{
    private const long AbbreviatedFrom = 100_000;

    private readonly float _wordSize = text.Size;

    public Action? Clicked { get; set; }

    /// <summary>The win that the button takes, shown in its label if above 0.</summary>
    public long Amount
    {
        get;
        set
        {
            if (field == value)
                return;
            bool isHigher = value > field;
            // Still disabled, the button turns from grey to gold: dim it at once, or it would flash.
            if (field == 0 && !IsInteractable)
                Object.Alpha = UsableFade.UnusableAlpha;
            field = value;
            face.KeepsColorWhenDisabled = value > 0;
            UpdateDimming();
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
            UpdateDimming();
        }
    }

    public static SceneObject Build(float width, float height = 136)
    {
        SceneObject take = Make.Button(" ", Look.Gold, width: width, height: height).Named("Take")
            .Out(out Button button).Out(out ButtonFace face).Out(out Label text);
        TakeButton self = take.Add(new TakeButton(button, face, text));
        button.Clicked = () => self.Clicked?.Invoke();
        button.Interactable = false;
        self.Show();
        return take;
    }

    // Dims a disabled button only if it shows a win; without one, it's already grey.
    private void UpdateDimming() => Object.DimUnlessUsable(IsInteractable || Amount == 0);

    private void Show()
    {
        // Don't fit the text to each amount, so that it doesn't shrink as the win grows.
        text.Size = Amount == 0 ? _wordSize : Math.Min(_wordSize, MathF.Round(0.13f * Object.Width));
        string gems = Amount > 0 ? LocalizationUtils.Gem + NumberUtils.ToAbbreviatedValue(Amount, AbbreviatedFrom) : "";
        text.Text = Text("MINE.TAKE", gems).TrimEnd();
    }
}

internal static class UsableFade
{
    public const float UnusableAlpha = 0.4f;

    public static void DimUnlessUsable(this SceneObject button, bool isUsable)
    {
        Tween.Kill(button);
        button.Cached = !isUsable;
        button.FadeTo(isUsable ? 1 : UnusableAlpha, 0.3f).Ease(Ease.OutSine);
    }
}
