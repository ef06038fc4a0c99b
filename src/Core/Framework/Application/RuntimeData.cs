namespace Hollowmere;

/// <summary>Which build is running, from the settings of the same name.</summary>
public static class RuntimeData
{
    const string ResourceName = "RuntimeData";

    public static string ConfigKey => CachedData(fail: false)?.ConfigKey ?? "";
    public static string ProjectCode => Required.ProjectCode;
    public static string BuildNumber => Required.BuildNumber;
    public static bool IsDevelopment => Required.IsDevelopment;
    public static string AppleAppId => Required.AppleAppId;

    /// <summary>The version of the program, which is not one of the settings.</summary>
    public static string BundleVersion { get; } = typeof(RuntimeData).Assembly.GetName().Version!.ToString(fieldCount: 3);

    public static T? GetRuntimeDataObject<T>() where T : RuntimeDataObject => Required.CustomDataObject as T;

    public static RuntimeDataAsset? CachedData(bool fail)
    {
        var cache = Host.Current.Get<Cache>();
        if (!cache.Asset.Alive()) cache.Asset = Assets.Find<RuntimeDataAsset>(ResourceName);
        if (cache.Asset is null && fail) throw new InvalidOperationException($"Resource \"{ResourceName}\" is missing!");
        return cache.Asset;
    }

    public static void InvalidateCachedData() => Host.Current.Get<Cache>().Asset = null;

    static RuntimeDataAsset Required => CachedData(fail: true)!;

    sealed class Cache
    {
        public RuntimeDataAsset? Asset { get; set; }
    }
}
