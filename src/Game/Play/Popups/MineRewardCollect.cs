// The reward popup of the cell games: the amount is golden, and the multiplier that has brought it stands behind it.
namespace Orvel.Play.Popups;

public sealed class MineRewardCollect : RewardCollect
{
    public static new SceneObject Build() => new MineRewardCollect().BuildFrame();

    protected override void SetRewardText(long amount)
    {
        string multiplier = CurrentArgs is Args ? $" <size=50%>{NumberUtils.ToMultiplier(CurrentArgs.Multiplier)}</size>" : "";
        RewardText.Text = $"{LocalizationUtils.Gem} <color=#efc944>{StringUtils.ToDotNumber(amount)}</color>{multiplier}";
    }

    public sealed class Args : RewardArgs
    {
        public Args(float multiplier, IReadOnlyList<ProductItem> rewards, IReadOnlyList<ProductItem>? adRewards, EconomyPlace place)
            : base(rewards, adRewards, place) => Multiplier = multiplier;
    }
}
