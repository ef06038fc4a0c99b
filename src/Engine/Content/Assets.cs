using SkiaSharp;

namespace Engine;

/// <summary>
/// Finds the assets of the content folder by their address: the path below the folder of their type, without the ending. For templates and
/// models, the file's name alone is enough.
/// </summary>
public static class Assets
{
    static AssetStore Store => Host.Current.Get<AssetStore>();

    /// <summary>Returns the asset, or throws an exception that names it.</summary>
    public static T Load<T>(string address) where T : EngineObject =>
        (T?)Find(typeof(T), address, out string problem) ?? throw new ContentException(problem);

    /// <summary>Returns the asset, or null if there is none.</summary>
    public static T? Find<T>(string address) where T : EngineObject => (T?)Store.Find(typeof(T), address, out _, explains: false);

    public static bool Exists<T>(string address) where T : EngineObject => Exists(typeof(T), address);

    /// <summary>All assets of a type below a folder, in the order of their addresses.</summary>
    public static IReadOnlyList<T> Folder<T>(string folder) where T : EngineObject =>
        [.. Store.AddressesIn(typeof(T), folder).Select(address => Find<T>(address)).OfType<T>()];

    public static AssetRequest<T> LoadAsync<T>(string address) where T : EngineObject => Store.Request<T>(address);

    /// <summary>A picture from the net or from a file that is no content; it is decoded on a worker thread.</summary>
    public static async Task<Sprite> FetchSprite(Uri address)
    {
        var client = Host.Current.Get<RemoteContent>().Client;
        return await ReadSprite(address.IsFile ? await File.ReadAllBytesAsync(address.LocalPath) : await client.GetByteArrayAsync(address));
    }

    public static async Task<Sprite> ReadSprite(byte[] picture)
    {
        var image = await Task.Run(() => SKImage.FromEncodedData(picture)?.ToRasterImage(ensurePixelData: true));
        return new BitmapSprite(image ?? throw new ContentException("This is no picture."));
    }

    /// <summary>
    /// Sets the address from which content that did not ship with the game is downloaded, and the client that downloads it.
    /// </summary>
    public static void SetRemote(Uri? address, HttpClient client)
    {
        var remote = Host.Current.Get<RemoteContent>();
        (remote.Address, remote.Client) = (address, client);
    }

    /// <summary>Whether there is a newer catalog of remote content.</summary>
    public static Task<bool> CheckCatalogs() => Host.Current.Get<RemoteContent>().Check();

    /// <summary>Uses the newer catalog from now on.</summary>
    public static void UpdateCatalogs() => Host.Current.Get<RemoteContent>().Update();

    /// <summary>Whether the catalog of remote content lists this address, downloaded or not.</summary>
    public static bool IsOffered(string address) => Host.Current.Get<RemoteContent>().Offers(address);

    /// <summary>Downloads remote content before it is needed. Otherwise, it is downloaded when it is loaded.</summary>
    public static Task Download(string address) => Host.Current.Get<RemoteContent>().Download(address);

    /// <summary>
    /// Deletes the downloaded files of the current catalog from the disk. Those that shipped with the game are used again in their place.
    /// </summary>
    public static void ClearCache() => Host.Current.Get<RemoteContent>().Clear();

    internal static bool Exists(Type type, string address) => Store.Exists(type, address);
    internal static EngineObject? Find(Type type, string address, out string problem) => Store.Find(type, address, out problem);
}
