// Characters that act out a game's rounds, and the service that selects one.
namespace Orvel.App;

public abstract class BaseCharacter : OrvelBehaviour
{
    private Vector2 _initialLocalPosition;

    public BaseCharacterData? Data { get; set; }

    public void Setup(BaseCharacterData data) => Data = data;

    /// <summary>Moves the character back to where it was created, at once if the duration is 0.</summary>
    public Tween MoveToInitialPosition(float duration = 0)
    {
        Tween.Kill(Object);
        return Object.LocalMoveTo(_initialLocalPosition, duration);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _initialLocalPosition = Object.LocalPosition;
    }
}

/// <summary>A character the player can choose: its pictures and the builders of its scene objects.</summary>
public sealed record BaseCharacterData(int Id)
{
    public Func<SceneObject>? Template { get; init; }

    /// <summary>Builds the character as shown in the result popup.</summary>
    public Func<SceneObject>? FinishTemplate { get; init; }

    public Picture? ProgressIcon { get; init; }
    public Picture? ButtonIcon { get; init; }
    public Picture? SkinProgressIcon { get; init; }
}

public interface ICharacterService
{
    int CurrentCharacterIndex { get; }
    BaseCharacter? ActiveCharacter { get; }
    void Select(int index);

    /// <summary>Returns null for an unknown id.</summary>
    BaseCharacterData? GetCharacterData(int characterId);
}

public readonly record struct CharacterChangeEvent(BaseCharacterData BaseCharacterData) : IEvent { public string EventName => EventNames.CharacterChange; }
