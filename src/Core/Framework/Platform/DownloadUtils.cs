namespace Corvane.Common.Utils;

public static class DownloadUtils
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    /// <summary>Blocks until the file is there. A download that fails leaves the old file.</summary>
    public static void DownloadFile(string url, string path)
    {
        string address = $"{url}?={Clock.Utc.Ticks}";                    // new to every cache on the way
        Log.Debug($"Downloading file! url={address}");
        using var patience = new CancellationTokenSource(Patience);
        var result = new HttpClientSendBehaviour().SendAsync(RequestData.GetBinary(address), patience.Token).GetAwaiter().GetResult();
        if (result.Bytes is not { } file)
        {
            Log.Error($"Error downloading file! url={address}");
            return;
        }
        WholeFile.Write(path, file);
        Log.Debug($"File downloaded! path={path}");
    }
}
