using Corvane.Common.Ads;

namespace Hollowmere.Services;

/// <summary>The changes of place at which an advert may come.</summary>
public static class InterstitialPlacement
{
    public const string EnterRegion = "int_enter_region";
    public const string EnterStation = "int_enter_station";
    public const string JobToRegion = "int_job_to_region";
    public const string RawDestinationShortcut = "int_raw_destination_shortcut";
}

/// <summary>Keeps the curtain that hides a change of screens closed until the advert is over, or has failed.</summary>
sealed class InterstitialLock(PresentationContext context, IAdManager adManager, string placement) : ILock, IAdData
{
    public string Placement => placement;
    public bool IsLocked { get; private set; }
    public bool WasLocked { get; private set; }

    public bool RewardWhenFailed(AdFailReason failReason) => false;

    public void Lock()
    {
        IsLocked = WasLocked = true;
        adManager.ShowInterstitial(this, failReason =>
        {
            IsLocked = false;
            if (failReason == AdFailReason.None) context.EnqueueAction(adManager.CheckAndShowAdRemovalPopup);
        });
    }
}
