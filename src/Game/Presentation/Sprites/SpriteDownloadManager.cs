namespace Hollowmere.Presentation;

/// <summary>
/// Downloads sprites and stores them on disk. Until a sprite is there, images show an invisible placeholder, which is then replaced.
/// </summary>
/// <param name="baseUrl">Called when the address is needed, since the first sprites are requested before the server has sent it.</param>
/// <param name="download">Downloads a file.</param>
public sealed class SpriteDownloadManager(Func<string> baseUrl, Func<string, Task<RequestResult>> download)
{
    const string LogTag = nameof(SpriteDownloadManager);
    const float FadeTime = 1;

    readonly string _localStoragePath = FileUtils.GetPersistentPath("DownloadedTextures");

    /// <summary>The loaded sprites, and the placeholders of those that are being fetched.</summary>
    readonly Dictionary<string, Sprite> _loadedSprites = [];

    /// <summary>Returns a sprite or its placeholder; null for an id that would lead out of the folder.</summary>
    public Sprite? FetchSprite(string spriteId)
    {
        if (_loadedSprites.TryGetValue(spriteId, out var known)) return known;
        if (spriteId == "" || spriteId.AsSpan().ContainsAny(@"/\:")) return null;
        var reference = new ReferenceSprite();
        _loadedSprites[spriteId] = reference;
        Fetch(spriteId, reference).Forget();
        return reference;
    }

    /// <summary>Registers an action for the case that the sprite of a placeholder can't be downloaded.</summary>
    public void RegisterSpriteDownloadErrorCallback(Sprite referenceSprite, Action action)
    {
        if (referenceSprite is ReferenceSprite reference) reference.Failed += action;
    }

    async Task Fetch(string id, ReferenceSprite reference)
    {
        await Task.Yield();                                              // the caller assigns the placeholder first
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

    /// <summary>Reads a stored sprite; null if there is none or the file is damaged.</summary>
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
        if (AtomicFile.TryWrite(FileOf(id), result.Bytes)) Log.Debug($"Sprite saved to disk Id={id}", LogTag);
        Log.Debug($"Download completed, texture set.\nRes:{sprite.Size.X}*{sprite.Size.Y}", LogTag);
        return sprite;
    }

    string FileOf(string id) => Path.Combine(_localStoragePath, id + ".png");

    static void Replace(Sprite reference, Sprite sprite, bool fades)
    {
        foreach (var image in Scenes.FindAll<Image>(inactive: true).Where(one => one.Sprite == reference))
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
