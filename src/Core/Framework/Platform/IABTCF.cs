namespace Corvane.Common.Utils;

/// <summary>The consent that a consent platform leaves in the preferences, under the keys of the advertising standard.</summary>
public static class IABTCF
{
    public const string TCString = "IABTCF_TCString";
    public const string CmpSdkId = "IABTCF_CmpSdkID";
    public const string CmpSdkVersion = "IABTCF_CmpSdkVersion";
    public const string GdprApplies = "IABTCF_gdprApplies";
    public const string PolicyVersion = "IABTCF_PolicyVersion";

    const int NotStored = -1;

    /// <summary>The stored values. Those that are missing are null or -1.</summary>
    public sealed record Data(string? TcString, int CmpSdkId, int CmpSdkVersion, int GdprApplies, int PolicyVersion);

    public static Data GetData() => new(
        Preferences.Has(TCString) ? Preferences.Get(TCString) : null,
        Preferences.Get(CmpSdkId, NotStored),
        Preferences.Get(CmpSdkVersion, NotStored),
        Preferences.Get(GdprApplies, NotStored),
        Preferences.Get(PolicyVersion, NotStored));
}
