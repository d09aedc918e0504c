// The result of loading the ad settings.
namespace Orvel.Services.Ads;

public sealed class AdSettingsLoadCompleteArgs(bool isSuccess, AdSettingsResponseView? settings) : EventArgs
{
    public bool IsSuccess => isSuccess;
    public AdSettingsResponseView? Settings => settings;
}
