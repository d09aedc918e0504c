// Registers the boosters of Arrow Rush: their popups with pictures, their offers and their buttons.
using Orvel.App.Models;
using Orvel.Meta.Boosters;
using Orvel.Play;
using Orvel.Services.Ads;
using Orvel.Ui;

namespace Orvel.Games.Nerve.ArrowRush;

internal static class ArrowRushBoosters
{
    /// <summary>
    /// Each booster's colour goes to both its popup and its button, so the two match.
    /// </summary>
    private static readonly Color s_twin = new(0xFF1E9BF0);
    private static readonly Color s_noLoss = new(0xFF22B573);

    /// <summary>
    /// Each booster needs a popup template and a timed offer under the same MenuType, since the
    /// offer refers to its popup by that value.
    /// </summary>
    public static void Register()
    {
        MenuTemplates.Add(MenuType.TwinArrow, static () =>
            BoosterPopup.Build(new TwinArrowMenu(), "ARROW_RUSH.TWIN_ARROW.TITLE", AdPlaces.twin_arrow_rewarded, s_twin, TwinScene()));
        TimedOffers.Add<TwinArrowModel>(AutoLBReason.TwinArrow, MenuType.TwinArrow);
        MenuTemplates.Add(MenuType.NoLoss, static () =>
            BoosterPopup.Build(new NoLossMenu(), "ARROW_RUSH.NO_LOSS.TITLE", AdPlaces.no_loss_rewarded, s_noLoss, NoLossScene()));
        TimedOffers.Add<NoLossModel>(AutoLBReason.NoLoss, MenuType.NoLoss);
    }

    public static SceneObject[] BuildButtons() =>
    [
        BoosterButton.Build(new TwinArrowButton(), "ArrowRush/twin", s_twin),
        BoosterButton.Build(new NoLossButton(), "ArrowRush/clover", s_noLoss),
    ];

    private static SceneObject[] TwinScene() =>
        [Target(NoModifier.Instance).At(410, 0), Make.Drawing(Archer.Portrait, 0.9f).At(-215, -82), Flying(0, 120, 150), Flying(1, 200, 44)];

    /// <summary>
    /// The target is drawn with the No Loss modifier, so the picture shows the multipliers that the
    /// booster gives: 0 and 0.5 both become 1, while 3 stays 3.
    /// </summary>
    private static SceneObject[] NoLossScene() =>
        [Target(ArrowRushRules.NoLossModifier).At(190, -30), BoosterPopup.Floating(Make.Icon("ArrowRush/clover", 300).At(-232, 0))];

    /// <summary>
    /// Uses the first risk of the first board in the first segment. The models' Check methods
    /// require at least one board and one risk, which these indices rely on.
    /// </summary>
    private static SceneObject Target(IMultiplierModifier modifier) =>
        Board.BuildSample(((ArrowRushModel)GameConfigs.Instance.MachineModel!).Segments[0].Boards[0].Risks[0], 600, modifier);

    private static SceneObject Flying(int color, float x, float y)
    {
        // The streak and the arrow share this turned parent, so they keep one direction: -70
        // degrees for colour 0 and -76 for colour 1. Position and floating belong to the outer
        // object and stay unturned.
        SceneObject arrow = new SceneObject("Turned") { Rotation = -70 - 6 * color, Scale = new Vector2(1.25f) }
            .With(Make.Drawing(ArrowArt.Streak).At(0, -220), ArrowArt.BuildArrow(color, out _, out _));
        return BoosterPopup.Floating(new SceneObject("Flying").At(x, y).With(arrow));
    }
}
