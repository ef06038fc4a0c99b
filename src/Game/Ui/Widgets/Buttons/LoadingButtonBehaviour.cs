namespace Hollowmere.Ui;

/// <summary>
/// Shows a loading animation from the click until the answer to its request has come. The button's strategy knows which answer that is.
/// </summary>
public sealed class LoadingButtonBehaviour : ButtonBehaviour
{
    [Wire] UiRect _contentPanel = null!, _loadingPanel = null!;

    LoadingButtonStrategy? _strategy;
    bool _isLoading;

    public void Init(LoadingButtonStrategy strategy, string buttonStyle, Action? enabledAction, Action? disabledAction = null)
    {
        SetStyle(buttonStyle);
        Init(strategy, enabledAction, disabledAction);
    }

    public void Init(LoadingButtonStrategy strategy, Action? enabledAction, Action? disabledAction = null)
    {
        Init(enabledAction, disabledAction);
        _strategy = strategy;
        strategy.OnLoadingFinished = StopLoading;
    }

    public override ButtonBehaviour Init(Action? enabledAction, Action? disabledAction = null)
    {
        Clear();
        return base.Init(enabledAction, disabledAction);
    }

    public override void Clear()
    {
        StopLoading();
        _strategy = null;
        base.Clear();
    }

    public void StopLoading() => SetLoading(false);

    public void SetLoading(bool loading)
    {
        if (_isLoading != loading) _strategy?.SetLoading(loading);
        _isLoading = loading;
        _contentPanel.SetActive(!loading);
        _loadingPanel.SetActive(loading);
    }

    protected override void OnClick()
    {
        if (_isLoading) return;
        base.OnClick();
        if (_strategy != null && IsEnabled) SetLoading(true);
    }

    protected override void WhenDisabled() => StopLoading();
}

/// <summary>Listens for an answer while a button waits for it.</summary>
public abstract class LoadingButtonStrategy(PresentationContext context)
{
    readonly Cleanup _cleanup = new();

    public Action? OnLoadingFinished { get; set; }
    protected PresentationContext Context { get; } = context;

    public void SetLoading(bool state)
    {
        if (state) Enable();
        else _cleanup.End();
    }

    protected abstract void Enable();

    /// <summary>Says why a request has failed.</summary>
    protected void ShowStatusMessage(int status, string defaultLocaKey) =>
        Context.Popups.Open(MessageBoxParameters.ForStatus(Context, status, defaultLocaKey));

    /// <summary>Listens to an event until the button no longer waits.</summary>
    protected void RegisterEvent<TEvent>(EventHandler<TEvent> handler) where TEvent : IEvent => _cleanup.Register(Context, handler);
}
