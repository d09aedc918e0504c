// Base class of the game's components, with shortcuts to the event bus and the most used services.
using Orvel.App.Cities;

namespace Orvel.App;

public abstract partial class OrvelBehaviour : Component
{
    protected static AccountViewModel Account => GameManager.Instance.Account;
    protected static GameConfigs Configs => GameConfigs.Instance;
    protected static ICityService CityService => ServiceManager.Get<ICityService>();
    protected static ICharacterService CharacterService => ServiceManager.Get<ICharacterService>();
    protected static ITutorialService TutorialService => ServiceManager.Get<ITutorialService>();
    protected static bool IsTutorialActive => ServiceManager.TryGet(out ITutorialService? tutorials) && tutorials.IsTutorialActive;

    /// <summary>Subscribes to an event until the component is deactivated. Call it in OnActivated, so that each activation renews it.</summary>
    /// <param name="first">Call this handler before existing ones.</param>
    protected void ListenWhileActive<T>(Action<T> handler, bool first = false) where T : IEvent
    {
        if (first)
            SubscribePrimary(handler);
        else
            Subscribe(handler);
        WhenDeactivated(() => Unsubscribe(handler));
    }

    protected static void Subscribe<T>(Action<T> handler) where T : IEvent => Observer.Instance.Get<T>().Subscribe(handler);

    /// <summary>Subscribes a handler that is called before those that are already subscribed.</summary>
    protected static void SubscribePrimary<T>(Action<T> handler) where T : IEvent => Observer.Instance.Get<T>().SubscribePrimary(handler);

    protected static void Unsubscribe<T>(Action<T> handler) where T : IEvent => Observer.Instance.Get<T>().Unsubscribe(handler);
}
