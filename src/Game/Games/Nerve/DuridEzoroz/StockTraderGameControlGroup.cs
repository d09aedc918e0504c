// The panel of Durid Ezoroz: play and take stand side by side, and take grows over the whole row while the price runs.
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Games.Nerve.DuridEzoroz;

public sealed class StockTraderGameControlGroup : GameControlGroup
{
    private const float Height = 136, Gap = 24, AmountSize = 62, LeastAmountWidth = 108, GrowSeconds = 0.2f, LargestText = 1.25f;

    private const long AbbreviatedFrom = 100_000;

    private readonly Digits _amount = new(AmountSize);
    private ButtonFace _payoutFace = null!;
    private Button _play = null!, _payout = null!;
    private Label _payoutRewardText = null!;
    private float _wordSize, _half;
    private bool? _isInGame;

    public required StockTraderHistoryController HistoryController { get; init; }

    /// <summary>It grows while a chart runs.</summary>
    public required ChartScreen Screen { get; init; }

    /// <summary>Take has the whole row. To be set once the price moves: until then the second half of a double click on play falls on nothing.</summary>
    public bool IsTakeWide
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            SceneObject take = _payout.Object;
            Tween.Kill(take);
            take.SizeTo(take.Size with { X = value ? 2 * _half + Gap : _half }, GrowSeconds).Ease(Ease.OutCubic);
            if (!value)
                return;
            Tween.Kill(_play.Object);
            _play.Object.FadeTo(0, GrowSeconds);
        }
    }

    /// <summary>They look like the ladders' row, but the amount changes in most frames.</summary>
    public SceneObject BuildButtons(float width, Action payout)
    {
        float half = _half = (width - Gap) / 2;
        SceneObject play = Make.Button(Text("CONTROLS.PLAY"), Look.Green, width: half, height: Height).Named("Play").Out(out _play).Out(out ButtonFace playFace);
        play.Calls(static screen => screen.OnPlayButtonClick(false));
        playFace.KeepsColorDisabled = true;
        playFace.Face.Add(new Shine(_play));
        SceneObject take = Make.Button(" ", Look.Gold, payout, half, Height).Named("Payout").Out(out _payout).Out(out _payoutRewardText).Out(out _payoutFace);
        _wordSize = _payoutRewardText.Size;
        _payoutFace.Face.Add(new SceneObject("Amount").With(_amount));
        take.Pivot = new Vector2(0, 0.5f);
        return new SceneObject("Buttons") { Size = new Vector2(width, Height) }.With(play.Right(0), take.Left(0));
    }

    public void SetInGameControls(bool inGame, bool payoutInteractable, long reward)
    {
        if (inGame != _isInGame)
        {
            IsTakeWide &= inGame;
            _play.Object.FadeAsUsable(!inGame);
            _payoutRewardText.Text = Text("MINE.TAKE", inGame ? LocalizationUtils.Gem : "").TrimEnd();
            _payoutRewardText.Size = inGame ? AmountSize : _wordSize;
        }
        _isInGame = inGame;
        Screen.IsLarge = inGame;
        _play.Interactable = !inGame;
        _payout.Interactable = payoutInteractable;
        // What was taken stays gold.
        if (_payoutFace.KeepsColorDisabled != reward > 0)
            _payoutFace.KeepsColorDisabled = reward > 0;
        ShowAmount(inGame ? reward : null);
    }

    // It changes in most frames, so it stands apart from the word, which then needn't move.
    private void ShowAmount(long? reward)
    {
        if (reward is < AbbreviatedFrom and { } whole)
            _amount.Show(whole);
        else
            _amount.Text = reward is { } large ? NumberUtils.ToAbbreviatedValue(large, AbbreviatedFrom) : "";
        float word = _payoutRewardText.PreferredSize.X;
        float room = reward == null ? 0 : Math.Max(_amount.Width, LeastAmountWidth) + 8;
        float fit = Math.Min(Math.Clamp(_payout.Object.Width / _half, 1, LargestText), (_payout.Object.Width - 2 * Gap) / (word + room));
        _payoutRewardText.Object.Scale = _amount.Object.Scale = new Vector2(fit);
        _payoutRewardText.Object.Position = new Vector2(-fit * room / 2, 0);
        _amount.Object.Position = new Vector2(fit * (word - room + _amount.Width + 16) / 2, 0);
        _amount.Color = _payoutRewardText.Color;
    }
}
