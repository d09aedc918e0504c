// Shows short messages one at a time, the highest priority first.
using System.Collections;

namespace Orvel.Services.Notifications;

/// <summary>
/// Queues messages and drives the banner of InfoNotificationController, which knows nothing of the
/// queue. Add puts a message in _notificationList, and ShowNext starts ShowRoutine if none is on
/// screen. After ShowTime, or earlier through Remove, HideCurrent slides the banner out, and
/// OnHidden then takes the message off the list and calls ShowNext again. _currentNotification
/// stays set until the slide-out has ended, which keeps two messages from overlapping. The static
/// methods that add or remove messages do nothing while no instance exists.
/// </summary>
public enum NotificationIconType
{
    Regular = 0,
}

public enum ButtonColor { Red, Green, Blue, Gray }

public sealed record SnackBarCallToActionArgs(string CallToActionText, Action Action, ButtonColor ButtonColorType = ButtonColor.Green);

public sealed class InGameNotification : SingletonBehaviour<InGameNotification>
{
    private const float HideTime = 0.5f;

    private static readonly string[] s_icons = ["info"];

    // All messages in the order they were added, including the one on screen.
    private readonly List<Args> _notificationList = [];
    private Args? _currentNotification;
    private Routine? _showing;

    public InfoNotificationController NotificationController { get; } = new();

    /// <summary>True if no message is on screen, so that a new one would appear immediately.</summary>
    public static bool IsFree => InstanceOrNone?._currentNotification == null;

    #region Localized messages

    /// <summary>
    /// Without an id, the same message can be queued several times.
    /// </summary>
    public static void AddWithLocalization(
        string localizationKey, NotificationIconType notificationIconType = NotificationIconType.Regular, params object[] parameters) =>
        AddNotification(new Args(Text(localizationKey, parameters), notificationIconType: notificationIconType));

    public static void AddWithLocalization(string localizationKey, string uniqueId, NotificationIconType notificationIconType = NotificationIconType.Regular) =>
        AddNotification(new Args(Text(localizationKey), uniqueId, notificationIconType));

    /// <summary>Adds a message, unless the same one is already waiting or on screen.</summary>
    public static void AddWithLocalizationUnique(
        string localizationKey, NotificationIconType notificationIconType = NotificationIconType.Regular, params object[] parameters) =>
        AddNotification(new Args(Text(localizationKey, parameters), localizationKey, notificationIconType));

    public static void AddWithLocalizationUnique(
        string localizationKey, int showTime, NotificationIconType notificationIconType = NotificationIconType.Regular) =>
        AddNotification(new Args(Text(localizationKey), localizationKey, notificationIconType) { ShowTime = showTime });

    /// <summary>
    /// While a message with this key is queued, another call changes only its text: the button
    /// keeps the first call's action.
    /// </summary>
    public static void AddActionableWithLocalizationUnique(
        string localizationKey, SnackBarCallToActionArgs actionArgs, NotificationIconType notificationIconType = NotificationIconType.Regular,
        params object[] parameters) =>
        AddNotification(new Args(Text(localizationKey, parameters), localizationKey, notificationIconType, actionArgs));

    #endregion

    /// <summary>Queues a message, or replaces the text of a queued one with the same id.</summary>
    public static void AddNotification(Args args) => InstanceOrNone?.Add(args);

    public static void RemoveNotificationByUniqeId(string uniqeId)
    {
        if (InstanceOrNone?._notificationList.Find(one => one.UniqueId == uniqeId) is { } found)
            Instance.Remove(found);
    }

    public void HideCurrentNotification()
    {
        if (_currentNotification != null)
            Remove(_currentNotification);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Object.Stretch();
        Object.Add(NotificationController.Build());
    }

    private void Add(Args args)
    {
        if (!string.IsNullOrEmpty(args.UniqueId) && _notificationList.Find(one => one.UniqueId == args.UniqueId) is { } queued)
        {
            // The queued message keeps its place, priority, time and callback. The new Args object
            // is dropped, so its ShowComplete never runs.
            queued.Text = args.Text;
            return;
        }
        _notificationList.Add(args);
        ShowNext();
    }

    private void Remove(Args args)
    {
        if (args != _currentNotification)
        {
            // A waiting message goes without a slide-out, and its ShowComplete isn't called.
            _notificationList.Remove(args);
            return;
        }
        // Otherwise the timer of this message would run on and hide the banner a second time,
        // perhaps under the next message.
        _showing?.Stop();
        HideCurrent();
    }

    private void ShowNext()
    {
        // MaxBy returns the first of equal values, so priorities 1, 2, 2 give the earlier 2; an
        // empty list gives null. A higher priority doesn't interrupt the message on screen.
        if (_currentNotification == null && _notificationList.MaxBy(static one => one.Priority) is { } next)
            _showing = StartRoutine(ShowRoutine(next));
    }

    private IEnumerator ShowRoutine(Args args)
    {
        _currentNotification = args;
        if (ServiceManager.TryGet(out IFeedbackProvider? feedbacks))
            feedbacks.Feed(args.Feedback);
        // Numbers outside the array take its nearest icon instead of throwing; with one icon in
        // it, each type gets "info".
        string icon = args.Icon ?? s_icons[Math.Clamp((int)args.NotificationIconType, 0, s_icons.Length - 1)];
        // 0 turns off the banner's own timer, which hides without calling OnHidden: the message
        // would stay current and the queue would stop.
        NotificationController.Show(args.Text, icon, autoHideTime: 0, args.CallToActionArgs);
        // The slide-in is part of this time: at the default 5 seconds, the banner rests for about
        // 4.5, and the next message starts after about 5.5.
        yield return Wait.Seconds(args.ShowTime);
        HideCurrent();
    }

    private void HideCurrent() => NotificationController.Hide(OnHidden, HideTime);

    private void OnHidden()
    {
        Args hidden = _currentNotification!;
        _notificationList.Remove(hidden);
        // Cleared before the callback, so that a message added there finds the screen free.
        _currentNotification = null;
        if (hidden.ShowComplete != null)
            Guard.Run(hidden.ShowComplete, "the callback of a message");
        ShowNext();
    }

    public sealed class Args(
        string text, string? uniqueId = null, NotificationIconType notificationIconType = NotificationIconType.Regular,
        SnackBarCallToActionArgs? callToActionArgs = null)
    {
        public string? UniqueId => uniqueId;
        public NotificationIconType NotificationIconType => notificationIconType;
        public SnackBarCallToActionArgs? CallToActionArgs => callToActionArgs;
        public string Text { get; set; } = text;

        /// <summary>Name of a picture that replaces the icon of the notification type.</summary>
        public string? Icon { get; init; }

        public Feedback Feedback { get; init; } = Feedback.Tooltip;

        public int Priority { get; init; } = 1;

        /// <summary>Seconds from the start of the slide-in to the start of the slide-out.</summary>
        public float ShowTime { get; init; } = 5;

        /// <summary>
        /// Called after the slide-out, also when the message was hidden early.
        /// </summary>
        public Action? ShowComplete { get; init; }

        public override string ToString() =>
            $"[NotificationArgs: Priority={Priority}, Text={Text}, ShowTime={ShowTime}, UniqueId={UniqueId}], IconType={NotificationIconType}";
    }
}
