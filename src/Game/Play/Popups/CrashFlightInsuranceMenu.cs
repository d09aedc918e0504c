// Popup that offers a video for insurance, which raises the flight's crash point.
using System.Globalization;
using Orvel.Services.Ads;

namespace Orvel.Play.Popups;

public sealed class CrashFlightInsuranceMenu : BaseRewardedFeatureMenu<CrashFlightInsuranceMenu.Args>
{
    private static readonly Picture s_sky = OfferPopup.Sky(new(0xFF3A1D8F), new(0xFFFF8F7A), new(0xC8FFE9A8), new(0xFFFFC9C0));
    private static readonly ButtonLook s_ribbon = Look.Accent(new(0xFF2F9BF0));

    private readonly Label _multiplierText = Make.Text("", 84, Look.Gold.Text, weight: 800).Named("Multiplier").Stretch(20, 0, 20, 0).Require<Label>();

    public override MenuType MenuType => MenuType.KestivaInsurance;

    protected override string DescriptionKey => "CRASH.INSURANCE.DESCRIPTION";
    protected override object[] DescriptionArgs => [Multiplier];

    private string Multiplier => string.Create(CultureInfo.InvariantCulture, $"x{LatestArgs.EnsuredMultiplier:F2}");

    public static SceneObject Build()
    {
        var menu = new CrashFlightInsuranceMenu();
        menu._multiplierText.AutoShrink = true;
        // The parachute swings around a point in its canopy, together with the sign that shows the multiplier.
        SceneObject parachute = new SceneObject("Parachute") { Components = { new OfferPopup.Sway { Degrees = 4, Seconds = 1.3f } } }.At(0, 130).With(
            Make.Icon("Play/parachute", 340, 290).At(0, -68),
            Make.Box(Look.Gold.Surface with { Radius = 36, Depth = 10 }, 270, 112, "Badge").At(0, -252).With(menu._multiplierText.Object));
        return OfferPopup.Build(
            menu, AdPlaces.kestiva_flight_insurance,
            new("CRASH.INSURANCE.TITLE", "CRASH.INSURANCE.ACCEPT", "CRASH.INSURANCE.REJECT"),
            s_ribbon, s_sky, parachute);
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        _multiplierText.Text = Multiplier;
        Sounds.Play(Sounds.BonusReveal);
    }

    /// <summary>Both callbacks must start the flight, because the player has already paid for it.</summary>
    public new sealed class Args(float ensuredMultiplier, Action? onRejected, Action? onRewardCompleted)
        : BaseRewardedFeatureMenu.Args(onRejected, onRewardCompleted)
    {
        public float EnsuredMultiplier => ensuredMultiplier;
    }
}
