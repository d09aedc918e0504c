// Keeps a newcomer's screen calm: an offer's button joins between two rounds, once he has played as often as the configuration says.
namespace Orvel.Ui.Screens;

internal sealed class JoiningOffer(Offer offer, SceneObject button) : OrvelBehaviour
{
    private readonly LayoutItem _place = new();

    // The button's own switch stays its feature's.
    private readonly SceneObject _joined = new("Joined") { Active = false };
    private bool _isRoundRunning;

    public static SceneObject Build(Offer offer, SceneObject button)
    {
        var joining = new JoiningOffer(offer, button.At(0, 0));
        return new SceneObject("Offer") { Components = { joining._place, joining }, Children = { joining._joined.With(button) } };
    }

    protected override void OnActivated()
    {
        _isRoundRunning = false;
        ListenWhileActive<GameStateChangedEvent>(change => Refresh(change.IsRunning));
        ListenWhileActive<RemoteConfigSyncedEvent>(_ => Refresh(_isRoundRunning));
        Refresh(false);
    }

    protected override void OnUpdate() => _place.Ignore = !_joined.Active || !button.Active || button.Get<LayoutItem>() is { Ignore: true };

    private void Refresh(bool isRoundRunning)
    {
        _isRoundRunning = isRoundRunning;
        if (!isRoundRunning)
            _joined.Active = Account.TotalPlayCount >= RemoteConfigManager.GetConfig(RemoteConfigKeys.OfferPlayCounts, new Dictionary<Offer, long>()).GetValueOrDefault(offer);
        OnUpdate();
    }
}
