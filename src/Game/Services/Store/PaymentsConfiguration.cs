namespace Corvane.Common.Payments;

/// <summary>Who buys, what is sold, and where orders are sent.</summary>
public sealed class PaymentsConfiguration
{
    /// <summary>How long to wait for an answer, in seconds.</summary>
    public const int DefaultRequestTimeout = 10;

    readonly List<ProductDefinition> _products = [];

    PaymentsConfiguration(string playerId, string consumablesApiUrl) => (PlayerId, ConsumablesApiUrl) = (playerId, consumablesApiUrl);

    public string PlayerId { get; }

    /// <summary>The address to which orders are sent.</summary>
    public string ConsumablesApiUrl { get; }

    /// <summary>The name by which the payment server knows the store.</summary>
    public string PaymentSystem { get; private set; } = "";

    /// <summary>The headers of the requests, read at each of them.</summary>
    public IReadOnlyDictionary<string, string> HttpHeaders { get; private set; } = new Dictionary<string, string>();
    public IReadOnlyList<ProductDefinition> Products => _products;

    /// <summary>Receives every step of a purchase as JSON.</summary>
    public Action<string>? PaymentStateCallback { get; private set; }

    public sealed class Builder(string playerId, string consumablesApiUrl)
    {
        readonly PaymentsConfiguration _configuration = new(playerId, consumablesApiUrl);

        public Builder UseHttpHeaders(IReadOnlyDictionary<string, string> headers)
        {
            _configuration.HttpHeaders = headers;
            return this;
        }

        public Builder WithPaymentStateTracker(Action<string> stateCallback)
        {
            _configuration.PaymentStateCallback = stateCallback;
            return this;
        }

        public Builder AddProducts(IEnumerable<ProductDefinition> products)
        {
            _configuration._products.AddRange(products);
            return this;
        }

        /// <param name="store">The store that will sell the products.</param>
        public PaymentsConfiguration Build(IStore store)
        {
            _configuration.PaymentSystem = store.PaymentSystem;
            return _configuration;
        }
    }
}
