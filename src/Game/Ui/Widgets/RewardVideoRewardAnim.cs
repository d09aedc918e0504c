// Alternates a rewarded video's caption between "FREE" and the number of gems.
using System.Collections;

namespace Orvel.Ui.Widgets;

public sealed class RewardVideoRewardAnim(Label rewardText) : OrvelBehaviour
{
    private const float Seconds = 3;

    protected override void OnActivated() => StartRoutine(AlternateTexts());

    private IEnumerator AlternateTexts()
    {
        // The first "FREE" stays twice as long.
        rewardText.Text = Text("MAIN.REWARDED.FREE");
        yield return Wait.Seconds(Seconds);
        while (true)
        {
            yield return Wait.Seconds(Seconds);
            rewardText.Text = StringUtils.ToDotNumber(Configs.MainMenuRewardedVideoReward);
            yield return Wait.Seconds(Seconds);
            rewardText.Text = Text("MAIN.REWARDED.FREE");
        }
    }
}
