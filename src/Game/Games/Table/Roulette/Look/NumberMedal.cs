// A roulette number on a round plate of its colour.
namespace Orvel.Games.Table.Roulette;

public sealed class NumberMedal(Surface plate, Label text) : Component
{
    public static SceneObject Build(float size)
    {
        // The medal starts black and without text, until Show sets both.
        SceneObject medal = Make.Box(RouletteArt.Plate(RouletteArt.Black, size), size, size, "Number")
            .With(Make.Text("", 0.62f * size, weight: 800).Named("Value").At(0, 0).Out(out Label text));
        return medal.With(new NumberMedal(medal.Require<Surface>(), text));
    }

    public void Show(int number)
    {
        // Build made the box as high as its size, so the height serves as the same radius here and
        // the plate stays round.
        plate.Look = RouletteArt.Plate(RouletteArt.ColorOf(number), Object.Height);
        text.Text = RouletteWheelUtils.Name(number);
        Object.PopFrom(0.4f, 0.3f, 3);
    }
}
