// Effects when the player opens a stone: flying splinters, the gem's multiplier, the explosion and the mole's mood.
using Orvel.Games.Common.Cells;

namespace Orvel.Games.Ladder.Zuzur;

/// <summary>
/// Shows what happens around a stone that the player opens. MineCellAnimator calls Press, Crack and
/// ShowResult in that order as its sequence advances. The bursts, the blast and the multiplier
/// exist once and are moved to the current stone, so a quick second pick takes them over from the
/// first. Build must have run before a mine is shown, because it gives the blast its animator.
/// </summary>
internal sealed class PickEffects(MineMachine machine, SceneObject wall) : Component
{
    private const string Explode = "explode";

    private readonly Burst _chips = new()
    {
        Picture = ZuzurArt.Named("chip"),
        Colors = [],
        Count = 12,
        Area = new Vector2(50),
        Spread = 100,
        Speed = (400, 950),
        Gravity = -2600,
        Size = (30, 64),
        Spin = 500,
    };

    private readonly Burst _glints = new()
    {
        Picture = Picture.Named("sparkle"),
        Colors = [],
        Count = 12,
        Speed = (300, 620),
        Gravity = 0,
        Drag = 3,
        Size = (24, 56),
    };

    private readonly Burst _smoke = new()
    {
        Picture = ZuzurArt.Named("smoke"),
        Colors = [],
        Count = 10,
        Speed = (300, 640),
        Gravity = 300,
        Drag = 3,
        Life = (0.6f, 1),
        Size = (80, 140),
    };

    private readonly Burst _embers = new()
    {
        Colors = [new(0xFFFFE95C), new(0xFFFF8A1F), new(0xFFFF4A2A)],
        Count = 24,
        Speed = (500, 1200),
        Gravity = -1200,
    };

    private readonly SceneObject _blast = ZuzurArt.Part("blast", 1.1f);
    private readonly SceneObject _multiplier = Make.Text("", 76, Look.Bright, weight: 800, outline: 7, outlineColor: new(0xFF4A2400)).Named("Multiplier");
    private readonly SceneObject _layer = new("Effects");

    /// <summary>Builds the layer of the effects, to be added in front of the stones.</summary>
    public SceneObject Build()
    {
        _blast.Alpha = _multiplier.Alpha = 0;
        // The resting state does nothing, so the blast keeps the alpha of 0 set above until it is
        // triggered.
        _blast.Add(new PoseAnimator { States = [new("rest", 0, static _ => { }), new(Explode, 0.45f, PoseBlast)] });
        return _layer.With(Wrap(_smoke), _blast, Wrap(_embers), Wrap(_chips), Wrap(_glints), _multiplier);
    }

    public void Press()
    {
        Sounds.Play(ZuzurSounds.Press);
        machine.Miner.SetMood(Mole.Tense);
    }

    public void Crack(Cell cell)
    {
        Sounds.Play(ZuzurSounds.Crack);
        _chips.Play(PositionOf(cell));
    }

    public void ShowResult(Cell cell)
    {
        if (cell.IsBomb())
            ShowMine(PositionOf(cell));
        else
            ShowGem(PositionOf(cell));
    }

    private static SceneObject Wrap(Burst burst) => new SceneObject("Burst").With(burst);

    /// <summary>
    /// The stones and the effects have different parents, so the place is converted through world
    /// coordinates.
    /// </summary>
    private Vector2 PositionOf(Cell cell) => _layer.ToLocal(cell.Object.WorldPosition);

    private void ShowGem(Vector2 position)
    {
        // The note rises with each gem found and stops at the highest one. The first gem gives
        // step 0, which relies on GemReveals already counting the current gem.
        Sounds.Play(ZuzurSounds.Ring, Sounds.Step(Math.Min(machine.GemReveals - 1, RisingSound.HighestNote)));
        machine.Miner.SetMood(Mole.Glad);
        _glints.Play(position);
        float multiplier = machine.ChanceModel.GetMultiplierByRevealCount(machine.GemReveals);
        // A sequence left from the previous gem would otherwise go on moving and fading the label
        // that is reused here.
        Tween.Kill(_multiplier);
        _multiplier.Require<Label>().Text = multiplier > 0 ? NumberUtils.ToMultiplier(multiplier) : "";
        // Place the multiplier below the wall's top, so that it doesn't cover the gem and mine counts.
        float top = _layer.ToLocal(wall.ToWorld(new Vector2(0, wall.Rect.Top))).Y;
        // The label climbs to 100 above this point, so its middle stops at least 30 below the
        // wall's top.
        position.Y = Math.Min(position.Y, top - 130);
        _multiplier.Position = position + new Vector2(0, 30);
        _multiplier.Scale = new Vector2(0.5f);
        _multiplier.Alpha = 1;
        new Sequence()
            .Append(_multiplier.ScaleTo(1, 0.25f).Ease(Ease.OutBack))
            .Join(_multiplier.MoveYTo(position.Y + 100, 0.7f).Ease(Ease.OutCubic))
            .Append(_multiplier.FadeTo(0, 0.2f))
            .For(_multiplier);
    }

    private void ShowMine(Vector2 position)
    {
        machine.Miner.SetMood(Mole.Sooty);
        _blast.Position = position;
        _blast.Require<PoseAnimator>().SetTrigger(Explode);
        _smoke.Play(position);
        _embers.Play(position);
        // Completing an earlier shake first puts the wall back in place, so that the new shake
        // doesn't start from a shifted position.
        Tween.Kill(wall, complete: true);
        wall.ShakePosition(22, 0.35f, 24);
    }

    /// <summary>
    /// The blast grows quickly from 0.3 to 1.1. It stays opaque until t = 0.6, where 2.5 * (1 - t)
    /// drops to 1, and then fades out.
    /// </summary>
    private void PoseBlast(float t)
    {
        _blast.Scale = new Vector2(0.3f + 0.8f * Ease.OutExpo.At(t));
        _blast.Alpha = Math.Min(1, 2.5f * (1 - t));
    }
}
