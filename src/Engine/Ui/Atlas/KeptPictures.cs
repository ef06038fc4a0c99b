using SkiaSharp;

namespace Engine;

/// <summary>Pictures of models that were taken once: the next start reads them. They hold for these model files only.</summary>
sealed class KeptPictures : IDisposable
{
    readonly string _root = Path.Combine(Host.Current.DataFolder, "pictures");
    readonly Task<string> _folder;
    Task _writing = Task.CompletedTask;

    public KeptPictures()
    {
        string models = Path.Combine(Host.Current.Content, "models");
        _folder = Task.Run(() => Open(models));
    }

    /// <summary>None when there is none of this season.</summary>
    public Task<SKImage?> Read(string model)
    {
        string name = FileName(model);
        return Task.Run(async () =>
        {
            string path = Path.Combine(await _folder, name);
            if (!File.Exists(path)) return null;
            using var encoded = SKImage.FromEncodedData(path);
            return encoded?.ToRasterImage(ensurePixelData: true);
        });
    }

    public void Keep(string model, SKImage picture)
    {
        string name = FileName(model);
        _writing = Task.WhenAll(_writing, Task.Run(async () =>
        {
            using var pixels = picture.PeekPixels();
            using var encoded = PictureFile.Pack(pixels);
            WholeFile.TryWrite(Path.Combine(await _folder, name), encoded.AsSpan());
        }));
    }

    /// <summary>Nobody writes any more when the game has ended. A picture that failed is taken anew the next time.</summary>
    public void Dispose() => Task.WaitAny(Task.WhenAll(_folder, _writing));

    static string FileName(string model) => $"{model.Replace(':', '_')}.{Host.Current.Get<Meshes>().Season}.png";

    /// <summary>A folder for this version of the models and of the code that draws them; older ones go.</summary>
    string Open(string models)
    {
        var newest = Directory.EnumerateFiles(models, "*", SearchOption.AllDirectories).Max(File.GetLastWriteTimeUtc);
        string folder = Path.Combine(_root, $"{newest.Ticks:x}-{typeof(KeptPictures).Module.ModuleVersionId:N}");
        if (Directory.Exists(folder)) return folder;
        if (Directory.Exists(_root)) Directory.Delete(_root, recursive: true);
        Directory.CreateDirectory(folder);
        return folder;
    }
}
