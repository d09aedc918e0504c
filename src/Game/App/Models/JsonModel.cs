// The base of plain data that is read from the configuration or kept in the account.
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Orvel.App.Models;

/// <summary>Its JSON keys are the property names in snake_case, unless a property says otherwise. A null leaves the default.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public abstract class JsonModel;
