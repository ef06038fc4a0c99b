namespace Engine;

/// <summary>
/// What lies in the content folder, by address: the path below the folder of its type, without the ending. Templates and
/// models go by their file's name alone.
/// </summary>
public static class Assets
{
    static AssetStore Store => Host.Current.Get<AssetStore>();

    /// <summary>The asset, or an exception that names it.</summary>
    public static T Load<T>(string address) where T : EngineObject =>
        (T?)Find(typeof(T), address, out string problem) ?? throw new ContentException(problem);

    /// <summary>The asset, or null when there is none.</summary>
    public static T? Find<T>(string address) where T : EngineObject => (T?)Find(typeof(T), address, out _);

    public static bool Exists<T>(string address) where T : EngineObject => Exists(typeof(T), address);

    /// <summary>All assets of a type below a folder, in the order of their addresses.</summary>
    public static IReadOnlyList<T> Folder<T>(string folder) where T : EngineObject =>
        [.. Store.AddressesIn(typeof(T), folder).Select(address => Find<T>(address)).OfType<T>()];

    public static AssetRequest<T> LoadAsync<T>(string address) where T : EngineObject => Store.Request<T>(address);

    internal static bool Exists(Type type, string address) => Store.Exists(type, address);
    internal static EngineObject? Find(Type type, string address, out string problem) => Store.Find(type, address, out problem);
}
