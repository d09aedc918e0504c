// Colours and pictures shared by the drawings of Penalty Shoot.
namespace Orvel.Games.Quick.PenaltyShoot;

/// <summary>
/// Gives the drawings of the game their common colours and finds their pictures, with Named adding
/// the folder, so callers pass bare names such as "ball-gold".
/// </summary>
internal static class PenaltyArt
{
    public static readonly Color Navy = new(0xFF0B1840);
    public static readonly Color Pale = new(0xFFB4CCF5);
    public static readonly Color Ice = new(0xFF2FA8F0);
    public static readonly Color Gold = new(0xFFF5A514);

    public static readonly SurfaceLook Scoreboard = Look.Panel with { Top = new(0xFF14285E), Bottom = new(0xFF0A1538), Rim = new(0xFF4F78C9), Radius = 40 };

    public static Picture Named(string name) => Picture.Named("PenaltyShoot/" + name);

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Named(name), scale, name);

    public static SceneObject GoldenBall(float scale) => Part("ball-gold", scale).With(Part("ball-shade", scale));

    /// <summary>
    /// Turns a width into a scale, counting 200 as full size: 300 gives 1.5.
    /// </summary>
    public static SceneObject GroundShadow(float width) => Part("shadow", width / 200);
}
