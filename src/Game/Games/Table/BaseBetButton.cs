// A spot of a table: it shows its odds and whether it has won, and tells the screen of a tap.
using System.Globalization;
using Orvel.Services.Notifications;
using Orvel.Ui.Controls;
using Orvel.Ui.Stating;

namespace Orvel.Games.Table;

/// <summary>Sits beside the <see cref="Button"/> that it serves. That stays usable, so that a closed spot can say why it is.</summary>
public abstract class BaseBetButton : OrvelBehaviour
{
    private Action<int>? _onBetClicked;

    public enum State { NotPlayed = 0, Played = 1, NotPlayedDisabled = 2, PlayedDisabled = 3 }

    /// <summary>What is seen only with or without chips, and only while bets are open or closed.</summary>
    public StateBy<State> Looks { get; init; } = [];

    /// <summary>What is seen while it is lit: <c>new() { { UIActivity.Enable, glow } }</c>.</summary>
    public StateBy<UIActivity> HighlightStater { get; init; } = [];

    public Label? OddText { get; init; }
    public bool ShowIntegerOddWithoutDecimal { get; init; }

    public int BetOptionIndex { get; private set; } = -1;

    /// <summary>All that lies on it.</summary>
    public long MyBet { get; private set; }

    public State CurrentState { get => Looks.State; set => Looks.State = value; }

    public bool IsHighlighted
    {
        get => HighlightStater.State == UIActivity.Enable;
        set => HighlightStater.State = value ? UIActivity.Enable : UIActivity.Disable;
    }

    /// <summary>What a tap says while bets are closed.</summary>
    protected abstract string DisabledMessageKey { get; }

    public void Initialize(long myBet, int betIndex, float odd, Action<int>? onBetClicked)
    {
        MyBet = 0;
        BetOptionIndex = betIndex;
        _onBetClicked = onBetClicked;
        if (OddText != null)
            OddText.Text = "x" + odd.ToString(ShowIntegerOddWithoutDecimal ? "#" : "#.00", CultureInfo.InvariantCulture);
        IsHighlighted = false;
        UpdateData(myBet, true);
    }

    public virtual void UpdateData(long myBet, bool isActive)
    {
        MyBet = myBet;
        State state = (isActive ? State.NotPlayed : State.NotPlayedDisabled) + (myBet > 0 ? 1 : 0);
        if (state != CurrentState)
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
