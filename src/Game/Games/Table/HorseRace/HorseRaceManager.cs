// Animates a race that is already decided, from the start until the horses have left the screen.
using Orvel.Play;
using Orvel.Ui.Animations;

namespace Orvel.Games.Table.HorseRace;

public enum RaceState { None = -1, RUN = 0, PHOTO_FINISH = 1, AFTER_PHOTO_FINISH = 2, COMPLETE = 3 }

public sealed class HorseRaceManager : BaseMachine
{
    /// <summary>X of the leading horse's nose on the board when the race starts and ends.</summary>
    public const float StartX = 60, FinishX = 230;

    // At full gallop, in board units per second.
    private const float CameraSpeed = 1250;
    private const float SpeedUpSeconds = 0.6f;
    private const float LeaderSeconds = 0.2f;
    private const float PhotoFinishSeconds = 1.5f;
    private const float RunOutSeconds = 0.5f;
    private const float RollOnSeconds = 0.8f;

    // Converts gaps between horses from track lengths to board units; large ones are compressed to fit.
    private const float Spread = 5600;

    // Lowest X to which a horse can fall back, measured from the board's centre.
    private const float RearX = -190;

    // Wide game windows spread the horses out, at most by this factor.
    private const float MaxStretch = 1.8f;

    // While the player bets, the starting gate of the coming race is this far ahead of the camera.
    private const float GateDistance = 960;

    // Board units from the camera back to the last race's finish, still visible in wide windows.
    private const float FinishDistance = 860;

    // Share of the countdown in which the camera moves to the gate.
    private const float LineUpShare = 0.6f;

    private Curve[] _curves = [];
    private IReadOnlyList<HorseData> _horses = [];
    private int _winner;
    private float _raceTime;
    private float _elapsed;
    private float _nextLeaderAt;

    // Position of the camera along the track when the race starts and when it ends.
    private double _gateAt;
    private double _finishAt;

    private float _stretch = 1;

    public event Action<RaceState>? OnRaceStateChanged;
    public event Action<int>? OnWinnerChanged;

    public required Course Course { get; init; }
    public required Rider[] Riders { get; init; }
    public required StartingGate Gate { get; init; }
    public required SceneObject WinningPost { get; init; }
    public required RaceSign Sign { get; init; }
    public required PhotoFinish Photo { get; init; }

    public RaceState State { get; private set; } = RaceState.None;

    /// <summary>Index of the horse in the lead; from the photo finish on, of the winner.</summary>
    public int CurrentWinnerHorse { get; private set; }

    public static void PlayLightOnSound() => Sounds.Play(HorseRaceSounds.LightOn, 1, 0.4f);

    public void LoadRace(IReadOnlyList<float[]> runPaths, int winnerHorseIndex, float raceTimeSeconds, IReadOnlyList<HorseData> visualDataPerHorse)
    {
        IsReadyToUse = false;
        _horses = visualDataPerHorse;
        foreach ((Rider rider, HorseData horse) in Riders.Zip(_horses))
            rider.SetColor(horse.ColorName, horse.RunnerSprite);
        float longest = runPaths.Max(static path => path.Max());
        _curves = [.. runPaths.Select(path => TweenUtils.GetCustomCurve(path, longest))];
        _winner = winnerHorseIndex;
        _raceTime = raceTimeSeconds;
        CurrentWinnerHorse = 0;
        RestartRace();
        IsReadyToUse = true;
    }

    /// <summary>Stops all animation and puts the horses into the gate for the next race.</summary>
    public void RestartRace()
    {
        bool isAfterRace = State == RaceState.COMPLETE && _elapsed > 0;
        Tween.Kill(this);
        State = RaceState.COMPLETE;
        IsRunning = false;
        _elapsed = 0;
        _nextLeaderAt = 0;
        Course.Excitement = 0;
        foreach ((int horse, Rider rider) in Riders.Index())
            rider.Object.Active = horse < _curves.Length;
        LetAllStand();
        Gate.Close(_curves.Length);
        Sign.ShowBetting();
        HidePhoto();
        double bettingAt = isAfterRace ? _finishAt + FinishX * _stretch + FinishDistance : Course.Travel;
        _gateAt = bettingAt + GateDistance;
        _finishAt = bettingAt - FinishX * _stretch - FinishDistance;
        PlaceInGate(Course.Travel);
        if (isAfterRace)
            Tween.Value(Course.Travel, bettingAt, RollOnSeconds, PlaceInGate).Ease(Ease.InOutCubic).For(this);
    }

    /// <summary>Moves the camera to the gate during the countdown, while one horse after another tenses up.</summary>
    public void LineUp(float countdownSeconds)
    {
        Tween.Kill(this);
        Tween.Value(Course.Travel, _gateAt, LineUpShare * countdownSeconds, PlaceInGate).Ease(Ease.InOutSine).For(this);
        Tween.Value(0f, Riders.Length, 0.7f * countdownSeconds, ready => Riders[Math.Min((int)ready, Riders.Length - 1)].IsTense = true)
            .Ease(Ease.Linear)
            .For(this);
    }

    /// <summary>Runs the race, until the horses have left the screen.</summary>
    public async Task StartRace(CancellationToken token)
    {
        if (IsRunning)
        {
            Log.Error("Race already started.");
            return;
        }
        IsReadyToUse = false;
        IsRunning = true;
        Tween.Kill(this);
        _stretch = Math.Clamp(Course.HalfWindowWidth / 1000, 1, MaxStretch);
        _finishAt = _gateAt + GetDistance(_raceTime);
        Gate.Open();
        Sign.ShowRace();
        LetAllRun();
        SetState(RaceState.RUN);
        Run(0);
        await Tween.Value(0f, _raceTime, _raceTime, Run).Ease(Ease.Linear).For(this).Wait(token);

        ShowLeader(_winner);
        foreach (Rider rider in Riders)
            rider.Freeze();
        Course.WinnersLane = _winner;
        float scale = Course.ScaleOf(_winner);
        Photo.Take(new Vector2(FinishX * _stretch, 90) * scale - new Vector2(0, Course.GroundOf(_winner)), 1 + 0.75f * (2 - scale));
        SetState(RaceState.PHOTO_FINISH);
        await Frame.Delay(PhotoFinishSeconds, token);

        HidePhoto();
        LetAllRun();
        SetState(RaceState.AFTER_PHOTO_FINISH);
        float exitDistance = 1.3f * Course.HalfWindowWidth - RearX * _stretch + 500;
        await Tween.Value(0f, exitDistance, RunOutSeconds, ahead => PlaceRiders(progress: 1, ahead)).Ease(Ease.Linear).For(this).Wait(token);

        foreach (Rider rider in Riders)
            rider.Object.Active = false;
        IsRunning = false;
        SetState(RaceState.COMPLETE);
    }

    // Distance that the camera has covered after this time: it accelerates evenly, then keeps its speed.
    private static double GetDistance(float seconds) => CameraSpeed * (seconds < SpeedUpSeconds
        ? seconds * seconds / (2 * SpeedUpSeconds)
        : seconds - SpeedUpSeconds / 2);

    private void Run(float seconds)
    {
        _elapsed = seconds;
        float progress = seconds / _raceTime;
        MoveCamera(_gateAt + GetDistance(seconds));
        int leader = PlaceRiders(progress, ahead: 0);
        Course.Excitement = 0.3f + 0.7f * progress;
        Sign.Progress = progress;
        if (seconds < _nextLeaderAt)
            return;
        _nextLeaderAt = seconds + LeaderSeconds;
        ShowLeader(leader);
    }

    // Positions the horses, and returns the leader's index.
    private int PlaceRiders(float progress, float ahead)
    {
        int leader = 0;
        for (int horse = 1; horse < _curves.Length; horse++)
            leader = _curves[horse].At(progress) > _curves[leader].At(progress) ? horse : leader;
        float lead = _curves[leader].At(progress);
        float front = float.Lerp(FinishX * _stretch, StartX, MathF.Pow(1 - lead, 4));
        float maxGap = front - RearX * _stretch;
        for (int horse = 0; horse < _curves.Length; horse++)
        {
            float gap = maxGap * MathF.Tanh((lead - _curves[horse].At(progress)) * Spread * _stretch / maxGap);
            Course.Place(Riders[horse].Object, front + ahead - gap);
        }
        return leader;
    }

    private void PlaceInGate(double travel)
    {
        MoveCamera(travel);
        foreach (Rider rider in Riders)
            Course.Place(rider.Object, StartX + _gateAt - travel);
    }

    private void MoveCamera(double travel)
    {
        Course.Travel = travel;
        Gate.Place(StartX + _gateAt - travel);
        double finish = FinishX * _stretch + _finishAt - travel;
        Course.FinishLine = (float)finish;
        Course.Place(WinningPost, finish);
    }

    private void HidePhoto()
    {
        Photo.Hide();
        Course.WinnersLane = null;
    }

    private void ShowLeader(int horse)
    {
        CurrentWinnerHorse = horse;
        Sign.ShowLeader(_horses[horse]);
        OnWinnerChanged?.Invoke(horse);
    }

    private void LetAllRun()
    {
        foreach (Rider rider in Riders)
            rider.SetAnimation(true);
    }

    private void LetAllStand()
    {
        foreach (Rider rider in Riders)
            rider.SetAnimation(false);
    }

    private void SetState(RaceState state)
    {
        State = state;
        OnRaceStateChanged?.Invoke(state);
    }
}
