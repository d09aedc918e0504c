// Shows the selected character's icon, with icons in the same order as the characters.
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
