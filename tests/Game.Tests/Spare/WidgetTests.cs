// Widgets that no game uses yet.
using Orvel.Engine.Hosting;
using Orvel.Ui.Kit;
using Orvel.Ui.Selection;
using Orvel.Ui.Widgets;

namespace Orvel.Game.Tests.Spare;

/// <summary>
/// Drives widgets in a headless host, mostly by scrolling, tapping or changing a size, and checks
/// what they show. Widgets that react over time need steps between the action and the check, while
/// the rotation and the picture group answer at once. The board test also depends on the game's
/// data, so it waits for that to load and then talks to the widgets through events.
/// </summary>
public sealed class WidgetTests : IDisposable
{
    private readonly HeadlessHost _host = new(static () => GameConfigs.Instance.Game = GameStart.Find(OrvelApp.Plinko)) { FailOnErrors = true };

    public void Dispose() => _host.Dispose();

    [Fact]
    public void ThePlayersRowIsPinnedOnlyWhileItIsOutOfSightBelow()
    {
        SceneObject list = Scene.Root.Add(Make.List(600, 500, out SceneObject content, spacing: 0, padding: 0));
        SceneObject pinned = list.Add(new SceneObject("Pinned"));
        content.Children.Add(Enumerable.Range(0, 20).Select(static _ => Make.Card(600, 100)));
        SceneObject row = content.Children[10];
        // Lets the list arrange its rows before the sticky row is created and looks at their
        // places.
        _host.Step(0.1);
        StickyUserRow sticky = list.Add(new StickyUserRow(list.Require<ScrollView>(), pinned));
        sticky.SetUserRow(row);
        _host.Step(0.15);
        Assert.True(pinned is { Active: true, Alpha: 1 });

        sticky.ScrollToUserBottom(20);
        _host.Step(0.15);
        // The row's lower edge must come to rest 20 above that of the list.
        Assert.Equal(list.WorldRect.Y + 20, row.WorldRect.Y, 0.1f);
        // Row 10 reaches from 1000 to 1100 below the top, and the list shows 500. Scrolled by 510,
        // it shows 10 units of the row, which is enough to unpin it; by 490, none. By 1500, the
        // row is out of sight above, and there it isn't pinned either.
        foreach ((float scrolled, bool isPinned) in new[] { (600f, false), (510, false), (490, true), (1500, false) })
        {
            content.Position = new Vector2(0, scrolled);
            _host.Step(0.2);
            Assert.Equal(isPinned, pinned.Active);
        }
    }

    [Fact]
    public void AmongManyBoardsTheChosenOneComesIntoView()
    {
        _host.StepUntil(static () => GameManager.Instance.IsDataLoaded);
        var boards = Scene.Root.Add(SlidingBoardSelector.Build().At(0, 0)).Require<SlidingBoardSelector>();
        var controller = new SelectionController { BoardSelector = boards };
        Scene.Root.Add(controller);
        string[] names = [.. Enumerable.Range(1, 12).Select(static board => $"Board {board}")];
        // Index 11 is the twelfth and last board, so all of them are unlocked before the list is
        // built.
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedBoardIndex, 11).Raise();
        controller.ConfigureSelectedIndices(-1, -1);
        controller.ConfigureBoards(names.Length, names);
        _host.Step();
        _host.Tap("Board 11");
        _host.Drag("Board 11", new Vector2(0, -3000));
        _host.Step(2);
        _host.Tap("Board 2");
        // Events count boards from 0 and the names from 1, so 11 means "Board 12". It takes the
        // choice from Board 2, near one end of the list, to the other end.
        new BoardIndexChangedEvent(11).Raise();
        _host.Step(1);
        _host.Tap("Board 12");
        Assert.Equal((11, 11), (controller.SelectedBoardIndex, boards.SelectedIndex));
    }

    [Fact]
    public void WidthsTurnAndSizeAText()
    {
        SceneObject reference = Scene.Root.Add(new SceneObject { Size = new(500, 10) });
        SceneObject target = Scene.Root.Add(new SceneObject());
        var label = new Label();
        var rotation = new WidthDrivenRotation { ReferenceRect = reference, TargetRect = target, Text = label };
        rotation.Apply();
        Assert.Equal((45, 25), (target.Rotation, label.Size));
        reference.Size = new(900, 10);
        // A new width has no effect until Apply is called again. A width of 500 gives 45 degrees
        // and size 25, and 900 gives 0 degrees and size 36.
        rotation.Apply();
        Assert.Equal((0, 36), (target.Rotation, label.Size));
    }

    [Fact]
    public void PicturesFollowTheirState()
    {
        Picture on = Picture.Named("star"), off = Picture.Named("star-empty");
        Image image = Scene.Root.Add(new SceneObject()).Add(new Image(on));
        // A new group accepts -1 and leaves the image's own picture alone. Once a state has been
        // set, -1 is out of range and throws.
        var group = new UIImageGroup(new UIImageGroup.Element(image, off, on)) { State = -1 };
        Assert.Null(image.Override);
        group.State = 0;
        Assert.Same(off, image.Override);
        Assert.Throws<ArgumentOutOfRangeException>(() => group.State = -1);
    }
}
