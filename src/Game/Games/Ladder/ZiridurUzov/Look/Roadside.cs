// What lies before the first lane and behind the last: the farm, and the finish.
using static Orvel.Games.Ladder.ZiridurUzov.RoadArt;

namespace Orvel.Games.Ladder.ZiridurUzov;

internal static class Roadside
{
    private const float Hedgerow = ViaductFoot + 30;

    /// <summary>Its origin is the left edge of the board.</summary>
    public static SceneObject BuildStart()
    {
        SceneObject start = new SceneObject("Start").With(
            Patch(-260, -110), Patch(-820, -300), Patch(-1340, -220), Patch(-1750, -380),
            Hedge(-1800), Hedge(-1520), Hedge(-1240), Hedge(-960), Hedge(-680), Hedge(-400), Hedge(-120),
            Heavy("tree", 0.9f).Standing(-1180, 120), Heavy("barn").Standing(-470, 50), Hedge(150), Heavy("apple-tree", 0.8f).Standing(210, 120),
            Heavy("hay", 0.7f).Standing(-730, 30), Heavy("apple-tree", 1.1f).Standing(-960, -110), Heavy("cottage").Standing(-1480, -80),
            Heavy("fence", 0.9f).Standing(-610, -200), Heavy("fence", 0.9f).Standing(-420, -200), Heavy("sheep", 0.9f).Standing(-300, -370),
            Flowers(-80, -20), Flowers(-130, -250), Flowers(-700, -390), Flowers(-1000, -300), Flowers(-1350, -340), Flowers(220, 10), Flowers(50, -460),
            Heavy("sign", 0.9f).Standing(120, -70).With(Make.Text(LocalizationUtils.GetLocalizedString("CR.START"), 42, new(0xFF5E3210), 800).At(-8, 27)),
            Heavy("start").At(ZiridurUzovMachine.StartX, FeetY - 2));
        return start.With(Part("butterfly", 0.8f).With(new Fluttering(new Vector2(60, 60), 1)));
    }

    /// <summary>Its origin is the far edge of the last lane. Its animator knows "Finish".</summary>
    public static SceneObject BuildFinish()
    {
        const float podium = LaneSize / 2 + ZiridurUzovMachine.FinishOffset;
        SceneObject balloons = Part("balloons").Standing(podium + 290, -400);
        float rest = balloons.Position.Y;
        var animator = new PoseAnimator
        {
            States =
            {
                new PoseState("Idle", 1, _ => balloons.Position = balloons.Position with { Y = rest }),
                new PoseState("Finish", 2, t => balloons.Position = balloons.Position with { Y = rest + 160 * MathF.Sin(MathF.PI * t) }),
            },
        };
        return new SceneObject("Finish") { Components = { animator } }.With(
            Heavy("chequer").At(40, ViaductFoot - LaneLength / 2),
            Patch(640, -120), Patch(1480, -300), Patch(1900, -130),
            Hedge(400), Hedge(680), Hedge(960), Hedge(1240), Hedge(1520), Hedge(1800), Hedge(2080), Hedge(2360),
            Heavy("tree").Standing(100, 110), Heavy("cottage").Standing(660, 20), Heavy("apple-tree", 1.1f).Standing(1120, -20), Heavy("tree").Standing(1900, 60),
            Heavy("fence", 0.9f).Standing(860, -330), Heavy("fence", 0.9f).Standing(1050, -330), Heavy("sheep").Standing(1500, -200), Heavy("sunflowers", 0.9f).Standing(2100, -340),
            Flowers(520, -170), Flowers(600, -400), Flowers(1380, -380), Flowers(1700, -60),
            Part("flag").Swinging(new Vector2(0, 0.5f), 4, 1.1f).At(podium + 36, 60), Part("flagpole").Standing(podium + 34, -220),
            Heavy("podium").At(podium, FeetY - 12), balloons);
    }

    private static SceneObject Hedge(float x) => Heavy("hedge").Standing(x, Hedgerow);

    private static SceneObject Patch(float x, float y) => Heavy("patch").At(x, y);

    private static SceneObject Flowers(float x, float y) => Heavy("flowers", 0.8f).Standing(x, y);
}

/// <summary>A butterfly's way around a place.</summary>
internal sealed class Fluttering(Vector2 home, float phase) : Component
{
    protected override void OnUpdate()
    {
        double t = Time.Real + phase;
        Object.Position = home + new Vector2(130 * (float)Math.Sin(0.5 * t), 50 * (float)Math.Sin(1.3 * t) + 8 * (float)Math.Sin(7 * t));
        Object.TurnY = 65 * (float)Math.Abs(Math.Sin(9 * t));
    }
}
