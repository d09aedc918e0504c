// The sign above the course: invites bets, counts down, then shows who leads.
namespace Orvel.Games.Table.HorseRace;

/// <summary>
/// Switches one plaque between three views: the call to bet, the starting lights and a small track.
/// A sign has to come from Build, which fills the fields that hold these views. Show activates one
/// of them, while Progress and ShowLeader just move or repaint the leader's marker and don't bring
/// the track into view.
/// </summary>
public sealed class RaceSign : Component
{
    /// <summary>
    /// Progress maps onto the two track ends: 0.5 puts the leader at -240 + 0.5 * 450 = -15. Values
    /// outside 0 to 1 aren't clamped and would run past them.
    /// </summary>
    private const float Width = 600, TrackStart = -240, TrackEnd = 210;

    private static readonly Picture s_dark = Lamp(new(0xFF27504A)), s_red = Lamp(new(0xFFFF3B4A));

    private static readonly Picture s_track = Brush.Picture("mini-track", new SKRect(-270, -40, 270, 40), static brush =>
    {
        brush.Box(TrackStart - 14, -11, TrackEnd - TrackStart + 28, 22, new(0xFF7ED04E), 11, 3);
        for (float x = TrackStart; x < TrackEnd; x += 45)
            brush.Box(x, -2, 22, 4, SKColors.White, 2);
        brush.Box(TrackEnd + 8, -27, 42, 56, SKColors.White, 2, 3);
        // Takes every second cell of a grid 3 wide and 4 high. The odd width shifts the pattern
        // from row to row, which gives a chequered flag: cells 0 and 2, then 4, then 6 and 8, then
        // 10.
        for (int cell = 0; cell < 12; cell += 2)
            brush.Box(TrackEnd + 8 + 14 * (cell % 3), -27 + 14 * (cell / 3), 14, 14, Brush.Ink);
    });

    private readonly Image[] _lamps = [new(s_dark), new(s_dark), new(s_dark)];
    private readonly Image _leader = new();
    private SceneObject _call = null!, _lights = null!, _track = null!;

    /// <summary>Progress of the race, 0 to 1, shown on the sign's small track.</summary>
    public float Progress { set => _leader.Object.Position = new Vector2(float.Lerp(TrackStart, TrackEnd, value), 2); }

    public static SceneObject Build()
    {
        var sign = new RaceSign();
        sign._call = Make.Text(Text("CAR_RACE.PLACE_BETS"), 52, Look.Bright, weight: 800, outline: 5, outlineColor: new(0xFF06301E));
        sign._lights = new SceneObject("Lights").With(
            [.. sign._lamps.Select(static (lamp, i) => new SceneObject("Lamp") { Size = new Vector2(76) }.With(lamp).At(110 * (i - 1), 0))]);
        sign._track = Make.Drawing(s_track, 1, "MiniTrack").With(new SceneObject("Leader") { Size = new Vector2(80) }.With(sign._leader));
        return Make.Box(RaceBoard.Plaque, Width, 92, "Sign").With(sign).With(sign._call, sign._lights, sign._track);
    }

    public void ShowBetting() => Show(_call);

    public void ShowRace() => Show(_track);

    public void ShowLeader(HorseData horse) => _leader.Picture = horse.MiniTrackColorSprite;

    public async Task CountDownAsync(float seconds, CancellationToken token)
    {
        // Lamps stay red after a countdown, so they are darkened before the next one.
        Array.ForEach(_lamps, static lamp => lamp.Picture = s_dark);
        Show(_lights);
        foreach (Image lamp in _lamps)
        {
            lamp.Picture = s_red;
            _ = lamp.Object.PunchScale(new Vector2(0.3f), 0.25f, 1, 0);
            HorseRaceManager.PlayLightOnSound();
            // The wait also follows the last lamp, so a countdown of 3 seconds lights lamps at
            // about 0, 1 and 2 and ends at 3. The lights then stay until another view is shown.
            await Frame.Delay(seconds / _lamps.Length, token);
        }
    }

    private static Picture Lamp(Color color) => Brush.Picture("lamp", new SKRect(-38, -38, 38, 38), brush =>
    {
        brush.Oval(0, 0, 34, 34, Look.Bright, 3);
        brush.Oval(0, 0, 28, 28, Brush.Shaded(color));
        brush.Oval(-2, -3, 23, 22, color);
        brush.Oval(-10, -12, 8, 6, Brush.Lit(color, 0.6f));
    });

    private void Show(SceneObject shown)
    {
        _call.Active = shown == _call;
        _lights.Active = shown == _lights;
        _track.Active = shown == _track;
    }
}
