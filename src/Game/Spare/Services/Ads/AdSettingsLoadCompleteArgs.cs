// Tells how the loading of the ad settings ended.
namespace Orvel.Services.Ads;

public sealed class AdSettingsLoadCompleteArgs(bool isSuccess, AdSettingsResponseView? settings) : EventArgs
{
    public bool IsSuccess => isSuccess;
    public AdSettingsResponseView? Settings => settings;
}
