// A large star with a face that shows the chosen rating.
namespace Orvel.Meta.Rating;

/// <summary>
/// Shows the rating as a face on a star that squashes and springs back at each change, with a sound
/// and, for the best rating, a burst of hearts. Show reacts to changes only, while OnUpdate keeps
/// the star moving by the last rating it received.
/// </summary>
internal sealed class StarFigure : Component
{
    private const float Size = 360;
    private const int Best = 5;

    private readonly SceneObject _face = Make.Icon("Rating/face-0", Size);
    private readonly SceneObject _star = Make.Large("Rating/star", Size / 300);
    private readonly Burst _hearts = new()
    {
        Picture = Picture.Named("heart"),
        Count = 12,
        Speed = (400, 800),
        Spread = 80,
        Gravity = -700,
        Size = (40, 76),
        Colors = [SKColors.White],
    };
    /// <summary>
    /// Starts at 0, which matches the initial face-0, so a first Show(0) has nothing to do.
    /// </summary>
    private int _stars;

    public SceneObject Build() => new SceneObject("Figure") { Size = new Vector2(840, 390), Components = { this } }.With(
        Make.Large("Rating/sky"), Make.Sparkles(760, 300, 6), new SceneObject("Hearts").With(_hearts), _star.With(_face));

    /// <param name="stars">The chosen rating; 0 if the player hasn't chosen one yet.</param>
    public void Show(int stars)
    {
        if (stars == _stars)
            return;
        _stars = stars;
        _face.Require<Image>().Picture = Picture.Named($"Rating/face-{stars}");
        // A spring still running from the previous change would overwrite the squashed scale set
        // next.
        Tween.Kill(_star);
        _star.Scale = new Vector2(1.14f, 0.84f);
        _star.ScaleTo(1, 0.35f).Ease(Ease.OutBack);
        // Going back to 0 is a reset, so it stays silent.
        if (stars == 0)
            return;
        Sounds.Play(Sounds.GemLand, Sounds.Step(stars - 1));
        if (stars == Best)
            _hearts.Play();
    }

    // The star sways and hops more for a better rating.
    protected override void OnUpdate()
    {
        // Without a rating the star moves as for 2 stars: it turns by up to 3 and hops up to 6,
        // against 7.5 and 15 for 5 stars.
        float joy = _stars == 0 ? 2 : _stars;
        _star.Rotation = 1.5f * joy * (float)Math.Sin(Time.Real * 2.4);
        _star.Position = new Vector2(0, 3 * joy * (float)Math.Abs(Math.Sin(Time.Real * 2.4)));
    }
}
