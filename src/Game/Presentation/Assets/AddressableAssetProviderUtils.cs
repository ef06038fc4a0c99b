namespace Corvane.Common.AssetProvider;

public static class AddressableAssetProviderUtils
{
    static readonly string[] Units = ["B", "KB", "MB", "GB", "TB"];

    /// <summary>Returns a size with at most two decimals, such as "1.5 MB".</summary>
    public static string BytesToString(long byteCount)
    {
        double size = byteCount;
        int unit = 0;
        for (; Math.Abs(size) >= 1024 && unit < Units.Length - 1; unit++) size /= 1024;
        return $"{size:0.##} {Units[unit]}";
    }

    /// <summary>Returns the progress of a download, from 0 to 1.</summary>
    public static float GetDownloadProgress<T>(AssetRequest<T>? operation) where T : EngineObject =>
        operation is { DownloadStatus: { TotalBytes: > 0 } status } ? (float)status.DownloadedBytes / status.TotalBytes : 0;

    /// <summary>Returns "3.5 MB/12 MB"; an empty text if nothing has to be downloaded; "N/A" if the load was given up.</summary>
    public static string GetReadableDownloadProgress<T>(AssetRequest<T>? operation) where T : EngineObject =>
        operation == null ? "N/A"
        : operation.DownloadStatus is { TotalBytes: > 0 } status ? $"{BytesToString(status.DownloadedBytes)}/{BytesToString(status.TotalBytes)}"
        : "";

    public static ArgumentException CreateNotSupportedKeyException(string? key) =>
        new($"{(key == null ? "null" : "empty")} key is not supported!");
}
