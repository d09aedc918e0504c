// Shows the character that the player has selected for this game.
namespace Orvel.Play;

/// <summary>
/// Swaps the player's character: `Select` destroys the current object, builds the next one from its
/// template under `CharacterParent`, and raises `CharacterChangeEvent`, from which views such as
/// the selection button update themselves. `CurrentCharacterIndex` is -1 until the first selection.
/// Other code can reach this object as the `ICharacterService` between its creation and
/// destruction.
/// </summary>
public sealed class CharacterManager(params IReadOnlyList<BaseCharacterData> characters) : OrvelBehaviour, ICharacterService
{
    /// <summary>Parent object of the selected character; null to show no character on the screen.</summary>
    public SceneObject? CharacterParent { get; init; }

    public bool ReorderParentToFront { get; init; } = true;

    public IReadOnlyList<BaseCharacterData> Characters => characters;
    /// <summary>
    /// Needs a selection: at index -1, this throws.
    /// </summary>
    public BaseCharacterData ActiveCharacterData => characters[CurrentCharacterIndex];
    public int CurrentCharacterIndex { get; private set; } = -1;
    public BaseCharacter? ActiveCharacter { get; private set; }

    public void Select(int index)
    {
        if (index == CurrentCharacterIndex)
            return;
        DeactivateCurrent();
        ActivateCharacter(index);
        if (ReorderParentToFront)
            CharacterParent?.MoveToFront();
    }

    public void DeactivateCurrent()
    {
        // Without a parent or template, no object was built, and the index stays until
        // `ActivateCharacter` overwrites it.
        if (ActiveCharacter == null)
            return;
        ActiveCharacter.Object.Destroy();
        ActiveCharacter = null;
        CurrentCharacterIndex = -1;
    }

    public BaseCharacterData? GetCharacterData(int characterId) => characters.FirstOrDefault(character => character.Id == characterId);

    protected override void OnCreated()
    {
        base.OnCreated();
        ServiceManager.Register<ICharacterService>(this);
    }

    protected override void OnDestroyed() => ServiceManager.Unregister<ICharacterService>(this);

    private void ActivateCharacter(int index)
    {
        // Set this first, because `ActiveCharacterData` reads it below. With three characters, 5
        // becomes 2; with none, `Clamp` throws because its maximum is -1.
        CurrentCharacterIndex = Math.Clamp(index, 0, characters.Count - 1);
        if (CharacterParent != null && ActiveCharacterData.Template is { } build)
        {
            ActiveCharacter = CharacterParent.Add(build()).Require<BaseCharacter>();
            ActiveCharacter.Setup(ActiveCharacterData);
        }
        // Raised after `Setup`, and also when no character is shown on the screen.
        new CharacterChangeEvent(ActiveCharacterData).Raise();
    }
}
