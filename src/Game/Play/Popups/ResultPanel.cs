// Panel with a round's result; its button covers PLAY, so players can keep clicking there.
using Orvel.App.Models;
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Effects;
using Orvel.Ui.Screens;

namespace Orvel.Play.Popups;

internal sealed class ResultPanel
{
    /// <summary>Height of the row with the amount, when the panel is shown as a large popup.</summary>
    public const float WindowRowHeight = 225;

    // From this multiplier on, a win is celebrated with an effect over the whole board.
    private const float BigWinFrom = 10;

    private const float RibbonScale = 0.56f, RibbonFromTop = 12, UnderRibbon = 70;
    private const float Gap = 20, SideWidth = 230, WindowWidth = 880;
    private const float VideoWidth = 520, VideoHeight = 112;

    // `MinRowHeight`: the amount's row shrinks this far, to keep chips on the betting table visible.
    private const float MinRowHeight = 76, AmountFontSize = 94.5f;

    // COLLECT covers the play button. Ignore taps at first, or a player still tapping PLAY would collect a win unseen.
    // Keep the controls blocked while the panel disappears, or a double click on COLLECT would also place the next bet.
    private const float IgnoreTapsSeconds = 0.3f, LeaveSeconds = 0.3f;

    private static readonly Vector2 s_row = new(968, 150);

    private readonly BaseMenu _menu;
    private readonly SceneObject _header, _row, _cheer;
    private readonly SceneObject[] _buttons;

    /// <summary>Builds the panel; the result decides which of the title ribbons and which of the buttons it shows.</summary>
    public ResultPanel(BaseMenu menu, AdPlaces place, SceneObject[] ribbons, params SceneObject[] buttons)
    {
        _menu = menu;
        _buttons = buttons;
        Amount = RoundPopup.Amount(s_row.Y).Named("Reward").At(0, 0).Out(out Label amount);
        Amount.Size = new Vector2(s_row.X - 2 * SideWidth, s_row.Y);
        AmountText = amount;
        SceneObject noteText = Make.Paragraph("", SideWidth - 20, s_row.Y, 60, Look.Bright).Named("Note").Out(out Label note);
        note.Weight = 800;
        Note = note;
        _row = new SceneObject("Row") { Size = s_row }.With(
            Figure.At((SideWidth - s_row.X) / 2, 0),
            Amount,
            noteText.At((s_row.X - SideWidth) / 2, 0));
        Video = RoundPopup.VideoButton(place);
        _header = new SceneObject("Header").With(ribbons);
        _cheer = Make.Cheer(900, 500);
        Panel = RoundPopup.Panel(out SceneObject offer).With(_row, offer, Video).With(buttons).With(_header);
        Offer = offer.Require<Label>();
        Offer.Wrap = true;
        Offer.AutoShrink = true;
        Panel.Add(_cheer).MoveToBack();
    }

    public SceneObject Panel { get; }

    /// <summary>The recessed box that shows the won or lost gems in large digits.</summary>
    public SceneObject Amount { get; }

    public Label AmountText { get; }

    /// <summary>Container for the game's character or another picture, left of the amount.</summary>
    public SceneObject Figure { get; } = new("Figure");

    /// <summary>Text right of the amount: the multiplier of a win, or an explanation of a loss.</summary>
    public Label Note { get; }

    /// <summary>Text that says what the player gets for watching the video.</summary>
    public Label Offer { get; }

    public SceneObject Video { get; }

    public SceneObject BuildFrame(float leaveSeconds = LeaveSeconds, params SceneObject[] behind) =>
        MenuFrame.Popup(_menu, IgnoreTapsSeconds, leaveSeconds, [.. behind, Panel]);

    /// <param name="hasButton">False if the panel has no button to close it, and closes automatically.</param>
    public void CoverControls(bool hasVideo, SceneObject? details = null, bool hasButton = true)
    {
        (Rect controls, Rect play) = _menu.Object.Parent!.FindAll<ControlPanel>().First(static panel => panel.Object.Active).RestingRects;
        float overPlay = play.Top - controls.Y + Gap;
        float overVideo = overPlay + (hasVideo ? VideoHeight + Gap : 0);
        float overDetails = overVideo + (details == null ? 0 : details.Size.Y + Gap);
        float row = Math.Clamp(controls.Height - overDetails - UnderRibbon, MinRowHeight, s_row.Y);
        Panel.Size = new Vector2(controls.Width, Math.Max(controls.Height, overDetails + row + UnderRibbon));
        Panel.Bottom(controls.Y - _menu.Object.WorldRect.Y);
        // The popup opens by growing from its pivot, so move the pivot to the panel's position.
        Panel.Parent!.Pivot = new Vector2(0.5f, Panel.Position.Y / _menu.Object.Height);
        // Leave the board bright, but darken other popups: a round can also end while the settings are open.
        _menu.Object.Find<Shade>()!.Object.Active = MenuManager.Service.CurrentMenu != MenuType.Main;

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
        _header.Pin(0.5f, 1, 0, -RibbonFromTop).Scale = new Vector2(RibbonScale);
        _cheer.Pin(0.5f, 1);
    }

    /// <summary>Shows the panel in the middle of the screen, for gifts outside of a round.</summary>
    /// <param name="above">Height by which the gift's picture extends above the title ribbon.</param>
    public void ShowAsWindow(bool hasVideo, float above)
    {
        Panel.Size = new Vector2(WindowWidth, 0);
        RoundPopup.FitPanel(Panel, hasVideo, WindowRowHeight, above);
        Panel.Parent!.Pivot = new Vector2(0.5f);
        _menu.Object.Find<Shade>()!.Object.Active = true;

        Place(RoundPopup.LowerSize, RoundPopup.BottomPadding);
        Video.Size = RoundPopup.VideoSize;
        Offer.Object.Size = new Vector2(RoundPopup.VideoSize.X, 60);
        Video.Bottom(RoundPopup.VideoBottom);
        Offer.Object.Bottom(RoundPopup.VideoBottom + RoundPopup.VideoSize.Y + 10);
        SizeRow(s_row.Y);
        _row.Pin(0.5f, 1, 0, -RoundPopup.ContentTop - WindowRowHeight / 2).Scale = new Vector2(WindowRowHeight / s_row.Y);
        _header.Pin(0.5f, 1, 0, 48).Scale = Vector2.One;
        _cheer.At(0, 300).Active = true;
    }

    public static string TitleOf(RewardArgs reward, float multiplier)
    {
        if (reward.ReturnsOnlyStake)
            return Text("RESULT.BACK");
        return Text(multiplier >= BigWinFrom ? "RESULT.BIG_WIN" : "RESULT.WIN");
    }

    /// <summary>Plays the sound of a win, except for a big win, whose effect has its own sound.</summary>
    public static void PlayJingle(RewardArgs reward, float multiplier)
    {
        if (multiplier < BigWinFrom)
            Sounds.Play(reward.ReturnsOnlyStake ? Sounds.Land : Sounds.Success);
    }

    /// <summary>Shows a win, and celebrates it only if it is larger than the stake.</summary>
    public void Celebrate(RewardArgs reward, float multiplier)
    {
        Note.Text = multiplier > 0 ? NumberUtils.ToMultiplier(multiplier) : "";
        Note.Size = 60;
        Note.Color = Look.Bright;
        AmountText.Object.Alpha = 1;
        _cheer.Active = !reward.ReturnsOnlyStake;
        if (multiplier < BigWinFrom)
            return;
        Rect screen = _menu.Object.WorldRect;
        float lower = screen.Y + Panel.Position.Y + Panel.Size.Y / 2;
        float upper = screen.Top - Header.Height;
        WinShow.Play(EffectType.SlotBigWin, reward.Amount, new Vector2(screen.Center.X, (2 * lower + upper) / 3), gems: 0);
    }

    /// <summary>Shows a loss.</summary>
    /// <param name="note">Explanation shown beside the lost amount.</param>
    public void Commiserate(string note)
    {
        Note.Text = note;
        Note.Size = 38;
        Note.Color = Look.Quiet;
        AmountText.Object.Alpha = 0.6f;
        _cheer.Active = false;
    }

    private void SizeRow(float height)
    {
        _row.Size = new Vector2(s_row.X, height);
        Amount.Size = new Vector2(Amount.Size.X, height);
        Figure.Scale = new Vector2(height / s_row.Y);
        AmountText.Size = Math.Min(AmountFontSize, 0.8f * height);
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
