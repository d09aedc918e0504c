// The result of a race: the winning horse, and what the player's bet paid.
namespace Orvel.Games.Table.HorseRace;

/// <summary>
/// Presents the result of a race on a plaque that pops up and shrinks away. Build creates it
/// inactive and fills in the labels, which Show then sets from the winner, the bet and the win.
/// Show and Hide animate the same object, so each stops the other's tween first.
/// </summary>
public sealed class WinnerPanel : Component
{
    private readonly Image _winnerImage = new();
    private readonly Burst _confetti = new()
    {
        Picture = Scenery.Paper,
        Colors = [.. HorseData.All.Select(static horse => horse.Silk)],
        Count = 50,
        Speed = (500, 1300),
        Spread = 70,
        Gravity = -1500,
        Life = (0.9f, 1.5f),
        Size = (20, 32),
        Spin = 400,
    };

    /// <summary>
    /// Build assigns these through its Out calls, so a panel is usable only when created there.
    /// </summary>
    private Label _title = null!, _reason = null!, _reward = null!;

    public string RewardText => _reward.Text;

    public static SceneObject Build()
    {
        var panel = new WinnerPanel();
        SceneObject plaque = Make.Box(RaceBoard.Plaque, 720, 430, "Winner").With(panel).With(
            new SceneObject("Confetti").With(panel._confetti).At(0, 240),
            new SceneObject("Head") { Size = new Vector2(460) }.With(panel._winnerImage).At(0, 272),
            Make.Text("", 68, weight: 800, outline: 6, outlineColor: new(0xFF06301E)).At(0, 26).Out(out panel._title),
            Make.Text("", 38, new(0xFFBFEFCF)).At(0, -44).Out(out panel._reason),
            Make.Box(Look.Well with { Top = new(0xFF06301E), Bottom = new(0xFF0A4229) }, 580, 104)
                .At(0, -132)
                .With(Make.Text("", 76, weight: 800).Out(out panel._reward)));
        plaque.Active = false;
        return plaque;
    }

    /// <param name="bet">The bet option of the winning horse, even if the player placed no chip on it.</param>
    /// <param name="isGain">Whether the win is above the sum of all chips.</param>
    public void Show(HorseData winner, BetsWithOption bet, long win, bool isGain)
    {
        string odds = NumberUtils.ToMultiplier(bet.Multiplier);
        _winnerImage.Picture = winner.HorseHeadSprite;
        _title.Text = Text("CAR_RACE.WINNER", winner.Name);
        string stake = LocalizationUtils.Gem + StringUtils.ToDotNumber(bet.TotalBet);
        _reason.Text = Text(win > 0 ? "CAR_RACE.BACKED" : "CAR_RACE.NOT_BACKED", winner.Number, odds, stake);
        _reward.Text = win > 0 ? $"{LocalizationUtils.Gem}{win}" : Text("CAR_RACE.LOSE");
        // The losing text is words instead of a number, so it gets a smaller size.
        _reward.Size = win > 0 ? 76 : 48;
        _reward.Color = win > 0 ? Look.Bright : SKColors.White;
        // Stops a running Hide, whose last step would otherwise switch off the panel that is being
        // shown.
        Tween.Kill(Object);
        Object.Active = true;
        Object.Scale = new Vector2(0.4f);
        Object.ScaleTo(1, 0.25f).Ease(Ease.OutBack);
        // A win can be smaller than the stakes: with 100 bet over several horses and 80 won, the
        // reward is shown but no confetti flies.
        if (isGain)
            _confetti.Play();
    }

    public void Hide()
    {
        Tween.Kill(Object);
        // A hidden panel is left alone. A visible one stays active until it has shrunk, since
        // switching it off at once would hide the animation.
        if (Object.Active)
            Object.ScaleTo(0, 0.15f).Ease(Ease.InQuad).Done(() => Object.Active = false);
    }
}
