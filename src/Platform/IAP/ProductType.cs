// How a store sells a product. What a product brings is the inventory's type of the same name.
namespace Orvel.Platform.IAP;

public enum ProductType { Consumable = 0, NonConsumable = 1, Subscription = 2, Unknown = 3 }
