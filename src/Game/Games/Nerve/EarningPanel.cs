// Shows the gems won by a flight, on a plate below the multiplier.
namespace Orvel.Games.Nerve;

public sealed class EarningPanel : Component
{
    private const float Height = 104;

    private Label _text = null!;

    public static SceneObject Build()
    {
        // The component exists before its plate, so that Out can store the label in it.
        var panel = new EarningPanel();
        SceneObject plate = Make.Box(Look.Pill with { Rim = Look.Bright, RimWidth = 5 }, 0, Height, "Earning")
            .With(Make.Text("", 72, weight: 800).Out(out panel._text))
            .With(panel);
        plate.Active = false;
        return plate;
    }

    public void Show(long win)
    {
        _text.Text = $"+ {LocalizationUtils.Gem}{StringUtils.ToDotNumber(win)}";
        // Measured after the text is set, so the plate fits any amount; Build leaves its width at
        // 0.
        Object.Size = new Vector2(_text.PreferredSize.X + 90, Height);
        Object.Active = true;
        // Shrinks the plate first, so that each win pops up anew, even if the plate is still
        // visible.
        Object.Scale = new Vector2(0.4f);
        Object.ScaleTo(1, 0.25f).Ease(Ease.OutBack, 3);
    }

    public void Hide() => Object.Active = false;
}
