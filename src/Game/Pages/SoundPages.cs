// Page of the developers' gallery: a button for every sound.
using Orvel.Engine.Sound;
using Orvel.Ui;

namespace Orvel.Pages;

/// <summary>
/// Lists the clips of Sounds.All and of the games in GameStart.Apps as buttons, two in a row. Union
/// drops repeated clips, so a clip that several games share gets one button. Key builds a button,
/// and PlayOrStop supplies its action.
/// </summary>
internal static class SoundPages
{
    [GalleryPage("sounds")]
    public static SceneObject Build()
    {
        SceneObject page = new SceneObject("Page").Stretch().With(Make.Backdrop(), Make.Ribbon("SOUNDS").At(0, 800));
        IEnumerable<Clip> ofOtherGames = GameStart.Apps.SelectMany(static app => GameStart.Find(app)!.Sounds);
        page.Add(Make.List(1020, 1560, out SceneObject list).At(0, -110));
        // An odd number of clips leaves one button in the last row, on the left.
        foreach (Clip[] pair in Sounds.All.Union(ofOtherGames).Chunk(2))
        {
            IEnumerable<SceneObject> keys = pair.Select(static (clip, i) => Key(clip).At(i == 0 ? -252 : 252, 0));
            list.Add(new SceneObject("Pair") { Size = new Vector2(1000, 96), Children = { keys.ToArray() } });
        }
        return page;
    }

    private static SceneObject Key(Clip clip)
    {
        SceneObject button = Make.Button(clip.Name, clip.Loops ? Look.Gold : Look.Violet, PlayOrStop(clip), 490, 88).Named(clip.Name);
        // Removes the button's own sound, so that it does not mix with the clip.
        button.Require<ButtonFace>().Sound = null;
        return button;
    }

    /// <summary>
    /// Every button gets its own isLooping, kept by the returned action. The first tap on a looping
    /// clip plays it and the second stops it. For other clips isLooping stays false, so each tap
    /// plays them again.
    /// </summary>
    private static Action PlayOrStop(Clip clip)
    {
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
