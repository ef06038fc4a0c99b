namespace Hollowmere.Ui;

/// <summary>Shows how many dispatchers the player has. The portrait of a newly hired dispatcher flies to this panel.</summary>
public sealed class ShopDispatcherPanel : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _text = null!;
    [Wire] Image _icon = null!;

    /// <summary>The place from which the portrait flies: the card of the hired dispatcher.</summary>
    [Wire] UiRect _start = null!;
    [Wire] AdjustableSourceTargetAnimComponent _hired = null!;
    [Wire] DispatcherIndicatorSettings _settings = null!;
    [Wire, Plays("Reset", Reports = "OnDispatcherGained")] MotionGraph _rivu = null!;

    int _contentCategory;
    bool _isGaining;

    public void Init(int contentCategory)
    {
        _contentCategory = contentCategory;
        this.SetActive(contentCategory != ContentCategory.Event);
        _icon.Sprite = _settings.GetSprite(contentCategory);
        ShowCount();
    }

    protected override void WhenCreated() => _rivu.Listen("OnDispatcherGained", ShowCount);

    protected override void WhenEnabled()
    {
        RegisterEvent<DispatcherPresentationEvents.OnDispatcherPurchased>(OnDispatcherPurchased);
        RegisterEvent<DispatcherEvents.OnDispatcherChanged>(OnDispatcherChanged);
        ShowCount();
    }

    /// <summary>Ends a flight: the player won't see it again.</summary>
    protected override void WhenDisabled() => _rivu.StopAndSendEvent("Reset");

    void OnDispatcherPurchased(DispatcherPresentationEvents.OnDispatcherPurchased e)
    {
        _isGaining = true;
        _start.Position = e.FromPosition;
        var portrait = e.Category == DispatcherCategory.Temporary
            ? _settings.GetTemporarySprite(_contentCategory)
            : _settings.GetSprite(_contentCategory);
        foreach (var picture in _hired.Spawn(e.GainedCount)) picture.Sprite = portrait;
        _hired.Play();
    }

    /// <summary>Updates the number. A dispatcher who is still flying is counted on arrival.</summary>
    void OnDispatcherChanged(DispatcherEvents.OnDispatcherChanged e)
    {
        if (!_isGaining) ShowCount();
    }

    void ShowCount()
    {
        _isGaining = false;
        if (_contentCategory != 0) _text.Value = $"{Context.GetModel<IDispatcherModel>().GetSlots(_contentCategory, Context.ServerTime)}";
    }
}
