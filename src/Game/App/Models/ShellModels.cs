// Configuration shared by all games, such as levels, rating and the list of games.
using Newtonsoft.Json;

namespace Orvel.App.Models;

public sealed class UserLevelModel(int experience, ProductItem? reward, int adMultiplier) : JsonModel
{
    private ProductItem? _adReward;

    public UserLevelModel() : this(0, reward: null, 0) { }

    /// <summary>The experience needed to complete this level.</summary>
    public int Experience { get; set; } = experience;

    public ProductItem? Reward { get; set; } = reward;
    public int AdMultiplier { get; set; } = adMultiplier;

    /// <summary>The reward multiplied by AdMultiplier, for players who watch a rewarded video.</summary>
    [JsonIgnore]
    public ProductItem AdReward => _adReward ??= Reward is { } reward
        ? new ProductItem(reward.ProductType, reward.Value * AdMultiplier)
        : throw new InvalidOperationException("The level has no reward.");

    public override void Check() => Require(Experience >= 0);
}

/// <summary>The menu that opens if the balance is too low for the bet.</summary>
public enum InsufficientBalanceRedirect { Store = 0, InsufficientRewardVideo = 1 }

public sealed class InsufficientBalanceConfigModel : JsonModel
{
    public InsufficientBalanceRedirect Redirect { get; set; }
    public long RewardedVideoReward { get; set; }
    [JsonIgnore] public List<ProductItem> RewardAsProduct => [new ProductItem(ProductType.Gem, RewardedVideoReward)];
}

public sealed class RatingDataModel : JsonModel
{
    public int RequiredLevelForRating { get; set; }
    public bool UseNativeDialog { get; set; }

    /// <summary>The lowest number of stars that counts as a good rating.</summary>
    [JsonProperty("ys")] public int MinRating { get; set; }
}

public sealed class MoreAppsModel : JsonModel
{
    [JsonProperty("items")] public List<AppPreviewModel> AppPreviews { get; set; } = [];
}

public sealed class AppPreviewModel : JsonModel
{
    /// <summary>The game's identifier in <see cref="OrvelApp"/>, such as "Dice".</summary>
    public string Bundle { get; set; } = "";

    /// <summary>If not empty, choosing the game in the list opens this web page, instead of starting the game.</summary>
    public string Link { get; set; } = "";

    public bool IsOf(OrvelApp app) => app.ToString().Equals(Bundle, StringComparison.OrdinalIgnoreCase);
}

/// <summary>Settings for the service that finds out which advertisement brought a player to the game.</summary>
public sealed class AdjustBuildConfigs
{
    [JsonProperty("appToken")] public string AppToken { get; private set; } = "";

    /// <summary>Name of the event that reports a purchase to the tracking service.</summary>
    [JsonProperty("logPurchase")] public string LogPurchase { get; private set; } = "";
}
