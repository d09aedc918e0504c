// Control panel of Rivar (Twist in the code), which collects all or part of the win.
using Orvel.Ui.Controls;

namespace Orvel.Games.Quick.Rivar;

/// <summary>
/// There is no state for a partial payout alone: whenever the partial button is usable, the button
/// for the whole win is, too.
/// </summary>
public enum PayoutButtonState { Awaiting = 0, OnlyAll = 1, Both = 2 }

public sealed class TwistGameControlGroup : GameControlGroup
{
    /// <summary>
    /// The row is Height + CounterRoom = 162 high, which leaves space for the counter above the
    /// buttons. The spin button takes the width that remains: in a row of 1000, 1000 - 270 - 300 -
    /// 2 * 16 = 398.
    /// </summary>
    private const float Height = 136, CounterRoom = 26, Gap = 16, PartialWidth = 270, AllWidth = 300;

    private Button _play = null!;
    private SceneObject _drive = null!;
    private Ui.Kit.Ring _driveRing = null!;
    private Label _driveText = null!;
    /// <summary>
    /// Last value sent through HighlightedPayoutChanged, kept so that the event is raised on a
    /// change and not on every update.
    /// </summary>
    private PayoutType? _highlightedPayout;

    public CollectButton All { get; private set; } = null!;
    public CollectButton Partial { get; private set; } = null!;
    public PayoutButtonState PayoutState { get; private set; }

    /// <summary>Raised with the payout to highlight on the rings, or null for none.</summary>
    public event Action<PayoutType?>? HighlightedPayoutChanged;

    public bool CanSpin
    {
        set
        {
            _play.Interactable = value;
            _play.Object.DimUnlessUsable(value);
        }
    }

    /// <summary>Payout that the current tutorial explains.</summary>
    public PayoutType? TutorialPayout { get; set; }

    public bool IsCollectAvailable => PayoutState != PayoutButtonState.Awaiting;
    public bool IsPartialCollectAvailable => PayoutState == PayoutButtonState.Both;

    /// <summary>
    /// Must run before the other methods are used, because it fills the button, counter and label
    /// fields, which are null until then.
    /// </summary>
    public SceneObject BuildRow(float width, Action takeAll, Action takePartial)
    {
        SceneObject play = ControlPanel.PlayButton(Look.Green, width - PartialWidth - AllWidth - 2 * Gap).Out(out _play).Out(out ButtonFace face);
        face.Text = Text("TWIST.SPIN");
        face.KeepsColorWhenDisabled = true;
        _drive = Make.Box(SurfaceLook.Plain(RivarArt.NearBlack, 46), 92, 92, "HyperDrive").Pin(1, 1, -26, -CounterRoom).With(
            Make.ProgressRing(0, 92, RivarArt.Drive, 16).Out(out _driveRing),
            Make.Text("", 48, weight: 800).Out(out _driveText));
        ClickAssistProvider = new MainMenuClickAssistProvider(play);
        SceneObject row = new SceneObject("Row") { Size = new Vector2(width, Height + CounterRoom) }.With(
            CollectButton.Build("TakePart", "TWIST.PARTIAL_COLLECT", PartialWidth, takePartial).Left(0, -CounterRoom / 2).Out(out CollectButton partial),
            CollectButton.Build("TakeAll", "TWIST.ALL_COLLECT", AllWidth, takeAll).Left(PartialWidth + Gap, -CounterRoom / 2).Out(out CollectButton all),
            play.Right(0, -CounterRoom / 2),
            _drive);
        All = all;
        Partial = partial;
        return row;
    }

    /// <summary>
    /// The amounts are shown even while waiting; only the state depends on isWaiting. The order of
    /// the cases matters: waiting wins over any amount, and a positive partial amount is tested
    /// before the whole one. Not waiting, amounts 500 and 200 give Both, 500 and 0 give OnlyAll,
    /// and 0 and 0 give Awaiting.
    /// </summary>
    public void SetButtons(long allPayoutAmount, long partialPayoutAmount, float allMultiplier, float partialMultiplier, bool isWaiting)
    {
        All.Show(allPayoutAmount, allMultiplier, isCollectible: !isWaiting);
        Partial.Show(partialPayoutAmount, partialMultiplier, isCollectible: !isWaiting);
        SetState((isWaiting, allPayoutAmount, partialPayoutAmount) switch
        {
            (true, _, _) => PayoutButtonState.Awaiting,
            (_, _, > 0) => PayoutButtonState.Both,
            (_, > 0, _) => PayoutButtonState.OnlyAll,
            _ => PayoutButtonState.Awaiting,
        });
    }

    /// <summary>Blocks collecting, but keeps showing the same amounts.</summary>
    public void BlockCollect() => SetState(PayoutButtonState.Awaiting);

    public void ShowHyperDrive(int total, int remaining)
    {
        _drive.Active = remaining > 0;
        // The cast avoids integer division, so 3 of 5 plays gives 0.6 rather than 0; a total of 0,
        // used for the reset, gives an empty ring instead of a division by zero.
        _driveRing.Value = total > 0 ? (float)remaining / total : 0;
        _driveText.Text = $"{remaining}";
    }

    protected override void OnUpdate()
    {
        PayoutType? payout = FindPayoutToHighlight();
        if (payout == _highlightedPayout)
            return;
        _highlightedPayout = payout;
        HighlightedPayoutChanged?.Invoke(payout);
    }

    /// <summary>
    /// Blocked collecting beats everything, even a running tutorial. After that the pointer beats
    /// the tutorial's payout, and a pointer on an unusable partial button is ignored.
    /// </summary>
    private PayoutType? FindPayoutToHighlight()
    {
        if (!IsCollectAvailable)
            return null;
        if (All.HasPointer)
            return PayoutType.All;
        return Partial.HasPointer && IsPartialCollectAvailable ? PayoutType.Partial : TutorialPayout;
    }

    private void SetState(PayoutButtonState state)
    {
        // Must be assigned first, because both properties read below are derived from it.
        PayoutState = state;
        All.IsInteractable = IsCollectAvailable;
        Partial.IsInteractable = IsPartialCollectAvailable;
    }
}
