// Animates the drop of each floor. `TowerBlockMainMenu` decides before whether the floor stays on the tower.
using Orvel.Play;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Ladder.TowerBlock;

/// <summary>
/// A round moves from `ReadyToPlay` to `Idle`, then through `BlockDropping` for each floor, and
/// back to `Idle` or on to `Won` or `Lost`. `DropBlock` only starts the crane; the rest follows
/// from events: the crane releases the block, the block lands, the tower and camera adjust, and the
/// crane fetches the next block. `TryToEndDrop` then picks the next state.
/// </summary>
public sealed class TowerBlockMachine : BaseMachine
{
    private const float CraneDownDelay = 0.2f;

    private static readonly string[] s_perfectTextKeys = ["SUPER_WIN", "HUGE_WIN", "MEGA_WIN"];

    /// <summary>
    /// Holds one multiplier per floor, the lowest first, so its count is also the height at which
    /// the tower is finished.
    /// </summary>
    private IReadOnlyList<float> _multipliers = [];
    private int[] _perfectPoints = [];
    /// <summary>
    /// Kept from `DropBlock` until the drop ends, because the crane's events don't carry the
    /// result.
    /// </summary>
    private bool _lastBlockSuccess;

    /// <summary>
    /// The order of the values matters: `IsPlaying` counts every state after `ReadyToPlay` as part
    /// of a round.
    /// </summary>
    public enum GameState
    {
        /// <summary>Not ready for a round yet: the game is loading, or the view is returning to the ground.</summary>
        NotInitialized = -1,
        ReadyToPlay,
        Idle,
        BlockDropping,
        /// <summary>
        /// Doesn't have to end the round: `ContinueGame` can lead back to `Idle`.
        /// </summary>
        Lost,
        Won,
    }

    public event Action<GameState>? OnStateChanged;
    public event Action? OnFloorBuilt;

    public required CraneController CraneController { get; init; }
    public required BlockManager BlockManager { get; init; }
    public required TowerCameraManager CameraManager { get; init; }
    public required MultiplierScroll MultiplierScroll { get; init; }
    public required Label ProgressText { get; init; }
    public required PerfectTextAnim PerfectTextAnim { get; init; }

    public GameState CurrentState { get; private set; } = GameState.NotInitialized;
    public int TowerHeight => BlockManager.TowerHeight;
    /// <summary>
    /// Entry 0 belongs to the first floor, so a tower of 3 floors reads entry 2. An empty tower
    /// gives 0, since index -1 would throw.
    /// </summary>
    public float CurrentMultiplier => TowerHeight == 0 ? 0 : _multipliers[TowerHeight - 1];
    public bool IsPlaying => CurrentState > GameState.ReadyToPlay;

    /// <summary>Tower heights, in floors, at which a text like "MEGA!" praises the player.</summary>
    public static int[] GetPerfectPoints(int floors) => [(int)(floors * 0.35f), (int)(floors * 0.55f), (int)(floors * 0.85f)];

    public void Setup(float movementSpeed, IReadOnlyList<float> multipliers)
    {
        _multipliers = multipliers;
        // The cast rounds down: 10 floors give 3.5, 5.5 and 8.5, so the praise comes at heights 3,
        // 5 and 8.
        _perfectPoints = GetPerfectPoints(multipliers.Count);
        CraneController.MovementSpeed = movementSpeed;
        ResetMachine();
    }

    public void ResetMachine()
    {
        // Read this before the resets below, since it describes the view that the last round left
        // behind.
        bool isAtGround = TowerHeight == 0 && !CameraManager.HasAnimation;
        CraneController.ResetController();
        BlockManager.ResetManager();
        CraneController.AttachBlock(BlockManager.GetNewCurrentBlock());
        UpdateProgressText();
        MultiplierScroll.LoadMultipliers(_multipliers);
        // Only a round has to leave its state here. Before a round, `ReadyToPlay` stays as it is,
        // and the camera's callback then changes nothing.
        if (IsPlaying)
            SetState(GameState.NotInitialized);
        // Skip the camera's animation if it's already down: the callback could interrupt a new round.
        CameraManager.ResetCamera(BlockManager.GetNextDropPosition().Y, () => SetState(GameState.ReadyToPlay), immediate: isAtGround);
    }

    public override void BreakOff()
    {
        base.BreakOff();
        ResetMachine();
    }

    public void Play()
    {
        if (Expect(GameState.ReadyToPlay, "start game"))
            SetState(GameState.Idle);
    }

    public void DropBlock(bool isSuccess)
    {
        if (!Expect(GameState.Idle, "drop block"))
            return;
        // Store the result and the state before the crane lets go: `HandleBlockDropped` reads the
        // first, and `TryToEndDrop` ignores events in any state but `BlockDropping`.
        _lastBlockSuccess = isSuccess;
        SetState(GameState.BlockDropping);
        CraneController.DropBlock();
    }

    /// <summary>Takes the win and ends the round, if the tower has a floor and none is dropping.</summary>
    public void FinishGame()
    {
        if (CurrentState == GameState.Idle && TowerHeight > 0)
            SetState(GameState.Won);
    }

    public void ContinueGame()
    {
        if (CurrentState == GameState.Lost)
            SetState(GameState.Idle);
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        CraneController.OnBlockDropped += HandleBlockDropped;
        CraneController.OnCraneUp += OnCraneUp;
        CraneController.OnCraneDown += TryToEndDrop;
        BlockManager.OnBlockLandedEvent += OnBlockLanded;
        BlockManager.OnBlockHitTargetEvent += OnBlockHitTarget;
        CameraManager.OnCameraAnimationComplete += TryToEndDrop;
    }

    protected override void OnDeactivated()
    {
        CraneController.OnBlockDropped -= HandleBlockDropped;
        CraneController.OnCraneUp -= OnCraneUp;
        CraneController.OnCraneDown -= TryToEndDrop;
        BlockManager.OnBlockLandedEvent -= OnBlockLanded;
        BlockManager.OnBlockHitTargetEvent -= OnBlockHitTarget;
        CameraManager.OnCameraAnimationComplete -= TryToEndDrop;
        base.OnDeactivated();
    }

    /// <summary>
    /// Logs a call that comes in the wrong state and returns false, so the caller can ignore it
    /// without throwing.
    /// </summary>
    private bool Expect(GameState state, string action)
    {
        if (CurrentState != state)
            Log.Warning($"TowerBlockMachine: Cannot {action} from state {CurrentState}");
        return CurrentState == state;
    }

    private void SetState(GameState newState)
    {
        if (newState == CurrentState)
            return;
        CurrentState = newState;
        IsRunning = IsPlaying;
        // Handlers already see the new state and `IsRunning`. They may also change the state
        // again, which is why the next assignment reads `CurrentState` and not `newState`.
        OnStateChanged?.Invoke(newState);
        // Set this last: if the player has already pressed play, the next round starts at once.
        IsReadyToUse = CurrentState == GameState.ReadyToPlay;
    }

    private void UpdateProgressText() => ProgressText.Text = $"{TowerHeight}/<color=#03FF69>{_multipliers.Count}</color>";

    private void HandleBlockDropped() => BlockManager.DropBlock(_lastBlockSuccess);

    private void OnBlockHitTarget(bool isSuccess) => CameraManager.Shake(1);

    private void OnBlockLanded(bool isSuccess)
    {
        // A floor that fell adds nothing to the tower, so the multiplier, progress and camera stay
        // where they are.
        if (!isSuccess)
            return;
        MultiplierScroll.NextMultiplier();
        UpdateProgressText();
        CameraManager.FollowTower(BlockManager.GetNextDropPosition().Y);
        // Finds the first match only. With 2 floors the points are 0, 1 and 1, so height 1 gives
        // index 1 and the third text isn't shown.
        int praise = Array.IndexOf(_perfectPoints, TowerHeight);
        if (praise >= 0)
        {
            PerfectTextAnim.Play(Text(s_perfectTextKeys[praise]));
            Sounds.Play(TowerBlockSounds.Praise, Sounds.Step(2 * praise));
        }
        OnFloorBuilt?.Invoke();
    }

    private void OnCraneUp()
    {
        // Attaching a second block would replace one that never dropped, so the crane must come up
        // empty.
        if (CraneController.AttachedBlock != null)
        {
            Log.Error("TowerBlockMachine: Crane is up but block is attached!");
            return;
        }
        CraneController.AttachBlock(BlockManager.GetNewCurrentBlock());
        CraneController.MoveCraneDown(CraneDownDelay);
    }

    // Ends the drop once the crane and the camera have both finished moving.
    private void TryToEndDrop()
    {
        // Both the crane and the camera call this when they finish, and the later of the two
        // passes the check. After a fall the camera doesn't follow, so the crane alone ends the
        // drop.
        if (CurrentState != GameState.BlockDropping || !CraneController.IsReadyToUse || CameraManager.HasAnimation)
            return;
        if (_lastBlockSuccess)
            SetState(TowerHeight < _multipliers.Count ? GameState.Idle : GameState.Won);
        else
            SetState(GameState.Lost);
    }
}
