namespace Hollowmere.Models.Shop;

public partial interface IBonusCoinsModel : IReadOnlyModel
{
    /// <summary>A purchase with the account's coins is under way; the server ends this.</summary>
    void SetActivePendingStatus();
}
