namespace Hollowmere.Ui;

/// <summary>Counts the dispatchers at work. One who was just hired flies to it.</summary>
public sealed class ShopDispatcherPanel : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _text = null!;
    [Wire] Image _icon = null!, _flyingImage = null!;
    [Wire] DispatcherIndicatorSettings _settings = null!;
    [Wire] float _flightTime = 0.6f;
    [Wire, Plays("ElementBounce")] MotionGraph _rivu = null!;

    int _contentCategory;
    Tween? _flight;

    public void Init(int contentCategory)
    {
        _contentCategory = contentCategory;
        this.SetActive(contentCategory != ContentCategory.Event);
        _icon.Sprite = _flyingImage.Sprite = _settings.GetSprite(contentCategory);
        ShowCount();
    }

    protected override void WhenEnabled()
    {
        RegisterEvent<DispatcherPresentationEvents.OnDispatcherPurchased>(OnDispatcherPurchased);
        RegisterEvent<DispatcherEvents.OnDispatcherChanged>(OnDispatcherChanged);
        ShowCount();
    }

    protected override void WhenDisabled() => _flight?.Kill();

    void OnDispatcherPurchased(DispatcherPresentationEvents.OnDispatcherPurchased e)
    {
        _flight?.Kill();
        _flyingImage.SetActive(true);
        _flight = Tween.Value(e.FromPosition, _icon.Transform.Position, _flightTime, at => _flyingImage.Transform.Position = at)
            .Ease(Ease.QuadIn).Done(OnDispatcherGained).On(this);
    }

    /// <summary>Updates the number. A dispatcher who is still flying is counted on arrival.</summary>
    void OnDispatcherChanged(DispatcherEvents.OnDispatcherChanged e)
    {
        if (!_flyingImage.Object.Active) ShowCount();
    }

    void OnDispatcherGained()
    {
        ShowCount();
        _rivu.StopAndSendEvent("ElementBounce");
    }

    void ShowCount()
    {
        _flyingImage.SetActive(false);
        if (_contentCategory != 0) _text.Value = $"{Context.GetModel<IDispatcherModel>().GetSlots(_contentCategory, Context.ServerTime)}";
    }
}
