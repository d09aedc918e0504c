// How won amounts, their banners and flying gems move. What they move stands in its first state already.
namespace Orvel.Ui.Effects;

internal static class WinAnimations
{
    private static readonly Color s_cyan = new(0xFF00FFFF);

    private static float RandomRise => Units.World * Rng.Range(0.6f, 1f);

    public static Sequence Popup(SceneObject it, float scale, float upMove, float downMove, float finalScale)
    {
        it.Scale = Vector2.Zero;
        return new Sequence()
            .Insert(0, it.ScaleTo(scale, 0.2f).Ease(Ease.OutCubic))
            .Insert(0, it.MoveYTo(upMove, 0.75f).Relative().Ease(Ease.OutCubic))
            .Insert(0.75, it.MoveYTo(downMove, 0.2f).Relative().Ease(Ease.InCubic))
            .Insert(0.75, it.ScaleTo(finalScale, 0.3f).Ease(Ease.InCubic));
    }

    public static Sequence SmallSlot(SceneObject it, SceneObject banner, SceneObject text)
    {
        it.Scale = new Vector2(0.4f);
        banner.Alpha = text.Alpha = 0;
        return new Sequence()
            .Insert(0, it.MoveYTo(RandomRise, 0.2f).Relative().Ease(Ease.OutCubic))
            .Insert(0, it.ScaleTo(0.7f, 0.2f).Ease(Ease.OutQuad))
            .Insert(0, banner.FadeTo(1, 0.2f)).Insert(0, text.FadeTo(1, 0.2f))
            .Insert(0.2, banner.ScaleTo(1.2f, 0.2f).Ease(Ease.OutQuad))
            .Insert(0.2, text.ScaleTo(1.1f, 0.2f).Ease(Ease.OutQuad))
            .Insert(0.2, banner.MoveYTo(0.3f * Units.World, 0.6f).Relative().Ease(Ease.OutQuad))
            .Insert(0.2, text.MoveYTo(0.2f * Units.World, 0.6f).Relative().Ease(Ease.OutQuad))
            .Insert(0.8, banner.FadeTo(0, 0.2f)).Insert(0.8, text.FadeTo(0, 0.2f))
            .Insert(0.8, banner.ScaleTo(0.8f, 0.2f).Ease(Ease.InQuad))
            .Insert(0.8, text.ScaleTo(0.8f, 0.2f).Ease(Ease.InQuad));
    }

    /// <summary>The banner comes from the left, the amount from the right.</summary>
    public static Sequence MediumSlot(SceneObject it, SceneObject banner, SceneObject text)
    {
        const float Way = 300;
        it.Scale = new Vector2(0.4f);
        banner.Alpha = text.Alpha = 0;
        banner.Position -= new Vector2(Way, 0);
        text.Position += new Vector2(Way, 0);
        return new Sequence()
            .Insert(0, it.MoveYTo(RandomRise, 0.2f).Relative().Ease(Ease.OutCubic))
            .Insert(0, it.ScaleTo(0.7f, 0.3f).Ease(Ease.OutBack))
            .Insert(0, banner.MoveXTo(Way, 0.2f).Relative().Ease(Ease.OutQuart))
            .Insert(0, text.MoveXTo(-Way, 0.2f).Relative().Ease(Ease.OutQuart))
            .Insert(0, banner.FadeTo(1, 0.3f)).Insert(0, text.FadeTo(1, 0.3f))
            .Insert(0.3, banner.PunchScale(0.15f, 0.2f, 2, 0.5f)).Insert(0.3, text.PunchScale(0.15f, 0.2f, 2, 0.5f))
            .Insert(0.3, text.Require<Label>().ColorTo(s_cyan, 0.2f))
            .Insert(0.5, banner.MoveYTo(0.5f * Units.World, 0.2f).Relative().Ease(Ease.InOutSine))
            .Insert(0.5, text.MoveYTo(0.3f * Units.World, 0.2f).Relative().Ease(Ease.InOutSine))
            .Insert(0.7, banner.ScaleTo(1.2f, 0.2f).Ease(Ease.OutQuad)).Insert(0.7, text.ScaleTo(1.2f, 0.2f).Ease(Ease.OutQuad));
    }

    public static Sequence BigSlot(SceneObject it, SceneObject banner, SceneObject text)
    {
        banner.Scale = text.Scale = Vector2.Zero;
        banner.Rotation = -10;
        text.Alpha = 0;
        return new Sequence()
            .Insert(0, it.ShakeRotation(8, 0.2f, 8))
            .Insert(0.15, text.ScaleTo(0.9f, 0.45f).Ease(Ease.OutBack))
            .Insert(0.15, text.FadeTo(1, 0.2f))
            .Insert(0.2, banner.ScaleTo(1.1f, 0.45f).Ease(Ease.OutBack))
            .Insert(0.2, banner.RotateTo(5, 0.2f).Ease(Ease.OutQuint))
            .Insert(0.65, banner.PunchScale(0.3f, 0.2f, 3, 0.7f))
            .Insert(0.85, banner.MoveYTo(0.8f * Units.World, 0.4f).Relative().Ease(Ease.OutQuint))
            .Insert(0.85, text.MoveYTo(0.8f * Units.World, 0.4f).Relative().Ease(Ease.OutQuint))
            .Insert(1.25, banner.RotateTo(360, 0.2f).Ease(Ease.InOutQuad))
            .Insert(1.7, banner.ScaleTo(0.1f, 0.45f).Ease(Ease.InQuint))
            .Insert(1.7, text.ScaleTo(0.1f, 0.45f).Ease(Ease.InQuint))
            .Insert(1.7, text.FadeTo(0, 0.2f));
    }

    public static Sequence Attract(SceneObject it, SceneObject attractor, GemAttractMode mode)
    {
        Vector2 start = it.WorldPosition, aim = attractor.ToWorld(attractor.Rect.Center);
        switch (mode)
        {
            case GemAttractMode.Arc:
                var control = new Vector2(start.X + 0.35f * (aim.X - start.X), Math.Max(start.Y, aim.Y) + 1.1f * Units.World);
                return new Sequence()
                    .Append(it.ScaleTo(1, 0.18f).Ease(Ease.OutBack))
                    .Append(Tween.Value(0f, 1f, 0.5f, part =>
                        it.WorldPosition = Vector2.Lerp(Vector2.Lerp(start, control, part), Vector2.Lerp(control, aim, part), part)).Ease(Ease.Linear))
                    .Append(it.ScaleTo(1.15f, 0.08f).Ease(Ease.OutQuad))
                    .Append(it.ScaleTo(1, 0.08f).Ease(Ease.InQuad));
            case GemAttractMode.Direct:
                it.Scale = Vector2.One;
                return new Sequence()
                    .Insert(0, it.WorldMoveTo(aim, 0.5f).Ease(Ease.OutCubic))
                    .Insert(0, it.ScaleTo(0, 0.5f).Ease(Ease.InCubic));
            default:
                return new Sequence()
                    .Insert(0, it.ScaleTo(1.2f, 0.2f).Ease(Ease.OutCubic))
                    .Insert(0, it.MoveYTo(RandomRise, 0.5f).Relative().Ease(Ease.OutCubic))
                    .Insert(0.5, it.WorldMoveTo(aim, 0.5f).Ease(Ease.OutCubic));
        }
    }
}
