namespace Hollowmere.Ui;

/// <summary>A picture of the place where something is done, and on it an icon for the action.</summary>
public sealed class ActionPicture : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _place = null!, _sign = null!;

    public void Init(ActionDefinition? action)
    {
        Context.Assets.LoadSprite(_place, action?.PlaceSpriteId);
        Context.Assets.LoadSprite(_sign, action?.PreviewSpriteId);
    }
}
