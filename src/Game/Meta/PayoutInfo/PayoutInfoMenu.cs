// Popup that lists payouts, such as those of poker hands or wheel slices.
using Orvel.Ui;
using Orvel.Ui.Pooling;
using Orvel.Ui.Widgets;

namespace Orvel.Meta.PayoutInfo;

/// <summary>
/// Shows a titled popup with one row for each payout, sized to fit its rows up to a limit and
/// scrollable beyond it. Register hands Build to the menu templates, and Build creates the panel,
/// the list and a row pool without any content. Each showing passes an Args, from which OnAfterShow
/// sets the title, refills the rows from the pool and only then sets the panel's height.
/// </summary>
public sealed class PayoutInfoMenu : BaseMenu
{
    private const float Width = 940;
    private const float Above = 76, Below = 44, Gap = 10;

    // Half a row is cut off, to show that a longer list can be scrolled.
    private const float MaxVisibleRows = 11.5f;

    private static readonly SurfaceLook[] s_rowColors = [Look.Card with { Radius = 28, Depth = 0, Shadow = 0 }, Look.Well with { Radius = 28 }];

    private SceneObject _panel = null!;
    private HeaderLocalizedEvent _header = null!;
    private ScrollView _list = null!;
    private ObjectPool<PayoutInfoRow> _pool = null!;

    /// <param name="PayoutInfo">Title and payout of each row, from the top.</param>
    public sealed record Args(OrderedDictionary<string, string> PayoutInfo, string TitleLocalizationKey);

    public override MenuType MenuType => MenuType.PayoutInfo;

    public static void Register() => MenuTemplates.Add(MenuType.PayoutInfo, Build);

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        // A missing or wrong argument throws here, before the title or any row has changed.
        Args args = param as Args ?? throw new ArgumentException($"Argument of type {typeof(Args)} expected");
        _header.SetTitle(new LocalizedString(args.TitleLocalizationKey));
        // Gives back the rows of an earlier showing, so that they are reused and don't stay in the
        // list beside the new ones.
        _pool.ResetPool();
        foreach ((int i, (string title, string payout)) in args.PayoutInfo.Index())
            _pool.GetObject()!.Setup(title, payout, s_rowColors[i % s_rowColors.Length]);
        // Each row counts with one gap, and the panel adds one more. 8 rows need 8 * 94 = 752,
        // which makes the panel 76 + 44 + 10 + 752 = 882 high; from 12 rows on it stays at 1211.
        float rowsHeight = Math.Min(args.PayoutInfo.Count, MaxVisibleRows) * (PayoutInfoRow.Height + Gap);
        _panel.Size = new Vector2(Width, Above + Below + Gap + rowsHeight);
        _list.VerticalPosition = 1;
    }

    [GalleryPage("payouts")]
    private static void Page()
    {
        // Sample rows from 50 gems at 23 % to 3.200 gems at 2 %. The titles are dictionary keys,
        // so they must differ.
        IEnumerable<KeyValuePair<string, string>> rows = Enumerable.Range(1, 8)
            .Select(static i => KeyValuePair.Create($"{LocalizationUtils.Gem} {StringUtils.ToDotNumber(50 * i * i)}", $"{26 - 3 * i} %"));
        MenuManager.Navigate(MenuType.PayoutInfo, new Args(new(rows), "RESULT.WIN"));
    }

    private static SceneObject Build()
    {
        var menu = new PayoutInfoMenu();
        // The height of 0 is a placeholder until OnAfterShow knows the number of rows.
        menu._panel = Make.Popup("", Width, 0, Look.Violet, menu.ReturnPreviousMenu).At(0, -40).With(
            Make.List(0, 0, out SceneObject rows, Gap, Gap).Stretch(20, Above, 20, Below).Out(out menu._list));
        menu._panel.Out(out menu._header);
        menu._pool = new ObjectPool<PayoutInfoRow>(PayoutInfoRow.Build, rows, 0, int.MaxValue);
        return MenuFrame.Popup(menu, menu._panel);
    }
}

public sealed class PayoutInfoRow(Label titleText, Label payoutText) : Component
{
    public const float Height = 84;

    public static SceneObject Build()
    {
        SceneObject title = Make.Text("", 44, align: Align.Left).Named("Title").Stretch(32, 0, 290, 0).Out(out Label titleText);
        SceneObject payout = Make.Text("", 48, Look.Bright, weight: 800, Align.Right).Named("Payout").Stretch(590, 0, 32, 0).Out(out Label payoutText);
        // The title gets 538 units and the payout 238, with 20 between them, so longer texts have
        // to shrink.
        titleText.AutoShrink = payoutText.AutoShrink = true;
        return Make.Card(860, Height, "Row").With(title, payout).With(new PayoutInfoRow(titleText, payoutText));
    }

    public void Setup(string title, string payout, SurfaceLook background)
    {
        titleText.Text = title;
        payoutText.Text = payout;
        Object.Require<Surface>().Look = background;
        // Makes the order of the rows follow the order of the Setup calls, whichever row the pool
        // hands out.
        Object.MoveToFront();
    }
}
