// A popup for a question with two answers; the caller sets its texts and what each answer does.
using Orvel.Ui.Widgets;

namespace Orvel.Ui.Shell;

public sealed class InfoBox : BaseMenu
{
    private const float Width = 880, PlainHeight = 520, PictureHeight = 290;

    private SceneObject _panel = null!, _bodyImage = null!;
    private HeaderLocalizedEvent _title = null!;
    private Label _description = null!;
    private ButtonFace _accept = null!, _reject = null!;
    private Args _args;

    /// <summary>The localization keys of the box's texts, and the callback for each answer.</summary>
    public readonly record struct Args(
        Action? OnAccepted,
        Action? OnRejected,
        string TitleLocalizationKey,
        string DescriptionLocalizationKey,
        string AcceptBtnLocalizationKey,
        string RejectBtnLocalizationKey,
        object[]? DescriptionArgs = null,
        Picture? BodyImage = null,
        bool RewardedIconEnabled = false);

    public override MenuType MenuType => MenuType.InfoBox;

    public static SceneObject Build()
    {
        var box = new InfoBox();
        box._panel = Make.Popup("", Width, PlainHeight, Look.Violet).With(
            box._bodyImage = Make.Icon("gem", 300).Top(70).Named("BodyImage"),
            Make.Paragraph("", 760, 230, 52, SKColors.White).Out(out box._description).Bottom(206).Named("Description"),
            Make.Button(" ", Look.Violet, box.OnRejectBtnClicked, 370).Out(out box._reject).Bottom(64, -202).Named("Reject"),
            Make.Button(" ", Look.Green, box.OnAcceptBtnClicked, 370).Out(out box._accept).Bottom(64, 202).Named("Accept"));
        return MenuFrame.Popup(box, box._panel.Out(out box._title));
    }

    /// <summary>Escape answers the question with "no".</summary>
    public override void OnBackPressed() => OnRejectBtnClicked();

    public void OnAcceptBtnClicked() => Answer(_args.OnAccepted);

    public void OnRejectBtnClicked() => Answer(_args.OnRejected);

    protected override void OnAfterShow(object? param)
    {
        // If the argument is invalid, clear the previous question, so that the player doesn't answer that one.
        _args = param as Args? ?? default;
        if (param is not Args)
            throw new ArgumentException("param must be Args");
        _title.SetTitle(new LocalizedString(_args.TitleLocalizationKey));
        _description.Text = Text(_args.DescriptionLocalizationKey, _args.DescriptionArgs ?? []);
        _accept.SetContent(Text(_args.AcceptBtnLocalizationKey), _args.RewardedIconEnabled ? "video" : null);
        _reject.SetContent(Text(_args.RejectBtnLocalizationKey), null);
        _bodyImage.Active = _args.BodyImage != null;
        if (_args.BodyImage != null)
            _bodyImage.Require<Image>().Picture = _args.BodyImage;
        _panel.Size = new Vector2(Width, PlainHeight + (_args.BodyImage != null ? PictureHeight : 0));
    }

    // Close the box first: the callback may open another menu, which would then be closed instead.
    private void Answer(Action? follow)
    {
        ReturnPreviousMenu();
        follow?.Invoke();
    }
}
