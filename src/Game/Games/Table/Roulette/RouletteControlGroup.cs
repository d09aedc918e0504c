// Control panel of Roulette, which slides away while the ball rolls.
namespace Orvel.Games.Table.Roulette;

public sealed class RouletteControlGroup : BetGameControlGroup
{
    private readonly SlidingPanel _slide = new();

    public override void SetControlState(bool isGameRunning)
    {
        base.SetControlState(isGameRunning);
        _slide.SetHidden(isGameRunning);
    }

    protected internal override void Customize(SceneObject panel, SceneObject playButton) => base.Customize(panel.With(_slide), playButton);
}
