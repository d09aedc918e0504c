// Base of the tests of Plinko's screen: the running game, its board, and a configuration with changed values.
using Newtonsoft.Json.Linq;
using Orvel.App.RemoteConfig;
using Orvel.Games.Plinko;

namespace Orvel.Game.Tests.Games.Plinko;

public abstract class PlinkoTable() : RestartableGame(OrvelApp.Plinko)
{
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

    /// <summary>The shipped value of a key, to change before <see cref="Open"/>. Offers and bonus gems are off unless their key is used here.</summary>
    protected JToken Config(string key) => _changed[key] = RemoteConfigSettings.ReadDefaults(OrvelApp.Plinko)[key].DeepClone();

    protected void Open()
    {
        Configure();
        Start(8);
    }

    /// <summary>Writes the changed values. A running game picks them up within two seconds.</summary>
    protected void Configure() => WriteFile("remote-config.json", _changed.ToString());

    protected void Land() => Run.StepUntil(static () => !Menu.IsGameRunning);
}
