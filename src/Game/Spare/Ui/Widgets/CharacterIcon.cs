// Shows the icon of the chosen character; the icons stand in the order of the characters.
namespace Orvel.Ui.Widgets;

public sealed class CharacterIcon(params IReadOnlyList<SceneObject> icons) : OrvelBehaviour
{
    protected override void OnActivated()
    {
        int chosen = Math.Clamp(CharacterService.CurrentCharacterIndex, 0, icons.Count - 1);
        for (int i = 0; i < icons.Count; i++)
            icons[i].Active = i == chosen;
    }
}
