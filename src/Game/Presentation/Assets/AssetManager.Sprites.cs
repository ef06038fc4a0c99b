namespace Hollowmere.Presentation;

public sealed partial class AssetManager
{
    const string MissingSprite = "missing";
    const string UnknownSprite = "article_unknown";
    const string LoadingSprite = "shape/nothing";

    SpriteProvider MainSpriteProvider =>
        field ??= new(new SpriteDownloadManager(SpritesUrl, Context.CommonApplication!.Backend.DownloadAsync));
    string SpritesUrl() => $"{Context.AppConfig.CdnUrl.TrimEnd('/')}/Sprites";

    /// <summary>Returns a sprite that is already loaded, or the one for missing sprites.</summary>
    public Sprite? GetSprite(string? spriteId, string spriteMissingId = MissingSprite) =>
        GetSpriteOrDefault(spriteId, null) ?? Assets.Find<Sprite>(spriteMissingId);

    public Sprite? GetSpriteOrDefault(string? spriteId, Sprite? defaultSprite) => MainSpriteProvider.GetSprite(spriteId) ?? defaultSprite;

    /// <summary>Shows a sprite in an image. The image is empty if there is no id, and while the sprite is being downloaded.</summary>
    public void LoadSprite(Image? image, string? spriteId, bool setNativeSize = false) =>
        LoadSprite(image, spriteId, Assets.Find<Sprite>(MissingSprite), setNativeSize);

    public void LoadSprite(Image? image, IPreviewSpriteDefinition definition, bool setNativeSize = false) =>
        LoadSprite(
            image, definition.PreviewSpriteId, Assets.Find<Sprite>(definition is ArticleDefinition ? UnknownSprite : MissingSprite), setNativeSize);

    public void LoadSprite(Image? image, Item item) => LoadSprite(image, item, out _);

    public void LoadSprite(Image? image, Item item, out ItemVisualData visualData)
    {
        visualData = item.GetVisuals(Context);
        if (visualData.SpriteId != null)
            LoadSprite(
                image, visualData.SpriteId, Assets.Find<Sprite>(item.Id == ItemCategory.Article ? UnknownSprite : MissingSprite), setNativeSize: false);
        else if (image.Alive()) Show(image, visualData.Sprite, setNativeSize: false);
    }

    /// <summary>Shows the sprite of a key, or the item's own one if there is none.</summary>
    public void LoadSpriteOrDefault(Image? image, string? key, Item item)
    {
        if (MainSpriteProvider.TryGetSprite(key, out _)) LoadSprite(image, key);
        else LoadSprite(image, item);
    }

    public void LoadArticleSprite(Image? image, Article article) => LoadArticleSprite(image, article.Id);

    public void LoadArticleSprite(Image? image, int articleId)
    {
        var article = Context.Definitions.Find<ArticleDefinition>(articleId);
        if (article == null) Log.Error($"There is no definition for article id={articleId}", LogTag);
        LoadSprite(image, article?.SpriteId ?? UnknownSprite, Assets.Find<Sprite>(UnknownSprite), setNativeSize: false);
    }

    /// <summary>Releases the sprite that was downloaded for an image.</summary>
    public void UnloadSprite(Image image) => AssetProvider.UnloadSprite(image);

    /// <param name="image">Where the sprite is shown.</param>
    /// <param name="spriteId">Its id. It is downloaded if it came with new content.</param>
    /// <param name="missingSprite">Shown instead if there is no such sprite.</param>
    /// <param name="setNativeSize">Whether the image gets the size of the sprite.</param>
    public void LoadSprite(Image? image, string? spriteId, Sprite? missingSprite, bool setNativeSize)
    {
        if (!image.Alive()) return;
        if (string.IsNullOrEmpty(spriteId)) Show(image, null, setNativeSize);
        else if (!Assets.IsOffered(spriteId)) Show(image, GetSpriteOrDefault(spriteId, missingSprite), setNativeSize);
        else
        {
            Watch(image, spriteId, setNativeSize);
            AssetProvider.LoadSprite(image, spriteId, Assets.Find<Sprite>(LoadingSprite), missingSprite, setNativeSize);
        }
    }

    void Show(Image image, Sprite? sprite, bool setNativeSize)
    {
        UnloadSprite(image);
        if (_managedImages.Remove(image, out var managed)) managed.SetSpriteId("", setNativeSize: false);
        image.Sprite = sprite;
        if (setNativeSize) image.FitToSprite();
    }
}
