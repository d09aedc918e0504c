// The number beside the ball, which counts up to the result.
namespace Orvel.Games.Nerve.Vezuz;

public sealed class VezuzMultiplierController(Digits multiplierText) : OrvelBehaviour
{
    private static readonly Color s_winColor = new(0xFF5CF05A), s_loseColor = new(0xFFFF5D6C);

    private Tween? _tween;

    public event Action<float>? OnMultiplierUpdated;

    /// <summary>The origin is the number's left end, so the number doesn't shift as digits are added.</summary>
    public static SceneObject Build()
    {
        var digits = new Digits(146, 10, VezuzArt.Ink) { Depth = 10 };
        return new SceneObject("Number").With(new VezuzMultiplierController(digits)).With(new SceneObject("Digits").With(digits));
    }

    public void PrepareRound()
    {
        _tween?.Kill();
        multiplierText.Text = "";
        multiplierText.Color = SKColors.White;
    }

    public void ShowResultColor(bool isWin)
    {
        Color color = isWin ? s_winColor : s_loseColor;
        if (multiplierText.Color == color)
            return;
        multiplierText.Color = color;
        Tween.Kill(multiplierText.Object, complete: true);
        multiplierText.Object.PunchScale(isWin ? 0.22f : 0.08f, 0.35f, 4);
    }

    /// <summary>Counts the label up to <paramref name="endValue"/>.</summary>
    /// <param name="easeCurve">Maps the elapsed share of the duration to the share of the value to show, both 0 to 1.</param>
    public Tween Evaluate(float endValue, float duration, Func<float, float> easeCurve)
    {
        _tween?.Kill();
        return _tween = Tween.Value(0, 1, duration, ShowAt).Ease(Ease.Linear).For(this);

        void ShowAt(float time) => Show(time < 1 ? VezuzRules.Round2(easeCurve(time) * endValue) : endValue);
    }

    private void Show(float multiplier)
    {
        Span<char> text = stackalloc char[64];
        text[0] = 'x';
        multiplier.TryFormat(text[1..], out int length, "0.##");
        multiplierText.Show(text[..(length + 1)]);
        multiplierText.Object.Position = new Vector2(multiplierText.Width / 2, 0);
        OnMultiplierUpdated?.Invoke(multiplier);
    }
}
