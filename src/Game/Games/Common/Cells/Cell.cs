// One cell of a board, which contains a gem or a mine.
using Orvel.Engine.Sound;
using Orvel.Play.Chance;

namespace Orvel.Games.Common.Cells;

public sealed class Cell : OrvelBehaviour
{
    public enum State { Preview = 0, Hidden = 1, Revealed = 2, Inactive = 3 }

    /// <summary>`ShieldedBomb` is a mine that the player has hit but survived, thanks to a second chance.</summary>
    public enum Result { None = -1, Gem = 0, Bomb = 1, ShieldedBomb = 2 }

    private SceneObject CharacterParent { get; init; } = null!;
    private IReadOnlyList<Clip> SoundFxs { get; init; } = [];

    /// <summary>The visible part of the cell, null until <see cref="SetCharacter"/> is called.</summary>
    public CellGameCharacter Character { get; private set; } = null!;

    public Button Button => Character.Button;
    public bool IsRevealed { get; private set; }

    /// <summary>False if the cell was revealed with the whole board at the end of the round.</summary>
    public bool IsRevealedByUser { get; private set; }

    public Result CellResult { get; private set; } = Result.None;
    public State CurrentState { get; private set; } = State.Hidden;

    /// <param name="soundFxs">Sounds for resetting the cell. One is chosen at random each time.</param>
    public static SceneObject Build(params IReadOnlyList<Clip> soundFxs)
    {
        SceneObject holder = new SceneObject("Holder").Stretch();
        return new SceneObject("Cell").With(holder).With(new Cell { CharacterParent = holder, SoundFxs = soundFxs });
    }

    public bool IsPositiveResult() => CellResult != Result.Bomb;

    public bool IsBomb() => CellResult is Result.Bomb or Result.ShieldedBomb;

    public void SetCharacter(CellGameCharacter newCharacter)
    {
        Character?.Object.Destroy();
        Character = newCharacter;
        CharacterParent.Add(newCharacter.Object);
        ResetCell(playAudio: false);
    }

    public void SetResult(bool isGem) => SetResult(isGem ? Result.Gem : Result.Bomb);

    public void SetResult(Result result) => UpdateResultState(CellResult = result);

    /// <summary>Changes only the result that the cell shows, not its real one, such as for a preview.</summary>
    public void UpdateResultState(Result result) => Character.SetResultState(result);

    /// <summary>Changes the state, and completes when its animation has ended.</summary>
    public Task SetState(State state)
    {
        CurrentState = state;
        return Character.SetState(this);
    }

    public void SetStateImmediately(State state) => Character.SetStateImmediately(CurrentState = state);

    public void PreviewAs(Result result)
    {
        UpdateResultState(result);
        SetState(State.Preview).Forget("the preview of a cell");
    }

    public Task RevealAsync(Result result, bool isRevealedByUser)
    {
        SetResult(result);
        IsRevealed = true;
        IsRevealedByUser = isRevealedByUser;
        return SetState(State.Revealed);
    }

    public void ResetCell(bool playAudio)
    {
        SetResult(Result.None);
        IsRevealed = IsRevealedByUser = false;
        SetStateImmediately(State.Hidden);
        Character.ResetAnimator();
        if (!playAudio)
            return;
        FeedbackManager.Provider.Feed(Feedback.BonusCollect);
        if (SoundFxs.Count > 0)
            Sounds.Play(EnumerableUtils.PickRandom(SoundFxs), volume: 0.2f);
    }

    /// <summary>Shakes only the cell's picture, because the cell itself may be moving at the same time.</summary>
    public void Vibrate()
    {
        Tween.Kill(CharacterParent, complete: true);
        CharacterParent.ShakePosition(10, 0.25f, 18).Ease(Ease.OutQuad);
    }

    protected override void OnDeactivated()
    {
        Tween.Kill(Object);
        Object.Scale = Vector2.One;
        if (Character is { IsAlive: true })
            ResetCell(playAudio: false);
    }
}
