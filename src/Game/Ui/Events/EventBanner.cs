namespace Hollowmere.Ui;

/// <summary>An event's picture: its banner if it has one, otherwise its icon on its colour.</summary>
public sealed class EventBanner : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _field = null!;
    [Wire] Image _view = null!;
    [Wire] Image _sign = null!;

    public void Init(PresentationDataDefinition presentation)
    {
        bool hasView = !string.IsNullOrEmpty(presentation.HeaderBannerSpriteIdRaw);
        _field.Color = presentation.BackgroundColor;
        _view.SetActive(hasView);
        _sign.SetActive(!hasView);
        Context.Assets.LoadSprite(hasView ? _view : _sign, hasView ? presentation.HeaderBannerSpriteId : presentation.HudSpriteId);
    }

    public void HideSign() => _sign.SetActive(false);
}
