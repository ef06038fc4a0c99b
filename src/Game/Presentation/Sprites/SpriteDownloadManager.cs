namespace Hollowmere.Presentation;

/// <summary>
/// Fetches pictures from the net and keeps them on the disk. Until one is there, images show an invisible stand-in, which it
/// then replaces.
/// </summary>
/// <param name="baseUrl">Asked when it is needed: the first sprites are wanted before the server has told it.</param>
/// <param name="download">Brings a file.</param>
public sealed class SpriteDownloadManager(Func<string> baseUrl, Func<string, Task<RequestResult>> download)
{
    const string LogTag = nameof(SpriteDownloadManager);
    const float FadeTime = 1;

    readonly string _localStoragePath = FileUtils.GetPersistentPath("DownloadedTextures");

    /// <summary>And the stand-ins of those that are on their way.</summary>
    readonly Dictionary<string, Sprite> _loadedSprites = [];

    /// <summary>None for an id that would lead out of the folder.</summary>
    public Sprite? FetchSprite(string spriteId)
    {
        if (_loadedSprites.TryGetValue(spriteId, out var known)) return known;
        if (spriteId == "" || spriteId.AsSpan().ContainsAny(@"/\:")) return null;
        var reference = new ReferenceSprite();
        _loadedSprites[spriteId] = reference;
        Fetch(spriteId, reference).Forget();
        return reference;
    }

    /// <summary>For a stand-in whose picture may fail to come.</summary>
    public void RegisterSpriteDownloadErrorCallback(Sprite referenceSprite, Action action)
    {
        if (referenceSprite is ReferenceSprite reference) reference.Failed += action;
    }

    async Task Fetch(string id, ReferenceSprite reference)
    {
        await Task.Yield();                                              // whoever asked has put the stand-in in its place
        try
        {
            var stored = await ReadFromDisk(id);
            Replace(reference, _loadedSprites[id] = stored ?? await Download(id), fades: stored == null);
        }
        catch (Exception problem) when (problem is IOException or ContentException)
        {
            _loadedSprites.Remove(id);
            Log.Error($"Can not download sprite. Id={id}\n{problem.Message}", LogTag);
            reference.Failed?.Invoke();
        }
    }

    /// <summary>A file that is damaged counts as none.</summary>
    async Task<Sprite?> ReadFromDisk(string id)
    {
        try
        {
            var sprite = await Assets.ReadSprite(await File.ReadAllBytesAsync(FileOf(id)));
            Log.Debug($"Sprite loaded from disk Id={id}", LogTag);
            return sprite;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or ContentException)
        {
            Log.Debug($"Sprite not found on the disk Id={id}", LogTag);
            return null;
        }
    }

    async Task<Sprite> Download(string id)
    {
        string url = $"{baseUrl()}/{Uri.EscapeDataString(id)}.png";
        Log.Debug($"Downloading sprite. url={url}", LogTag);
        var result = await download(url);
        var sprite = await Assets.ReadSprite(result.Bytes ?? throw new IOException(result.Error));
        Directory.CreateDirectory(_localStoragePath);
        if (WholeFile.TryWrite(FileOf(id), result.Bytes)) Log.Debug($"Sprite saved to disk Id={id}", LogTag);
        Log.Debug($"Download completed, texture set.\nRes:{sprite.Size.X}*{sprite.Size.Y}", LogTag);
        return sprite;
    }

    string FileOf(string id) => Path.Combine(_localStoragePath, id + ".png");

    static void Replace(Sprite reference, Sprite sprite, bool fades)
    {
        List<Image> images = [];
        Scenes.GetAll(images, inactive: true);
        foreach (var image in images.Where(one => one.Sprite == reference))
        {
            image.Sprite = sprite;
            if (fades) Tween.Value(image.Color with { A = 0 }, image.Color, FadeTime, color => image.Color = color).On(image);
        }
    }

    sealed class ReferenceSprite : Sprite
    {
        public Action? Failed { get; set; }

        public override void Draw(UiMesh mesh, Rect box, Color color, SpriteLook look = default) { }
    }
}
