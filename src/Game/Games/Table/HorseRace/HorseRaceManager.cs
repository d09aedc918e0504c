// Shows a race that is decided already: out of the gate, along each horse's path, the photo at the line, and off the track.
using Orvel.Play;
using Orvel.Ui.Animations;

namespace Orvel.Games.Table.HorseRace;

public enum RaceState { None = -1, RUN = 0, PHOTO_FINISH = 1, AFTER_PHOTO_FINISH = 2, COMPLETE = 3 }

public sealed class HorseRaceManager : BaseMachine
{
    /// <summary>Where the noses are at the start, and the winner's at the end, from the board's middle.</summary>
    public const float StartX = 72, FinishX = 420;

    private const float GroundSpeed = 1150, SpeedUpSeconds = 0.5f, LeaderSeconds = 0.2f, PhotoFinishSeconds = 1.3f, RunOutSeconds = 0.5f, RollOnSeconds = 0.8f;

    // The camera follows the leader. The others lie so far behind him for a whole track's gap, but none drops behind the buttons.
    private const float Spread = 3600, RearX = StartX - 30;

    // While bets are open the gate stands so far ahead. The horses go there in the first part of the countdown.
    private const float WayToGate = 560, LineUpShare = 0.7f;

    private Curve[] _curves = [];
    private IReadOnlyList<HorseData> _looks = [];
    private int _winner;
    private float _raceTime, _elapsed, _nextLeaderAt;

    // The camera's travel at the start of the race and at its end.
    private double _gateAt, _finishAt;

    public event Action<RaceState>? OnRaceStateChanged;
    public event Action<int>? OnWinnerChanged;

    public required Course Course { get; init; }
    public required IReadOnlyList<Rider> Riders { get; init; }
    public required StartingGate Gate { get; init; }
    public required SceneObject FinishLine { get; init; }
    public required RaceSign Sign { get; init; }
    public required PhotoFinish Photo { get; init; }

    public RaceState State { get; private set; } = RaceState.None;

    /// <summary>The horse that is shown as the leader; from the photo on, the winner.</summary>
    public int CurrentWinnerHorse { get; private set; }

    /// <summary>Where a nose is while bets are open: in two rows, so that no horse hides another.</summary>
    public static float ParadeX(int horse) => horse % 2 == 0 ? 32 : 256;

    public static void PlayLightOnSound() => Sounds.Play(HorseRaceSounds.LightOn, 1, 0.4f);

    public void LoadRace(IReadOnlyList<float[]> runPaths, int winnerHorseIndex, float raceTimeSeconds, IReadOnlyList<HorseData> visualDataPerHorse)
    {
        IsReadyToUse = false;
        _looks = visualDataPerHorse;
        foreach ((Rider rider, HorseData look) in Riders.Zip(_looks))
            rider.SetColor(look.ColorName, look.RunnerSprite);
        float longest = runPaths.Max(static path => path.Max());
        _curves = [.. runPaths.Select(path => TweenUtils.GetCustomCurve(path, longest))];
        (_winner, _raceTime, CurrentWinnerHorse) = (winnerHorseIndex, raceTimeSeconds, 0);
        RestartRace();
        IsReadyToUse = true;
    }

    /// <summary>Stops everything and shows the horses before the gate. Behind a race that was run out, the camera rolls on to them.</summary>
    public void RestartRace()
    {
        bool hasRunOut = State == RaceState.COMPLETE && _elapsed > 0;
        Tween.Kill(this);
        (State, IsRunning, _elapsed, _nextLeaderAt, Course.Excitement) = (RaceState.COMPLETE, false, 0, 0, 0);
        foreach ((int horse, Rider rider) in Riders.Index())
            rider.Object.Active = horse < _curves.Length;
        LetAllStand();
        Gate.Close(_curves.Length);
        Sign.ShowBetting();
        Photo.Hide();
        double paradeAt = Course.Travel + (hasRunOut ? Course.Reach + FinishX + 400 : 0);
        _gateAt = paradeAt + WayToGate;
        FinishLine.Active = hasRunOut;
        PlaceInParade(Course.Travel);
        SetLane(hasRunOut ? Course.Lane : Course.LaneHeight);
        if (!hasRunOut)
            return;
        Tween.Value(Course.Travel, paradeAt, RollOnSeconds, PlaceInParade).Ease(Ease.InOutCubic).For(this);
        Tween.Value(Course.Lane, Course.LaneHeight, RollOnSeconds / 2, SetLane).Ease(Ease.InOutSine).For(this);
    }

    /// <summary>The lanes widen, and the horses canter into the gate before the countdown is over.</summary>
    public void LineUp(float countdownSeconds)
    {
        Tween.Kill(this);
        FinishLine.Active = false;
        LetAllRun();
        (double from, float lane) = (Course.Travel, Course.Lane);
        float[] places = [.. Riders.Select(static rider => rider.Object.Position.X)];
        Tween.Value(0f, 1, LineUpShare * countdownSeconds, part =>
        {
            SetLane(float.Lerp(lane, Course.WideLane, part));
            MoveCamera(double.Lerp(from, _gateAt, part));
            for (int horse = 0; horse < Riders.Count; horse++)
                PlaceX(Riders[horse].Object, float.Lerp(places[horse], StartX, part));
        }).Ease(Ease.InOutSine).For(this).Done(LetAllStand);
    }

    /// <summary>Ends when the horses have left the track.</summary>
    public async Task StartRace(CancellationToken token)
    {
        if (IsRunning)
        {
            Log.Error("Race already started.");
            return;
        }
        (IsReadyToUse, IsRunning, FinishLine.Active) = (false, true, true);
        Tween.Kill(this);
        SetLane(Course.WideLane);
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
        Photo.Take(_winner);
        SetState(RaceState.PHOTO_FINISH);
        await Frame.Delay(PhotoFinishSeconds, token);

        Photo.Hide();
        LetAllRun();
        SetState(RaceState.AFTER_PHOTO_FINISH);
        float way = Course.Reach - RearX + 400;
        await Tween.Value(0f, way, RunOutSeconds, ahead => PlaceRiders(1, ahead)).Ease(Ease.Linear).For(this).Wait(token);

        foreach (Rider rider in Riders)
            rider.Object.Active = false;
        IsRunning = false;
        SetState(RaceState.COMPLETE);
    }

    private static double Distance(float seconds) => GroundSpeed * (seconds < SpeedUpSeconds ? seconds * seconds / (2 * SpeedUpSeconds) : seconds - SpeedUpSeconds / 2);

    private static void PlaceX(SceneObject one, double x) => one.Position = one.Position with { X = (float)x };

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
        float lead = _curves[leader].At(time), front = float.Lerp(StartX, FinishX, lead * (2 - lead)), room = front - RearX;
        for (int horse = 0; horse < _curves.Length; horse++)
            PlaceX(Riders[horse].Object, front + ahead - room * MathF.Tanh((lead - _curves[horse].At(time)) * Spread / room));
        return leader;
    }

    private void PlaceInParade(double travel)
    {
        MoveCamera(travel);
        for (int horse = 0; horse < _curves.Length; horse++)
            PlaceX(Riders[horse].Object, ParadeX(horse) + _gateAt - WayToGate - travel);
    }

    private void SetLane(float height) => (Course.Lane, FinishLine.Children[0].Scale) = (height, new Vector2(1, height / Course.WideLane));

    private void MoveCamera(double travel)
    {
        Course.Travel = travel;
        PlaceX(Gate.Object, StartX + _gateAt - travel);
        PlaceX(FinishLine, FinishX + _finishAt - travel);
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
