// Marks a function that makes a page of the gallery, which shows widgets and screens on their own.
namespace Orvel.Ui;

/// <summary>
/// Goes on a static function without parameters. If it returns a <see cref="SceneObject"/>, that is the page. If it returns
/// nothing, it's called in the running game once the main screen is there, to open a menu or start an animation.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class GalleryPageAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>The game whose configuration the page reads, or which it runs.</summary>
    public OrvelApp App { get; init; } = OrvelApp.Plinko;

    /// <summary>Keeps the player's account after the window closes. Other pages start with a new player each time.</summary>
    public bool KeepsAccount { get; init; }
}
