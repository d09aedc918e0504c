// A step of the streak bar: a plain number, gems, or the offer of a booster.
using Orvel.App.Models;
using Orvel.Meta.Boosters;
using Orvel.Ui;
using Orvel.Ui.Effects;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Quick.PenaltyShoot;

/// <summary>
/// Shows one step of the streak bar as a disc and hands out what the step is worth. Build puts the
/// disc together from the step's data, and StreakProgressBar then recolours it through State. When
/// a step is reached, the bar calls Pay at once and ApplyResult only after its fill animation, so
/// the gems are credited in the first call and merely shown in the second.
/// </summary>
public sealed class StreakStep(StreakBarStepModel data, Surface disc) : OrvelBehaviour
{
    /// <summary>
    /// Keep these three in this order: static fields are initialised from top to bottom, and each
    /// later look copies the one before it.
    /// </summary>
    private static readonly SurfaceLook s_ahead = new() { Top = new(0xFF2C4C94), Bottom = new(0xFF182C66), Radius = 100, Rim = new(0xFF6F92D9), RimWidth = 4 };
    private static readonly SurfaceLook s_passed = s_ahead with { Top = new(0xFF5FDC5A), Bottom = new(0xFF1A9A3A), Rim = new(0xFFB8F7A8) };
    private static readonly SurfaceLook s_current = s_passed with { Rim = SKColors.White, RimWidth = 6, Glow = new(0xCCB8FF8A) };

    public StreakBarStepModel Data => data;

    public ProgressState State
    {
        set => disc.Look = value switch { ProgressState.Passed => s_passed, ProgressState.Current => s_current, _ => s_ahead };
    }

    public static SceneObject Build(int number, StreakBarStepModel data)
    {
        // Stays null for a plain step, which then gets a smaller disc with its number instead of a
        // picture.
        SceneObject? picture = (data.Type, data.MenuType) switch
        {
            (StreakRewardType.Gem, _) => Make.Icon("gem", 54),
            (StreakRewardType.Popup, MenuType.Freeze) => PenaltyArt.Part("snowflake", 0.48f),
            (StreakRewardType.Popup, MenuType.GoldenGoal) => PenaltyArt.GoldenBall(0.44f),
            (StreakRewardType.Popup, _) => Make.Icon("gift", 52),
            _ => null,
        };
        string label = data.Type switch
        {
            StreakRewardType.Gem => NumberUtils.ToAbbreviatedValue(data.Reward, 100_000),
            StreakRewardType.Popup when StreakMenuLabels.TryGetLabelKey(data.MenuType, out string key) => Text(key),
            _ => "",
        };
        float size = picture == null ? 58 : 78;
        return Make.Box(s_ahead, size, size, $"Step{number}").Out(out Surface disc).With(new StreakStep(data, disc)).With(
            picture ?? Make.Text($"{number}", 36, weight: 800, outline: 3, outlineColor: PenaltyArt.Navy),
            Make.Text(label, 26, Look.Bright, weight: 800).At(0, -56));
    }

    /// <summary>
    /// Raises the event on every call, with no memory of earlier ones, so call it once each time
    /// the step is reached. Steps without gems, or with a reward of zero or less, raise nothing.
    /// </summary>
    public void Pay()
    {
        if (data is { Type: StreakRewardType.Gem, Reward: > 0 })
            new GemPurchasedEvent(data.Reward, EconomyPlace.StreakReward).Raise();
    }

    /// <summary>Celebrates reaching this step: shows its gems, which <see cref="Pay"/> has credited, or opens its booster's popup.</summary>
    /// <param name="index">Place of the step in the bar; later steps sound higher.</param>
    public void ApplyResult(int index)
    {
        Object.ScaleTo(1, 0.35f).From(new Vector2(1.5f)).Ease(Ease.OutBack);
        // The pitch stops rising at index 7, so longer bars repeat the highest sound.
        Sounds.Play(PenaltySounds.Streak, Sounds.Step(Math.Min(index, 7)));
        if (data.Type == StreakRewardType.Gem)
            WinShow.Play(EffectType.Default, data.Reward, Object.WorldPosition - new Vector2(0, 150), gems: 6);
        else if (data.Type == StreakRewardType.Popup && data.MenuType != MenuType.Main && MenuTemplates.Has(data.MenuType))
        {
            // Only the freeze and golden goal popups are given the player's character; other menus
            // open without arguments.
            bool showsGoalkeeper = data.MenuType is MenuType.Freeze or MenuType.GoldenGoal;
            MenuManager.Navigate(data.MenuType, showsGoalkeeper ? new CharacterBoosterMenu.Args(Configs.Character) : null);
        }
    }
}

/// <summary>Text keys for the labels of steps that offer a booster.</summary>
public static class StreakMenuLabels
{
    /// <summary>
    /// False for other menus makes the label switch in Build fall through to its default, so a gift
    /// step has no label.
    /// </summary>
    public static bool TryGetLabelKey(MenuType menuType, out string key)
    {
        key = menuType switch { MenuType.Freeze => "PENALTY_SHOOT.FREEZE", MenuType.GoldenGoal => "PENALTY_SHOOT.GOLDEN_GOAL", _ => "" };
        return key != "";
    }
}
