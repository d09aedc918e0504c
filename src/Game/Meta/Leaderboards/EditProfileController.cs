// The panel where the player edits their name and flag.
using Orvel.Platform;
using Orvel.Ui.Stating;

namespace Orvel.Meta.Leaderboards;

/// <summary>
/// Lets the player save a name through the cloud account and shows the current flag, whose choice
/// it leaves to the changeFlag callback. Each activation clears the field and loads the name;
/// saving cleans and checks the input before it sends it. Both requests switch the panel to
/// Loading, which blocks Save, and afterwards compare _visit with the value noted at their start,
/// so they don't touch a panel that was closed meanwhile.
/// </summary>
public sealed class EditProfileController : OrvelBehaviour
{
    private readonly TextField _nameField;
    private readonly Label _resultText;
    private readonly Image _placeholderFlag;
    private readonly Button _save;
    private readonly StateBy<States> _state;

    // Incremented when the panel closes, so that late responses to requests from an earlier visit are ignored.
    private int _visit;

    public EditProfileController(Action changeFlag, Action close)
    {
        SceneObject spinner = Make.Spinner(64).Right(24), field = Make.Field("", "", 760, 116).Out(out _nameField);
        _state = new() { { States.Loading, spinner }, { States.Ready } };
        _nameField.Validator = OnValidateInput;
        _nameField.Changed = OnNameChanged;
        _nameField.Submitted = _ => OnSetInformationButtonClick();
        Panel = Make.Popup(Text("PROFILE.TITLE"), 880, 880, Look.Violet, close).With(this).With(
            Make.Well(760, 290).Top(66).With(
                Make.Drawing(Picture.Named("Leaderboards/tiger"), 0.92f).Left(50),
                Make.Drawing(Flags.Of(null), 1.6f, "Flag").At(160, 58).Out(out _placeholderFlag),
                Make.Button(Text("PROFILE.CHANGE_FLAG"), Look.Violet, changeFlag, 360, 88).At(160, -72).Named("ChangeFlag")),
            Make.Caption(Text("PROFILE.NAME")).Put(76, 404),
            Make.Caption(Text("PROFILE.RULE", PlayerNames.MaxLength), Align.Right).Put(804, 404),
            field.Top(436).With(spinner),
            Make.Paragraph("", 780, 100, 36, Look.Bad).Named("Result").Top(568).Out(out _resultText),
            Make.Button(Text("PROFILE.SAVE"), Look.Green, OnSetInformationButtonClick, 520, 130).Bottom(64).Named("Save").Out(out _save));
    }

    public enum States { Loading = 0, Ready = 1 }

    public SceneObject Panel { get; }

    private static CloudAuthentication Cloud => CloudAuthentication.Current;

    public void ApplyFlag() => _placeholderFlag.Picture = Flags.Of(Account.CountryCode);

    protected override void OnActivated()
    {
        ApplyFlag();
        _nameField.Text = "";
        _resultText.Text = "";
        LoadNameAndReadyAsync().Forget("reading the player's name");
    }

    protected override void OnDeactivated() => _visit++;

    /// <summary>
    /// Turns only a failed cloud request into false. Other exceptions pass through to the caller,
    /// so programming errors aren't shown as a refused name.
    /// </summary>
    private static async Task<bool> Succeeds(Task request)
    {
        try
        {
            await request;
            return true;
        }
        catch (CloudRequestException)
        {
            return false;
        }
    }

    private void SetState(States state)
    {
        _state.State = state;
        _save.Interactable = state == States.Ready;
    }

    private async Task LoadNameAndReadyAsync()
    {
        int visit = _visit;
        SetState(States.Loading);
        // Shows the name known so far while the request runs. If it fails, the second ShowName
        // repeats that name and the panel becomes ready all the same.
        ShowName();
        await Succeeds(Cloud.GetPlayerNameAsync());
        if (visit != _visit)
            return;
        ShowName();
        SetState(States.Ready);
    }

    /// <summary>
    /// The name is only a placeholder, so the field's text stays empty until the player types, and
    /// an empty text means keeping this name.
    /// </summary>
    private void ShowName() => _nameField.Placeholder = Cloud.PlayerName;

    /// <summary>
    /// Returns the character to insert, or '\0' to refuse it. The message stays until the text next
    /// changes.
    /// </summary>
    private char OnValidateInput(string text, int charIndex, char addedChar)
    {
        if (PlayerNames.CanBeTyped(addedChar))
            return addedChar;
        _resultText.Text = Text("PROFILE.REFUSED.SYMBOL");
        return '\0';
    }

    private void OnNameChanged(string text) => _resultText.Text = "";

    private void OnSetInformationButtonClick()
    {
        // Save is disabled while loading, but submitting from the field also leads here, so the
        // state is checked again to prevent a second request.
        if (_state.State == States.Ready)
            SetPlayerInfoAsync().Forget("saving the player's name");
    }

    private async Task SetPlayerInfoAsync()
    {
        // An empty field stands for the current name without the part from '#' on: "Max#1234"
        // gives "Max". Saving it unchanged therefore still counts as setting a name.
        string name = PlayerNames.Clean(_nameField.Text.Length > 0 ? _nameField.Text : Cloud.PlayerName.Split('#')[0]);
        // Refuse a name in another alphabet, such as Greek: Clean leaves at most the "_" between two words.
        bool hasLetterOrDigit = name.Any(char.IsAsciiLetterOrDigit);
        if (!hasLetterOrDigit || name.Length > PlayerNames.MaxLength)
        {
            Refuse(hasLetterOrDigit ? Text("PROFILE.REFUSED.LONG", PlayerNames.MaxLength) : Text("PROFILE.REFUSED.EMPTY"));
            return;
        }
        int visit = _visit;
        SetState(States.Loading);
        bool isSaved = await Succeeds(Cloud.UpdatePlayerNameAsync(name));
        // Comes before the check of _visit: the cloud has accepted the name, so this must be
        // recorded even if the panel was closed while waiting.
        if (isSaved)
            new PlayerDataUpdateRequestEvent(PlayerDataKeys.IsNameSet, true).Raise();
        if (visit != _visit)
            return;
        SetState(States.Ready);
        if (!isSaved)
            Refuse(Text("PROFILE.REFUSED.CLOUD"));
    }

    private void Refuse(string reason)
    {
        _resultText.Text = reason;
        Sounds.Play(Sounds.Fail, volume: 0.5f);
        // Finishes a shake still running, which puts the field back in its place. A new shake
        // started halfway would take the shifted position as its rest and leave the field
        // displaced.
        Tween.Kill(_nameField.Object, complete: true);
        _nameField.Object.PunchPosition(new Vector2(18, 0), 0.35f).Real();
    }
}
