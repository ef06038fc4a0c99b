using Definitions;
using Hollowmere.Models;

namespace Hollowmere.Presentation;

public sealed partial class AssetManager
{
    const string MissingSprite = "missing";
    const string UnknownSprite = "article_unknown";

    SpriteProvider MainSpriteProvider => field ??= new(new SpriteDownloadManager(SpritesUrl, Context.CommonApplication!.Backend.DownloadAsync));
    string SpritesUrl() => $"{Context.AppConfig.CdnUrl.TrimEnd('/')}/Sprites";

    public Sprite? GetSprite(string? spriteId, string spriteMissingId = MissingSprite) => GetSpriteOrDefault(spriteId, null) ?? Assets.Find<Sprite>(spriteMissingId);

    public Sprite? GetSpriteOrDefault(string? spriteId, Sprite? defaultSprite) => MainSpriteProvider.GetSprite(spriteId) ?? defaultSprite;

    /// <summary>Without an id the image is emptied.</summary>
    public void LoadSprite(Image? image, string? spriteId, bool setNativeSize = false) => LoadSprite(image, spriteId, MissingSprite, setNativeSize);

    public void LoadSprite(Image? image, IPreviewSpriteDefinition definition, bool setNativeSize = false) =>
        LoadSprite(image, definition.PreviewSpriteId, definition is ArticleDefinition ? UnknownSprite : MissingSprite, setNativeSize);

    public void LoadArticleSprite(Image? image, Article article) => LoadArticleSprite(image, article.Id);

    public void LoadArticleSprite(Image? image, int articleId)
    {
        var article = Context.Definitions.Find<ArticleDefinition>(articleId);
        if (article == null) Log.Error($"There is no definition for article id={articleId}", LogTag);
        LoadSprite(image, article?.SpriteId ?? UnknownSprite, UnknownSprite, setNativeSize: false);
    }

    void LoadSprite(Image? image, string? spriteId, string missingSprite, bool setNativeSize)
    {
        if (!image.Alive()) return;
        image.Sprite = string.IsNullOrEmpty(spriteId) ? null : GetSprite(spriteId, missingSprite);
        if (setNativeSize) image.FitToSprite();
    }
}
