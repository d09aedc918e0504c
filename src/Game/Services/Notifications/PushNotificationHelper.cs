// Keeps the address to which notices are sent to this device, and asks the player whether they may come.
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

    /// <summary>Empty when there is none. A new one is reported once.</summary>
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

    /// <summary>Calling it on <see cref="Instance"/> starts listening.</summary>
    public void Touch()
    {
    }

    /// <summary>Whatever the answer is, the event tells that it came.</summary>
    public async Task RequestNotificationPermission()
    {
        if (await NativeUtilsFactory.RequestNotificationPermission() == NOTIFICATION_PERMISSION_STATUS.Granted)
            AnalyticFactory.Instance.NotificationPermissionGranted();
        new NotificationPermissionResponseEvent().Raise();
    }
}
