// How a slot shows the jackpot: a crown leaps over from the best slot, a beam stands on it, and a shade rises as the time goes by.
namespace Orvel.Games.Plinko;

internal sealed class JackpotLights
{
    private const float BeamHeight = 460, LeapHeight = 420, LeapSeconds = 0.85f;

    private readonly Image _overlay = new(BoosterArt.JackpotShade) { KeepAspect = false, Fill = ImageFill.Vertical, FillAmount = 0 };
    private readonly SceneObject _behind, _onBody, _beam, _crown, _confetti = Make.Confetti(50);

    private JackpotLights(Slot slot)
    {
        float width = slot.Object.Width, top = slot.Object.Height / 2;
        SceneObject rim = Make.Box(BoosterArt.JackpotRim, 0, 0, "Rim").Stretch();
        _onBody = slot.FillOverlay.Add(new SceneObject("Jackpot") { Components = { _overlay }, Children = { rim } }.Stretch());
        _beam = new SceneObject("Beam") { Size = new Vector2(2.6f * width + 40, BeamHeight), Pivot = new Vector2(0.5f, 0), Components = { new Image(BoosterArt.JackpotBeam) { KeepAspect = false } } }
            .At(0, top).With(new SceneObject("Glints") { Components = { new Sparkles { Count = 6, Size = 44, Color = Look.Bright } } }.Stretch(20, 120, 20, 0));
        _crown = Make.Icon("crown", 0.5f * width + 44);
        _crown.At(0, top + 0.3f * _crown.Size.Y);
        _onBody.Add(_crown);
        _behind = slot.Lights.Add(new SceneObject("Jackpot").With(_beam, _confetti));
        rim.FadeTo(0.45f, 0.4f).Ease(Ease.InOutSine).Loops(-1, LoopMode.Yoyo);
    }

    /// <param name="from">Where the crown comes from; without a slot all is there at once.</param>
    public static JackpotLights On(Slot slot, Slot? from)
    {
        var lights = new JackpotLights(slot);
        slot.Object.MoveToFront();
        if (from != null)
            lights.Leap(from.Object.Position.X - slot.Object.Position.X);
        return lights;
    }

    public void ShowPassed(float share) => _overlay.FillAmount = share;

    public void Off(bool isAnimated)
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
        _behind.Destroy();
    }

    private void Leap(float fromX)
    {
        float y = _crown.Position.Y;
        (_crown.Position, _beam.Scale) = (new Vector2(fromX, y), new Vector2(1, 0));
        Sounds.Play(PlinkoSounds.Jackpot);
        new Sequence()
            .Append(Tween.Value(0f, 1f, LeapSeconds, part =>
            {
                float height = 4 * part * (1 - part);
                _crown.Position = new Vector2(fromX * (1 - part), y + LeapHeight * height);
                _crown.Scale = new Vector2(1 + 1.8f * height);
                _crown.Rotation = 360 * part * MathF.Sign(fromX);
            }))
            .Call(() => _confetti.Require<Burst>().Play())
            .Append(_beam.ScaleTo(1, 0.3f).Ease(Ease.OutBack))
            .Join(_crown.PunchScale(0.4f, 0.3f, 2))
            .For(_behind);
    }
}
