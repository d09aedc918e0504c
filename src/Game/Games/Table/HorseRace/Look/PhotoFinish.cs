// The photo finish: a flash, then a close-up of the finish line as a photograph.
namespace Orvel.Games.Table.HorseRace;

public sealed class PhotoFinish(SceneObject track, SceneObject flash, SceneObject title) : Component
{
    private const float HalfWidth = 506, Top = 60, Bottom = 1386, Border = 24, Far = 4000;

    /// <param name="track">The part of the board to zoom in on.</param>
    public static SceneObject Build(SceneObject track)
    {
        SceneObject flash = Bar(SKColors.White, 2 * Far, 2 * Far);
        SceneObject title = Make.Ribbon(Text("CAR_RACE.PHOTO_FINISH"), 820, Look.Violet).At(0, -Top);
        Color shade = new(0xA60A1A30);
        const float width = 2 * HalfWidth, height = Bottom - Top, y = -(Top + Bottom) / 2;
        return new SceneObject("Photo") { BlocksInput = false }.Pin(0.5f, 1).With(new PhotoFinish(track, flash, title)).With(
            Bar(shade, Far, 2 * Far).At(-HalfWidth - Far / 2, y), Bar(shade, Far, 2 * Far).At(HalfWidth + Far / 2, y),
            Bar(shade, width, Far).At(0, y + (height + Far) / 2), Bar(shade, width, Far).At(0, y - (height + Far) / 2),
            Bar(SKColors.White, width + Border, Border).At(0, y + height / 2), Bar(SKColors.White, width + Border, 2 * Border).At(0, y - height / 2),
            Bar(SKColors.White, Border, height + Border).At(-HalfWidth, y), Bar(SKColors.White, Border, height + Border).At(HalfWidth, y),
            title, flash);
    }

    /// <param name="target">The point to show in the photo, relative to the middle of the board's top edge.</param>
    public void Take(Vector2 target, float zoom)
    {
        // Keep the rail at the photo's bottom edge, so that the lawn in front doesn't show.
        float up = Math.Min(zoom * -target.Y - (Top + Bottom) / 2 - 60, zoom * Course.TrackBottom - Bottom);
        var offset = new Vector2(290 - zoom * target.X, up);
        Tween.Value(0f, 1, 0.35f, ZoomIn).Ease(Ease.OutCubic).For(track);
        Object.Active = true;
        flash.Alpha = 0.9f;
        title.Scale = Vector2.Zero;
        flash.FadeTo(0, 0.3f).Ease(Ease.OutQuad);
        title.ScaleTo(0.8f, 0.25f).Ease(Ease.OutBack);

        void ZoomIn(float progress)
        {
            track.Scale = new Vector2(1 + (zoom - 1) * progress);
            track.Position = progress * offset;
        }
    }

    public void Hide()
    {
        Tween.Kill(track);
        Object.Active = false;
        track.Scale = Vector2.One;
        track.Position = Vector2.Zero;
    }

    private static SceneObject Bar(Color color, float width, float height) =>
        new SceneObject("Bar") { Size = new Vector2(width, height) }.With(new Plain { Color = color });

    // A rectangle painted without an image cache, because its image could be far larger than the game window.
    private sealed class Plain : Graphic
    {
        private static readonly SKPaint s_paint = new();

        protected override bool AppliesOpacity => true;

        protected override void Paint(SKCanvas canvas, float width, float height)
        {
            s_paint.Color = Color.Fade(Opacity);
            canvas.DrawRect(0, 0, width, height, s_paint);
        }
    }
}
