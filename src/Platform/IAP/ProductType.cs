// How a store sells a product. What the player gets is the game's own ProductType, in Foundation.
namespace Orvel.Platform.IAP;

public enum ProductType { Consumable = 0, NonConsumable = 1, Subscription = 2, Unknown = 3 }
