// The store's products, or what is seen while they load and when they could not.
using Orvel.App.Models;
using Orvel.Services.Purchases;
using Orvel.Ui.Stating;

namespace Orvel.Meta.Store;

public sealed class StoreByState : OrvelBehaviour
{
    private readonly StateBy<State> _menuState;

    private StoreByState(StateBy<State> menuState) => _menuState = menuState;

    public enum State { Ready = 0, Loading = 1, Retry = 2 }

    /// <summary>Loads the store when it is needed and nobody else has begun.</summary>
    public bool UseAutoLoad { get; init; } = true;

    public static SceneObject Build(ProductPlaces place, float width, float height)
    {
        SceneObject products = StoreItemLoader.Build(place, width, height).At(0, 0);
        SceneObject loading = Make.Spinner(150).At(0, 0);
        SceneObject retry = new SceneObject("Retry").Stretch();
        var panel = new StoreByState(new StateBy<State> { { State.Ready, products }, { State.Loading, loading }, { State.Retry, retry } });
        retry.With(
            Make.Text(Text(LoadStoreCompleteArgs.LanguageErrorTitleKey), 60, null, 800).At(0, 150),
            Make.Paragraph(Text(LoadStoreCompleteArgs.LanguageErrorMessageKey), width - 160, 120, 40).At(0, 40),
            Make.Button(Text("STORE.RETRY"), Look.Green, panel.OnRetryBtnClicked, 440, 110, "retry").At(0, -110).Named("RetryButton"));
        return new SceneObject("Products") { Size = new Vector2(width, height), Components = { panel }, Children = { products, loading, retry } };
    }

    public void UpdateState(bool isSuccess)
    {
        IAPManager store = IAPManager.Instance;
        _menuState.State = !isSuccess ? State.Retry : store.IsStoreLoaded ? State.Ready : State.Loading;
        if (_menuState.State == State.Loading && UseAutoLoad && !store.IsStoreLoadInProgress)
            store.Load(false);
    }

    public void OnRetryBtnClicked() => UpdateState(true);

    protected override void OnActivated()
    {
        IAPManager.Instance.OnLoadStoreCompleteEvent += OnLoaded;
        UpdateState(true);
    }

    protected override void OnDeactivated() => IAPManager.Instance.OnLoadStoreCompleteEvent -= OnLoaded;

    private static string Text(string key) => LocalizationUtils.GetLocalizedString(key);

    private void OnLoaded(LoadStoreCompleteArgs result) => UpdateState(result.IsSuccess);
}
