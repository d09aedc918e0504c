// Opens a stone: it sinks in, pauses, breaks, and shows the gem or mine under it.
using Orvel.Games.Common.Cells;

namespace Orvel.Games.Ladder.Zuzur;

/// <summary>
/// Plays the opening of one stone and can put it back to its resting look. PlayAnimation starts one
/// sequence bound to this component, and ResetAnimator stops it through the same binding. Sounds,
/// splinters and the mole's mood come from PickEffects, which is looked up only for a stone that
/// the player opened, so the others open without them.
/// </summary>
internal sealed class MineCellAnimator : BaseCellAnimator
{
    private const float UnpickedAlpha = 0.55f;

    public required SceneObject Root { get; init; }
    public required SceneObject HiddenRoot { get; init; }
    public required SceneObject HiddenOverlay { get; init; }
    public required SceneObject RevealedRoot { get; init; }

    /// <summary>Glow around the gem or mine under a stone that the player picked. The other stones open without it.</summary>
    public required SceneObject PickGlow { get; init; }

    public required SceneObject GemIcon { get; init; }
    public required SceneObject BombIcon { get; init; }

    public override async Task PlayAnimation(Cell cell, Action<Cell> playSound)
    {
        if (cell.CurrentState == Cell.State.Revealed)
            await ShowAnimation(cell, playSound).For(this);
    }

    /// <summary>
    /// The sequence is stopped first, as it would otherwise go on changing the values restored
    /// here.
    /// </summary>
    public override void ResetAnimator()
    {
        Tween.Kill(this);
        Root.Scale = HiddenRoot.Scale = RevealedRoot.Scale = PickGlow.Scale = GemIcon.Scale = BombIcon.Scale = Vector2.One;
        Root.Rotation = 0;
        // Half the depth is the resting height of the face, the same value that Stone gives a
        // button that isn't pressed.
        HiddenOverlay.Position = new Vector2(0, Stone.Depth / 2);
        PickGlow.Active = false;
        GemIcon.Alpha = BombIcon.Alpha = 1;
    }

    private Sequence ShowAnimation(Cell cell, Action<Cell> playSound)
    {
        PickEffects? effects = cell.IsRevealedByUser ? Object.FindAbove<PickEffects>() : null;
        // Disarming the last mine wins all remaining gems: show them as picked.
        bool isPick = cell.IsRevealedByUser || !cell.IsBomb() && Object.FindAbove<MineMachine>()!.RemainingGems == 0;
        // Everything that grows later starts at zero before the revealed side is switched on, so
        // the gem or mine can't flash up early.
        RevealedRoot.Scale = PickGlow.Scale = GemIcon.Scale = BombIcon.Scale = Vector2.Zero;
        RevealedRoot.Active = true;
        PickGlow.Active = isPick;
        GemIcon.Alpha = BombIcon.Alpha = isPick ? 1 : UnpickedAlpha;
        effects?.Press();
        // The stone cracks after 0.05 + 0.025 + 0.1 + 0.15 = 0.325 seconds. The result follows at
        // 0.675, when the glow has finished growing, while the icons take 0.1 longer.
        return new Sequence()
            .Append(HiddenOverlay.MoveYTo(-Stone.Depth / 2, 0.05f))
            .Interval(0.025f)
            .Append(Root.PunchScale(new Vector2(0, -0.03f), 0.1f, vibrato: 2))
            .Join(Root.PunchRotation(0.15f, 0.1f, vibrato: 2))
            .Interval(0.15f)
            .Call(() => effects?.Crack(cell))
            .Append(HiddenRoot.ScaleTo(0, 0.05f))
            .Append(RevealedRoot.ScaleTo(1, 0.1f).Ease(Ease.OutBack, 0.85f))
            .Append(PickGlow.ScaleTo(1, 0.2f).Ease(Ease.OutBack).Done(ShowResult))
            .Join(GemIcon.ScaleTo(1, 0.3f).Ease(Ease.OutBack))
            .Join(BombIcon.ScaleTo(1, 0.3f).Ease(Ease.OutBack));

        void ShowResult()
        {
            playSound(cell);
            effects?.ShowResult(cell);
        }
    }
}
