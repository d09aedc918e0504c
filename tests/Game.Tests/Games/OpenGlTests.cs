// Other tests draw on the CPU, but nearly every player has a graphics card: both must show the same.
using Orvel.Engine.Hosting;

namespace Orvel.Game.Tests.Games;

public sealed class OpenGlTests
{
    [OpenGlTheory]
    [MemberData(nameof(EveryGameTests.Apps), MemberType = typeof(EveryGameTests))]
    public void AGameLooksTheSameThroughOpenGl(OrvelApp app)
    {
        IEnumerable<int> differences = Draw(app, byOpenGl: false).Zip(Draw(app, byOpenGl: true), static (one, other) => Math.Abs(one - other));
        Assert.InRange(differences.Max(), 0, 16);
    }

    // Returns the average colours of squares of 20 x 20 pixels, because OpenGL smooths edges a little differently.
    private static byte[] Draw(OrvelApp app, bool byOpenGl)
    {
        using var game = new RestartableGame(app);
        game.Start();
        if (byOpenGl)
            Assert.True(game.Run.UseOpenGl(), OpenGlTheoryAttribute.NoOpenGl);
        game.Visitor.Begin(game.Run);
        // By now, many games show their result in front of a frozen board.
        game.Run.Step(7);
        using var picture = new SKBitmap(540, 960, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        game.Run.Draw(picture);
        using SKBitmap squares = picture.Resize(new SKImageInfo(27, 48), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return squares.Bytes;
    }
}

/// <summary>A theory that is skipped without OpenGL. With the environment variable NEEDS_OPENGL, it fails instead.</summary>
internal sealed class OpenGlTheoryAttribute : TheoryAttribute
{
    public const string NoOpenGl = "There is no OpenGL.";

    private static readonly bool s_runs = Environment.GetEnvironmentVariable("NEEDS_OPENGL") != null || HasOpenGl();

    public OpenGlTheoryAttribute() => Skip = s_runs ? null : NoOpenGl;

    private static bool HasOpenGl()
    {
        using var host = new HeadlessHost();
        return host.UseOpenGl();
    }
}
