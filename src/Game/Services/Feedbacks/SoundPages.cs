// Every sound of the game on a button of its own, over the music if wanted.
using Orvel.Engine.Sound;
using Orvel.Ui;

namespace Orvel.Services.Feedbacks;

internal static class SoundPages
{
    [GalleryPage("sounds")]
    public static SceneObject Build()
    {
        SceneObject page = new SceneObject("Page").Stretch().With(Make.Backdrop(), Make.Ribbon("SOUNDS").At(0, 800));
        foreach ((int i, Clip clip) in Sounds.All.Index())
        {
            SceneObject button = Make.Button(clip.Name, clip.Loops ? Look.Gold : Look.Violet, PlayOrStop(clip), 490, 88);
            // Without this, the button's own sound would mix with the clip.
            button.Require<ButtonFace>().Sound = null;
            // Two columns, filled row by row: clip 3 lands at x = 256 and y = 620 - 1 * 112 = 508.
            page.Add(button.At(i % 2 == 0 ? -256 : 256, 620 - i / 2 * 112).Named(clip.Name));
        }
        return page;
    }

    private static Action PlayOrStop(Clip clip)
    {
        // Each button captures its own flag. It stays false for a clip that doesn't loop, so each
        // press plays it again; for a loop, presses alternate between start and stop.
        bool isLooping = false;
        return () =>
        {
            if (isLooping)
                FeedbackManager.Provider.Stop(clip);
            else
                FeedbackManager.Provider.Feed(clip, loop: clip.Loops);
            isLooping = clip.Loops && !isLooping;
        };
    }
}
