// Effects on Radivavi's table, such as the whirl of sand that hides the shuffle.
using Orvel.Games.Common.Cells;
using static Orvel.Games.Quick.Radivavi.RadivaviArt;

namespace Orvel.Games.Quick.Radivavi;

/// <summary>
/// Stall hands this component to the ThimbleMachine as its effects and adds the layer from Build to
/// the board, above the cups. The whirl and the message are single objects used again in every
/// round, so each use must first end or replace the one before.
/// </summary>
public sealed class StallEffects : Component
{
    /// <summary>
    /// Must match the number of pictures named whirl-0, whirl-1 and so on.
    /// </summary>
    private const int WhirlFrames = 3;

    private readonly Burst _dust = new()
    {
        Picture = Named("puff"), Colors = [], Count = 8, Size = (50, 100), Life = (0.4f, 0.7f),
        Speed = (200, 460), Spread = 100, Gravity = 0, Drag = 3,
    };

    private readonly Burst _sand = new()
    {
        Colors = [new(0xFFFFE2A0), new(0xFFE8A850)], Count = 40, Size = (8, 18), Area = new Vector2(160, 260),
        Speed = (500, 1100), Gravity = -900,
    };

    private readonly Burst _glitter = new()
    {
        Picture = Picture.Named("sparkle"), Count = 22, Size = (30, 70), Life = (0.6f, 1.1f),
        Speed = (400, 1000), Spread = 80, Gravity = -1300,
    };

    private readonly Picture[] _whirls = [.. Enumerable.Range(0, WhirlFrames).Select(static frame => Named($"whirl-{frame}"))];
    private readonly SceneObject _whirl = Part("whirl-0");
    private readonly SceneObject _layer = new("Effects") { BlocksInput = false };
    private readonly SceneObject _message = Make.Text("", 96, Look.Bright, weight: 800, outline: 8, outlineColor: Indigo).Named("Word");

    /// <summary>
    /// Set it when creating the component, because the mood changes use it without a null check.
    /// </summary>
    internal Camel Camel { get; init; } = null!;

    /// <summary>Builds the layer of effects, with its origin at the foot of the middle cup.</summary>
    public SceneObject Build()
    {
        // The pivot near the foot lets the whirl grow up from the table when RaiseWhirl scales it.
        _whirl.Pivot = new Vector2(0.5f, 0.12f);
        return _layer.With(
            _whirl.At(0, 0),
            new SceneObject("Dust").With(_dust),
            new SceneObject("Sand").With(_sand),
            new SceneObject("Glitter").With(_glitter),
            _message);
    }

    public void Rest()
    {
        Camel.SetMood(Camel.Idle);
        // The tweens must end before the alpha is set, or a running one would bring the whirl or
        // message back.
        Tween.Kill(_whirl);
        Tween.Kill(_message);
        _whirl.Alpha = _message.Alpha = 0;
    }

    public void Conjure() => Camel.SetMood(Camel.Conjuring);

    public void AwaitPick() => Camel.SetMood(Camel.Offering);

    public void RaiseWhirl()
    {
        Sounds.Play(RadivaviSounds.Whirl);
        _whirl.Alpha = 1;
        // Starts small and grows slightly past full size before it settles, because of the Back
        // ease.
        _whirl.Scale = new Vector2(0.3f);
        _whirl.ScaleTo(1, 0.2f).Ease(Ease.OutBack);
        _sand.Play(new Vector2(0, 160));
    }

    public void DropWhirl()
    {
        // Once the alpha reaches 0, OnUpdate stops changing frames as well.
        _whirl.FadeTo(0, 0.2f);
        _sand.Play(new Vector2(0, 160));
        _dust.Play(Vector2.Zero);
    }

    public void ShowBall(Cell cup, float multiplier)
    {
        Camel.SetMood(Camel.Amazed);
        _glitter.Play(FootOf(cup));
        Say(NumberUtils.ToMultiplier(multiplier), Look.Bright, cup);
    }

    public void ShowNothing(Cell cup)
    {
        Camel.SetMood(Camel.Grinning);
        _dust.Play(FootOf(cup));
        Say(Text("RADIVAVI.LAUGH"), SKColors.White, cup);
    }

    /// <summary>
    /// Adds only the sound and dust; Cup.Vanish shrinks the cup itself.
    /// </summary>
    public void Vanish(Cell cup)
    {
        Sounds.Play(RadivaviSounds.Vanish);
        _dust.Play(FootOf(cup));
    }

    protected override void OnUpdate()
    {
        // Shows 20 frames per second, so the three pictures repeat every 0.15 s: at 0.12 s, 2.4
        // gives frame 2. A hidden whirl is skipped.
        if (_whirl.Alpha > 0)
            _whirl.Require<Image>().Picture = _whirls[(int)(Time.Game * 20 % WhirlFrames)];
    }

    /// <summary>
    /// Converts the ball's position from world to layer coordinates, since cups and effects have
    /// different parents.
    /// </summary>
    private Vector2 FootOf(Cell cup) => _layer.ToLocal(cup.Character.GemIcon.WorldPosition);

    private void Say(string text, Color color, Cell cup)
    {
        // Ends the previous message, whose fade would otherwise hide the new one too early.
        Tween.Kill(_message);
        Label label = _message.Require<Label>();
        label.Text = text;
        label.Color = color;
        // Keeps words over the outer cups from running off the board: a cup at 400 gets its word
        // at 340. The height is fixed.
        _message.Position = new Vector2(Math.Clamp(FootOf(cup).X, -340, 340), -44);
        _message.Scale = new Vector2(0.4f);
        _message.Alpha = 1;
        // Lasts 0.25 + 0.9 + 0.15 = 1.3 s. Tying it to the message lets Rest and the next Say stop
        // it.
        new Sequence()
            .Append(_message.ScaleTo(1, 0.25f).Ease(Ease.OutBack))
            .Interval(0.9f)
            .Append(_message.FadeTo(0, 0.15f))
            .For(_message);
    }
}
