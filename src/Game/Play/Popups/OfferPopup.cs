// Layout of popups that offer a reward for watching a video.
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Play.Popups;

internal static class OfferPopup
{
    public const float StageWidth = 780, StageHeight = 470, StageRadius = 44;

    private const float StageTop = 64;

    /// <summary>Paints a sky with the sun and clouds, as the background of an offer's picture.</summary>
    public static Picture Sky(Color top, Color horizon, Color sun, Color clouds) => Picture.From(StageWidth, StageHeight, (canvas, width, height) =>
    {
        var frame = new SKRoundRect(new SKRect(0, 0, width, height), StageRadius);
        canvas.ClipRoundRect(frame, antialias: true);
        Landscape.Sky(canvas, width, height, [0, 1], top, horizon);
        Landscape.Stars(canvas, width, height * 0.55f, 26);
        PaintBeams(canvas, width / 2, height * 0.46f, sun);
        Landscape.Glow(canvas, width / 2, height * 0.46f, 330, sun);
        PaintClouds(canvas, width, height - 44, 0.4f, clouds.Mix(horizon, 0.55f));
        PaintClouds(canvas, width, height + 6, 2.1f, clouds);
        using var rim = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 12, Color = Look.Well.Top };
        canvas.DrawRoundRect(frame, rim);
    });

    /// <summary>An object between two slowly beating wings.</summary>
    public static SceneObject Winged(SceneObject body, float spread, float size)
    {
        return new SceneObject("Winged").With(Side(-1), Side(1), body.At(0, 0));

        SceneObject Side(int side)
        {
            SceneObject wing = Make.Icon("Play/wing", size, size * 220 / 240).With(new Sway { Degrees = 7, Seconds = 0.8f });
            wing.Pivot = new Vector2(0.08f, 0.28f);
            return new SceneObject("Wing") { Scale = new Vector2(side, 1) }.At(side * spread, -10).With(wing);
        }
    }

    /// <summary>Builds an offer with a picture of what the player gets, floating in front of a sky.</summary>
    public static SceneObject Build(
        BaseRewardedFeatureMenu menu, AdPlaces place, Texts texts,
        ButtonLook ribbon, Picture sky, SceneObject gift, Action? close = null)
    {
        SceneObject stage = new SceneObject("Sky") { Components = { new Image(sky) } }.With(
            Make.Sparkles(StageWidth - 80, StageHeight - 80, 6),
            new SceneObject("Gift") { Components = { new Sway { BobHeight = 9, Seconds = 1.6f, PopsUp = true } } }.With(gift));
        return Build(menu, place, texts, ribbon, stage, close);
    }

    public static SceneObject Build(
        BaseRewardedFeatureMenu menu, AdPlaces place, Texts texts,
        ButtonLook ribbon, SceneObject stage, Action? close = null)
    {
        SceneObject description = Make.Paragraph("", 760, 130, 44, SKColors.White).Named("Description").Top(StageTop + StageHeight + 20);
        SceneObject video = RoundPopup.VideoButton(place);
        menu.DescriptionText = description.Require<Label>();
        menu.RewardedVideoButton = video.Require<BaseRewardedVideoBtn>();
        video.Require<ButtonFace>().Text = Text(texts.Accept);
        SceneObject reject = RoundPopup.LowerButton(texts.Reject, Look.Violet).Named("Reject");
        reject.Require<Button>().Clicked = menu.OnRejectButtonClick;
        stage.Size = new Vector2(StageWidth, StageHeight);
        return MenuFrame.Popup(menu,
            Make.Rays().At(0, 200),
            Make.Popup(Text(texts.Title), 880, 1030, ribbon, close).At(0, -40).With(stage.Top(StageTop), description, video, reject));
    }

    private static void PaintBeams(SKCanvas canvas, float x, float y, Color color)
    {
        const int Count = 14;
        Color light = color.WithAlpha(0x24);
        canvas.Save();
        canvas.Translate(x, y);
        for (int beam = 0; beam < Count; beam++)
        {
            canvas.Polygon(light, (0, 0), (-58, -520), (58, -520));
            canvas.RotateDegrees(360f / Count);
        }
        canvas.Restore();
    }

    // Paints clouds that are higher at both sides, to frame the offered item in the middle.
    private static void PaintClouds(SKCanvas canvas, float width, float y, float shift, Color color)
    {
        foreach ((Color tone, float down) in (ReadOnlySpan<(Color, float)>)[(color.Mix(SKColors.White, 0.45f), 0), (color, 9)])
        {
            for (float x = -10 * shift; x < width + 60; x += 68)
            {
                float outward = MathF.Abs(2 * x / width - 1);
                canvas.Disc(x, y + down + 30 - 56 * outward * outward, 56 + 14 * MathF.Sin(x * 0.037f + shift), tone);
            }
            canvas.Box(0, y + down + 10, width, StageHeight, tone);
        }
    }

    /// <summary>Localisation keys of the offer's title and its two buttons.</summary>
    public readonly record struct Texts(string Title, string Accept, string Reject);

    /// <summary>Rocks an object from side to side and moves it up and down.</summary>
    public sealed class Sway : Component
    {
        private float _age;
        private Vector2 _rest;

        public float Degrees { get; init; }
        public float BobHeight { get; init; }

        /// <summary>Time in which the swaying picture rocks from one side to the other.</summary>
        public required float Seconds { get; init; }

        public bool PopsUp { get; init; }

        protected override void OnCreated() => _rest = Object.Position;

        // Start each wing or picture at another angle, so that neighbours don't rock in sync.
        protected override void OnActivated()
        {
            _age = 0.004f * _rest.X;
            if (!PopsUp)
                return;
            Object.PopFrom(0.3f, 0.5f, 2.2f).Real();
        }

        protected override void OnUpdate()
        {
            _age += (float)Time.Delta;
            float wave = MathF.Sin(_age * MathF.PI / Seconds);
            Object.Rotation = Degrees * wave;
            if (BobHeight != 0)
                Object.Position = _rest + new Vector2(0, BobHeight * wave);
        }
    }
}
