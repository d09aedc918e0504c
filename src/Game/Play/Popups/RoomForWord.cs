// What stands between the rounds at the place of a result's word, and comes back when that has gone.
using Orvel.Ui;

namespace Orvel.Play.Popups;

public sealed class RoomForWord : Component
{
    private bool _isHidden;

    protected override void OnUpdate()
    {
        // A level-up that opens over the word leaves it there.
        if (BaseMainMenuWithoutType.IsResultWordUp == _isHidden || _isHidden && MenuManager.Service.TopMenu != MenuType.Main)
            return;
        _isHidden = !_isHidden;
        Object.FadeTo(_isHidden ? 0 : 1, 0.15f);
    }
}
