// The panel where the player picks a flag.
using Orvel.Ui.Scrolling;
using Orvel.Ui.Stating;

namespace Orvel.Meta.Leaderboards;

/// <summary>
/// Shows the flags in a scrolling grid and keeps the chosen code in SelectedCountryCode, for the
/// owner to read when its confirm callback runs. A click goes from FlagOption through the row's
/// callback to SetSelection, which updates the preview and reloads the list. The scroll view then
/// calls Reload for its rows, and each row hands its cells their flag and selected state. Rows and
/// cells are reused while scrolling, so the choice must live here and not in a cell.
/// </summary>
public sealed class FlagSelectionController : OrvelBehaviour, IInfinityScrollReloader
{
    private const float GridWidth = 860, CellWidth = 170;

    private static readonly string[] s_options = [.. Flags.Codes];

    private readonly InfinityScrollView _scrollView;
    private readonly Image _previewImage;
    private readonly Label _previewCode;

    public FlagSelectionController(Action confirm, Action cancel)
    {
        _scrollView = new InfinityScrollView { Template = static () => FlagOptionRow.Build(GridWidth), InfinityScrollReloader = this, Spacing = 0 };
        var shade = new FadedVerticalScrollView(_scrollView.ScrollRect);
        shade.SetShade(Look.Well.Top);
        Panel = Make.Popup(Text("PROFILE.FLAGS.TITLE"), 960, 1300, Look.Violet, cancel).With(this).With(
            Make.Drawing(Flags.Of(null), 1.9f, "Preview").Top(62).Out(out _previewImage),
            Make.Sparkles(420, 190, 5).Top(44),
            Make.Text("", 56, Look.Bright, weight: 800, Align.Left).Top(138, 144).Out(out _previewCode),
            Make.Well(GridWidth + 20, 850).Top(246).With(_scrollView.Build(GridWidth, 826).With(shade)),
            Make.Button(Text("PROFILE.FLAGS.CANCEL"), Look.Violet, cancel, 380, 116).Bottom(52, -230).Named("Cancel"),
            Make.Button(Text("PROFILE.FLAGS.CONFIRM"), Look.Green, confirm, 440, 116).Bottom(52, 210).Named("Confirm"));
    }

    public SceneObject Panel { get; }
    public string SelectedCountryCode { get; private set; } = Flags.Default;

    /// <summary>Selects the player's current flag.</summary>
    public void Prepare()
    {
        // Must run before SetSelection, which reloads the list and so needs its row and cell
        // layout.
        _scrollView.Setup(ItemOrderType.FIRST_ROW_FIRST, s_options.Length, CellWidth);
        // The options are compared in lower case. An account code that isn't among them selects
        // the default flag, so the preview has a picture in any case.
        string own = Account.CountryCode.ToLowerInvariant();
        SetSelection(s_options.Contains(own) ? own : Flags.Default);
    }

    /// <summary>
    /// Passes the selection on at each reload, because a row may have shown other flags before. The
    /// cast relies on Template building nothing but FlagOptionRow.
    /// </summary>
    public void Reload(int index, InfinityBaseItem baseItem, InfinityScrollView infinity) =>
        ((FlagOptionRow)baseItem).SetData(index, s_options, SelectedCountryCode, option => SetSelection(option.CountryCode));

    private void SetSelection(string countryCode)
    {
        SelectedCountryCode = countryCode;
        _previewImage.Picture = Flags.Of(countryCode);
        // The default flag belongs to no country, so the preview shows no code beside it.
        _previewCode.Text = countryCode == Flags.Default ? "" : countryCode.ToUpperInvariant();
        // Refreshes the old and the new choice together: one cell shrinks back while the other
        // grows.
        _scrollView.InternalReload();
    }
}

public sealed class FlagOptionRow : InfinityScrollGridItem<FlagOption>
{
    public static SceneObject Build(float width) => new("Row")
    {
        Size = new Vector2(width, 128),
        Components = { new GridLayout(), new FlagOptionRow { CellTemplate = FlagOption.Build } },
    };

    public void SetData(int rowIndex, IReadOnlyList<string> options, string selectedCode, Action<FlagOption> onOptionClicked)
    {
        foreach ((int i, FlagOption cell) in GetItems(rowIndex, options.Count).Index())
        {
            // Turns the cell's place into an index of the whole list: with 5 cells in a row, cell
            // 3 of row 2 shows option 3 + 2 * 5 = 13. In a last row that isn't full, GetItems must
            // return only the cells that have an option.
            string code = options[i + rowIndex * InfinityScrollView!.ItemPerRow];
            cell.SetFlagOption(code, Flags.Of(code), code == selectedCode, onOptionClicked);
        }
    }
}

public sealed class FlagOption(Image flagImage, StateBy<FlagOption.FlagType> stateBy) : Component
{
    private Action<FlagOption>? _onClicked;
    private Tween? _scaleTween;

    public enum FlagType { Selected = 0, Unselected = 1 }

    public string CountryCode { get; private set; } = "";

    public static SceneObject Build()
    {
        SceneObject chosen = Make.Box(Look.Gold.Surface.Face() with { Radius = 20 }, 140, 100);
        SceneObject plain = Make.Box(Look.Card.Face() with { Radius = 20 }, 140, 100);
        SceneObject flag = Make.Drawing(Flags.Of(null)).Out(out Image image);
        var option = new FlagOption(image, new() { { FlagType.Selected, chosen }, { FlagType.Unselected, plain } });
        return new SceneObject("Flag")
        {
            Size = new Vector2(160, 124),
            Components = { option, new Button { Clicked = option.OnClicked } },
            Children = { chosen, plain, flag },
        };
    }

    public void SetFlagOption(string code, Picture sprite, bool selected, Action<FlagOption> onClick)
    {
        // Compare before CountryCode is overwritten below. A new cell has the code "", so its
        // first flag also appears without animation.
        bool isOtherCountry = code != CountryCode;
        flagImage.Picture = sprite;
        CountryCode = code;
        Object.Name = $"flag-{code}";
        _onClicked = onClick;
        SetSelected(selected);
        // This reused item showed another country before, so skip the scale animation.
        if (isOtherCountry)
            _scaleTween!.Complete();
    }

    /// <summary>
    /// Completes the previous tween first, so two of them never pull at the scale together. It
    /// leaves _scaleTween set, which SetFlagOption relies on when it completes the tween at once.
    /// </summary>
    private void SetSelected(bool selected)
    {
        stateBy.State = selected ? FlagType.Selected : FlagType.Unselected;
        _scaleTween?.Kill(complete: true);
        _scaleTween = Object.ScaleTo(selected ? 1.2f : 1, 0.15f).Ease(Ease.OutQuad).Real();
    }

    /// <summary>
    /// Passes the cell itself, and the receiver reads its CountryCode, so a reused cell reports the
    /// flag it shows now.
    /// </summary>
    private void OnClicked()
    {
        Sounds.Play(Sounds.Pick);
        _onClicked?.Invoke(this);
    }
}
