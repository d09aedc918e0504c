// Base of the fortune wheels; the prize is saved before the wheel turns.
using System.Collections;
using Orvel.App.Models;
using Orvel.Meta.PayoutInfo;
using Orvel.Play.Popups;
using Orvel.Services.Notifications;
using Orvel.Ui;
using Orvel.Ui.Stating;

namespace Orvel.Meta.Wheels;

public enum WheelType { Free = 0, Special = 1 }

public enum SpinState { Start = 0, Running = 1, Complete = 2 }

public enum SpinButtonState { Buy = 0, Spin = 1, WaitTime = 2, Loading = 3, WaitResponse = 4, SpinInProgress = 5 }

/// <summary>Raised when a prize is decided and saved, before the wheel turns.</summary>
public readonly record struct WheelDrawnEvent(FortuneWheelItemModel Item) : IEvent;

public abstract class BaseWheel : BaseTab
{
    private const float ResultDelay = 1.5f;

    // Ignores the second tap of a double click that opened the wheel.
    private const float IgnoreTapsSeconds = 0.4f;

    private readonly WheelSpinAssistProvider _spinAssistProvider;
    private readonly SceneObject _controls = new("Controls");
    private double _ignoresTapsUntil;

    private protected BaseWheel(WheelTheme theme, ButtonLook buttonLook)
    {
        View = new WheelView(theme);
        SpinButton = Make.Button("", buttonLook, OnSpinButtonPressed, 620, 150).Named("Spin");
        SpinButton.Add(new Shine(SpinButton.Require<Button>()) { SecondsBetweenGlints = 2 });
        SceneObject spinner = Make.Spinner(90).Right(40, 4);
        _controls.At(0, -680).With(SpinButton.With(spinner));
        _spinAssistProvider = new WheelSpinAssistProvider(SpinButton);
        SpinButtonStates = new()
        {
            { SpinButtonState.Spin, SpinButton },
            { SpinButtonState.WaitResponse, SpinButton },
            { SpinButtonState.Loading, SpinButton, spinner },
        };
    }

    public event Action? OnSpinStart;
    public event Action<WheelType>? SpinComplete;

    /// <summary>The wheel's prizes and settings; null if the configuration has no special wheel.</summary>
    public abstract WheelModel? Model { get; }

    public abstract WheelType TWheel { get; }

    public bool IsSpinning => UiStates.State == SpinState.Running;

    /// <summary>The configuration of the visible slices; a newer one applies when the wheel is reset.</summary>
    protected WheelModel Shown { get; private set; } = new();

    protected StateBy<SpinState> UiStates { get; } = [];
    protected StateBy<SpinButtonState> SpinButtonStates { get; }
    protected SceneObject SpinButton { get; }

    /// <summary>The latest spin's slice and reward; null once the player has claimed the reward.</summary>
    protected (FortuneWheelItemModel Item, RewardArgs Reward)? Response { get; set; }

    private protected WheelView View { get; }

    /// <summary>The prizes with their chances, combining slices with the same prize.</summary>
    public static OrderedDictionary<string, string> Chances(WheelModel model) => new(model.Items
        .OrderByDescending(static item => item.Reward!.Value)
        .GroupBy(static item => RoundPopup.Short(item.Reward!.Value, item.Reward.ProductType))
        .Select(same => KeyValuePair.Create(same.Key, Percent(same.Sum(model.ShareOf)))));

    public static string Percent(double share) => share is > 0 and < 0.0005 ? "<0.1%" : FormattableString.Invariant($"{100 * share:0.#}%");

    /// <summary>Spins the wheel; false if no spin is left or the configuration is invalid.</summary>
    public bool Spin()
    {
        if (UiStates.State != SpinState.Start || !HasSpin)
            return false;
        if (!Shown.CanRun)
        {
            InGameNotification.AddWithLocalizationUnique("NOTIFICATION.NOT_AVAILABLE");
            return false;
        }
        UiStates.State = SpinState.Running;
        UpdateSpinButton(SpinButtonState.SpinInProgress);
        FortuneWheelItemModel item = Shown.Run();
        RewardArgs reward = UseSpin(item);
        Response = (item, reward);
        reward.Hold();
        new WheelDrawnEvent(item).Raise();
        View.Spin(Shown.Items.IndexOf(item), () => StartRoutine(Complete()));
        OnSpinStart?.Invoke();
        return true;
    }

    public void OnInfoButtonClicked() => MenuManager.Navigate(MenuType.PayoutInfo, new PayoutInfoMenu.Args(Chances(Shown), "FORTUNE_WHEEL.INFO.TITLE"));

    /// <summary>Pays the reward of the latest spin, unless it was already claimed.</summary>
    /// <param name="isRewarded">True if the player watched a video for a larger reward.</param>
    public abstract void ClaimReward(bool isRewarded);

    protected abstract bool HasSpin { get; }

    /// <summary>Uses up one of the player's spins, and returns the reward for this slice.</summary>
    protected abstract RewardArgs UseSpin(FortuneWheelItemModel item);

    /// <summary>Shows on the spin button whether the next spin is ready, must be bought or isn't available yet.</summary>
    protected abstract void UpdateOffer();

    protected virtual void OnSpinButtonClicked() => Spin();

    protected virtual void OnSpinCompleted() { }

    protected virtual Color GetColor(int index) => View.Theme.SliceColors[index % View.Theme.SliceColors.Length];

    protected SceneObject BuildPage(params SceneObject[] controls)
    {
        UiStates.State = SpinState.Start;
        return new SceneObject($"{TWheel}Wheel").With(View.Object, _controls.With(controls)).With(this);
    }

    protected override void OnActivated()
    {
        _ignoresTapsUntil = Time.Real + IgnoreTapsSeconds;
        Initialize();
        View.Enter(_controls);
    }

    protected override void OnQuitting() => ClaimReward(false);

    protected void Initialize()
    {
        UiStates.State = SpinState.Start;
        Shown = Model ?? new WheelModel();
        View.Show(Shown, GetColor);
        UpdateOffer();
    }

    protected void UpdateSpinButton(SpinButtonState state)
    {
        SpinButtonStates.State = state;
        SpinButton.Require<Button>().Interactable = state == SpinButtonState.Spin;
        if (!ServiceManager.TryGet(out ITutorialService? tutorials))
            return;
        if (state == SpinButtonState.Spin)
            tutorials.EnableClickAssist(_spinAssistProvider);
        else
            tutorials.DisableClickAssist();
    }

    private void OnSpinButtonPressed()
    {
        if (Time.Real >= _ignoresTapsUntil)
            OnSpinButtonClicked();
    }

    private IEnumerator Complete()
    {
        yield return Wait.Seconds(ResultDelay);
        UiStates.State = SpinState.Complete;
        SpinComplete?.Invoke(TWheel);
        OnSpinCompleted();
    }
}
