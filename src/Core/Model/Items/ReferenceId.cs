/*
 * Converts a store offer's identity to and from a string of five parts separated by '|'. Encoding
 * and decoding must agree on order and count: "v1|offers|12|0|7" gives table "offers", offer 12,
 * pack 0 and purchase 7. The constructor throws on malformed text, while ToReferenceId returns
 * null.
 */
namespace Hollowmere.Models;

/// <summary>Identifies an offer that is sold for real money, down to its store product. It is sent as one string.</summary>
public readonly record struct ReferenceId(string TableName, int OfferId, int PackId, int InAppPurchaseId)
{
    const int PartCount = 5;

    public ReferenceId(string referenceId) : this("", 0, 0, 0)
    {
        if (!DecodeReferenceId(referenceId, out var tableName, out var offerId, out var packId, out var inAppPurchaseId))
            throw new ArgumentException("referenceId is not valid!", nameof(referenceId));
        (TableName, OfferId, PackId, InAppPurchaseId) = (tableName, offerId, packId, inAppPurchaseId);
    }

    public static ReferenceId? ToReferenceId(string? referenceId) =>
        DecodeReferenceId(referenceId, out var tableName, out var offerId, out var packId, out var inAppPurchaseId)
            ? new ReferenceId(tableName, offerId, packId, inAppPurchaseId)
            : null;

    /// <summary>
    /// The table name is not escaped, so it must not contain '|': "a|b" would yield six parts,
    /// which decoding rejects.
    /// </summary>
    public static string EncodeReferenceId(string tableName, int offerId, int packId, int inAppPurchaseId) =>
        string.Create(CultureInfo.InvariantCulture, $"v1|{tableName}|{offerId}|{packId}|{inAppPurchaseId}");

    public static bool DecodeReferenceId(
        string? referenceId, out string tableName, out int offerId, out int packId, out int inAppPurchaseId)
    {
        (tableName, offerId, packId, inAppPurchaseId) = ("", 0, 0, 0);
        // Null becomes an empty array, which then fails the count check.
        var parts = referenceId?.Split('|') ?? [];
        if (parts.Length != PartCount)
            return false;

        tableName = parts[1];
        // Stops at the first number that fails and leaves later ids at 0, but the table name is
        // already set, so use the outputs only on true.
        return TryParse(parts[2], out offerId) && TryParse(parts[3], out packId) && TryParse(parts[4], out inAppPurchaseId);
    }

    public override string ToString() => EncodeReferenceId(TableName, OfferId, PackId, InAppPurchaseId);

    static bool TryParse(string text, out int value) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value);
}
