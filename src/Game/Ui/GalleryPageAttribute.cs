// Marks a method that makes a page of the gallery, which shows widgets and screens separately.
namespace Orvel.Ui;

/// <summary>
/// Add it to a static method without parameters. If the method returns a <see cref="SceneObject"/>, that is the page. If it
/// returns nothing, it's called after the game's main screen has opened, to open a menu or start an animation.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class GalleryPageAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>The game that the page runs, or whose configuration it reads.</summary>
    public OrvelApp App { get; init; } = OrvelApp.Plinko;

    /// <summary>Keeps the player's account after the window closes. Other pages start with a new player each time.</summary>
    public bool KeepsAccount { get; init; }
}
