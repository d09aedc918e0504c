// The gallery lets developers look at the game's controls and screens.
namespace Orvel.Ui;

/// <summary>Marks a static method without parameters that builds a page of the developers' gallery, or opens one inside a game.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class GalleryPageAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>The game that the page runs, or whose configuration it reads.</summary>
    public OrvelApp App { get; init; } = OrvelApp.Plinko;

    /// <summary>Saves gems and progress for the next start, on a gallery page with a playable game.</summary>
    public bool KeepsAccount { get; init; }
}
