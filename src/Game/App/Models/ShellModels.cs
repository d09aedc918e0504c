// Configuration of what every game shares: levels, rating, promoted apps and the offer at an empty balance.
using Newtonsoft.Json;

namespace Orvel.App.Models;

public sealed class UserLevelModel(int experience, ProductItem? reward, int adMultiplier) : JsonModel
{
    private ProductItem? _adReward;

    public UserLevelModel() : this(0, reward: null, 0) { }

    /// <summary>What the level takes.</summary>
    public int Experience { get; set; } = experience;

    public ProductItem? Reward { get; set; } = reward;
    public int AdMultiplier { get; set; } = adMultiplier;

    /// <summary>The reward for those who watch a video.</summary>
    [JsonIgnore]
    public ProductItem AdReward => _adReward ??= Reward is { } reward
        ? new ProductItem(reward.ProductType, reward.Value * AdMultiplier)
        : throw new InvalidOperationException("The level has no reward.");
}

/// <summary>Which menu opens when the balance is too low for the bet.</summary>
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

    /// <summary>The fewest stars that count as a good rating.</summary>
    [JsonProperty("ys")] public int MinRating { get; set; }
}

public sealed class MoreAppsModel : JsonModel
{
    [JsonProperty("items")] public List<AppPreviewModel> AppPreviews { get; set; } = [];
}

public sealed class AppPreviewModel : JsonModel
{
    /// <summary>The name of a game's app, as in "--app".</summary>
    public string Bundle { get; set; } = "";

    /// <summary>Opened in the browser, in the place of the game.</summary>
    public string Link { get; set; } = "";

    public bool IsOf(OrvelApp app) => app.ToString().Equals(Bundle, StringComparison.OrdinalIgnoreCase);
}

/// <summary>What the attribution service knows this build by.</summary>
public sealed class AdjustBuildConfigs
{
    [JsonProperty("appToken")] public string AppToken { get; private set; } = "";

    /// <summary>The event as which purchases are reported.</summary>
    [JsonProperty("logPurchase")] public string LogPurchase { get; private set; } = "";
}
