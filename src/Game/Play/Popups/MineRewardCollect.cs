// Like `RewardCollect`, but shows the amount in gold; used by games with mines.
namespace Orvel.Play.Popups;

public sealed class MineRewardCollect : RewardCollect
{
    public static new SceneObject Build() => new MineRewardCollect().BuildFrame();

    protected override void SetRewardText(long amount) => RewardText.Text = $"{LocalizationUtils.Sign(CurrentArgs!.Type)} <color=#efc944>{amount}</color>";

    public sealed class Args : RewardArgs
    {
        public Args(float multiplier, IReadOnlyList<ProductItem> rewards, IReadOnlyList<ProductItem>? adRewards, EconomyPlace place)
            : base(rewards, adRewards, place) => Multiplier = multiplier;
    }
}
