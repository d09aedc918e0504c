// The panel of a round's result. It lies over the controls, as wide and as high as they are, and its lower button over the play
// button: the board stays in sight, and the pointer is already where it is needed next.
using Orvel.App.Models;
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Effects;
using Orvel.Ui.Screens;

namespace Orvel.Play.Popups;

internal sealed class ResultPanel
{
    /// <summary>The height of the amount in the window of a gift.</summary>
    public const float WindowRowHeight = 225;

    private const float BigWinFrom = 10, RibbonScale = 0.56f, RibbonDrop = 12, UnderRibbon = 70, Gap = 20, Aside = 230, VideoWidth = 520, VideoHeight = 112, WindowWidth = 880;

    // Over low controls the row of the amount is low too: a higher panel would hide the lowest bets on a table.
    private const float LowRow = 76, AmountSize = 94.5f;

    // Who taps on as his round ends collects nothing unseen, and the second tap of a double click on COLLECT stakes no bet.
    private const float DeafSeconds = 0.3f, LeaveSeconds = 0.3f;

    private static readonly Vector2 s_row = new(968, 150);

    private readonly BaseMenu _menu;
    private readonly SceneObject _header, _row, _cheer;
    private readonly SceneObject[] _buttons;

    /// <param name="ribbons">The headlines, of which one is seen at a time.</param>
    /// <param name="buttons">The same for the buttons that go on.</param>
    public ResultPanel(BaseMenu menu, AdPlaces place, SceneObject[] ribbons, params SceneObject[] buttons)
    {
        (_menu, _buttons) = (menu, buttons);
        Amount = RoundPopup.Amount(s_row.Y).Named("Reward").At(0, 0).Out(out Label amount);
        (Amount.Size, AmountText) = (new Vector2(s_row.X - 2 * Aside, s_row.Y), amount);
        _row = new SceneObject("Row") { Size = s_row }.With(
            Figure.At((Aside - s_row.X) / 2, 0), Amount, Make.Paragraph("", Aside - 20, s_row.Y, 60, Look.Bright).Named("Note").At((s_row.X - Aside) / 2, 0).Out(out Label note));
        (Note, note.Weight) = (note, 800);
        Video = RoundPopup.VideoButton(place);
        (_header, _cheer) = (new SceneObject("Header").With(ribbons), Make.Cheer(900, 500));
        Panel = RoundPopup.Panel(out SceneObject offer).With(_row, offer, Video).With(buttons).With(_header);
        Offer = offer.Require<Label>();
        (Offer.Wrap, Offer.AutoShrink) = (true, true);
        Panel.Add(_cheer).MoveToBack();
    }

    public SceneObject Panel { get; }

    /// <summary>The large amount in its hollow.</summary>
    public SceneObject Amount { get; }

    public Label AmountText { get; }

    /// <summary>Stands at the left of the amount.</summary>
    public SceneObject Figure { get; } = new("Figure");

    /// <summary>At its right: what has multiplied the stake, or what has become of it.</summary>
    public Label Note { get; }

    /// <summary>Says what the video brings.</summary>
    public Label Offer { get; }

    public SceneObject Video { get; }

    public SceneObject BuildFrame(float leaveSeconds = LeaveSeconds, params SceneObject[] behind) => MenuFrame.Popup(_menu, DeafSeconds, leaveSeconds, [.. behind, Panel]);

    /// <param name="details">What a game shows besides, under the amount.</param>
    /// <param name="hasButton">Without one, as where the panel goes by itself, the amount stands in the middle.</param>
    public void LieOverControls(bool hasVideo, SceneObject? details = null, bool hasButton = true)
    {
        (Rect controls, Rect play) = _menu.Object.Parent!.FindAll<ControlPanel>().First(static one => one.Object.Active).AtRest;
        float overPlay = play.Top - controls.Y + Gap;
        float overVideo = overPlay + (hasVideo ? VideoHeight + Gap : 0);
        float overDetails = overVideo + (details == null ? 0 : details.Size.Y + Gap);
        float row = Math.Clamp(controls.Height - overDetails - UnderRibbon, LowRow, s_row.Y);
        Panel.Size = new Vector2(controls.Width, Math.Max(controls.Height, overDetails + row + UnderRibbon));
        Panel.Bottom(controls.Y - _menu.Object.WorldRect.Y);
        // It grows out of its own place.
        Panel.Parent!.Pivot = new Vector2(0.5f, Panel.Position.Y / _menu.Object.Height);
        _menu.Object.Find<Shade>()!.Object.Active = false;

        RoundPopup.Shorten(Panel, 0);
        Place(play.Size, play.Y - controls.Y);
        Video.Size = new Vector2(VideoWidth, VideoHeight);
        Offer.Object.Size = new Vector2(s_row.X - VideoWidth - Gap, VideoHeight);
        Offer.Object.Active = hasVideo;
        Video.Bottom(overPlay, (s_row.X - VideoWidth) / 2);
        Offer.Object.Bottom(overPlay, -(VideoWidth + Gap) / 2);
        details?.Bottom(overVideo);
        SizeRow(row);
        _row.Bottom(((hasButton ? overDetails : 0) + Panel.Size.Y - UnderRibbon - row) / 2).Scale = Vector2.One;
        _header.Pin(0.5f, 1, 0, -RibbonDrop).Scale = new Vector2(RibbonScale);
        _cheer.Pin(0.5f, 1);
    }

    /// <summary>The large window of a gift that comes from elsewhere, in the middle of the darkened screen.</summary>
    /// <param name="above">How far a picture rises over the ribbon.</param>
    public void StandAlone(bool hasVideo, float above)
    {
        Panel.Size = new Vector2(WindowWidth, 0);
        RoundPopup.FitPanel(Panel, hasVideo, WindowRowHeight, above);
        Panel.Parent!.Pivot = new Vector2(0.5f);
        _menu.Object.Find<Shade>()!.Object.Active = true;

        Place(RoundPopup.LowerSize, RoundPopup.Edge);
        (Video.Size, Offer.Object.Size) = (RoundPopup.VideoSize, new Vector2(RoundPopup.VideoSize.X, 60));
        Video.Bottom(RoundPopup.VideoBottom);
        Offer.Object.Bottom(RoundPopup.VideoBottom + RoundPopup.VideoSize.Y + 10);
        SizeRow(s_row.Y);
        _row.Pin(0.5f, 1, 0, -RoundPopup.ContentTop - WindowRowHeight / 2).Scale = new Vector2(WindowRowHeight / s_row.Y);
        _header.Pin(0.5f, 1, 0, 48).Scale = Vector2.One;
        _cheer.At(0, 300).Active = true;
    }

    public static string TitleOf(RewardArgs reward, float multiplier) => Text(reward.IsOnlyBack ? "RESULT.BACK" : multiplier >= BigWinFrom ? "RESULT.BIG_WIN" : "RESULT.WIN");

    /// <summary>A big win has its show, and its sound, over the board.</summary>
    public static void PlayJingle(RewardArgs reward, float multiplier)
    {
        if (multiplier < BigWinFrom)
            Sounds.Play(reward.IsOnlyBack ? Sounds.Land : Sounds.Success);
    }

    /// <summary>What gives no more than the stake back isn't cheered.</summary>
    public void Celebrate(RewardArgs reward, float multiplier)
    {
        Note.Text = multiplier > 0 ? NumberUtils.ToMultiplier(multiplier) : "";
        Note.Size = 60;
        Note.Color = Look.Bright;
        (AmountText.Object.Alpha, _cheer.Active) = (1, !reward.IsOnlyBack);
        if (multiplier < BigWinFrom)
            return;
        Rect screen = _menu.Object.WorldRect;
        float lower = screen.Y + Panel.Position.Y + Panel.Size.Y / 2, upper = screen.Top - Header.Height;
        WinShow.Play(EffectType.SlotBigWin, reward.Amount, new Vector2(screen.Center.X, (2 * lower + upper) / 3), gems: 0);
    }

    /// <param name="note">What has become of the amount.</param>
    public void Commiserate(string note)
    {
        Note.Text = note;
        Note.Size = 38;
        Note.Color = Look.Quiet;
        (AmountText.Object.Alpha, _cheer.Active) = (0.6f, false);
    }

    private void SizeRow(float height)
    {
        (_row.Size, Amount.Size) = (new Vector2(s_row.X, height), new Vector2(Amount.Size.X, height));
        Figure.Scale = new Vector2(height / s_row.Y);
        AmountText.Size = Math.Min(AmountSize, 0.8f * height);
    }

    private void Place(Vector2 size, float bottom)
    {
        foreach (SceneObject button in _buttons)
        {
            button.Size = size;
            button.Bottom(bottom);
        }
    }
}
