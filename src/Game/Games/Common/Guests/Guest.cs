// A guest beside the table of a wide window: he blinks and stirs at rest, and is glad or sorry with the player.
namespace Orvel.Games.Common.Guests;

public enum GuestMood { Calm, Glad, Sorry }

public abstract class Guest : OrvelBehaviour
{
    private const float MoodSeconds = 3.2f, BlinkEvery = 3.9f, BlinkSeconds = 0.14f;

    private readonly Image _eyes;
    private readonly Picture _shut, _glad;

    /// <param name="eyes">The part that shows them open.</param>
    protected Guest(SceneObject eyes, Picture shut, Picture glad) => (_eyes, _shut, _glad) = (eyes.Require<Image>(), shut, glad);

    /// <summary>Seconds since he came, and since his mood changed.</summary>
    protected float Age { get; private set; }

    protected float SecondsInMood { get; private set; } = MoodSeconds;
    public GuestMood Mood { get; private set; }

    /// <summary>Shows a figure only where the window reaches so far from its middle: none is cut at the edge, and a phone never builds one.</summary>
    public static SceneObject Beside(Func<SceneObject> build, float reach) => new SceneObject("Side") { Components = { new Room(build, reach) } }.Stretch();

    /// <summary>Moves him this part of the way towards how he wants to sit or stand.</summary>
    protected abstract void Move(float part);

    protected virtual bool AreEyesShut => Age % BlinkEvery < BlinkSeconds;

    protected override void OnActivated() => ListenWhileActive<FinishEvent>(OnFinished);

    protected override void OnUpdate()
    {
        (Age, SecondsInMood) = (Age + Time.Delta, SecondsInMood + Time.Delta);
        if (SecondsInMood > MoodSeconds)
            Mood = GuestMood.Calm;
        Move(Posing.SmoothingFactor(Mood == GuestMood.Calm ? 8 : 16));
        _eyes.Override = Mood == GuestMood.Glad ? _glad : AreEyesShut ? _shut : null;
    }

    private void OnFinished(FinishEvent round) => (Mood, SecondsInMood) = (round.WinAmount.CompareTo(round.Stake) switch { > 0 => GuestMood.Glad, < 0 => GuestMood.Sorry, _ => GuestMood.Calm }, 0);

    private sealed class Room(Func<SceneObject> build, float reach) : Component
    {
        private SceneObject? _guest;

        protected override void OnRectChanged()
        {
            bool isWide = Object.Width / 2 >= reach;
            if (isWide && _guest == null)
                Object.Add(_guest = build());
            if (_guest != null)
                _guest.Active = isWide;
        }
    }
}
