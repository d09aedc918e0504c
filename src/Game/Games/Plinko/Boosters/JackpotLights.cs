// Marks the jackpot booster's slot with a crown, a beam, and an overlay showing time left.
namespace Orvel.Games.Plinko;

internal sealed class JackpotLights
{
    private const float BeamHeight = 460, JumpHeight = 420, JumpSeconds = 0.85f;

    private readonly Image _overlay = new(BoosterArt.JackpotShade) { KeepAspect = false, Fill = ImageFill.Vertical, FillAmount = 0 };
    /// <summary>
    /// The parts hang in two places of the slot: _onBody in its overlay, _behindSlot among its
    /// lights. Neither contains the other, so Destroy has to remove both.
    /// </summary>
    private readonly SceneObject _behindSlot, _onBody, _beam, _crown;
    private readonly SceneObject _confetti = Make.Confetti(50);

    private JackpotLights(Slot slot)
    {
        float width = slot.Object.Width, top = slot.Object.Height / 2;
        SceneObject rim = Make.Box(BoosterArt.JackpotRim, 0, 0, "Rim").Stretch();
        // The overlay starts empty and ShowElapsedTime fills it as time passes.
        _onBody = slot.FillOverlay.Add(new SceneObject("Jackpot") { Components = { _overlay }, Children = { rim } }.Stretch());
        // The pivot at the bottom edge makes the beam grow upward from the top of the slot when
        // its Y scale changes. A slot 100 wide gets a beam 300 wide.
        _beam = new SceneObject("Beam")
        {
            Size = new Vector2(2.6f * width + 40, BeamHeight),
            Pivot = new Vector2(0.5f, 0),
            Components = { new Image(BoosterArt.JackpotBeam) { KeepAspect = false } },
        };
        var glints = new Sparkles { Count = 6, Size = 44, Color = Look.Bright };
        _beam.At(0, top).With(new SceneObject("Glints") { Components = { glints } }.Stretch(20, 120, 20, 0));
        // The crown's size follows the slot: 94 for a width of 100. It is then raised by 0.3 of
        // its height above the slot's top edge.
        _crown = Make.Icon("crown", 0.5f * width + 44);
        _crown.At(0, top + 0.3f * _crown.Size.Y);
        // As a child of _onBody, the crown fades along with the overlay in Hide.
        _onBody.Add(_crown);
        _behindSlot = slot.Lights.Add(new SceneObject("Jackpot").With(_beam, _confetti));
        rim.FadeTo(0.45f, 0.4f).Ease(Ease.InOutSine).Loops(-1, LoopMode.Yoyo);
    }

    /// <summary>Marks the jackpot slot with a crown and lights.</summary>
    /// <param name="from">The slot from which the crown jumps; null for no jump.</param>
    public static JackpotLights Show(Slot slot, Slot? from)
    {
        var lights = new JackpotLights(slot);
        // The slot comes before its neighbours so that they don't cover the crown and lights that
        // reach past its edges.
        slot.Object.MoveToFront();
        // Both positions must be relative to the same parent. From a slot at 300 to one at 120,
        // the crown starts 180 to the side of its resting place.
        if (from != null)
            lights.JumpFrom(from.Object.Position.X - slot.Object.Position.X);
        return lights;
    }

    /// <param name="share">Share of the jackpot's time that has passed, 0 to 1.</param>
    public void ShowElapsedTime(float share) => _overlay.FillAmount = share;

    /// <summary>
    /// Without animation the lights vanish in this call. Otherwise Destroy waits for the 0.4 second
    /// fade, which outlasts the beam's 0.25 seconds; a longer beam or crown motion would be cut
    /// off.
    /// </summary>
    public void Hide(bool isAnimated)
    {
        if (!isAnimated)
        {
            Destroy();
            return;
        }
        Sounds.Play(PlinkoSounds.BoosterEnds);
        _beam.ScaleTo(new Vector2(0, 1), 0.25f).Ease(Ease.InSine);
        _crown.MoveYTo(_crown.Position.Y + 120, 0.4f).Ease(Ease.InBack);
        _onBody.FadeTo(0, 0.4f).Ease(Ease.InQuad).Done(Destroy);
    }

    private void Destroy()
    {
        _onBody.Destroy();
        _behindSlot.Destroy();
    }

    /// <summary>
    /// Moves the crown aside and flattens the beam at once, so neither is seen at its final place
    /// before the jump.
    /// </summary>
    private void JumpFrom(float fromX)
    {
        float y = _crown.Position.Y;
        _crown.Position = new Vector2(fromX, y);
        _beam.Scale = new Vector2(1, 0);
        Sounds.Play(PlinkoSounds.Jackpot);
        // The order tells the story: the crown flies, confetti bursts as it lands, then the beam
        // rises while the crown bounces.
        new Sequence()
            .Append(Tween.Value(0f, 1f, JumpSeconds, progress =>
            {
                // A parabola that is 0 at both ends and 1 halfway. At its peak the crown is 420
                // above its resting height and 2.8 times as large, and it lands at normal size.
                float height = 4 * progress * (1 - progress);
                _crown.Position = new Vector2(fromX * (1 - progress), y + JumpHeight * height);
                _crown.Scale = new Vector2(1 + 1.8f * height);
                // One full turn, so the crown lands upright. The sign of fromX sets the direction;
                // with 0 it jumps straight up without turning.
                _crown.Rotation = 360 * progress * MathF.Sign(fromX);
            }))
            .Call(() => _confetti.Require<Burst>().Play())
            .Append(_beam.ScaleTo(1, 0.3f).Ease(Ease.OutBack))
            .Join(_crown.PunchScale(0.4f, 0.3f, 2))
            .For(_behindSlot);
    }
}
