// The places where the character starts and finishes crossing the road, with their decorations.
using static Orvel.Games.Ladder.ZiridurUzov.RoadArt;

namespace Orvel.Games.Ladder.ZiridurUzov;

/// <summary>
/// Assembles the scenery at both ends of the road from standing parts at fixed positions. The start
/// is static, while the finish carries a `PoseAnimator` whose two states both run `Celebrate`, with
/// a joy of 0 or 1. `RoadWorld.Build` creates both areas and passes the finish on to the machine.
/// Children are listed from back to front, so their order matters.
/// </summary>
internal static class Roadside
{
    /// <summary>Builds the area before the first lane, with a billboard that explains the game.</summary>
    public static SceneObject BuildStart()
    {
        SceneObject billboard = Heavy("billboard", 0.84f).Standing(560, 36).With(
            Painted("CR.HINT", 62, 380).At(0, 62), Painted("CR.HINT.WHY", 36, 380).At(0, 8));
        var plaqueLook = new SurfaceLook
        {
            Top = new(0xFFE0A868),
            Bottom = new(0xFFB8733A),
            Radius = 22,
            Depth = 8,
            Base = new(0xFF5E3210),
            Rim = new(0xFFFFE0A8),
            RimWidth = 4,
            RimInset = 3,
        };
        SceneObject plaque = Make.Box(plaqueLook, 210, 76, "Plaque").At(190, 50).With(Painted("CR.START", 50, 190));
        return new SceneObject("Start").With(
            Heavy("flowers").Standing(-180, 210), Heavy("flowers", 0.8f).Standing(330, 250),
            Heavy("flowers").Standing(-190, 30), Heavy("flowers", 0.9f).Standing(800, 190),
            billboard, Heavy("start", 1.1f).At(CrossingX(FeetY), FeetY - 6), plaque);

        static SceneObject Painted(string key, float size, float width)
        {
            // The text gets a fixed box 1.3 times as high as its size, for example 62 gives 80.6,
            // and `AutoShrink` fits longer translations into it.
            SceneObject text = Make.Text(Text(key), size, new(0xFF5E3210), weight: 800).Out(out Label label);
            text.Size = new Vector2(width, size * 1.3f);
            label.AutoShrink = true;
            return text;
        }
    }

    /// <summary>Builds the finish area, whose animator starts the celebration on the trigger "Finish".</summary>
    public static SceneObject BuildFinish()
    {
        // The same X at which `RoadWorld` puts the character, so the animal ends up on the podium.
        float podium = CrossingX(FeetY);
        SceneObject balloons = Part("balloons").Standing(podium + 600, 250);
        SceneObject[] crowd = [Part("sheep", 1.05f).Standing(podium + 300, 210), Part("sheep", 1.2f).Standing(podium + 490, 130)];
        // Resting heights are read once, so `Celebrate` adds its offset to a fixed base and
        // nothing accumulates from frame to frame. The balloons come last, which `restingY[^1]`
        // relies on.
        float[] restingY = [.. crowd.Append(balloons).Select(static item => item.Position.Y)];
        var animator = new PoseAnimator
        {
            States =
            {
                new PoseState("Idle", 1, _ => Celebrate(0, joy: 0)),
                new PoseState("Finish", 2, t => Celebrate(t, joy: 1)),
            },
        };
        return new SceneObject("Finish") { Components = { animator } }.With(
            Heavy("cottage", 0.62f).Standing(690, 560), Heavy("tree", 0.5f).Standing(470, 590),
            Heavy("apple-tree", 0.72f).Standing(-70, 560), Heavy("tree", 0.62f).Standing(890, 540),
            Heavy("paling", 0.9f).Standing(200, 470), Heavy("paling", 0.9f).Standing(390, 470),
            Heavy("paling", 0.9f).Standing(580, 470), Heavy("paling", 0.9f).Standing(770, 470),
            Heavy("flowers").Standing(-150, 360), Heavy("flowers").Standing(690, 360),
            Heavy("flowers", 0.8f).Standing(270, 400), Heavy("flowers").Standing(-170, 130),
            new SceneObject("Line") { Size = new Vector2(16000, 64), Components = { new Image(Named("chequer")) { Tiled = true } } }.At(0, 36),
            Part("flag").Swinging(new Vector2(0, 0.5f), 4, 1.1f).At(podium + 236, 520), Part("flagpole").Standing(podium + 158, 200),
            balloons, crowd[0], crowd[1], Heavy("podium", 1.15f).At(podium, FeetY - 34));

        // Makes the sheep at the finish jump and the balloons rise.
        void Celebrate(float t, float joy)
        {
            for (int i = 0; i < crowd.Length; i++)
            {
                // `t` runs from 0 to 1 over the 2 seconds of the state, so a sheep makes five
                // jumps of 0.4 seconds, up to 70 high. The second is 0.4 of a jump ahead of the
                // first.
                float jump = joy * 70 * MathF.Abs(MathF.Sin(MathF.PI * (5 * t + 0.4f * i)));
                crowd[i].Position = crowd[i].Position with { Y = restingY[i] + jump };
            }
            // Rises 160 by the middle of the state and is back at rest by its end.
            balloons.Position = balloons.Position with { Y = restingY[^1] + joy * 160 * MathF.Sin(MathF.PI * t) };
        }
    }
}

/// <summary>
/// Computes the position afresh from the clock and `home`, so the butterfly can't wander off.
/// `phase` shifts the clock by some seconds, which keeps several butterflies out of step.
/// </summary>
internal sealed class Fluttering(Vector2 home, float phase) : Component
{
    protected override void OnUpdate()
    {
        double t = Time.Real + phase;
        Object.Position = home + new Vector2(130 * (float)Math.Sin(0.5 * t), 50 * (float)Math.Sin(1.3 * t) + 8 * (float)Math.Sin(7 * t));
        // The absolute value makes the turn swing between 0 and 65 degrees and never to the other
        // side, like wings that fold and open.
        Object.TurnY = 65 * (float)Math.Abs(Math.Sin(9 * t));
    }
}
