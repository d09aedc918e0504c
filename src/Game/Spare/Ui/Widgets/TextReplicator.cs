// Keeps a label's text equal to another label's, such as for a title's shadow.
namespace Orvel.Ui.Widgets;

public sealed class TextReplicator(Label guide) : Component
{
    private Label _follower = null!;

    protected override void OnCreated() => _follower = Object.Require<Label>();

    protected override void OnActivated() => _follower.Text = guide.Text;

    protected override void OnLateUpdate() => _follower.Text = guide.Text;
}
