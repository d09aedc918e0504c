// An animated character beside the table, which reacts when the player wins or loses.
namespace Orvel.Games.Common.Guests;

public enum GuestMood { Calm, Glad, Sorry }

public abstract class Guest : OrvelBehaviour
{
    private const float MoodSeconds = 3.2f, BlinkEvery = 3.9f, BlinkSeconds = 0.14f;

    private readonly Image _eyes;
    private readonly Picture _shut, _glad;

    /// <param name="eyes">Image of the open eyes; replaced by `shut` while the character blinks, and by `glad` while it is happy.</param>
    protected Guest(SceneObject eyes, Picture shut, Picture glad)
    {
        _eyes = eyes.Require<Image>();
        _shut = shut;
        _glad = glad;
    }

    /// <summary>Seconds since the character appeared.</summary>
    protected float Age { get; private set; }

    protected float SecondsInMood { get; private set; } = MoodSeconds;
    public GuestMood Mood { get; private set; }

    /// <summary>Builds a character beside the table, which is hidden while the window is too narrow.</summary>
    /// <param name="reach">The character appears if the window extends at least this far to the left and right of its centre.</param>
    public static SceneObject Beside(Func<SceneObject> build, float reach) =>
        new SceneObject("Side") { Components = { new Room(build, reach) } }.Stretch();

    /// <summary>Eases the character towards the pose for its mood, every frame.</summary>
    /// <param name="amount">Fraction of the remaining distance to move, 0 to 1.</param>
    protected abstract void Move(float amount);

    protected virtual bool AreEyesShut => Age % BlinkEvery < BlinkSeconds;

    protected override void OnActivated() => ListenWhileActive<FinishEvent>(OnFinished);

    protected override void OnUpdate()
    {
        Age += Time.Delta;
        SecondsInMood += Time.Delta;
        if (SecondsInMood > MoodSeconds)
            Mood = GuestMood.Calm;
        Move(Posing.SmoothingFactor(Mood == GuestMood.Calm ? 8 : 16));
        if (Mood == GuestMood.Glad)
            _eyes.Override = _glad;
        else
            _eyes.Override = AreEyesShut ? _shut : null;
    }

    private void OnFinished(FinishEvent round)
    {
        Mood = round.WinAmount.CompareTo(round.Stake) switch
        {
            > 0 => GuestMood.Glad,
            < 0 => GuestMood.Sorry,
            _ => GuestMood.Calm,
        };
        SecondsInMood = 0;
    }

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
