// The starting gate: a stall for each horse, with a door that flies open at the start.
namespace Orvel.Games.Table.HorseRace;

public sealed class StartingGate(SceneObject[] stalls)
{
    public static SceneObject BuildStall(HorseData horse)
    {
        SceneObject door = Make.Drawing(CourseArt.GateDoor(horse.Silk), 1.25f).With(Make.Text($"{horse.Number}", 46, horse.Trim, weight: 800).At(-2, 2));
        door.Pivot = new Vector2(1, 0.5f);
        return new SceneObject("Stall").With(Make.Drawing(CourseArt.Stall).At(-156, 120), door.At(34, 96));
    }

    /// <summary>Moves the gate to this distance ahead of the camera.</summary>
    public void Place(double ahead)
    {
        foreach (SceneObject stall in stalls)
            Course.Place(stall, ahead);
    }

    public void Close(int horses)
    {
        foreach ((int lane, SceneObject stall) in stalls.Index())
        {
            Tween.Kill(stall.Children[1]);
            stall.Active = lane < horses;
            stall.Children[1].Scale = Vector2.One;
        }
    }

    public void Open()
    {
        Sounds.Play(HorseRaceSounds.Bell);
        foreach (SceneObject stall in stalls)
            stall.Children[1].ScaleTo(new Vector2(0.2f, 1.1f), 0.12f).Ease(Ease.OutQuad);
    }
}
