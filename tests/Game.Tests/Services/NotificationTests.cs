// Notifications wait for each other, important ones come first, and a repeated one is shown once.
using Orvel.Engine.Hosting;
using Orvel.Services.Notifications;

namespace Orvel.Game.Tests.Services;

/// <summary>
/// Queues messages and reads the banner in the scene while game time is stepped. Add hooks the end
/// of a message to a list, so a test can check both what is shown now and the order in which
/// messages ended.
/// </summary>
public sealed class NotificationTests : IDisposable
{
    private readonly HeadlessHost _host = new() { FailOnErrors = true };
    private readonly List<string> _ended = [];

    public void Dispose() => _host.Dispose();

    private static string? Shown
    {
        get
        {
            if (Scene.Root.Child("Notification") is not { Active: true } banner)
                return null;
            // The banner can hold labels at several depths, and only one directly below it is the
            // message.
            return banner.FindAll<Label>().First(static label => label.Object.Parent!.Name == "Notification").Text;
        }
    }

    private void Add(string text, string? id = null, int priority = 1) =>
        InGameNotification.AddNotification(new InGameNotification.Args(text, id) { Priority = priority, ShowComplete = () => _ended.Add(text) });

    [Fact]
    public void MessagesFollowEachOtherByPriority()
    {
        Add("first");
        // With nothing else on show, a message appears without a step; the later ones queue.
        Assert.Equal("first", Shown);
        Add("second");
        Add("urgent", priority: 2);
        Add("dropped", "id");
        InGameNotification.RemoveNotificationByUniqeId("id");
        // Enough for the first message to end and the next to appear. Priority 2 then puts
        // "urgent" ahead of the older "second".
        _host.Step(5.6);
        Assert.Equal("urgent", Shown);
        InGameNotification.Instance.HideCurrentNotification();
        _host.Step(0.6);
        Assert.Equal("second", Shown);
        _host.Step(6);
        Assert.Null(Shown);
        // A message hidden by hand counts as ended, but one removed from the queue doesn't.
        Assert.Equal(["first", "urgent", "second"], _ended);
    }

    [Fact]
    public void ARepeatedWarningShowsOnce()
    {
        for (int i = 0; i < 5; i++)
            InGameNotification.AddWithLocalizationUnique("INSUFFICIENT_BALANCE.BET_WARNING");
        // Time for just one message: were the repeats queued, the second would be on show now.
        _host.Step(5.6);
        Assert.Null(Shown);
    }
}
