// What stands between the rounds at the place of a result's word, and comes back when that has gone.
namespace Orvel.Play.Popups;

public sealed class RoomForWord : Component
{
    private bool _isHidden;

    protected override void OnUpdate()
    {
        if (BaseMainMenuWithoutType.IsResultWordUp == _isHidden)
            return;
        _isHidden = !_isHidden;
        Object.FadeTo(_isHidden ? 0 : 1, 0.15f);
    }
}
