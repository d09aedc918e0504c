// Event data for when the ad settings have loaded or failed to load.
namespace Orvel.Services.Ads;

public sealed class AdSettingsLoadCompleteArgs(bool isSuccess, AdSettingsResponseView? settings) : EventArgs
{
    public bool IsSuccess => isSuccess;
    public AdSettingsResponseView? Settings => settings;
}
