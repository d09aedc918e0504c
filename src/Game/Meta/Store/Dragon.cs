// The store's mascot: a small dragon that hugs a gem, flaps its wings and blinks.
namespace Orvel.Meta.Store;

/// <summary>
/// Assembles a dragon from separate pictures and moves them by the clock in OnUpdate, with no
/// tweens to start or stop. A completed purchase sets a time until which it cheers, with fast wings
/// and closed eyes.
/// </summary>
public sealed class Dragon : OrvelBehaviour
{
    private readonly bool _wearsShades;
    private readonly SceneObject _head, _lids, _left, _right;
    private double _cheersUntil;

    private Dragon(bool wearsShades, float scale)
    {
        _wearsShades = wearsShades;
        _left = Part("wing", scale, 0.9f, 0.25f).At(-60 * scale, -80 * scale);
        _right = Part("wing", scale, 0.9f, 0.25f).At(60 * scale, -80 * scale);
        // Both wings use one picture; this one is mirrored, and so OnUpdate gives it the opposite
        // rotation.
        _right.Scale = new Vector2(-1, 1);
        _lids = Part(wearsShades ? "shades" : "lids", scale).At(0, -2 * scale);
        // The lids or shades belong to the head, so they turn with it.
        _head = Part("head", scale, 0.5f, 0.1f).At(0, -32 * scale).With(_lids);
    }

    public static SceneObject Build(bool wearsShades, float scale)
    {
        var dragon = new Dragon(wearsShades, scale);
        return new SceneObject("Dragon") { Size = new Vector2(420 * scale), Components = { dragon } }
            .With(dragon._left, dragon._right, Part("body", scale).At(0, -100 * scale), dragon._head);
    }

    /// <summary>
    /// Another purchase during the cheer makes it last until 2 seconds after that one.
    /// </summary>
    protected override void OnActivated() => ListenWhileActive<PurchaseCompletedEvent>(_ => _cheersUntil = Time.Real + 2);

    protected override void OnUpdate()
    {
        bool cheers = Time.Real < _cheersUntil;
        float beat = (float)Math.Sin(Time.Real * (cheers ? 18 : 2.4));
        _left.Rotation = cheers ? 14 * beat - 12 : 7 * beat;
        _right.Rotation = -_left.Rotation;
        _head.Rotation = 4 * (float)Math.Sin(Time.Real * 1.3);
        // Shades stay on all the time; lids close while cheering and otherwise for 0.13 seconds in
        // every 3.7.
        _lids.Active = _wearsShades || cheers || Time.Real % 3.7 < 0.13;
    }

    private static SceneObject Part(string name, float scale, float pivotX = 0.5f, float pivotY = 0.5f) =>
        Make.Large($"Store/dragon-{name}", scale, pivotX, pivotY);
}
