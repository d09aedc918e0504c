// Shows the store's products, or a spinner or retry button until they have loaded.
using Orvel.App.Models;
using Orvel.Services.Purchases;
using Orvel.Ui.Stating;

namespace Orvel.Meta.Store;

/// <summary>
/// Keeps the product list, the spinner and the retry button in one panel and shows one at a time
/// through _menuState. Activation, the retry button and the store's load event all end in
/// UpdateState, which picks the state and may start a load. That load reports back through
/// OnLoadStoreCompleteEvent, so OnLoaded calls UpdateState again with the result.
/// </summary>
public sealed class StoreByState : OrvelBehaviour
{
    /// <summary>
    /// Height of the compact row. Build also measures against it: above 3 * 164 = 492 it uses the
    /// tall layout, so the store's 1200 gets large pictures and the 190 of the ads popup gets a
    /// single row.
    /// </summary>
    private const float RowHeight = 164;

    private readonly StateBy<State> _menuState;

    private StoreByState(StateBy<State> menuState) => _menuState = menuState;

    public enum State { Ready = 0, Loading = 1, Retry = 2 }

    /// <summary>True to load the products when this list opens, not only at the game's start.</summary>
    public bool UseAutoLoad { get; init; } = true;

    public static SceneObject Build(ProductPlaces place, float width, float height)
    {
        SceneObject products = StoreItemLoader.Build(place, width, height).At(0, 0);
        SceneObject loading = new SceneObject("Loading").Stretch(), retry = new SceneObject("Retry").Stretch();
        var panel = new StoreByState(new StateBy<State> { { State.Ready, products }, { State.Loading, loading }, { State.Retry, retry } });
        string title = Text(LoadStoreCompleteArgs.LanguageErrorTitleKey);
        string message = Text(LoadStoreCompleteArgs.LanguageErrorMessageKey);
        if (height > 3 * RowHeight)
        {
            loading.With(Make.Spinner(380).At(0, 80), Make.Large("Store/pack-2", 0.9f).At(0, 90), Make.Text(Text("STORE.LOADING"), 52, Look.Quiet).At(0, -190));
            retry.With(
                Make.Large("Store/shutter").Top(0),
                Make.Text(title, 68, Look.Brown, weight: 800).Top(490),
                Make.Paragraph(message, 600, 120, 42, Look.Brown).Top(546),
                Make.Button(Text("STORE.RETRY"), Look.Green, panel.OnRetryBtnClicked, 520, 128, "retry").Top(790).Named("RetryButton"));
        }
        else
        {
            loading.With(Make.Well(width - 28, RowHeight).Top(8).With(
                Make.Spinner(100).Left(150),
                Make.Text(Text("STORE.LOADING"), 44, Look.Quiet, weight: 700, Align.Left).Left(290)));
            retry.With(Make.Well(width - 28, RowHeight).Top(8).With(
                Make.Text(title, 46, weight: 800, align: Align.Left).Left(32, 42),
                Make.Paragraph(message, width - 420, 84, 32, align: Align.Left).Left(32, -28),
                Make.Button(Text("STORE.RETRY"), Look.Green, panel.OnRetryBtnClicked, 310, 100).Right(24, 4).Named("RetryButton")));
        }
        // Hide products, spinner and retry button until the store's state is known.
        products.Active = loading.Active = retry.Active = false;
        return new SceneObject("Products") { Size = new Vector2(width, height), Components = { panel }, Children = { products, loading, retry } };
    }

    /// <summary>
    /// False always leads to Retry. True only means that no failure is known, so the store itself
    /// decides between Ready and Loading.
    /// </summary>
    public void UpdateState(bool isSuccess)
    {
        IAPManager store = IAPManager.Instance;
        State loaded = store.IsStoreLoaded ? State.Ready : State.Loading;
        _menuState.State = isSuccess ? loaded : State.Retry;
        // A load already in progress is not started twice, because its completion event will
        // update this panel too. The state is set before Load, so a result that arrives during the
        // call isn't overwritten by Loading.
        if (_menuState.State == State.Loading && UseAutoLoad && !store.IsStoreLoadInProgress)
            store.Load(false);
    }

    /// <summary>
    /// Passing true leaves the Retry state, so a store that hasn't loaded shows the spinner and can
    /// start a new load.
    /// </summary>
    public void OnRetryBtnClicked() => UpdateState(true);

    protected override void OnActivated()
    {
        // Subscribe first, because UpdateState may start the load whose result OnLoaded has to
        // receive.
        IAPManager.Instance.OnLoadStoreCompleteEvent += OnLoaded;
        UpdateState(true);
    }

    protected override void OnDeactivated() => IAPManager.Instance.OnLoadStoreCompleteEvent -= OnLoaded;

    private void OnLoaded(LoadStoreCompleteArgs result) => UpdateState(result.IsSuccess);
}
