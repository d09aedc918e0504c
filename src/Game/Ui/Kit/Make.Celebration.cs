// Builds the confetti and sparkles shown for a win.
namespace Orvel.Ui.Kit;

public static partial class Make
{
    /// <summary>Coloured paper, thrown into the air by <c>Find&lt;Burst&gt;().Play()</c>.</summary>
    public static SceneObject Confetti(int count = 90) => new("Confetti")
    {
        Components =
        {
            new Burst
            {
                Count = count, Picture = Scenery.Paper, Direction = 90, Spread = 75, Speed = (500, 1900), Gravity = -1300, Drag = 1.2f, Spin = 400,
                Life = (1.4f, 2.6f), Size = (18, 34), Area = new Vector2(200, 40),
                Colors = [new(0xFFFFD84D), new(0xFFFF5D6C), new(0xFF5FE36A), new(0xFF4BC8FF), new(0xFFA35BFF), SKColors.White],
            },
        },
    };

    /// <summary>Celebrates a win: a burst of confetti whenever it appears, and continuous sparkles.</summary>
    public static SceneObject Cheer(float width = 900, float height = 900)
    {
        SceneObject confetti = Confetti().Out(out Burst burst);
        burst.PlaysWhenShown = true;
        return Sparkles(width, height, 10).Named("Cheer").With(confetti);
    }
}
