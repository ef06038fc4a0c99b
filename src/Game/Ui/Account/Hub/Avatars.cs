namespace Corvane.Common.OrvelId;

public sealed record CharacterAvatarData(string? Id, string? Url);

public sealed record CharacterColorData(string? Id, Color Color);

/// <summary>The pictures and colours of the account's avatars, in the order of its configuration.</summary>
public sealed class AvatarLibrary
{
    public List<CharacterAvatarData> Avatars { get; } = [];
    public List<CharacterColorData> Colors { get; } = [];

    public void Add(CharacterAvatarData avatar) => Avatars.Add(avatar);
    public void Add(CharacterColorData color) => Colors.Add(color);
    public string? GetAvatarUrl(string? id) => Avatars.Find(one => one.Id == id)?.Url;
    public Color GetColor(string? id) => Colors.Find(one => one.Id == id)?.Color ?? Color.White;
}

/// <summary>An avatar as it is shown: a picture in front of a colour.</summary>
public sealed class AvatarVisualData
{
    public AvatarVisualData() { }

    public AvatarVisualData(AvatarData? avatar) => (Id, ColorId) = (avatar?.Id, avatar?.Color);

    /// <summary>The id in the <see cref="AvatarLibrary"/>. Null if the account has a picture of its own.</summary>
    public string? Id { get; }
    public string? ColorId { get; }
    public string? Url { get; init; }
    public Color Color { get; init; } = Color.White;
}

/// <summary>The pictures that the account's pages have downloaded, by address.</summary>
public sealed class SimpleSpriteCache(BackendFacade backend)
{
    readonly Dictionary<string, Sprite> _cache = [];

    public void LoadSprite(Image image, string url)
    {
        if (_cache.TryGetValue(url, out var sprite)) image.Sprite = sprite;
        else LoadSprite(backend, image, url, this).Forget();
    }

    /// <summary>Downloads a picture and shows it. Until then, or if that fails, the image stays as it is.</summary>
    /// <param name="cache">Keeps the downloaded picture; null if the picture at this address may change.</param>
    public static async Task LoadSprite(BackendFacade backend, Image image, string url, SimpleSpriteCache? cache)
    {
        if (await backend.DownloadAsync(url) is not { Bytes: { } picture }) return;
        var sprite = await Assets.ReadSprite(picture);
        cache?._cache[url] = sprite;
        if (image.Alive()) image.Sprite = sprite;
    }

    /// <summary>Forgets the pictures. Their memory is freed as soon as no image shows them.</summary>
    public void Clear() => _cache.Clear();
}

/// <summary>Shows a picture from the web.</summary>
public sealed class AvatarView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _avatarImage = null!;

    /// <param name="cache">Null for a picture that the player may have changed since it was last shown.</param>
    public void LoadImage(string url, SimpleSpriteCache? cache = null)
    {
        if (cache != null) cache.LoadSprite(_avatarImage, url);
        else SimpleSpriteCache.LoadSprite(Context.CommonApplication!.Backend, _avatarImage, url, null).Forget();
    }
}

/// <summary>A colour that can be clicked.</summary>
public sealed class CharacterColorView : Behaviour
{
    [Wire] Image _image = null!;
    [Wire] Button _button = null!;

    public void Init(string? id, Color color, Action<string?, Color> onClicked)
    {
        _image.Color = color;
        _button.SetOnClickListener(() => onClicked(id, _image.Color));
    }
}
