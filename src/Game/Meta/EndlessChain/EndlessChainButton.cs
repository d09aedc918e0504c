// The reward chain's side button. After the first claim, it shows how long the player can go on claiming.
using Orvel.App.Models;
using Orvel.Ui.Widgets;

namespace Orvel.Meta.EndlessChain;

public sealed class EndlessChainButton : ClockedButton
{
    public override MenuType TargetMenu => MenuType.EndlessChain;

    public static SceneObject Build() => new EndlessChainButton().Wrap(SideButton.Build("EndlessChain/chain", ChainArt.Accent).Named("ChainButton"));

    protected override void UpdateVisibility()
    {
        (ChainPhase phase, long remaining) = ChainCycle.Now;
        ConfigureLayout(EndlessChainModel.IsActive && phase != ChainPhase.Interval);
        TimerText.Text = phase == ChainPhase.Period ? DateUtils.ToStringHHDDMM(remaining) : Text("MAIN.REWARDED.FREE");
        Container.Require<SideButton>().IsExpiring = ChainCycle.Segment is { } segment && ChainCycle.StepAhead(segment, 0).Step.ClaimType != ClaimType.Purchase;
    }
}
