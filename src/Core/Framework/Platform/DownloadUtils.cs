namespace Corvane.Common.Utils;

public static class DownloadUtils
{
    static readonly TimeSpan DownloadTimeout = TimeSpan.FromSeconds(10);

    /// <summary>Downloads a file and blocks until it is complete. If the download fails, the old file stays.</summary>
    public static void DownloadFile(string url, string path)
    {
        string address = $"{url}?={Clock.Utc.Ticks}";                    // a new address each time, so that no HTTP cache answers
        Log.Debug($"Downloading file! url={address}");
        using var timeout = new CancellationTokenSource(DownloadTimeout);
        var result = new HttpClientSendBehaviour().SendAsync(RequestData.GetBinary(address), timeout.Token).GetAwaiter().GetResult();
        if (result.Bytes is not { } file)
        {
            Log.Error($"Error downloading file! url={address}");
            return;
        }
        AtomicFile.Write(path, file);
        Log.Debug($"File downloaded! path={path}");
    }
}
