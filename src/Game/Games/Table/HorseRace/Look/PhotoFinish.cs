// The moment at the line: a flash, the frame of a photograph round the field, and the winner's lane lit.
namespace Orvel.Games.Table.HorseRace;

public sealed class PhotoFinish(SceneObject flash, SceneObject title, SceneObject lane) : Component
{
    private const float Left = -214, Right = 526, Top = 130, Border = 20, Far = 4000;

    /// <param name="lane">Lies on the turf, under the horses.</param>
    public static SceneObject Build(out SceneObject lane)
    {
        lane = Bar(new(0xFFFFEC7A), 2 * Far, Course.WideLane - 6).Named("WinnersLane").Pin(0.5f, 1);
        SceneObject flash = Bar(SKColors.White, 2 * Far, 2 * Far);
        SceneObject title = Make.Ribbon(LocalizationUtils.GetLocalizedString("CAR_RACE.PHOTO_FINISH"), 820, Look.Violet).At(92, -86 - Top);
        Color shade = new(0x8C0A1A30);
        const float width = Right - Left, height = Course.WideBottom + 20 - Top, x = (Left + Right) / 2, y = -Top - height / 2;
        return new SceneObject("Photo") { BlocksInput = false }.Pin(0.5f, 1).With(new PhotoFinish(flash, title, lane)).With(
            Bar(shade, Far, 2 * Far).At(Left - Far / 2, y), Bar(shade, Far, 2 * Far).At(Right + Far / 2, y),
            Bar(shade, width, Far).At(x, y + (height + Far) / 2), Bar(shade, width, Far).At(x, y - (height + Far) / 2),
            Bar(SKColors.White, width, Border).At(x, y + height / 2), Bar(SKColors.White, width, Border).At(x, y - height / 2),
            Bar(SKColors.White, Border, height + Border).At(Left, y), Bar(SKColors.White, Border, height + Border).At(Right, y),
            Bar(new(0xE6FF2E44), 6, height - 150).At(HorseRaceManager.FinishX, y - 65),
            title, flash);
    }

    public void Take(int winner)
    {
        Object.Active = lane.Active = true;
        lane.Position = new Vector2(0, -Course.TurfTop - 11 - (winner + 0.5f) * Course.WideLane);
        (flash.Alpha, title.Scale) = (0.9f, Vector2.Zero);
        flash.FadeTo(0, 0.3f).Ease(Ease.OutQuad);
        title.ScaleTo(0.7f, 0.25f).Ease(Ease.OutBack);
    }

    public void Hide() => Object.Active = lane.Active = false;

    private static SceneObject Bar(Color color, float width, float height) => new SceneObject("Bar") { Size = new Vector2(width, height) }.With(new Plain { Color = color });

    // Some are far larger than any window, so no image is made of them.
    private sealed class Plain : Graphic
    {
        private static readonly SKPaint s_paint = new();

        protected override bool FadesItself => true;

        protected override void Paint(SKCanvas canvas, float width, float height)
        {
            s_paint.Color = Color.Fade(Opacity);
            canvas.DrawRect(0, 0, width, height, s_paint);
        }
    }
}
