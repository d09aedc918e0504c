// Shows a panel above all menus, such as the test store or the achievements.
namespace Orvel.Ui;

public sealed class SystemPanel : Component
{
    private readonly SceneObject _shade = new SceneObject("Shade") { Components = { new Shade() } }.Stretch();
    private readonly SceneObject _panel;
    private readonly Action _back;

    private SystemPanel(SceneObject panel, Action? back)
    {
        _panel = panel;
        _back = back ?? Close;
    }

    public static bool IsOpen => Runtime.Get<Count>().Open > 0;

    /// <param name="back">Called on Escape instead of closing the panel.</param>
    public static SystemPanel Open(string name, SceneObject panel, Action? back = null)
    {
        var page = new SystemPanel(panel, back);
        var opening = PopupAnimation.Opening(page._shade, panel);
        Scene.Root.Add(new SceneObject(name)
        {
            Lift = new Lift(Layer.System, 5),
            CatchesInput = true,
            Components = { opening, page },
        }.Stretch().With(page._shade, panel));
        opening.Play();
        return page;
    }

    public void Close()
    {
        if (Object.Interactable)
            CloseAsync().Forget($"closing {Object.Name}");
    }

    protected override void OnActivated()
    {
        Runtime.Get<Count>().Open++;
        BackKey.Add(_back);
    }

    protected override void OnDeactivated()
    {
        Runtime.Get<Count>().Open--;
        BackKey.Remove(_back);
    }

    // Blocks taps until the panel is gone, so that a double click doesn't reach the menu below.
    private async Task CloseAsync()
    {
        Object.Interactable = false;
        await Object.Add(PopupAnimation.Closing(_shade, _panel)).Play(CancellationToken.None);
        Object.Destroy();
    }

    private sealed class Count
    {
        public int Open { get; set; }
    }
}
