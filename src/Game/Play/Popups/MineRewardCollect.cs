// The reward popup of the cell games: the gem stands above the golden amount, the multiplier below.
using System.Globalization;

namespace Orvel.Play.Popups;

public sealed class MineRewardCollect : RewardCollect
{
    public static new SceneObject Build() => new MineRewardCollect().BuildFrame();

    protected override void SetRewardText(long amount)
    {
        string multiplier = CurrentArgs is Args args ? string.Create(CultureInfo.InvariantCulture, $" <size=50%>x{args.Multiplier}</size>") : "";
        RewardText.Text = $"{LocalizationUtils.Gem} <color=#efc944>{StringUtils.ToDotNumber(amount)}</color>{multiplier}";
    }

    public sealed class Args(float multiplier, IReadOnlyList<ProductItem> rewards, IReadOnlyList<ProductItem>? adRewards, EconomyPlace place) : RewardArgs(rewards, adRewards, place)
    {
        public float Multiplier => multiplier;
    }
}
