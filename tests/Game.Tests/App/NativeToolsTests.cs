// The player is asked about notifications until they answer, and for a store review once.
using Orvel.App.NativeTools;
using Orvel.Engine.Hosting;
using Orvel.Platform;

namespace Orvel.Game.Tests.App;

/// <summary>
/// Sets up a simulated phone and checks what the game's native tools make of it: notification
/// permission, store review and microphone. The constructor starts the Dice game, so the tools are
/// used inside a running game. A test changes `Phone.Current` or the factory's switches first, then
/// calls the tool and reads the status, the opened links or the stored preference.
/// </summary>
public sealed class NativeToolsTests : RestartableGame
{
    public NativeToolsTests() : base(OrvelApp.Dice) => Start();

    private static INativeUtils Device => NativeUtilsFactory.InstanceUtil;

    /// <summary>
    /// Android has a runtime permission for notifications from SDK 33 on, so at 32 the status is
    /// Granted whatever the phone reports. At 33 a dismissed prompt leaves CanAsk, and the player
    /// can be asked again.
    /// </summary>
    [Theory]
    [InlineData(32, PermissionAnswer.Denied, NOTIFICATION_PERMISSION_STATUS.Granted, NOTIFICATION_PERMISSION_STATUS.Granted)]
    [InlineData(33, PermissionAnswer.Granted, NOTIFICATION_PERMISSION_STATUS.CanAsk, NOTIFICATION_PERMISSION_STATUS.Granted)]
    [InlineData(33, PermissionAnswer.Denied, NOTIFICATION_PERMISSION_STATUS.CanAsk, NOTIFICATION_PERMISSION_STATUS.Denied)]
    [InlineData(33, PermissionAnswer.Dismissed, NOTIFICATION_PERMISSION_STATUS.CanAsk, NOTIFICATION_PERMISSION_STATUS.CanAsk)]
    public async Task OnlyARealAnswerEndsTheAskingForNotices(
        int sdk, PermissionAnswer answer, NOTIFICATION_PERMISSION_STATUS before, NOTIFICATION_PERMISSION_STATUS after)
    {
        // A phone also reports "denied" if the permission was never requested.
        Phone.Current.SdkLevel = sdk;
        Phone.Current.Notifications = Permission.Denied;
        Phone.Current.Answer = answer;
        // The status is read before the request because the answer changes it.
        Assert.Equal(before, Device.NotificationPermissionStatus);
        Assert.Equal(after, await Device.RequestNotificationPermission());
    }

    /// <summary>
    /// The review counts as used up when the native dialog is switched on and the phone has a
    /// review to show; if either is missing, the preference stays false.
    /// </summary>
    [Theory]
    [InlineData(false, true, false)]
    [InlineData(true, false, false)]
    [InlineData(true, true, true)]
    public void AReviewAlwaysLeadsSomewhereAndOnlyARealOneIsUsedUp(bool useNative, bool hasReview, bool isUsed)
    {
        NativeUtilsFactory.UseNativeDialog = useNative;
        Phone.Current.HasReview = hasReview;
        List<string> opened = [];
        HeadlessHost.InterceptLinks(opened.Add);
        Device.PrepareReview();
        Device.OpenReview("https://example.com/rate");
        Run.Step(0.1);
        Device.OpenReview("file:///etc/passwd");
        Run.Step(0.1);
        // The file address must not be among the opened links, so the list holds the https one
        // alone in all three cases.
        Assert.Equal(["https://example.com/rate"], opened);
        Assert.Equal(isUsed, PrefsUtils.GetValue("is_native_review_used", false));
    }

    [Fact]
    public void TheMicrophoneIsAskedForOnceAndItsChangeIsTold()
    {
        List<MICROPHONE_PERMISSION_RESULT> reported = [];
        NativeUtilsFactory.OnPermissionUpdate += reported.Add;
        NativeUtilsFactory.RequestMicrophonePermission();
        // The first request is answered within its own call, with no step in between. The second
        // throws and adds no further report to the list.
        Assert.Throws<InvalidOperationException>(NativeUtilsFactory.RequestMicrophonePermission);
        Assert.Equal([MICROPHONE_PERMISSION_RESULT.Granted], reported);
    }
}
