// A Keno ball, coloured by its number.
namespace Orvel.Games.Table.Keno;

public sealed class KenoBall(Image image, Label label) : Component
{
    public static SceneObject Build(float size)
    {
        var image = new Image(KenoArt.Balls[0]);
        SceneObject number = Make.Text("", 0.43f * size, KenoArt.Navy, weight: 800).Out(out Label label);
        return new SceneObject("Ball") { Size = new Vector2(size), Components = { image, new KenoBall(image, label) } }.With(number);
    }

    public void Show(int number)
    {
        // Shifts the colours by one after every five numbers: 1 to 5 use pictures 1, 2, 3, 4, 0,
        // and 6 to 10 use 2, 3, 4, 0, 1. Numbers five apart thus differ in colour.
        image.Picture = KenoArt.Balls[(number + (number - 1) / 5) % KenoArt.Balls.Length];
        label.Text = $"{number}";
    }
}
