// Popups that offer Penalty Shoot's two boosters for a rewarded video.
using Orvel.Meta.Boosters;
using Orvel.Services.Ads;
using static Orvel.Games.Quick.PenaltyShoot.PenaltyArt;

namespace Orvel.Games.Quick.PenaltyShoot;

public sealed class FreezeMenu(SceneObject[] keepers) : CharacterBoosterMenu(keepers)
{
    public override MenuType MenuType => MenuType.Freeze;
    protected override string DescriptionKey => "PENALTY_SHOOT.FREEZE_DESCRIPTION";

    public static SceneObject Build()
    {
        // The same keeper objects go to the menu and into the picture, so what the menu does to
        // them shows in the popup. They come first in the list, before the ice that encases them.
        SceneObject[] keepers = Goalkeeper.BuildEachSkin(Goalkeeper.Freeze, new Vector2(0, -205));
        return BoosterPopup.Build(new FreezeMenu(keepers), "PENALTY_SHOOT.FREEZE", AdPlaces.freeze_rewarded, Ice,
            [
                .. keepers,
                Part("ice", 0.94f).At(0, -2),
                BoosterPopup.Floating(Part("snowflake").At(-270, 80)),
                BoosterPopup.Floating(Part("snowflake", 0.8f).At(270, -60)),
            ]);
    }

    /// <summary>
    /// Only raises the event. An active `FreezeController` hears it, shows its banner, freezes the
    /// goalkeeper and starts the countdown that later raises the opposite event.
    /// </summary>
    protected override void Grant() => new FreezeStateChangedEvent(true).Raise();
}

public sealed class GoldenGoalMenu(SceneObject[] keepers) : CharacterBoosterMenu(keepers)
{
    public override MenuType MenuType => MenuType.GoldenGoal;
    protected override string DescriptionKey => "PENALTY_SHOOT.GOLDEN_GOAL_DESCRIPTION";

    public static SceneObject Build()
    {
        SceneObject[] keepers = Goalkeeper.BuildEachSkin(Goalkeeper.Ready, new Vector2(-135, -170));
        return BoosterPopup.Build(new GoldenGoalMenu(keepers), "PENALTY_SHOOT.GOLDEN_GOAL", AdPlaces.golden_goal_rewarded, Gold,
            [.. keepers, BoosterPopup.Floating(GoldenBall(1.9f).At(230, 0))]);
    }

    /// <summary>
    /// As with the freeze, the effect lies with the listener: `GoldenGoalController` starts the
    /// countdown and turns the play button gold.
    /// </summary>
    protected override void Grant() => new GoldenGoalStateChangedEvent(true).Raise();
}
