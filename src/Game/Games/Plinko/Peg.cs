// The pegs light up and sing when a chip hits them.
using Orvel.Engine.Physics;
using Orvel.Services.Feedbacks;

namespace Orvel.Games.Plinko;

public class Peg : OrvelBehaviour
{
    public const string TagName = "Peg";

    private const float GrowSeconds = 0.2f, HoldSeconds = 0.1f;

    // Many chips at once would be noise: one tone at a time is music.
    private const float SecondsBetweenTones = 0.028f;

    // Between two recorded places 20 ms apart a chip may turn round just before the peg.
    private const float Nearly = 3;

    private float _lit = -1;

    /// <summary>The light around the peg. It stands in a layer of its own, so that the pegs stay one image.</summary>
    public required SceneObject EffectKnob { get; init; }

    /// <summary>How far down the board it stands, from 0 to 1: the tones fall with the chips.</summary>
    public float Depth { get; set; }

    public void Setup(Vector2 size, Vector2 position, float delay)
    {
        _lit = -1;
        EffectKnob.Active = false;
        EffectKnob.Position = position;
        EffectKnob.Size = 2.6f * size;
        Object.Position = position;
        Object.Size = size;
        Object.Require<Collider>().Radius = size.X * PegBoardUtils.PegSolid + Nearly;
        Object.Scale = Vector2.Zero;
        Object.ScaleTo(1, 0.2f).Delay(delay).Ease(Ease.OutBack);
    }

    /// <summary>A chip hit it; the direction is the one in which the chip is thrown back.</summary>
    public virtual void AnimateCollision(Vector2 normal)
    {
        _lit = 0;
        EffectKnob.Active = true;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Object.Require<Collider>().Entered += OnHit;
    }

    protected override void OnDeactivated()
    {
        EffectKnob.Active = false;
        base.OnDeactivated();
    }

    // Written out instead of tweens: with fifty chips in the air hundreds of pegs light up each second.
    protected override void OnUpdate()
    {
        if (_lit < 0)
            return;
        _lit += Time.Delta;
        float grown = MathF.Sin(Math.Min(1, _lit / GrowSeconds) * MathF.PI / 2);
        EffectKnob.Scale = new Vector2(0.4f + 0.6f * grown);
        EffectKnob.Alpha = 1 - Math.Clamp((_lit - GrowSeconds) / HoldSeconds, 0, 1);
        if (_lit < GrowSeconds + HoldSeconds)
            return;
        _lit = -1;
        EffectKnob.Active = false;
    }

    private void OnHit(Contact contact)
    {
        if (contact.Tag != PlinkoChip.TagName)
            return;
        AnimateCollision(-contact.Normal);
        Tones tones = Runtime.Get<Tones>();
        if (Time.Real - tones.Last < SecondsBetweenTones)
            return;
        tones.Last = Time.Real;
        // Down a scale of five notes, each time a little different.
        FeedbackManager.Provider.Feed(Feedback.PegCollision, Tones.Pitch(Depth) * Rng.Range(0.99f, 1.01f));
    }

    private sealed class Tones
    {
        private static readonly int[] s_scale = [12, 9, 7, 4, 2, 0, -3, -5, -8, -10];

        public double Last { get; set; }

        public static float Pitch(float depth) => MathF.Pow(2, s_scale[(int)MathF.Round(Math.Clamp(depth, 0, 1) * (s_scale.Length - 1))] / 12f);
    }
}

/// <summary>A peg of wood: it also gives way, and its shadow with it.</summary>
public sealed class WoodenPeg : Peg
{
    public required SceneObject ShadowRect { get; init; }

    public override void AnimateCollision(Vector2 normal)
    {
        base.AnimateCollision(normal);
        int vibrato = Rng.Range(2, 9);
        foreach (SceneObject part in (ReadOnlySpan<SceneObject>)[Object, ShadowRect])
        {
            Tween.Kill(part, complete: true);
            part.PunchPosition((part == Object ? -7 : -4) * normal, 0.2f, vibrato, 0.4f);
        }
    }
}
