// Base of tests that play Plinko with a changed configuration.
using Newtonsoft.Json.Linq;
using Orvel.App.RemoteConfig;
using Orvel.Games.Plinko;

namespace Orvel.Game.Tests.Games.Plinko;

public abstract class PlinkoTable() : RestartableGame(OrvelApp.Plinko)
{
    // Offers and bonus gems are off unless a test configures them.
    private readonly JObject _changed = new()
    {
        [RemoteConfigKeys.AutoLB] = new JArray(),
        [RemoteConfigKeys.BonusModel] = new JObject { ["enabled"] = false },
    };

    protected static PlinkoMainMenu Menu => Scene.Find<PlinkoMainMenu>()!;
    protected static IReadOnlyList<Slot> Slots => Menu.Machine.SlotController.SpawnedSlots;
    protected static float[] Multipliers => [.. Slots.Select(static slot => slot.Multiplier)];

    protected static bool CanChoose => Menu.ControlGroup.SelectionController is
    {
        BoardSelector.Object.Interactable: true,
        RiskSelector.Object.Interactable: true,
    };

    protected static List<T> Record<T>() where T : IEvent
    {
        List<T> heard = [];
        Observer.Instance.Get<T>().Subscribe(heard.Add);
        return heard;
    }

    protected static void Store(string key, object value) => new PlayerDataUpdateRequestEvent(key, value).Raise();

    /// <summary>Returns a shipped configuration value, to be changed before <see cref="Open"/>.</summary>
    protected JToken Config(string key) => _changed[key] = RemoteConfigSettings.ReadDefaults(OrvelApp.Plinko)[key].DeepClone();

    protected void Open()
    {
        Configure();
        Start(8);
    }

    /// <summary>Writes the changed remote configuration, which a running game reads within two seconds.</summary>
    protected void Configure() => WriteFile("remote-config.json", _changed.ToString());

    protected void Land() => Run.StepUntil(static () => !Menu.IsGameRunning);
}
