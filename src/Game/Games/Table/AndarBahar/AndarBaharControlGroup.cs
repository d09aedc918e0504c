// Control panel of Andar Bahar, with rewarded-video buttons to shuffle or to stop the deal.
using Orvel.Services.Ads;
using Orvel.Ui.Controls;

namespace Orvel.Games.Table.AndarBahar;

public sealed class AndarBaharControlGroup : BetGameControlGroup
{
    private const float VideoWidth = 190, Gap = 18;

    /// <summary>
    /// Each holds what is on a button's face except the spinner, so the signs can be dimmed without
    /// dimming the spinner.
    /// </summary>
    private readonly SceneObject _shuffleSigns = new("Signs"), _stopSigns = new("Signs");

    /// <summary>
    /// Null until BuildPlayRow has run, so IsVideoAwaited and SetInGameRewardedButtons can be used
    /// only after that.
    /// </summary>
    public BaseRewardedVideoBtn ShuffleRewardedVideoBtn { get; private set; } = null!;
    public BaseRewardedVideoBtn StopReBetRewardedVideoBtn { get; private set; } = null!;

    /// <summary>Whether the rewarded video for shuffling or for stopping the deal is loading or playing.</summary>
    public bool IsVideoAwaited => ShuffleRewardedVideoBtn.AdRequestInProgress || StopReBetRewardedVideoBtn.AdRequestInProgress;

    /// <summary>
    /// One awaited video turns off both buttons, even if both arguments are true. The state is
    /// worked out only during this call, so call it again when a video starts or ends.
    /// </summary>
    public void SetInGameRewardedButtons(bool canShuffle, bool canStop)
    {
        Offer(ShuffleRewardedVideoBtn, _shuffleSigns, canShuffle && !IsVideoAwaited);
        Offer(StopReBetRewardedVideoBtn, _stopSigns, canStop && !IsVideoAwaited);

        static void Offer(BaseRewardedVideoBtn video, SceneObject signs, bool isOn)
        {
            video.Interactable = isOn;
            signs.Alpha = isOn ? 1 : 0.4f;
        }
    }

    protected override SceneObject BuildPlayRow(float width)
    {
        // The base row is built 2 × (190 + 18) - 6 = 410 narrower to leave room for the two video
        // buttons, and the row then gets its full width back. For a width of 900, the base gets
        // 490.
        SceneObject row = base.BuildPlayRow(width - 2 * (VideoWidth + Gap) + 6);
        row.Size = row.Size with { X = width };
        // The video buttons follow the undo button: if that is 100 wide, they start at 118 and
        // 326.
        float left = UndoButton.Object.Width + Gap;
        ShuffleRewardedVideoBtn = AddVideo("Shuffle", _shuffleSigns, "AndarBahar/shuffle", "ANDAR_BAHAR.SHUFFLE", AdPlaces.shuffle_rewarded, left);
        StopReBetRewardedVideoBtn = AddVideo("StopRebet", _stopSigns, "pause", "ANDAR_BAHAR.REBET", AdPlaces.stop_rebet_rewarded, left + VideoWidth + Gap);
        return row;

        BaseRewardedVideoBtn AddVideo(string name, SceneObject signs, string icon, string key, AdPlaces place, float x)
        {
            SceneObject button = row.Add(Make.Control(new Button(), Look.Violet, VideoWidth, row.Height, name).Left(x));
            SceneObject loading = Make.Spinner(72).At(0, 0);
            signs.With(
                Make.Icon(icon, 58).At(-34, 22),
                Make.Icon("video-badge", 60).At(36, 22),
                Make.Text(Text(key), 28, weight: 800, outline: 3).At(0, -36));
            // Hidden at first, then handed to the video button as its LoadingObj.
            loading.Active = false;
            button.Require<ButtonFace>().Face.With(signs, loading);
            return button.Add(new BaseRewardedVideoBtn { AdPlace = place, LoadingObj = loading });
        }
    }
}
