// Short messages that slide in one after the other.
namespace Orvel.Services.Notifications;

public enum NotificationIconType
{
    Regular = 0,
}

public sealed class InGameNotification : Component
{
    public static void AddWithLocalization(string localizationKey, NotificationIconType notificationIconType = NotificationIconType.Regular, params object[] parameters)
    {
    }

    public static void AddWithLocalizationUnique(string localizationKey, NotificationIconType notificationIconType = NotificationIconType.Regular, params object[] parameters)
    {
    }
}
