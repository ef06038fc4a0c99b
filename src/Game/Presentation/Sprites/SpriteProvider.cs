using System.Diagnostics.CodeAnalysis;

namespace Hollowmere.Presentation;

/// <summary>
/// Finds a sprite by its id: "$" begins the name of a folder and a file in it, "#" the id of a sprite to download. All others ship with the
/// game.
/// </summary>
/// <param name="loaderPaths">The paths of the folders. A folder's name is what follows the first "/" in its path.</param>
public sealed class SpriteProvider(SpriteDownloadManager spriteDownloadManager, params IEnumerable<string> loaderPaths)
{
    const string LogTag = nameof(SpriteProvider);

    readonly Dictionary<string, DynamicSpriteLoader> _spriteLoaders =
        loaderPaths.ToDictionary(path => path.Split('/', 2)[^1], path => new DynamicSpriteLoader(path, null));

    /// <summary>
    /// The ids that were reported as missing, each once. Their sprites may still come with content that is downloaded later.
    /// </summary>
    readonly HashSet<string> _missing = [];

    public Sprite? GetSprite(string? spriteId)
    {
        if (string.IsNullOrEmpty(spriteId)) return null;
        var sprite = spriteId[0] switch
        {
            '#' => spriteDownloadManager.FetchSprite(spriteId[1..]),
            '$' => FromLoader(spriteId[1..].Split('/', 2)),
            _ => Assets.Find<Sprite>(spriteId),
        };
        if (sprite == null && _missing.Add(spriteId)) Log.Debug($"Sprite '{spriteId}' not found.", LogTag);
        return sprite;
    }

    public bool TryGetSprite(string? spriteId, [NotNullWhen(true)] out Sprite? sprite) => (sprite = GetSprite(spriteId)) != null;

    public void RegisterSpriteDownloadErrorCallback(Sprite referenceSprite, Action action) =>
        spriteDownloadManager.RegisterSpriteDownloadErrorCallback(referenceSprite, action);

    Sprite? FromLoader(string[] way)
    {
        if (_spriteLoaders.TryGetValue(way[0], out var loader)) return loader.GetSprite(way[^1]);
        Log.Error($"No sprite loader named {way[0]} exists. Please add it to AssetManager as an argument to SpriteProvider", LogTag);
        return null;
    }
}

/// <summary>The sprites of one folder.</summary>
public sealed class DynamicSpriteLoader(string path, Sprite? fallbackSprite)
{
    public Sprite? GetSprite(string fileName)
    {
        var sprite = Assets.Find<Sprite>($"{path}/{fileName}");
        if (sprite == null) Log.Debug($"Sprite '{fileName} could not be found in path '{path}'");
        return sprite ?? fallbackSprite;
    }
}
