// How a widget or a screen gets its page in the gallery.
namespace Orvel.Ui;

/// <summary>
/// Marks a static function without arguments. One that gives a <see cref="SceneObject"/> builds a page of its own;
/// one that gives nothing is called in the running game as soon as its main screen stands, to open a menu or start a show.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class GalleryPageAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>The game whose configuration the page reads, or in which it plays.</summary>
    public OrvelApp App { get; init; } = OrvelApp.Plinko;

    /// <summary>Its account outlives the window. Other pages meet a new player each time.</summary>
    public bool Remembers { get; init; }
}
