/*
 * Keeps the list of open transactions in memory and mirrors it in one JSON file. The file is read
 * once, in the constructor; after that, Get answers from memory, and Store and Remove change the
 * list and then rewrite the whole file.
 */
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Corvane.Common.Payments;

[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed record PurchaseTransaction(string OrderId, string ReferenceId, string ProductId, string StoreId)
{
    /// <summary>
    /// Makes a new order id at each call, so two attempts at the same product are different orders.
    /// </summary>
    public static PurchaseTransaction Create(string referenceId, StoreProduct product) =>
        new(Guid.NewGuid().ToString(), referenceId, product.Id, product.Definition.StoreSpecificId);
}

/// <summary>
/// Stores the purchases that were begun in the store and are not over, at most one per product. They are kept on disk, so that they survive
/// a restart.
/// </summary>
public sealed class TransactionStorage
{
    const string StorageFileName = "transaction_storage.json";

    readonly string _path;
    readonly List<PurchaseTransaction> _transactions;

    public TransactionStorage(string persistentDataPath)
    {
        _path = Path.Combine(Directory.CreateDirectory(Path.Combine(persistentDataPath, "payments")).FullName, StorageFileName);
        // A missing or unreadable file, a missing list and null entries are all tolerated: the
        // storage then starts with what is left, if need be with nothing.
        _transactions = [.. Load()?.Transactions?.OfType<PurchaseTransaction>() ?? []];
    }

    public PurchaseTransaction? Get(string productId) => _transactions.Find(one => one.ProductId == productId);

    public void Store(PurchaseTransaction transaction)
    {
        // Keeps one entry per product: if order A for a product is followed by order B, only B
        // remains.
        _transactions.RemoveAll(one => one.ProductId == transaction.ProductId);
        _transactions.Add(transaction);
        Save();
    }

    public void Remove(string productId)
    {
        if (_transactions.RemoveAll(one => one.ProductId == productId) > 0) Save();
        else Log.Warning($"No transaction in TransactionStorage with productId={productId}");
    }

    TransactionFile? Load()
    {
        try
        {
            // On the first run the file doesn't exist; the exception for that is an IOException,
            // so the result is null.
            return JsonConvert.DeserializeObject<TransactionFile>(File.ReadAllText(_path));
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or JsonException)
        {
            return null;
        }
    }

    void Save()
    {
        // If writing fails, the list in memory keeps the change, and the next successful save
        // writes it along with the rest.
        if (!AtomicFile.TryWrite(_path, Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(new TransactionFile(_transactions)))))
            Log.Error("Could not write to TransactionStorage!");
    }

    sealed record TransactionFile([property: JsonProperty("transactions")] List<PurchaseTransaction>? Transactions);
}
