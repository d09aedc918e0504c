// Defines Video Poker: its configuration, expected payouts, sounds and screen.
using Orvel.Play.Popups;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Cards.VideoPoker;

[Game(OrvelApp.VideoPoker)]
public static class VideoPokerGame
{
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.VideoPoker,
        Title = new LocalizedString("GAME.VIDEO_POKER"),
        Emblem = "VideoPoker/emblem",
        Poster = static () => VideoPokerPoster.Picture,
        Model = GameModel.Of<VideoPokerModel>(RemoteConfigKeys.GameMachineModel),
        Sounds = Sounds.In(typeof(VideoPokerSounds)),
        Returns = static model => VideoPokerRules.GetReturns((VideoPokerModel)model),
        Build = static () => MenuTemplates.Add(MenuType.Main, BuildScreen),
    };

    private static SceneObject BuildScreen()
    {
        SceneObject board = Cabinet.Build().Out(out VideoPokerMachine machine).Out(out RectStater stater);
        var group = new VideoPokerControlGroup();
        var menu = new VideoPokerMainMenu(machine, stater) { ControlGroups = [group] };
        SceneObject controls = ControlPanel.Build(
            group, boards: "VIDEO_POKER.HANDS", buildPlay: width => group.BuildButtons(width, menu.OnDrawCards, menu.OnPayoutInfoButtonClicked));
        VideoPokerTutorials.Add(group, menu);
        return GameScreen.Build(menu, Diner.Build(), board.With(new StaysAsPlayed()), [controls]);
    }
}
