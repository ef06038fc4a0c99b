namespace Hollowmere.Ui;

/// <summary>Shows a sprite by its id, as the definitions name it.</summary>
public sealed class LoadSpriteBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image? _image;
    [Wire] string _spriteId = "";

    protected override void WhenEnabled() => Context.Assets.LoadSprite(_image, _spriteId);
}
