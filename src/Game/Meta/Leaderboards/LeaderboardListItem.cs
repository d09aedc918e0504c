// A row of the leaderboard: rank, flag, name and score.
using Orvel.Services.Leaderboards;
using Orvel.Ui.Scrolling;
using Orvel.Ui.Stating;

namespace Orvel.Meta.Leaderboards;

public sealed class LeaderboardListItem : StickyInfinityBaseItem
{
    /// <summary>
    /// Width and height of a row in units; the menu also passes the height to the scroll view when
    /// it sets up the list.
    /// </summary>
    public const float Width = 984, Height = 108;

    /// <summary>
    /// Ranks 0 to 2 have a medal. The same number, 3, is the index in _ranks of the plain mark for
    /// other ranks.
    /// </summary>
    private const int Medals = 3;
    private const float NameLeft = 246, ScoreWidth = 250;

    private static readonly SurfaceLook s_own = Look.Gold.Surface with
    {
        Radius = 34,
        Depth = 6,
        GlossAlpha = 0.2f,
        Shadow = 0.4f,
        ShadowDrop = 2,
        ShadowBlur = 12,
    };
    /// <summary>
    /// Indexed by the numeric value of ItemOwner, so the order must match the enum: brown for the
    /// player's own row, white for others.
    /// </summary>
    private static readonly Color[] s_textColors = [Look.Brown, SKColors.White];

    /// <summary>
    /// The medals stand at indices 0 to 2, matching the zero-based rank, and the plain well comes
    /// last. UpdateRanking relies on this order and shows exactly one of them.
    /// </summary>
    private readonly SceneObject[] _ranks =
    [
        .. Enumerable.Range(1, Medals).Select(static place => Make.Icon($"medal-{place}", 104).Left(18, 6)),
        Make.Well(96, 68, 24).Left(22),
    ];
    private readonly Label _nonTopRank, _usernameLabel, _scoreLabel;
    private readonly Image _flagImage;
    private readonly StateBy<ItemOwner> _ownerState;
    private readonly SceneObject _row;
    private Action? _onEditButtonClicked;

    /// <summary>
    /// Builds the row's object and adds this component to it. Build returns the object, so callers
    /// get the component back through Require or Get.
    /// </summary>
    private LeaderboardListItem()
    {
        SceneObject own = Make.Box(s_own, 0, 0, "Own").Stretch(), other = Make.Card(0, 0).Stretch();
        _ownerState = new() { { ItemOwner.Me, own }, { ItemOwner.Other, other } };
        EditButton = Make.IconButton("Leaderboards/pencil", Look.Violet, OnEditButtonClicked, 88, 78).Right(ScoreWidth + 40, 4).Named("Edit");
        _row = new SceneObject("Row") { Size = new Vector2(Width, Height), Components = { this }, Children = { own, other, _ranks } }.With(
            Line(40, Align.Center, out _nonTopRank).Stretch(28, 0, Width - 112, 0),
            Make.Drawing(Flags.Of(null), 0.75f, "Flag").Left(136).Out(out _flagImage),
            Line(42, Align.Left, out _usernameLabel).Named("Name"),
            Line(44, Align.Right, out _scoreLabel).Named("Score").Stretch(Width - ScoreWidth - 26, 0, 92, 0),
            Make.Icon("gem", 56).Right(26),
            EditButton);
    }

    public enum ItemOwner { Me = 0, Other = 1 }

    public bool IsCurrentPlayer { get; private set; }
    public SceneObject EditButton { get; }

    public static SceneObject Build() => new LeaderboardListItem()._row;

    /// <summary>
    /// Sets all that depends on the entry, including both cases of ownership, so a row can be
    /// loaded again with another entry and keep nothing of the last.
    /// </summary>
    public void Load(LeaderboardEntry entry, Action onEditButtonClicked)
    {
        IsCurrentPlayer = entry.IsCurrentPlayer;
        _ownerState.State = IsCurrentPlayer ? ItemOwner.Me : ItemOwner.Other;
        _usernameLabel.Color = _scoreLabel.Color = s_textColors[(int)_ownerState.State];
        _usernameLabel.Text = PlayerNames.ForDisplay(entry.PlayerName);
        // The player's own name must end before the edit button: its right margin is 250 + 144 =
        // 394, which leaves 984 - 246 - 394 = 344 units. Other rows have a margin of 290 and 448
        // units for the name.
        _usernameLabel.Object.Stretch(NameLeft, 0, ScoreWidth + (IsCurrentPlayer ? 144 : 40), 0);
        _scoreLabel.Text = NumberUtils.ToAbbreviatedValue((long)entry.Score);
        UpdateRanking(entry.Rank);
        SetEditButton(IsCurrentPlayer, onEditButtonClicked);
        UpdateFlag(entry);
    }

    /// <summary>
    /// An entry without the flag key gives null, which Flags.Of also gets when a row is built. The
    /// podium uses this too.
    /// </summary>
    internal static Picture FlagOf(LeaderboardEntry entry) => Flags.Of(entry.Metadata.GetValueOrDefault(LeaderboardEntry.FlagKey));

    /// <summary>Builds a one-line label that shrinks to fit, and shows formatting tags in names as plain text.</summary>
    internal static SceneObject Line(float size, Align align, out Label label)
    {
        SceneObject line = Make.Text("", size, weight: 800, align: align).Out(out label);
        label.AutoShrink = true;
        label.SmallestSize = 16;
        label.IsPlain = true;
        return line;
    }

    /// <summary>
    /// Ranks count from zero: rank 0 shows the first medal with "1", rank 3 the plain well with
    /// "4", and a negative rank the well with "-".
    /// </summary>
    private void UpdateRanking(int rank)
    {
        bool hasMedal = rank is >= 0 and < Medals;
        int mark = hasMedal ? rank : Medals;
        for (int i = 0; i < _ranks.Length; i++)
            _ranks[i].Active = i == mark;
        _nonTopRank.Text = rank < 0 ? "-" : (rank + 1).ToString();
        _nonTopRank.Color = hasMedal ? Look.Ink : SKColors.White;
        // Move the rank's number down onto the round part of the medal, which hangs from a ribbon.
        _nonTopRank.Object.Position = _nonTopRank.Object.Position with { Y = hasMedal ? -5 : 0 };
    }

    private void SetEditButton(bool isEnabled, Action action)
    {
        // Other players' rows drop the action, so OnEditButtonClicked does nothing for them.
        _onEditButtonClicked = isEnabled ? action : null;
        EditButton.Active = isEnabled;
    }

    private void UpdateFlag(LeaderboardEntry entry) => _flagImage.Picture = FlagOf(entry);

    private void OnEditButtonClicked() => _onEditButtonClicked?.Invoke();
}
