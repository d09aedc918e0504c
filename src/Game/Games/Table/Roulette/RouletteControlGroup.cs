// The panel of Roulette slides away while the ball rolls: the table moves into its place.
namespace Orvel.Games.Table.Roulette;

public sealed class RouletteControlGroup : BetGameControlGroup
{
    private const float HideOffsetY = -250, HideDuration = 0.25f, ShowDuration = 0.4f;

    private float? _shownY;
    private bool _isHidden;
    private Sequence? _sequence;

    public override void SetControlState(bool isGameRunning)
    {
        base.SetControlState(isGameRunning);
        float shown = _shownY ??= Object.Position.Y;
        if (isGameRunning == _isHidden)
            return;
        _isHidden = isGameRunning;
        _sequence?.Kill();
        Object.BlocksInput = false;
        _sequence = isGameRunning
            ? new Sequence().Join(Object.MoveYTo(shown + HideOffsetY, HideDuration).Ease(Ease.InBack)).Join(Object.FadeTo(0, HideDuration))
            : new Sequence().Join(Object.MoveYTo(shown, ShowDuration).Ease(Ease.OutBack)).Join(Object.FadeTo(1, 0.6f * ShowDuration)).Call(() => Object.BlocksInput = true);
        _sequence.For(this);
    }
}
