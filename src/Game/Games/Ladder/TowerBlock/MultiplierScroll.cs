// The sign on the crane, which shows the multipliers of the tower and of the next floor.
using System.Globalization;
using Orvel.Ui.Pooling;

namespace Orvel.Games.Ladder.TowerBlock;

/// <summary>A number on the crane's sign: the current or the next multiplier.</summary>
/// <param name="offset">How far above its place the number fades in or out; below it if negative.</param>
public sealed class MultiplierItem(Label text, float offset)
{
    private const float Duration = 0.25f;

    public Label Text => text;

    /// <summary>
    /// At most two decimals, with a point in every language: 2 gives X2, 1.5 gives X1.5.
    /// </summary>
    public static string Format(float value) => "X" + value.ToString("0.##", CultureInfo.InvariantCulture);

    public void SetText(float value) => text.Text = Format(value);

    public void SetActive(bool isActive) => text.Object.Active = isActive;

    public void FadeIn(Label effect, Action onComplete)
    {
        // Only the copy moves, from the offset to the label's own place. The caller hides the
        // label meanwhile and shows it in onComplete.
        SceneObject copy = Match(effect);
        copy.Alpha = 0;
        copy.Position += new Vector2(0, offset);
        Play(effect, new Sequence().Append(copy.FadeTo(1, Duration)).Join(copy.MoveTo(text.Object.Position, Duration)), onComplete);
    }

    public void FadeOut(Label effect)
    {
        SceneObject copy = Match(effect);
        Play(effect, new Sequence().Append(copy.FadeTo(0, Duration)).Join(copy.MoveYTo(copy.Position.Y + offset, Duration)), onComplete: null);
    }

    public void Transition(Label effect, Label target, Action onComplete)
    {
        // The copy takes the label's text and look now, so the caller may change the label right
        // after the call.
        SceneObject copy = Match(effect);
        // Animate the scale, not the font size: new font sizes are slow to render.
        effect.Size = target.Size;
        // Makes the copy look as large as before despite its new font size: from 54 to 62 it
        // starts at about 0.87 and grows to 1.
        copy.Scale = new Vector2(text.Size / target.Size);
        Play(effect, new Sequence()
            .Append(copy.MoveTo(target.Object.Position, Duration))
            .Join(copy.ScaleTo(1, Duration))
            .Join(effect.ColorTo(target.Color, Duration))
            .Append(copy.ScaleTo(1.4f, 0.3f * Duration).Ease(Ease.OutCubic))
            .Append(copy.ScaleTo(1, 0.3f * Duration).Ease(Ease.InCubic)), onComplete);
    }

    /// <summary>
    /// Hides the copy before onComplete shows the real label, so the number isn't seen twice.
    /// </summary>
    private static void Play(Label effect, Sequence motion, Action? onComplete) => motion.For(effect).Done(() =>
    {
        effect.Object.Active = false;
        onComplete?.Invoke();
    });

    private SceneObject Match(Label effect)
    {
        // The copy may have been used before, so its old animation is stopped first. Then
        // everything an animation can change is set again.
        Tween.Kill(effect);
        effect.Text = text.Text;
        effect.Size = text.Size;
        effect.Color = text.Color;
        effect.Object.Position = text.Object.Position;
        effect.Object.Scale = Vector2.One;
        effect.Object.Alpha = 1;
        return effect.Object;
    }
}

/// <summary>
/// Steps through a list of multipliers, one per call of NextMultiplier. The two fixed labels hold
/// the current and next number, while pooled copies of them do the moving. Build must run first, as
/// it creates the pool, then LoadMultipliers before the first step.
/// </summary>
public sealed class MultiplierScroll : Component
{
    private readonly SceneObject _invitation = Make.Paragraph(Text("TB.INVITATION"), 210, 96, 33, TowerArt.Pale).At(0, -21);
    private readonly SceneObject _nextCaption = Make.Text(Text("TB.NEXT"), 26, TowerArt.Pale).At(0, 108);
    private readonly SceneObject _nowCaption = Make.Text(Text("TB.NOW"), 26, TowerArt.Pale).At(0, 14);
    private readonly Label _top = Make.Text("", 34, TowerArt.Pale, weight: 800).At(0, -104).Require<Label>();
    private readonly SceneObject _complete = Make.Text(Text("TB.COMPLETE"), 40, Look.Good, weight: 800).At(0, 82);
    private ObjectPool<Label> _textPool = null!;
    private IReadOnlyList<float> _multipliers = [];
    /// <summary>
    /// Position of the current multiplier in the list, or -1 while the invitation is shown.
    /// </summary>
    private int _index;

    // The old number leaves downwards, out of the way of the new one, which comes from above.
    public MultiplierItem Current { get; } = new(Number(62, Look.Bright).At(0, -34).Require<Label>(), offset: -40);
    public MultiplierItem Next { get; } = new(Number(54, SKColors.White).At(0, 64).Require<Label>(), offset: 40);

    private bool HasNext => _index + 1 < _multipliers.Count;

    public static SceneObject Build()
    {
        var scroll = new MultiplierScroll();
        SceneObject sign = TowerArt.Part("sign").With(scroll).With(
            scroll._nextCaption, scroll._complete, scroll._invitation, scroll._nowCaption,
            scroll._top.Object, scroll.Next.Text.Object, scroll.Current.Text.Object);
        // Created here because the pool needs the finished sign. The copies come from the same
        // Number method as the labels, so box and shrinking match.
        scroll._textPool = new ObjectPool<Label>(static () => Number(62, Look.Bright), sign, 1, 10);
        return sign;
    }

    /// <summary>
    /// The list needs at least one entry, since the first and the last are read at once. The last
    /// one is shown as the top multiplier.
    /// </summary>
    public void LoadMultipliers(IReadOnlyList<float> multipliers)
    {
        _multipliers = multipliers;
        _index = -1;
        // Stops copies still in flight from the previous list before the labels are set up again.
        _textPool.ResetPool(static effect => Tween.Kill(effect));
        _top.Text = Text("TB.TOP", MultiplierItem.Format(multipliers[^1]));
        _invitation.Active = true;
        _nextCaption.Active = true;
        _nowCaption.Active = false;
        _complete.Active = false;
        Current.SetActive(false);
        Next.SetActive(true);
        Next.SetText(multipliers[0]);
    }

    /// <summary>
    /// Moves one step on, so it may be called only while HasNext is true. With 1.2, 1.5 and 2, the
    /// first call makes X1.2 current and X1.5 next. The third makes X2 current, shows the
    /// completion text and leaves Next hidden.
    /// </summary>
    public void NextMultiplier()
    {
        _index++;
        _invitation.Active = false;
        _nextCaption.Active = HasNext;
        _nowCaption.Active = true;
        _complete.Active = !HasNext;
        // Both labels stay hidden while their copies move, and the callbacks below show them
        // again.
        Current.SetActive(false);
        Next.SetActive(false);
        // The first step has no old number to remove. The fade must start before SetText, because
        // the copy takes the label's present text.
        if (_index > 0)
            Current.FadeOut(_textPool.GetObject()!);
        Current.SetText(_multipliers[_index]);
        Next.Transition(_textPool.GetObject()!, Current.Text, () => Current.SetActive(true));
        if (!HasNext)
            return;
        // Comes after Transition, which has already copied the old text of Next.
        Next.SetText(_multipliers[_index + 1]);
        Next.FadeIn(_textPool.GetObject()!, () => Next.SetActive(true));
    }

    private static SceneObject Number(float size, Color color)
    {
        SceneObject number = Make.Text("", size, color, weight: 800).Named("Multiplier").Out(out Label label);
        number.Size = new Vector2(214, 110);
        // Lets a long number shrink to fit the fixed box.
        label.AutoShrink = true;
        return number;
    }
}
