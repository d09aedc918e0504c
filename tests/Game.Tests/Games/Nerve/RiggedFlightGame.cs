// Base of tests in which the multiplier stops where the test chooses.
using Newtonsoft.Json.Linq;
using Orvel.App.RemoteConfig;

namespace Orvel.Game.Tests.Games.Nerve;

public abstract class RiggedFlightGame : RestartableGame
{
    private readonly OrvelApp _app;

    protected RiggedFlightGame(OrvelApp app) : base(app) => _app = app;

    protected List<FinishEvent> Finishes { get; } = [];

    /// <param name="change">Edits more of the flight's configuration.</param>
    /// <param name="config">Configuration of everything but the flight.</param>
    protected void StartWith(float crashPoint, Action<JToken>? change = null, JObject? config = null)
    {
        JToken model = RemoteConfigSettings.ReadDefaults(_app)[RemoteConfigKeys.FlightModel].DeepClone();
        model["models_by_risk"]![0]!["boards"]![0]!["flight_data"] = new JArray(new JObject
        {
            ["min_multiplier"] = crashPoint,
            ["max_multiplier"] = crashPoint,
            ["win_probability"] = 1,
        });
        change?.Invoke(model);
        config ??= [];
        config[RemoteConfigKeys.FlightModel] = model;
        WriteFile("remote-config.json", config.ToString());
        Start(1.5);
        Observer.Instance.Get<FinishEvent>().Subscribe(Finishes.Add);
    }

    /// <summary>Closes and reopens the game during a round. Returns the gems gained.</summary>
    protected long QuitAfter(double seconds)
    {
        long before = Gems;
        Run.Tap("Play");
        Run.Step(seconds);
        Restart();
        return Gems - before;
    }
}
