using SkiaSharp;

namespace Engine;

/// <summary>
/// Keeps pictures of models on the disk, so that the next start can read them. They are only valid for the same model files.
/// </summary>
sealed class PictureCache : IDisposable
{
    readonly string _root = Path.Combine(Host.Current.DataFolder, "pictures");
    readonly Task<string> _folder;
    Task _writing = Task.CompletedTask;

    public PictureCache()
    {
        string models = Path.Combine(Host.Current.Content, "models");
        _folder = Task.Run(() => Open(models));
    }

    /// <summary>Reads a picture of the current season; null when there is none.</summary>
    public Task<SKImage?> Read(string model, int side)
    {
        string name = FileName(model, side);
        return Task.Run(async () =>
        {
            string path = Path.Combine(await _folder, name);
            try
            {
                return File.Exists(path) ? Decode(File.ReadAllBytes(path)) : null;
            }
            catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
            {
                return null;
            }
        });
    }

    public bool Has(string model, int side) => _folder.IsCompleted && File.Exists(Path.Combine(_folder.Result, FileName(model, side)));

    public void Keep(string model, SKImage picture)
    {
        string name = FileName(model, picture.Width);
        _writing = Task.WhenAll(_writing, Task.Run(async () =>
        {
            using var pixels = picture.PeekPixels();
            using var encoded = PictureFile.Pack(pixels);
            AtomicFile.TryWrite(Path.Combine(await _folder, name), encoded.AsSpan());
        }));
    }

    /// <summary>Waits until all pictures are written. If one fails, it is drawn again the next time.</summary>
    public void Dispose() => Task.WaitAny(Task.WhenAll(_folder, _writing));

    /// <summary>
    /// Decodes a picture. Returns null for a file that is cut off, or half a picture would be shown for as long as the file exists.
    /// </summary>
    static SKImage? Decode(byte[] content)
    {
        using var codec = SKCodec.Create(new SKMemoryStream(content));
        if (codec is null) return null;
        using var pixels = new SKBitmap(codec.Info.Width, codec.Info.Height);
        if (codec.GetPixels(pixels.Info, pixels.GetPixels()) != SKCodecResult.Success) return null;
        pixels.SetImmutable();
        return SKImage.FromBitmap(pixels);
    }

    static string FileName(string model, int side) => $"{model.Replace(':', '_')}.{Host.Current.Get<Meshes>().Season}.{side}.png";

    /// <summary>
    /// Returns the folder for this version of the models and of the code that draws them. Folders of other
    /// versions are deleted, if possible.
    /// </summary>
    string Open(string models)
    {
        var newest = Directory.EnumerateFiles(models, "*", SearchOption.AllDirectories).Max(File.GetLastWriteTimeUtc);
        string folder = Path.Combine(_root, $"{newest.Ticks:x}-{typeof(PictureCache).Module.ModuleVersionId:N}");
        if (Directory.Exists(folder)) return folder;
        Try(() =>
        {
            if (Directory.Exists(_root)) Directory.Delete(_root, recursive: true);
        });
        Try(() => Directory.CreateDirectory(folder));
        return folder;
    }

    /// <summary>Changes files, and only logs a failure, since the game can do without this cache.</summary>
    static void Try(Action change)
    {
        try
        {
            change();
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Logger.Default.Write(LogType.Warning, $"Pictures of models: {problem.Message}");
        }
    }
}
