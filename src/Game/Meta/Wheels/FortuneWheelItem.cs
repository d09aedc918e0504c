// The contents of a wheel's slice: the amount, its chance and a pile of gems.
using Orvel.App.Models;

namespace Orvel.Meta.Wheels;

/// <summary>
/// Lays out one prize along the middle of its slice, with sizes that depend on how many slices
/// share the wheel. Build creates the objects once, and SetArgs can then refill them for another
/// model. SetArgs also stores Value and Type, which WheelView reads when the slice wins, so it has
/// to run before Celebrate.
/// </summary>
public sealed class FortuneWheelItem : Component
{
    /// <summary>
    /// Slices narrower than this shrink their contents in proportion: 12 items give 30 degrees and
    /// a scale of 0.67, while 8 or fewer keep full size.
    /// </summary>
    private const float RoomyAngle = 45;

    private readonly SceneObject _amount = Make.Drawing(Picture.Named("gem"), name: "Amount");
    private readonly SceneObject _icon = Make.Icon("gem", 0);
    private readonly SceneObject _chance = Make.Drawing(Picture.Named("gem"), name: "Chance");

    public long Value { get; private set; }
    public ProductType Type { get; private set; }

    public static SceneObject Build()
    {
        var item = new FortuneWheelItem();
        return new SceneObject("Slice").With(item._icon.At(0, 228), item._amount.At(0, 322), item._chance.At(0, 134)).With(item);
    }

    public void SetArgs(WheelModel model, int index, Color color)
    {
        FortuneWheelItemModel item = model.Items[index];
        float angle = 360f / model.Items.Count;
        float scale = Math.Min(1, angle / RoomyAngle);
        Color dark = color.Mix(WheelArt.Shadow, 0.68f);
        Value = item.Reward!.Value;
        Type = item.Reward.ProductType;
        // Points at the middle of the slice, clockwise from the top as in WheelArt.Disc: with 8
        // items, index 2 gets -112.5 degrees.
        Object.Rotation = -angle * (index + 0.5f);
        var amount = new Label(StringUtils.ToDotNumber(Value))
        {
            Size = 84,
            Weight = 800,
            Outline = 7,
            OutlineColor = dark,
            Gradient = (SKColors.White, new Color(0xFFFFF0B8)),
        };
        Write(_amount, amount, 214 * scale);
        Write(_chance, new Label(BaseWheel.Percent(model.ShareOf(item))) { Size = 30, Weight = 800, Outline = 3, OutlineColor = dark }, 84 * scale);
        // Share of the other prizes that are smaller, from 0 to 1. Of 8 different prizes the
        // smallest shows gems-1, the second largest (6/7) gems-5 and the largest the chest. The
        // lower bound of 1 avoids dividing by zero for a single item.
        float worth = model.Items.Count(other => other.Reward!.Value < Value) / Math.Max(1f, model.Items.Count - 1);
        string gems = worth >= 1 ? "chest-open" : $"gems-{1 + (int)(5 * worth)}";
        _icon.Require<Image>().Picture = Picture.Named(Type == ProductType.Gem ? gems : Type.PictureName());
        _icon.Size = new Vector2(148 * scale, 124 * scale);
    }

    public void Celebrate()
    {
        _icon.ScaleTo(1.22f, 0.22f).Ease(Ease.InOutSine).Loops(6, LoopMode.Yoyo);
        _amount.ScaleTo(1.12f, 0.22f).Ease(Ease.InOutSine).Loops(6, LoopMode.Yoyo);
    }

    // Renders the text as a picture, which is cheaper to rotate than single letters.
    private static void Write(SceneObject target, Label text, float maxWidth)
    {
        Picture picture = text.ToPicture();
        target.Require<Image>().Picture = picture;
        // Shrinks a wide text to maxWidth with its proportions kept, but does not enlarge a narrow
        // one.
        target.Size = picture.Size * Math.Min(1, maxWidth / picture.Size.X);
    }
}
