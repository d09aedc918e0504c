// Popup that offers a free flight for watching a video, before a paid flight in a crash game.
using Orvel.Services.Ads;

namespace Orvel.Play.Popups;

public sealed class CrashFreePlayMenu : BaseRewardedFeatureMenu<CrashFreePlayMenu.Args>
{
    private static readonly Picture s_sky = OfferPopup.Sky(new(0xFF123C8F), new(0xFF35D6C0), new(0xC8E6FFD0), new(0xFFC4F5EA));

    private readonly Label _amountText = Make.Text("", 76, weight: 800).Named("Amount").Stretch(166, 64, 42, 76).Require<Label>();

    public override MenuType MenuType => MenuType.KestivaFreePlay;

    protected override string DescriptionKey => "CRASH.FREE_PLAY.DESCRIPTION";
    protected override object[] DescriptionArgs => [LocalizationUtils.Gem + StringUtils.ToDotNumber(LatestArgs.BetAmount)];

    /// <summary>Declining starts a paid flight, so closing the popup mustn't count as declining.</summary>
    protected override bool ClosingCountsAsRejection => false;

    public static SceneObject Build()
    {
        var menu = new CrashFreePlayMenu();
        menu._amountText.AutoShrink = true;
        SceneObject ticket = OfferPopup.Winged(Make.Icon("Play/flight-ticket", 420, 240).With(menu._amountText.Object), 190, 180);
        return OfferPopup.Build(
            menu, AdPlaces.main_lobby_free_play,
            new("CRASH.FREE_PLAY.TITLE", "CRASH.FREE_PLAY.ACCEPT", "CRASH.FREE_PLAY.REJECT"),
            Look.Green, s_sky, ticket, menu.OnBackPressed);
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        _amountText.Text = RoundPopup.Short(LatestArgs.BetAmount);
        Sounds.Play(Sounds.BonusReveal);
    }

    /// <summary>After the video, <see cref="RewardedPlayEarnedEvent"/> starts the free flight, so the game mustn't start one itself.</summary>
    /// <param name="onRejected">Must start a paid flight.</param>
    public new sealed class Args(long betAmount, Action? onRejected)
        : BaseRewardedFeatureMenu.Args(onRejected, () => new RewardedPlayEarnedEvent(betAmount).Raise())
    {
        public long BetAmount { get; } = betAmount;
    }
}
