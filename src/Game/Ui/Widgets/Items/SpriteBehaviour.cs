namespace Hollowmere.Ui;

/// <summary>An icon in a list of pictures without texts.</summary>
public sealed class SpriteBehaviour : Behaviour
{
    Image Image => field ??= GetInChildren<Image>()!;

    public void Init(Item item, PresentationContext context) => context.Assets.LoadSprite(Image, item);
    public void Init(Sprite sprite) => Image.Sprite = sprite;
}
