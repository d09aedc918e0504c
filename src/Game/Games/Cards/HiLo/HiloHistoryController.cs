// The strip that lists a round's correct guesses: the card, the direction guessed and the multiplier reached.
using Orvel.Games.Common.Cards;
using Orvel.Ui.Stating;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Cards.HiLo;

/// <summary>
/// Shows a round's progress as a scrolling row with one step per guess, each an empty numbered slot
/// that becomes a small card when its guess proves right. CreateItems must run at the start of each
/// round, since it spaces and spawns the steps, rewinds the strip and hides the plaque. TryNext
/// then follows each correct guess and updates the plaque, which this class controls although it
/// lies outside the strip. In HiloHistoryItem, Setup places the icon and resets the step, and
/// MarkAchieved fills in the card.
/// </summary>
public sealed class HiloHistoryController(Label lastMultiplierText, SceneObject plaque, LinearLayout row)
    : BaseGameHistoryController<HiloHistoryController.Args, HiloHistoryItem, HiloHistoryItem.Args, HiloHistoryItem.AchievementArgs>
{
    private const float Width = 1032, Height = 140, Rim = 6, Padding = 18;

    public readonly record struct Args(int ItemCount);

    /// <summary>The plaque with the latest multiplier, which the board places outside the history strip.</summary>
    public SceneObject Plaque => plaque;

    public static SceneObject Build()
    {
        SceneObject plaque = Make.Box(HiloArt.Inlay with { RimWidth = 6, Shadow = 0.45f }, 250, 84, "LastMultiplier")
            .With(HiloArt.ShrinkingText(68, Look.Bright).Stretch(14, 0, 14, 0).Out(out Label last));
        var row = new LinearLayout { Padding = new(Padding, 0, Padding, 0) };
        SceneObject content = new SceneObject("Content") { AnchorMin = Vector2.Zero, AnchorMax = new(0, 1), Pivot = new(0, 0.5f) }.With(row);
        var scroll = new ScrollView { Horizontal = true, Vertical = false, Content = content };
        SceneObject view = new SceneObject("Past") { Clip = true, ClipRadius = 26, Components = { scroll } }.Stretch(Rim, Rim, Rim, Rim).With(content);
        return Make.Box(HiloArt.Inlay with { Radius = 32, RimWidth = Rim, Shadow = 0.5f }, Width, Height, "History")
            .With(view)
            .With(new HiloHistoryController(last, plaque, row) { HitItemScrollRect = scroll });
    }

    public override void CreateItems(Args args)
    {
        base.CreateItems(args);
        // With more than 7 items, let the strip's edge cut through one, to show that the strip scrolls.
        float gaps = args.ItemCount > 7 ? 5.6f : Math.Max(1, args.ItemCount - 1);
        float room = Width - 2 * (Rim + Padding);
        // From 2 to 7 steps fill the room exactly: 1032 - 2 * (6 + 18) = 984, so 5 steps get (984
        // - 116) / 4 - 116 = 101 between them. With 10 steps it is 868 / 5.6 - 116 = 39, and the
        // edge cuts the seventh. A single step still divides by 1, not by 0.
        row.Spacing = (room - HiloHistoryItem.Size.X) / gaps - HiloHistoryItem.Size.X;
        for (int i = 0; i < args.ItemCount; i++)
            Spawn(i, new HiloHistoryItem.Args(i + 1, IsNextExist: i < args.ItemCount - 1, row.Spacing));
        // The last step has no space after it, hence the subtraction: 5 steps give 36 + 5 * 217 -
        // 101 = 1020, exactly the width inside the rim, so nothing needs to scroll.
        HitItemScrollRect.Content.Size = new Vector2(2 * Padding + args.ItemCount * (HiloHistoryItem.Size.X + row.Spacing) - row.Spacing, 0);
        // A tween still running on the scroll view could move the strip away again after the
        // reset.
        Tween.Kill(HitItemScrollRect);
        HitItemScrollRect.HorizontalPosition = 0;
        plaque.Active = false;
    }

    public override void TryNext(int hitCount, HiloHistoryItem.AchievementArgs achievementArgs)
    {
        base.TryNext(hitCount, achievementArgs);
        plaque.Active = true;
        lastMultiplierText.Text = HiloArt.FormatMultiplier(achievementArgs.Multiplier);
        plaque.Pop(1.5f);
    }

    protected override SceneObject BuildItem() => HiloHistoryItem.Build();
}

public sealed class HiloHistoryItem : BaseGameHistoryItem<HiloHistoryItem.Args, HiloHistoryItem.AchievementArgs>
{
    public static readonly Vector2 Size = new(116, 108);

    private static readonly Color s_engraved = new(0xFFB98448);
    private static readonly SurfaceLook s_slot = new() { Top = new(0xFF16040A), Bottom = new(0xFF3A0C1A), Radius = 18, Rim = new(0x59E8B04A), RimWidth = 3 };
    /// <summary>
    /// The rim has no colour of its own here, because MarkAchieved sets it to the suit's.
    /// </summary>
    private static readonly SurfaceLook s_paper = new() { Top = SKColors.White, Bottom = new(0xFFF6E8CC), Radius = 18, RimWidth = 6, RimInset = 0 };

    private readonly StateBy<State> _states = [];
    private SceneObject _card = null!, _guessIcon = null!;
    private Label _rankText = null!, _multiplierText = null!, _number = null!;
    private Surface _paper = null!;
    private Image _guessImage = null!;
    private Args _setupArgs;

    public enum State { Empty = 0, Achieved = 1 }

    /// <param name="Gap">Space between this item and the next, where the icon of the guess goes.</param>
    public readonly record struct Args(int Number, bool IsNextExist, float Gap);

    /// <summary>
    /// CardId is the card on which the guess was made, not the one dealt after it.
    /// </summary>
    public readonly record struct AchievementArgs(int CardId, float Multiplier, HiloMachine.BetType BetType);

    public static SceneObject Build()
    {
        var item = new HiloHistoryItem();
        SceneObject slot = Make.Box(s_slot, Size.X, Size.Y, "Slot").With(
            Make.Text(Text("HILO.GUESS"), 28, s_engraved).At(0, 26),
            Make.Text("", 58, s_engraved, weight: 800).At(0, -15).Out(out item._number));
        item._card = Make.Box(s_paper, Size.X, Size.Y, "Achieved").Out(out item._paper).With(
            Make.Text("", 66, weight: 800).At(0, 16).Out(out item._rankText),
            HiloArt.ShrinkingText(32, HiloArt.Wine).Stretch(8, 62, 8, 6).Out(out item._multiplierText));
        item._guessIcon = Make.Icon("HiLo/higher", 46).Out(out item._guessImage);
        item._states.Add(State.Empty, slot);
        item._states.Add(State.Achieved, item._card);
        return new SceneObject("Step") { Size = Size }.With(slot, item._card, item._guessIcon).With(item);
    }

    public override void Setup(Args args)
    {
        _setupArgs = args;
        _number.Text = $"{args.Number}";
        // A gap of 39 would give 27.3, so the icon is held at 46; a gap of 101 gives 70.7.
        _guessIcon.Size = new Vector2(Math.Clamp(0.7f * args.Gap, 46, 72));
        // The icon sits midway between the cards, but below a gap of 40 its centre stays 20 short
        // of the next card: at 39 the offset is 19, not 19.5.
        _guessIcon.At(Size.X / 2 + Math.Min(args.Gap / 2, args.Gap - 20), 6);
        ResetItem();
    }

    public override void MarkAchieved(AchievementArgs achievementArgs)
    {
        Color suit = CardUtils.CalculateSuitType(achievementArgs.CardId).ToColor();
        _rankText.Text = $"{CardUtils.CalculateRank(achievementArgs.CardId)}";
        _rankText.Color = suit;
        _paper.Look = s_paper with { Rim = suit };
        _multiplierText.Text = HiloArt.FormatMultiplier(achievementArgs.Multiplier);
        _guessImage.Picture = HiloArt.SignOf(achievementArgs.BetType);
        _guessIcon.Active = _setupArgs.IsNextExist;
        _states.State = State.Achieved;
        _card.Pop(0.4f);
    }

    public override void MarkSkipped() { }

    /// <summary>
    /// The rank and multiplier texts keep their old values until MarkAchieved overwrites them.
    /// </summary>
    public override void ResetItem()
    {
        _states.State = State.Empty;
        _guessIcon.Active = false;
    }
}
