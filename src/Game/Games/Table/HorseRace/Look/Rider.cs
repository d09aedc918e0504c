// A horse with its jockey on the track, as a single picture without animated parts.
namespace Orvel.Games.Table.HorseRace;

/// <summary>
/// Shows a horse as one picture, swapped by the states of an animator. Build adds a standing state
/// and a galloping state for each horse; SetColor picks the horse and its standing picture, and
/// SetAnimation then triggers the state that matches. A subclass can supply its own states by
/// overriding both methods.
/// </summary>
public class Rider : Component
{
    protected const float Size = 0.9f, Nose = 180, StrideSeconds = 0.44f;

    private const string Still = "STILL";

    private Picture? _defaultSprite;

    protected HorseData Data { get; private set; } = HorseData.All[0];
    protected PoseAnimator Animator { get; init; } = new();

    /// <summary>Makes a standing horse look tense, shortly before the start.</summary>
    public bool IsTense { get; set; }

    public static SceneObject Build()
    {
        var rider = new Rider();
        var icon = new Image();
        rider.Animator.States.Add(new PoseState(Still, 1, _ => icon.Picture = rider._defaultSprite));
        rider.Animator.States.AddRange(HorseData.All.Select(horse => new PoseState(TriggerOf(horse), StrideSeconds, time =>
            icon.Picture = horse.Runner.Gallop[(int)(time * HorseArt.Poses) % HorseArt.Poses])
        { Loops = true }));
        SKRect area = RunnerArt.Area;
        SceneObject figure = new SceneObject("Figure") { Size = new Vector2(area.Width, area.Height), Scale = new Vector2(Size) }.With(icon);
        // Shifts the figure so that the nose lies at the object's origin: with a MidX of 3 and a
        // MidY of -127 it sits at 0.9 * (3 - 180) = -159.3 and 0.9 * 127 = 114.3.
        return new SceneObject("Horse").With(rider).With(rider.Animator).With(figure.At(Size * (area.MidX - Nose), -Size * area.MidY));
    }

    public virtual void SetColor(HorseColor color, Picture defaultSprite)
    {
        // The color is used as an index, so HorseData.All must keep the order of HorseColor.
        Data = HorseData.All[(int)color];
        _defaultSprite = defaultSprite;
        // Comes after Data is set, because an override may read the new horse.
        SetAnimation(false);
    }

    public virtual void SetAnimation(bool isRunning)
    {
        IsTense = false;
        Animator.SetTrigger(isRunning ? TriggerOf(Data) : Still);
        Animator.Speed = 1;
    }

    /// <summary>Freezes the rider in mid-stride until the next <see cref="SetAnimation"/>.</summary>
    public void Freeze() => Animator.Speed = 0;

    private static string TriggerOf(HorseData horse) => horse.ColorName.ToString().ToUpperInvariant();
}
