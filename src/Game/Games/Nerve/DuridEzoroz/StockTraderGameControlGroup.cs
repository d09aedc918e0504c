// Control panel of Durid Ezoroz, whose TAKE button covers PLAY during a round.
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Games.Nerve.DuridEzoroz;

public sealed class StockTraderGameControlGroup : GameControlGroup
{
    private const float Height = 136, Gap = 24, AmountSize = 62, MinAmountWidth = 108, GrowSeconds = 0.2f, MaxTextScale = 1.25f;

    private const long AbbreviatedFrom = 100_000;

    private readonly Digits _amount = new(AmountSize);
    private ButtonFace _payoutFace = null!;
    private Button _play = null!, _payout = null!;
    private Label _payoutRewardText = null!;
    private float _wordSize, _halfWidth;
    private bool? _isInGame;

    public required StockTraderHistoryController HistoryController { get; init; }

    /// <summary>The screen that shows the price chart. It's enlarged during a round.</summary>
    public required ChartScreen Screen { get; init; }

    /// <summary>Makes TAKE cover PLAY. Wait until the price moves, or a double click on PLAY sells.</summary>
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
            take.SizeTo(take.Size with { X = value ? 2 * _halfWidth + Gap : _halfWidth }, GrowSeconds).Ease(Ease.OutCubic);
            if (!value)
                return;
            Tween.Kill(_play.Object);
            _play.Object.FadeTo(0, GrowSeconds);
        }
    }

    /// <summary>Builds the PLAY button, and the TAKE button that shows the current win.</summary>
    public SceneObject BuildButtons(float width, Action payout)
    {
        float halfWidth = _halfWidth = (width - Gap) / 2;
        SceneObject play = Make.Button(Text("CONTROLS.PLAY"), Look.Green, width: halfWidth, height: Height).Named("Play")
            .Out(out _play).Out(out ButtonFace playFace);
        play.Calls(static screen => screen.OnPlayButtonClick(false));
        playFace.KeepsColorWhenDisabled = true;
        playFace.Face.Add(new Shine(_play));
        SceneObject take = Make.Button(" ", Look.Gold, payout, halfWidth, Height).Named("Payout")
            .Out(out _payout).Out(out _payoutRewardText).Out(out _payoutFace);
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
            _play.Object.DimUnlessUsable(!inGame);
            _payoutRewardText.Text = Text("MINE.TAKE", inGame ? LocalizationUtils.Gem : "").TrimEnd();
            _payoutRewardText.Size = inGame ? AmountSize : _wordSize;
        }
        _isInGame = inGame;
        Screen.IsLarge = inGame;
        _play.Interactable = !inGame;
        _payout.Interactable = payoutInteractable;
        // After a sale, TAKE is disabled, but stays gold while it shows the win.
        if (_payoutFace.KeepsColorWhenDisabled != reward > 0)
            _payoutFace.KeepsColorWhenDisabled = reward > 0;
        ShowAmount(inGame ? reward : null);
    }

    // A separate label: laying out the button's whole text in each frame would be slow.
    private void ShowAmount(long? reward)
    {
        if (reward is < AbbreviatedFrom and { } whole)
            _amount.Show(whole);
        else
            _amount.Text = reward is { } large ? NumberUtils.ToAbbreviatedValue(large, AbbreviatedFrom) : "";
        float wordWidth = _payoutRewardText.PreferredSize.X;
        float amountWidth = reward == null ? 0 : Math.Max(_amount.Width, MinAmountWidth) + 8;
        float buttonWidth = _payout.Object.Width;
        // After a round, the button is still wide but about to shrink.
        float largest = IsTakeWide ? Math.Min(buttonWidth / _halfWidth, MaxTextScale) : 1;
        float scale = Math.Min(largest, (buttonWidth - 2 * Gap) / (wordWidth + amountWidth));
        _payoutRewardText.Object.Scale = _amount.Object.Scale = new Vector2(scale);
        _payoutRewardText.Object.Position = new Vector2(-scale * amountWidth / 2, 0);
        _amount.Object.Position = new Vector2(scale * (wordWidth - amountWidth + _amount.Width + 16) / 2, 0);
        _amount.Color = _payoutRewardText.Color;
    }
}
