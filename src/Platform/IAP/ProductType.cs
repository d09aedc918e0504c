// The store's product types, unlike the game's own ProductType, which says what the player gets.
namespace Orvel.Platform.IAP;

public enum ProductType { Consumable = 0, NonConsumable = 1, Subscription = 2, Unknown = 3 }
