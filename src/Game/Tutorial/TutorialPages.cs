/*
 * Builds the developers' gallery pages for tutorial pointers and dialogues, and can start a real
 * tutorial from a test page. The page methods create their targets or column first and hand
 * GallerySheet a callback that adds the pointers or dialogues, because Point searches upwards from
 * its target and so needs it on the sheet already. These objects are built straight from their
 * templates, not taken from TutorialController's pools, so the pages need no running tutorial.
 */
using Orvel.App.Models;
using Orvel.Ui;

namespace Orvel.Tutorial;

internal static class TutorialPages
{
    private const string Short = "Tap a bubble and I say the next thing.";
    private const string Long = "A text of more than ninety letters gets the large bubble, so that even a rule with an exception has room.";

    [GalleryPage("tutorial-pointers")]
    public static SceneObject Pointers()
    {
        // The callback casts an arrow's index back to its colour, and the layout places four
        // arrows by index, so ArrowPointerColor must have the values 0 to 3.
        SceneObject[] arrows = [.. Enum.GetValues<ArrowPointerColor>().Select(static color => Target(color.ToString(), 150))];
        SceneObject right = Target("Right", 320);
        SceneObject left = Target("Left", 320);
        SceneObject come = Target("Move and click", 420);
        SceneObject swipe = Target("Swipe", 420);
        SceneObject[] stops = [Target("1", 100), Target("2", 100), Target("3", 100)];
        return GallerySheet.Build(
            () =>
            {
                for (int i = 0; i < arrows.Length; i++)
                {
                    float angle = i switch { 3 => 180, 2 => -45, _ => 0 };
                    Point(arrows[i], new PointerArgs(Angle: angle, ArrowPointerColor: (ArrowPointerColor)i));
                }
                Point(left, PointerArgs.Hand with { Angle = 270, RadiusOffset = 0 });
                Point(right, PointerArgs.Hand with { RadiusOffset = 0 });
                Point(come, new MoveAndClickArgs(Angle: 90, MoveFromOffset: new Vector2(100, -100), MoveDuration: 1, StayDuration: 1));
                Point(swipe, new SwipeArgs(0, 280, new Vector2(-140, -20)));
                // Only the first stop gets a pointer, since the model holds all three stops and
                // the path leads through their centres.
                Point(stops[0], new SwipeArgs(new SwipePathModel(stops)));
            },
            GallerySheet.Section(
                "ARROWS",
                GallerySheet.Area(900, 330, arrows[0].At(-360, -70), arrows[1].At(-150, -70), arrows[2].At(120, -70), arrows[3].At(350, 90))),
            GallerySheet.Section("HANDS", GallerySheet.Area(900, 240, left.At(-190, 50), right.At(190, 50))),
            GallerySheet.Section("A HAND THAT COMES", GallerySheet.Area(900, 280, come.At(-60, 80))),
            GallerySheet.Section("SWIPES", GallerySheet.Area(900, 420, swipe.At(-230, 80), stops[0].At(130, 0), stops[1].At(250, 150), stops[2].At(370, 0))));
    }

    [GalleryPage("tutorial-bubbles")]
    public static SceneObject Bubbles() => Dialogues(static page =>
    {
        for (int i = 0; i < 6; i++)
        {
            bool isShort = i < 3;
            // Short bubbles start at 10, 250 and 490, long ones at 770, 1142 and 1514, because
            // they need more height.
            float y = isShort ? 10 + 240 * i : 770 + 372 * (i - 3);
            DialoguePlacement place = DialoguePlacement.At(ScreenAnchorPreset.TopLeft + i % 3, new Vector2(0, y));
            Say(page, place, look: null, isShort ? Short : Long);
        }
    });

    [GalleryPage("tutorial-host")]
    public static SceneObject Host() => Dialogues(static page =>
    {
        Say(page, DialoguePlacement.At(ScreenAnchorPreset.TopLeft, new Vector2(40, 60)), TutorialHost.PointingRight, Short, "Like this!");
        Say(page, DialoguePlacement.At(ScreenAnchorPreset.LowerRight, new Vector2(20, 640)), TutorialHost.PointingDown, Long, Short);
    });

    /// <summary>Starts one of the current game's tutorials, for a test page of the developers' gallery.</summary>
    public static void Start(TutorialType type)
    {
        // Replaces the whole config, so that TutorialController.StartTutorial finds an enabled
        // entry for this type; other types have no entry afterwards and can't start.
        GameConfigs.Instance.TutorialsConfig = new TutorialsConfig([new TutorialData(type, true)]);
        TutorialUtils.TryShowTutorial(ServiceManager.Get<ITutorialService>(), type);
    }

    private static SceneObject Target(string name, float width) => Make.Button(name, Look.Violet, width: width, height: 96);

    /// <summary>
    /// The target must sit below a ScrollView, and the pointer type must have a template, which
    /// None lacks; otherwise this throws.
    /// </summary>
    private static void Point(SceneObject target, PointerArgs args)
    {
        SceneObject page = target.FindAbove<ScrollView>()!.Object.Parent!;
        page.Add(BaseTutorialPointer.TemplateOf(args.PointerType)!()).Require<BaseTutorialPointer>().Show(target, args);
    }

    private static SceneObject Dialogues(Action<SceneObject> fill)
    {
        SceneObject column = MenuFrame.Column();
        return GallerySheet.Build(() => fill(column)).With(column);
    }

    private static void Say(SceneObject page, DialoguePlacement place, int? look, params string[] texts)
    {
        var dialogue = page.Add(DialogueController.Build()).Require<DialogueController>();
        dialogue.ClosesOnTap = true;
        // Replays the texts from the first one whenever the sequence ends, so that the page
        // doesn't run out of dialogue.
        dialogue.SequenceCompleted += Play;
        Play();

        void Play() => dialogue.PlaySequence([.. texts.Select(static text => new DialogueEntry(text))], place, avatarIndex: look);
    }
}
