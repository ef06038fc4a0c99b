namespace Hollowmere.Ui;

/// <param name="MarketId">The market that is shown.</param>
/// <param name="OnTurntableClosed">Leads back to the market when the turntable closes.</param>
public readonly record struct MarketModuleParameters(string? MarketId, Action? OnTurntableClosed)
{
    public static readonly MarketModuleParameters Empty;
}

/// <summary>Adds something to the offers of a market. The shelf finds its modules anywhere in its template.</summary>
public abstract class MarketModule : OrvelKestraBehavior<PresentationContext>
{
    protected MarketModuleParameters Parameters { get; private set; }

    public void Init(MarketModuleParameters parameters)
    {
        Parameters = parameters;
        OnInit();
    }

    /// <summary>Called each time after the offers were laid out.</summary>
    public void InitOffers() => OnInitOffers();

    protected virtual void OnInit() { }
    protected virtual void OnInitOffers() { }
}
