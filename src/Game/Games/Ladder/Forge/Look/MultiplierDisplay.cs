// The multiplier for each strike, shown as ingots in an iron rack.
using Orvel.Ui.Layout;
using Orvel.Ui.Pooling;
using Orvel.Ui.Stating;

namespace Orvel.Games.Ladder.Forge;

/// <summary>
/// Shows a round's multipliers as a row of ingots that scrolls sideways. `MultiplierDisplay.Setup`
/// fills the rack from a pool and must run before `Progress`, which then moves the glowing ingot
/// one place on per call. The display decides which ingot has which state; `MultiplierItem` turns
/// that state into a look, a text colour and a punch.
/// </summary>
public enum MultiplierItemState { Upcoming = 0, Current = 1, Passed = 2 }

public sealed class MultiplierDisplay(ScrollView scrollRect) : Component
{
    public const int MaxItems = 32;

    private const float Width = 1032, Height = 132, Rim = 6, Padding = 16, Gap = 12;

    private static readonly SurfaceLook s_rack = new()
    {
        Top = new(0xFF150C10), Bottom = new(0xFF2A1A1E), Radius = 36,
        Rim = new(0xFFA8703C), RimWidth = Rim, RimInset = 0,
        Depth = 8, Base = new(0xFF4A2A14), Shadow = 0.5f,
    };

    private readonly List<MultiplierItem> _items = [];
    /// <summary>
    /// Index of the glowing ingot, or -1 while none has been earned.
    /// </summary>
    private int _earnedIndex = -1;

    private ObjectPool<MultiplierItem> Pool => field ??= new(MultiplierItem.Build, scrollRect.Content, 4, MaxItems);

    public static SceneObject Build()
    {
        // Anchored to the left edge over the full height of the view, so `Setup` gives it a width
        // and leaves the extra height at 0.
        var content = new SceneObject("Content") { AnchorMin = Vector2.Zero, AnchorMax = new(0, 1), Pivot = new(0, 0.5f) };
        var scroll = new ScrollView { Horizontal = true, Vertical = false, Content = content };
        SceneObject view = new SceneObject("Prices") { Clip = true, ClipRadius = 30, Components = { scroll } }
            .Stretch(Rim, Rim, Rim, Rim).With(content);
        return Make.Box(s_rack, Width, Height, "Multipliers").With(view).With(new MultiplierDisplay(scroll));
    }

    /// <summary>
    /// Needs at least one multiplier, because it ends by scrolling to the first. The ingots share
    /// 1000 units including gaps: three are about 321 wide, five are 188 and fill the rack exactly,
    /// and from six on they stay at about 168 and run past the edge.
    /// </summary>
    public void Setup(IReadOnlyList<float> multipliers)
    {
        // Cut off the sixth ingot at the edge, so the player sees that the rack scrolls.
        float width = (Width - 2 * (Rim + Padding) + Gap) / Math.Min(multipliers.Count, 5.55f) - Gap;
        _earnedIndex = -1;
        // Hands back the last round's ingots before new ones are taken. The loop then sets size,
        // place, text and state anew, so a reused ingot shows nothing of its old round.
        Pool.ResetPool();
        _items.Clear();
        foreach (float multiplier in multipliers)
        {
            MultiplierItem item = Pool.GetObject()!;
            item.Object.Active = true;
            item.Object.Size = new Vector2(width, 84);
            // `_items.Count` is still this ingot's index here, as it is added to the list below.
            item.Object.Left(Padding + _items.Count * (width + Gap), 4);
            item.Setup(multiplier);
            _items.Add(item);
        }
        scrollRect.Content.Size = new Vector2(2 * Padding + _items.Count * (width + Gap) - Gap, 0);
        ScrollToCentered(_items[0], animate: false);
    }

    /// <summary>
    /// The first call lights ingot 0; the second marks it as passed and lights ingot 1. Calling
    /// this more often than there are multipliers throws.
    /// </summary>
    public void Progress()
    {
        if (_earnedIndex >= 0)
            _items[_earnedIndex].State = MultiplierItemState.Passed;
        MultiplierItem earned = _items[++_earnedIndex];
        earned.State = MultiplierItemState.Current;
        ScrollToCentered(earned, animate: true);
    }

    private void ScrollToCentered(MultiplierItem item, bool animate) =>
        scrollRect.ScrollToItem(item.Object, (scrollRect.Viewport.Width - item.Object.Width) / 2, animate, 0.35f, scrollDirection: ScrollDirection.Horizontal);
}

public sealed class MultiplierItem(SceneObject body, Label multiplierText, StateBy<MultiplierItemState> itemState) : Component
{
    private static readonly SurfaceLook s_cold = new()
    {
        Top = new(0xFF7884A8), Bottom = new(0xFF454C6C), Base = new(0xFF24283E),
        Depth = 8, Radius = 22, Rim = new(0x66DFE6FA), Gloss = Gloss.Strip, GlossAlpha = 0.14f,
    };

    private static readonly SurfaceLook s_hot = s_cold with
    {
        Top = new(0xFFFFF0A0),
        Bottom = new(0xFFFF8A14),
        Base = new(0xFFB8400C),
        Rim = new(0xFFFFFBD8),
        Glow = new(0xCCFF7A14),
        GlowSize = 10,
    };

    private static readonly SurfaceLook s_spent = s_cold with
    {
        Top = new(0xFF8A3418),
        Bottom = new(0xFF561C10),
        Base = new(0xFF2E0E0A),
        Rim = new(0x66FF9A3C),
    };

    public MultiplierItemState State
    {
        get => itemState.State;
        set
        {
            itemState.State = value;
            // Finishes a punch that is still running, so that the next one starts from the normal
            // scale.
            Tween.Kill(body, complete: true);
            if (value == MultiplierItemState.Current)
                body.PunchScale(0.14f, 0.35f, 4);
            multiplierText.Color = value switch
            {
                MultiplierItemState.Current => Look.Brown,
                MultiplierItemState.Passed => new(0xFFF0A060),
                _ => SKColors.White,
            };
        }
    }

    public static SceneObject Build()
    {
        SceneObject cold = Ingot(s_cold), hot = Ingot(s_hot), spent = Ingot(s_spent);
        SceneObject text = Make.Text("", 52, weight: 800).Stretch(10, 0, 10, 0).Out(out Label label);
        label.AutoShrink = true;
        // The punch scales this inner object, so the outer one keeps the size and place that
        // `Setup` and the scrolling work with. The three looks lie on top of each other, with the
        // text in front.
        SceneObject body = new SceneObject("Ingot").Stretch().With(cold, hot, spent, text);
        return new SceneObject("Price") { Pivot = new(0, 0.5f) }.With(body).With(new MultiplierItem(body, label,
            new() { { MultiplierItemState.Upcoming, cold }, { MultiplierItemState.Current, hot }, { MultiplierItemState.Passed, spent } }));
    }

    public void Setup(float multiplier)
    {
        multiplierText.Text = NumberUtils.ToMultiplier(multiplier);
        State = MultiplierItemState.Upcoming;
    }

    private static SceneObject Ingot(SurfaceLook look) => Make.Box(look, 0, 0).Stretch();
}
