namespace Hollowmere.Ui;

/// <summary>A photograph of where something is done, and on it the sign of what that is.</summary>
public sealed class ActionPicture : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _place = null!, _sign = null!;

    public void Init(ActionDefinition? action)
    {
        Context.Assets.LoadSprite(_place, action?.PlaceSpriteId);
        Context.Assets.LoadSprite(_sign, action?.PreviewSpriteId);
    }
}
