// Shows the icon of the selected character; the icons are in the same order as the characters.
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
