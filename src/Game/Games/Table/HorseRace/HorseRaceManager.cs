// Shows a race that is decided already: out of the gate, along each horse's path, the photo at the line, and off the track.
using Orvel.Play;
using Orvel.Ui.Animations;

namespace Orvel.Games.Table.HorseRace;

public enum RaceState { None = -1, RUN = 0, PHOTO_FINISH = 1, AFTER_PHOTO_FINISH = 2, COMPLETE = 3 }

public sealed class HorseRaceManager : BaseMachine
{
    /// <summary>Where the noses are at the start, and the winner's at the end, along the track from the board's middle.</summary>
    public const float StartX = 60, FinishX = 230;

    private const float GroundSpeed = 1250;
    private const float SpeedUpSeconds = 0.6f;
    private const float LeaderSeconds = 0.2f;
    private const float PhotoFinishSeconds = 1.5f;
    private const float RunOutSeconds = 0.5f;
    private const float RollOnSeconds = 0.8f;

    // The camera follows the leader. The others lie so far behind him for a whole track's gap, but none drops out of sight.
    private const float Spread = 5600, RearX = -190;

    // In a wide window the field has more room.
    private const float MostRoom = 1.8f;

    // While bets are open the gate stands so far ahead and the last finish so far behind. The camera goes to the gate in the first part of the countdown.
    private const float WayToGate = 960, WayFromFinish = 860, LineUpShare = 0.6f;

    private Curve[] _curves = [];
    private IReadOnlyList<HorseData> _looks = [];
    private int _winner;
    private float _raceTime, _elapsed, _nextLeaderAt;

    // The camera's travel at the start of the race and at its end.
    private double _gateAt, _finishAt;

    private float _room = 1;

    public event Action<RaceState>? OnRaceStateChanged;
    public event Action<int>? OnWinnerChanged;

    public required Course Course { get; init; }
    public required Rider[] Riders { get; init; }
    public required StartingGate Gate { get; init; }
    public required SceneObject WinningPost { get; init; }
    public required RaceSign Sign { get; init; }
    public required PhotoFinish Photo { get; init; }

    public RaceState State { get; private set; } = RaceState.None;

    /// <summary>The horse that is shown as the leader; from the photo on, the winner.</summary>
    public int CurrentWinnerHorse { get; private set; }

    public static void PlayLightOnSound() => Sounds.Play(HorseRaceSounds.LightOn, 1, 0.4f);

    public void LoadRace(IReadOnlyList<float[]> runPaths, int winnerHorseIndex, float raceTimeSeconds, IReadOnlyList<HorseData> visualDataPerHorse)
    {
        IsReadyToUse = false;
        _looks = visualDataPerHorse;
        foreach ((Rider rider, HorseData look) in Riders.Zip(_looks))
            rider.SetColor(look.ColorName, look.RunnerSprite);
        float longest = runPaths.Max(static path => path.Max());
        _curves = [.. runPaths.Select(path => TweenUtils.GetCustomCurve(path, longest))];
        _winner = winnerHorseIndex;
        _raceTime = raceTimeSeconds;
        CurrentWinnerHorse = 0;
        RestartRace();
        IsReadyToUse = true;
    }

    /// <summary>Stops everything and shows the horses in the gate. Behind a race that was run out, the camera rolls on towards them.</summary>
    public void RestartRace()
    {
        bool hasRunOut = State == RaceState.COMPLETE && _elapsed > 0;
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
        double paradeAt = hasRunOut ? _finishAt + FinishX * _room + WayFromFinish : Course.Travel;
        (_gateAt, _finishAt) = (paradeAt + WayToGate, paradeAt - FinishX * _room - WayFromFinish);
        PlaceInGate(Course.Travel);
        if (hasRunOut)
            Tween.Value(Course.Travel, paradeAt, RollOnSeconds, PlaceInGate).Ease(Ease.InOutCubic).For(this);
    }

    /// <summary>The camera goes to the gate before the countdown is over, and one horse after the other gets ready.</summary>
    public void LineUp(float countdownSeconds)
    {
        Tween.Kill(this);
        Tween.Value(Course.Travel, _gateAt, LineUpShare * countdownSeconds, PlaceInGate).Ease(Ease.InOutSine).For(this);
        Tween.Value(0f, Riders.Length, 0.7f * countdownSeconds, ready => Riders[Math.Min((int)ready, Riders.Length - 1)].IsTense = true).Ease(Ease.Linear).For(this);
    }

    /// <summary>Ends when the horses have left the track.</summary>
    public async Task StartRace(CancellationToken token)
    {
        if (IsRunning)
        {
            Log.Error("Race already started.");
            return;
        }
        (IsReadyToUse, IsRunning) = (false, true);
        Tween.Kill(this);
        _room = Math.Clamp(Course.Reach / 1000, 1, MostRoom);
        _finishAt = _gateAt + Distance(_raceTime);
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
        Photo.Take(new Vector2(FinishX * _room, 90) * Course.ScaleOf(_winner) - new Vector2(0, Course.GroundOf(_winner)), 1 + 0.75f * (2 - Course.ScaleOf(_winner)));
        SetState(RaceState.PHOTO_FINISH);
        await Frame.Delay(PhotoFinishSeconds, token);

        HidePhoto();
        LetAllRun();
        SetState(RaceState.AFTER_PHOTO_FINISH);
        float way = 1.3f * Course.Reach - RearX * _room + 500;
        await Tween.Value(0f, way, RunOutSeconds, ahead => PlaceRiders(1, ahead)).Ease(Ease.Linear).For(this).Wait(token);

        foreach (Rider rider in Riders)
            rider.Object.Active = false;
        IsRunning = false;
        SetState(RaceState.COMPLETE);
    }

    private static double Distance(float seconds) => GroundSpeed * (seconds < SpeedUpSeconds ? seconds * seconds / (2 * SpeedUpSeconds) : seconds - SpeedUpSeconds / 2);

    private void Run(float seconds)
    {
        float time = (_elapsed = seconds) / _raceTime;
        MoveCamera(_gateAt + Distance(seconds));
        int leader = PlaceRiders(time, 0);
        Course.Excitement = 0.3f + 0.7f * time;
        Sign.Progress = time;
        if (seconds < _nextLeaderAt)
            return;
        _nextLeaderAt = seconds + LeaderSeconds;
        ShowLeader(leader);
    }

    // Gives back the first of those in front.
    private int PlaceRiders(float time, float ahead)
    {
        int leader = 0;
        for (int horse = 1; horse < _curves.Length; horse++)
            leader = _curves[horse].At(time) > _curves[leader].At(time) ? horse : leader;
        float lead = _curves[leader].At(time);
        float front = float.Lerp(FinishX * _room, StartX, MathF.Pow(1 - lead, 4));
        float room = front - RearX * _room;
        for (int horse = 0; horse < _curves.Length; horse++)
            Course.Place(Riders[horse].Object, front + ahead - room * MathF.Tanh((lead - _curves[horse].At(time)) * Spread * _room / room));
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
        double finish = FinishX * _room + _finishAt - travel;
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
        Sign.ShowLeader(_looks[horse]);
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
