// What the stall does about a round: the whirl of sand, glitter for a ball, dust for an empty cup, and the camel's part in it.
using Orvel.Games.Common.Cells;
using static Orvel.Games.Quick.Radivavi.RadivaviArt;

namespace Orvel.Games.Quick.Radivavi;

public sealed class StallEffects : Component
{
    private const int WhirlFrames = 3;

    private readonly Burst _dust = new() { Picture = Named("puff"), Colors = [], Count = 8, Speed = (200, 460), Spread = 100, Gravity = 0, Drag = 3, Life = (0.4f, 0.7f), Size = (50, 100) };
    private readonly Burst _sand = new() { Count = 40, Speed = (500, 1100), Gravity = -900, Size = (8, 18), Area = new Vector2(160, 260), Colors = [new(0xFFFFE2A0), new(0xFFE8A850)] };
    private readonly Burst _glitter = new() { Picture = Picture.Named("sparkle"), Count = 22, Speed = (400, 1000), Spread = 80, Gravity = -1300, Life = (0.6f, 1.1f), Size = (30, 70) };
    private readonly Picture[] _whirls = [.. Enumerable.Range(0, WhirlFrames).Select(static frame => Named($"whirl-{frame}"))];
    private readonly SceneObject _whirl = Part("whirl-0"), _layer = new("Effects") { BlocksInput = false };
    private readonly SceneObject _word = Make.Text("", 96, Look.Bright, weight: 800, outline: 8, outlineColor: Deep).Named("Word");

    internal Camel Camel { get; init; } = null!;

    /// <summary>Lies over the cups, with its origin where the middle one stands.</summary>
    public SceneObject Build()
    {
        _whirl.Pivot = new Vector2(0.5f, 0.12f);
        return _layer.With(_whirl.At(0, 0), new SceneObject("Dust").With(_dust), new SceneObject("Sand").With(_sand), new SceneObject("Glitter").With(_glitter), _word);
    }

    public void Rest()
    {
        Camel.Feel(Camel.Idle);
        Tween.Kill(_whirl);
        Tween.Kill(_word);
        _whirl.Alpha = _word.Alpha = 0;
    }

    public void Conjure() => Camel.Feel(Camel.Conjuring);

    public void AwaitPick() => Camel.Feel(Camel.Offering);

    public void RaiseWhirl()
    {
        Sounds.Play(RadivaviSounds.Whirl);
        (_whirl.Alpha, _whirl.Scale) = (1, new Vector2(0.3f));
        _whirl.ScaleTo(1, 0.2f).Ease(Ease.OutBack);
        _sand.Play(new Vector2(0, 160));
    }

    public void DropWhirl()
    {
        _whirl.FadeTo(0, 0.2f);
        _sand.Play(new Vector2(0, 160));
        _dust.Play(Vector2.Zero);
    }

    public void ShowBall(Cell cup, float multiplier)
    {
        Camel.Feel(Camel.Amazed);
        _glitter.Play(FootOf(cup));
        Say(NumberUtils.ToMultiplier(multiplier), Look.Bright, cup);
    }

    public void ShowNothing(Cell cup)
    {
        Camel.Feel(Camel.Grinning);
        _dust.Play(FootOf(cup));
        Say(Text("RADIVAVI.LAUGH"), SKColors.White, cup);
    }

    public void Vanish(Cell cup)
    {
        Sounds.Play(RadivaviSounds.Vanish);
        _dust.Play(FootOf(cup));
    }

    protected override void OnUpdate()
    {
        if (_whirl.Alpha > 0)
            _whirl.Require<Image>().Picture = _whirls[(int)(Time.Game * 20 % WhirlFrames)];
    }

    private Vector2 FootOf(Cell cup) => _layer.ToLocal(cup.Character.GemIcon.WorldPosition);

    private void Say(string text, Color color, Cell cup)
    {
        Tween.Kill(_word);
        Label label = _word.Require<Label>();
        (label.Text, label.Color) = (text, color);
        _word.Position = new Vector2(Math.Clamp(FootOf(cup).X, -340, 340), -44);
        _word.Scale = new Vector2(0.4f);
        _word.Alpha = 1;
        new Sequence().Append(_word.ScaleTo(1, 0.25f).Ease(Ease.OutBack)).Interval(0.9f).Append(_word.FadeTo(0, 0.15f)).For(_word);
    }
}
