// A post and a door before each horse. The doors fly open at the start.
namespace Orvel.Games.Table.HorseRace;

public sealed class StartingGate(SceneObject[] stalls) : Component
{
    public static SceneObject Build(Course course)
    {
        SceneObject[] stalls = [.. HorseData.All.Select((horse, lane) => new SceneObject("Stall").OnGround(course, lane).With(Door(horse), Make.Drawing(CourseArt.GatePost).At(100, 46)))];
        return new SceneObject("Gate").Pin(0.5f, 1).With(new StartingGate(stalls)).With(stalls);
    }

    public void Close(int horses)
    {
        foreach ((int lane, SceneObject stall) in stalls.Index())
        {
            Tween.Kill(stall.Children[0]);
            (stall.Active, stall.Children[0].Scale) = (lane < horses, Vector2.One);
        }
    }

    public void Open()
    {
        Sounds.Play(HorseRaceSounds.Bell);
        foreach (SceneObject stall in stalls)
            stall.Children[0].ScaleTo(new Vector2(0.2f, 1.1f), 0.12f).Ease(Ease.OutQuad);
    }

    private static SceneObject Door(HorseData horse)
    {
        SceneObject door = Make.Drawing(CourseArt.GateDoor(horse.Silk)).With(Make.Text($"{horse.Number}", 42, horse.Trim, 800).At(-2, 2));
        door.Pivot = new Vector2(1, 0.5f);
        return door.At(98, 44);
    }
}
