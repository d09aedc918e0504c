// A bet spot on a table: shows its odds and whether it won, and reports taps.
using System.Globalization;
using Orvel.Services.Notifications;
using Orvel.Ui.Controls;
using Orvel.Ui.Stating;

namespace Orvel.Games.Table;

/// <summary>Bet button that stays enabled while betting is closed, so that a tap can explain why.</summary>
public abstract class BaseBetButton : OrvelBehaviour
{
    private Action<int>? _onBetClicked;

    public enum State { NotPlayed = 0, Played = 1, NotPlayedDisabled = 2, PlayedDisabled = 3 }

    /// <summary>Objects to show in each state: with or without chips, while betting is open or closed.</summary>
    public StateBy<State> Looks { get; init; } = [];

    /// <summary>Objects to show while the spot is highlighted (<c>Enable</c>), and while it isn't (<c>Disable</c>).</summary>
    public StateBy<UIActivity> HighlightStater { get; init; } = [];

    public Label? OddText { get; init; }
    public bool ShowIntegerOddWithoutDecimal { get; init; }

    public int BetOptionIndex { get; private set; } = -1;

    /// <summary>The player's total bet on this spot.</summary>
    public long MyBet { get; private set; }

    public State CurrentState { get => Looks.State; set => Looks.State = value; }

    public bool IsHighlighted
    {
        get => HighlightStater.State == UIActivity.Enable;
        set => HighlightStater.State = value ? UIActivity.Enable : UIActivity.Disable;
    }

    /// <summary>Text key of the notice for a tap while betting is closed.</summary>
    protected abstract string DisabledMessageKey { get; }

    public void Initialize(long myBet, int betIndex, float odd, Action<int>? onBetClicked)
    {
        MyBet = 0;
        BetOptionIndex = betIndex;
        _onBetClicked = onBetClicked;
        if (OddText != null)
            OddText.Text = "x" + odd.ToString(ShowIntegerOddWithoutDecimal ? "#" : "#.00", CultureInfo.InvariantCulture);
        IsHighlighted = false;
        UpdateData(myBet, isActive: true);
    }

    /// <param name="isActive">Whether betting is open.</param>
    public virtual void UpdateData(long myBet, bool isActive)
    {
        MyBet = myBet;
        State state = (isActive ? State.NotPlayed : State.NotPlayedDisabled) + (myBet > 0 ? 1 : 0);
        if (state == CurrentState)
            return;
        // Betting has reopened, so the player no longer has to wait.
        if (isActive && CurrentState >= State.NotPlayedDisabled)
            InGameNotification.RemoveNotificationByUniqeId(DisabledMessageKey);
        CurrentState = state;
    }

    public virtual void OnBetClicked()
    {
        if (BetOptionIndex < 0)
            throw new InvalidOperationException("Bet option index must be higher than zero!");
        if (CurrentState >= State.NotPlayedDisabled)
            InGameNotification.AddWithLocalizationUnique(DisabledMessageKey);
        else
            _onBetClicked?.Invoke(BetOptionIndex);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Object.Require<Button>().Clicked += OnBetClicked;
    }

    protected override void OnActivated() => CurrentState = State.NotPlayed;
}
