// Base class for tests that run their own tutorials in a game.
using Orvel.App.Models;
using Orvel.Platform;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Game.Tests.Tutorial;

/// <summary>
/// Starts the Plinko game with tutorials switched on and gives tests the means to add, start and
/// inspect their own. The constructor writes a configuration for two tutorial types, which has to
/// be there before the game starts; a test may replace it with Configure up to then. After the
/// start, Add puts a tutorial on the main screen, Ask requests it, and Teach does both and waits
/// until its first step is visible. The static members read the running tutorial service, so tests
/// that don't derive from this class use them too.
/// </summary>
public abstract class TutorialGame : RestartableGame
{
    protected const TutorialType First = TutorialType.HeadOrTail, Second = TutorialType.HabriseBet;

    protected TutorialGame() : base(OrvelApp.Plinko)
    {
        Tutorials = true;
        // With auto_show off, the two types are left for the tests to start.
        Configure($$"""
            { "tutorial_type": {{(int)First}}, "enabled": true, "auto_show": false },
            { "tutorial_type": {{(int)Second}}, "enabled": true, "auto_show": false }
            """);
    }

    public static TutorialController Service => ServiceManager.Get<TutorialController>();

    public static bool IsDark => Service.BackgroundClickRelay.IsActive;

    /// <summary>The game's objects that are highlighted above the dark overlay.</summary>
    public static IEnumerable<SceneObject> Highlighted => Below(Scene.Root)
        .Where(static node => node.Lift?.Layer == Layer.Tutorial && node.FindAbove<TutorialController>() == null);

    protected static SceneObject Screen => MenuManager.Service.GetMenu(MenuType.Main)!.Object;

    /// <summary>The text in the visible dialogue, or null.</summary>
    protected static Label? Words => Service.Object.FindAll<Label>().SingleOrDefault(static label => label is { IsActive: true, Object.Name: "Words" });

    /// <summary>Makes the tutorial count as new again, in all games.</summary>
    public static void Forget(TutorialType forgotten)
    {
        // Read before anything is changed: the event replaces the whole list, so the other
        // completed types must be carried over.
        List<TutorialType> known = [.. Enum.GetValues<TutorialType>().Where(type => type != forgotten && TutorialUtils.IsCompleted(type))];
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.TutorialProgression, new TutorialProgression(known)).Raise();
        // Completion is also kept in a store that all games share. Without this the type would
        // still count as known.
        PlayerFile.Store.Delete(TutorialUtils.SharedKey(forgotten));
    }

    public static void AssertNothingIsLeft()
    {
        Assert.False(Service.IsTutorialActive);
        Assert.False(IsDark);
        Assert.Empty(Highlighted);
        // Only the hand that helps idle players may still be there.
        Assert.DoesNotContain(Service.UIRoot.Children, static child => child.Active && child.Get<TutorialHandPointer>() == null);
    }

    /// <summary>
    /// Takes the entries without the brackets around them, separated by commas.
    /// </summary>
    protected void Configure(string entries) => WriteFile("remote-config.json", $$"""{ "tutorials": { "tutorials_data": [{{entries}}] } }""");

    protected static GenericStepTutorial Add(TutorialType type, params ITutorialAction[] steps) =>
        Screen.Add(new GenericStepTutorial { TutorialType = type, Steps = steps });

    /// <summary>
    /// True only if the tutorial starts now. False may also mean that it waits for the running one
    /// to end.
    /// </summary>
    protected static bool Ask(TutorialType type, Func<bool>? condition = null) => Service.StartTutorial(new TutorialSettings(type) { Condition = condition });

    /// <summary>
    /// Without steps the tutorial is already completed when this returns.
    /// </summary>
    protected GenericStepTutorial Teach(params ITutorialAction[] steps)
    {
        GenericStepTutorial tutorial = Add(First, steps);
        Assert.True(Ask(First));
        Run.Step(0.3);
        return tutorial;
    }

    /// <summary>
    /// A point far above the test's buttons, where only the dark overlay can be hit.
    /// </summary>
    protected void TapTheDark() => Run.Tap(new Vector2(500, 700));

    /// <summary>
    /// Gives the node first and then all below it, to any depth.
    /// </summary>
    private static IEnumerable<SceneObject> Below(SceneObject node) => node.Children.SelectMany(Below).Prepend(node);
}
