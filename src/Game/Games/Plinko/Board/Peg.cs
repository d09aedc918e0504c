// The pegs light up and sing when a chip hits them.
using Orvel.Engine.Physics;
using Orvel.Engine.Sound;

namespace Orvel.Games.Plinko;

public class Peg : OrvelBehaviour
{
    public const string TagName = "Peg";

    private const float GrowSeconds = 0.2f, HoldSeconds = 0.1f;

    // Between two recorded places 20 ms apart a chip may turn round just before the peg.
    private const float Nearly = 3;

    private float _lit = -1;

    /// <summary>The light around the peg, from 0 to 1 in size and strength; nothing while it is dark.</summary>
    public (float Size, float Strength)? Light => _lit < 0 ? null
        : (0.4f + 0.6f * MathF.Sin(Math.Min(1, _lit / GrowSeconds) * MathF.PI / 2), 1 - Math.Clamp((_lit - GrowSeconds) / HoldSeconds, 0, 1));

    /// <summary>One of them sounds when a chip hits it.</summary>
    public IReadOnlyList<Clip> SoundFxs { get; set; } = [Sounds.PegCollision];

    public void Setup(Vector2 size, Vector2 position, float delay)
    {
        _lit = -1;
        Object.Position = position;
        Object.Size = size;
        Object.Require<Collider>().Radius = size.X * PegBoardUtils.PegSolid + Nearly;
        Object.Scale = Vector2.Zero;
        Object.ScaleTo(1, 0.2f).Delay(delay).Ease(Ease.OutBack);
    }

    /// <summary>A chip hit it; the direction is the one in which the chip is thrown back.</summary>
    public virtual void AnimateCollision(Vector2 normal) => _lit = 0;

    protected override void OnCreated()
    {
        base.OnCreated();
        Object.Require<Collider>().Entered += OnHit;
    }

    // Written out instead of tweens: with fifty chips in the air hundreds of pegs light up each second.
    protected override void OnUpdate()
    {
        if (_lit >= 0 && (_lit += Time.Delta) >= GrowSeconds + HoldSeconds)
            _lit = -1;
    }

    private void OnHit(Contact contact)
    {
        if (contact.Tag != PlinkoChip.TagName)
            return;
        AnimateCollision(-contact.Normal);
        Sounds.Play(SoundFxs[Rng.Range(0, SoundFxs.Count)]);
    }
}

/// <summary>A peg of wood: it also gives way, and its shadow with it.</summary>
public sealed class WoodenPeg : Peg
{
    public required SceneObject Head { get; init; }
    public required SceneObject Shadow { get; init; }

    public override void AnimateCollision(Vector2 normal)
    {
        base.AnimateCollision(normal);
        int vibrato = Rng.Range(2, 9);
        Swing(Head, -7 * normal, vibrato);
        Swing(Shadow, -4 * normal, vibrato);
    }

    private static void Swing(SceneObject part, Vector2 by, int vibrato)
    {
        Tween.Kill(part, complete: true);
        part.PunchPosition(by, 0.2f, vibrato, 0.4f);
    }
}
