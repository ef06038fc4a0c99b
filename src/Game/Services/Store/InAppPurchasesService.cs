using Corvane.Common.Payments;
using ProductDefinition = Corvane.Common.Payments.ProductDefinition;
using StorePayments = Corvane.Common.Payments.Payments;

namespace Hollowmere.Services;

/// <summary>Raised when the store's prices are known, so that offers for money can be shown.</summary>
public readonly record struct OnPaymentsInitialized : IEvent;

/// <summary>Sells the game's offers in the platform's store. Without a store it never becomes ready.</summary>
public sealed class InAppPurchasesService : IDisposable
{
    readonly MainContext _mainContext;
    readonly GameModelContext _gameModelContext;

    public InAppPurchasesService(MainContext mainContext, GameModelContext gameModelContext)
    {
        (_mainContext, _gameModelContext) = (mainContext, gameModelContext);
        mainContext.EventAggregator.RegisterOnce<GameModelContext.OnInitialized>(_ => Reinitialize());
        mainContext.EventAggregator.Register<OnPaymentConsumed>(e => ConsumePayment(e.ReferenceId));
    }

    public StorePayments? Payments { get; private set; }
    public bool IsInitialized => Payments?.IsInitialized == true;

    public static string ProductIdOf(ReferenceId referenceId) => referenceId.InAppPurchaseId.ToString(CultureInfo.InvariantCulture);

    public ProductReference GetProductReference(ReferenceId referenceId) => new(this, referenceId);
    public void Buy(ReferenceId referenceId) => Payments?.BuyProduct(ProductIdOf(referenceId), referenceId.ToString(), "");
    public void ConsumePayment(ReferenceId referenceId) => Payments?.ConfirmPendingProduct(ProductIdOf(referenceId));
    public void Dispose() => Payments = null;

    public void Reinitialize()
    {
        if (PlatformServices.Current.Store is not { } store) return;
        Payments = new(CreateConfiguration(store), store, () => _mainContext.EventAggregator.TriggerAsync(new OnPaymentsInitialized()));
        Payments.OnPaymentFinished.Add(OnPaymentFinishedEvent);
    }

    PaymentsConfiguration CreateConfiguration(IStore store) =>
        new PaymentsConfiguration.Builder(
                _gameModelContext.GetReadOnly<IPlayerModel>().Id!, _mainContext.Backend.GetUrl(OrvelEndpoints.Payment))
            .UseHttpHeaders(_mainContext.Backend.CommonHeaders)
            .WithPaymentStateTracker(state => _mainContext.DwhService.SendEvent("payment_state", state))
            .AddProducts(
                from row in _gameModelContext.Definitions.Get<InAppPurchaseDefinition>()
                where !string.IsNullOrEmpty(row.StoreId)
                select new ProductDefinition(row.Id.ToString(CultureInfo.InvariantCulture), row.StoreId!))
            .Build(store);

    void OnPaymentFinishedEvent(PaymentResult result)
    {
        if (result.IsSuccess) _mainContext.Backend.ForceHeartbeat();     // the server answers a heartbeat with what the player has bought
        if (!result.IsError) return;
        Log.Error(result.ToString());
        string message = $"{"GUI321".Translate()} {result.Code} {result.Error}".TrimEnd();
        _mainContext.CommonApplication!.GetContext<PresentationContext>()
            .Popups.Open(new ServerErrorParameters(message, "GUI177".Translate()));
    }
}
