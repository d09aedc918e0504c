// Stores this device's push token, and asks the player for permission to send notifications.
using Orvel.App.Models;
using Orvel.App.NativeTools;
using Orvel.Platform;
using Orvel.Services.Analytics;

namespace Orvel.Services.Notifications;

public sealed class PushNotificationHelper
{
    public PushNotificationHelper()
    {
        if (PushMessaging.Current.IsAvailable)
            PushMessaging.Current.TokenReceived += token => PushToken = token;
    }

    public static PushNotificationHelper Instance => Runtime.Get<PushNotificationHelper>();

    /// <summary>The token for sending notifications to this device, or an empty text.</summary>
    public string PushToken
    {
        get => PrefsUtils.GetValue(PrefsKeys.PushToken, "");
        private set
        {
            if (value.Length == 0 || value == PushToken)
                return;
            PrefsUtils.SetValue(PrefsKeys.PushToken, value);
            AnalyticFactory.Instance.SetPushToken(value);
        }
    }

    /// <summary>Does nothing itself: reading <see cref="Instance"/> creates the helper, which then waits for a token.</summary>
    public void Touch()
    {
    }

    /// <summary>Raises <see cref="NotificationPermissionResponseEvent"/> whether the player agrees or not.</summary>
    public async Task RequestNotificationPermission()
    {
        if (await NativeUtilsFactory.RequestNotificationPermission() == NOTIFICATION_PERMISSION_STATUS.Granted)
            AnalyticFactory.Instance.NotificationPermissionGranted();
        new NotificationPermissionResponseEvent().Raise();
    }
}
