using SkiaSharp;

namespace Engine;

/// <summary>Finds sprites: the pictures, icons and shapes of content/sprites, and models by their name.</summary>
sealed class SpriteKind : XmlAssetKind<Sprite>
{
    public override IReadOnlyList<string> Folders => ["sprites"];
    public override IReadOnlyList<string> Extensions => [".png", ".jpg", ".svg", ".xml"];

    internal override EngineObject ReadFile(AssetFile file, Type asked) => file.Extension switch
    {
        ".png" or ".jpg" =>
            new BitmapSprite(SKImage.FromEncodedData(file.Path) ?? throw new ContentException($"{file.Path} is no picture."))
            {
                Name = file.Address,
            },
        ".svg" => new SvgSprite(file.Path) { Name = file.Address, IsSign = file.Address.StartsWith("sign/", StringComparison.Ordinal) },
        _ => base.ReadFile(file, asked),
    };

    protected override Sprite? Make(string address)
    {
        string model = address[(address.LastIndexOf('/') + 1)..];
        return Host.Current.Get<Meshes>().Has(model) ? new ModelSprite(model) { Name = address } : null;
    }
}

sealed class FontKind : XmlAssetKind<Font>
{
    public override IReadOnlyList<string> Folders => ["fonts"];
}
