// The kit's ways to celebrate.
namespace Orvel.Ui.Kit;

public static partial class Make
{
    /// <summary>Coloured paper that is thrown up and flutters down: <c>Find&lt;Burst&gt;().Play()</c>.</summary>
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

    /// <summary>What a win deserves: confetti whenever it is shown, and glints that go on.</summary>
    public static SceneObject Cheer(float width = 900, float height = 900)
    {
        SceneObject confetti = Confetti().Out(out Burst burst);
        burst.PlaysWhenShown = true;
        return Sparkles(width, height, 10).Named("Cheer").With(confetti);
    }

    /// <summary>Gems fly from one object to another, each in its own arc, and the target nods as they land. They belong to no one: what is paid is paid before.</summary>
    public static void FlyGems(SceneObject from, SceneObject to, int count = 10, Action? firstLanded = null)
    {
        Vector2 start = from.ToWorld(from.Rect.Center), end = to.ToWorld(to.Rect.Center);
        for (int i = 0; i < count; i++)
        {
            bool first = i == 0;
            SceneObject gem = Icon("gem", 72);
            gem.Lift = new Lift(Layer.System);
            Scene.Root.Add(gem);
            Vector2 burst = start + new Vector2(Rng.Range(-150f, 150f), Rng.Range(-110f, 110f));
            Vector2 bend = Vector2.Lerp(burst, end, 0.4f) + new Vector2(Rng.Range(-220f, 220f), 0);
            gem.WorldPosition = start;
            gem.Scale = Vector2.Zero;
            float turn = Rng.Range(-40f, 40f);
            new Sequence()
                .Append(Tween.Value(0f, 1f, 0.22f, part =>
                {
                    gem.WorldPosition = Vector2.Lerp(start, burst, part);
                    gem.Scale = new Vector2(part);
                }).Ease(Ease.OutQuad))
                .Interval(0.03f * i)
                .Append(Tween.Value(0f, 1f, 0.45f, part =>
                {
                    gem.WorldPosition = Vector2.Lerp(Vector2.Lerp(burst, bend, part), Vector2.Lerp(bend, end, part), part);
                    gem.Rotation = turn * (1 - part);
                    gem.Scale = new Vector2(1 - 0.35f * part);
                }).Ease(Ease.InQuad))
                .For(gem)
                .Done(() =>
                {
                    gem.Destroy();
                    if (first)
                        firstLanded?.Invoke();
                    if (!to.IsAlive)
                        return;
                    Tween.Kill(to, complete: true);
                    to.PunchScale(0.12f, 0.16f, 6).Real();
                });
        }
    }
}
