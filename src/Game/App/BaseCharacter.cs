// A figure that plays the round with the player.
namespace Orvel.App;

public abstract class BaseCharacter : OrvelBehaviour
{
    private Vector2 _initialLocalPosition;

    public BaseCharacterData? Data { get; set; }

    public void Setup(BaseCharacterData data) => Data = data;

    /// <summary>Moves the character to where it stood at its creation; without a duration at once.</summary>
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

/// <summary>A character that can be chosen, with its pictures and the functions that build its views.</summary>
public sealed record BaseCharacterData(int Id)
{
    public Func<SceneObject>? Template { get; init; }

    /// <summary>What stands in the result popup.</summary>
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

    /// <summary>The character of an identity, or null.</summary>
    BaseCharacterData? GetCharacterData(int characterId);
}

/// <summary>Another character is shown.</summary>
public readonly record struct CharacterChangeEvent(BaseCharacterData BaseCharacterData) : IEvent { public string EventName => EventNames.CharacterChange; }
