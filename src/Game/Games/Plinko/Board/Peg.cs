// A peg on the board: lights up and plays a tone when a chip hits it.
using Orvel.Engine.Physics;
using Orvel.Engine.Sound;

namespace Orvel.Games.Plinko;

public class Peg : OrvelBehaviour
{
    public const string TagName = "Peg";

    private const float GrowSeconds = 0.2f, HoldSeconds = 0.1f;

    // Makes a peg light up even if a chip's recorded fall bounces off slightly before it.
    private const float ColliderMargin = 3;

    private float _litSeconds = -1;

    /// <summary>Size and strength of the peg's light, 0 to 1; null while the peg is dark.</summary>
    public (float Size, float Strength)? Light
    {
        get
        {
            if (_litSeconds < 0)
                return null;
            float size = 0.4f + 0.6f * MathF.Sin(Math.Min(1, _litSeconds / GrowSeconds) * MathF.PI / 2);
            float strength = 1 - Math.Clamp((_litSeconds - GrowSeconds) / HoldSeconds, 0, 1);
            return (size, strength);
        }
    }

    /// <summary>Tones of the peg: each hit plays one at random.</summary>
    public IReadOnlyList<Clip> SoundFxs { get; set; } = [Sounds.PegCollision];

    public void Setup(Vector2 size, Vector2 position, float delay)
    {
        _litSeconds = -1;
        Object.Position = position;
        Object.Size = size;
        Object.Require<Collider>().Radius = size.X * PegBoardUtils.PegColliderRatio + ColliderMargin;
        Object.Scale = Vector2.Zero;
        Object.ScaleTo(1, 0.2f).Delay(delay).Ease(Ease.OutBack);
    }

    /// <summary>Shows that a chip hit the peg.</summary>
    /// <param name="normal">Direction from the peg to the chip.</param>
    public virtual void AnimateCollision(Vector2 normal) => _litSeconds = 0;

    protected override void OnCreated()
    {
        base.OnCreated();
        Object.Require<Collider>().Entered += OnHit;
    }

    // Switches the peg's light off after a while; a tween for each peg would be slow.
    protected override void OnUpdate()
    {
        if (_litSeconds >= 0 && (_litSeconds += Time.Delta) >= GrowSeconds + HoldSeconds)
            _litSeconds = -1;
    }

    private void OnHit(Contact contact)
    {
        if (contact.Tag != PlinkoChip.TagName)
            return;
        AnimateCollision(-contact.Normal);
        Sounds.Play(SoundFxs[Rng.Range(0, SoundFxs.Count)]);
    }
}

/// <summary>A wooden peg that also wobbles when a chip hits it.</summary>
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

    private static void Swing(SceneObject target, Vector2 offset, int vibrato)
    {
        Tween.Kill(target, complete: true);
        target.PunchPosition(offset, 0.2f, vibrato, 0.4f);
    }
}
