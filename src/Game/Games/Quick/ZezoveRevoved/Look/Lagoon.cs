// Zezove Revoved's board: the field of bubbles, with two animals that react to every tap.
namespace Orvel.Games.Quick.ZezoveRevoved;

public sealed class Lagoon(Octopus octopus, Pufferfish pufferfish, Burst fizz) : Component
{
    /// <summary>Keeps the field of bubbles narrower than the control panel, which hides new bubbles until they rise above it.</summary>
    private const float SideMargin = 28;

    public static SceneObject Build()
    {
        var fizz = new Burst
        {
            Picture = ReefArt.Named("fizz"),
            Count = 12,
            Speed = (80, 330),
            Gravity = 620,
            Drag = 2.4f,
            Life = (0.6f, 1.2f),
            Size = (14, 38),
            Area = new Vector2(50),
            Colors = [SKColors.White],
        };
        return new SceneObject("Lagoon").Stretch().With(
            Pufferfish.Build().Pin(0.5f, 0, 360, 500).Out(out Pufferfish pufferfish),
            ReefArt.Part("rock", 1.7f).Pin(0.5f, 0, 0, -74),
            Octopus.Build().Pin(0.5f, 0, 0, 62).Out(out Octopus octopus),
            new SceneObject("Field").Stretch(SideMargin, 0, SideMargin, 0).With(new BubbleMachine()),
            new SceneObject("Pins").With(new GoldenPinController()),
            new SceneObject("Fizz").With(fizz)).With(new Lagoon(octopus, pufferfish, fizz));
    }

    public void React(bool isPopped, Vector2 place, BubbleKind kind)
    {
        octopus.React(isPopped, place, isBig: kind.PhaseIndex > 1);
        if (isPopped)
            fizz.Play(fizz.Object.ToLocal(place));
        else
            pufferfish.Puff();
    }
}
