using Hollowmere.Models;
using Hollowmere.Presentation;

namespace Hollowmere.Services;

/// <summary>The store as views see it.</summary>
public sealed class PaymentsManager : ManagerBase
{
    /// <summary>While it is not, nothing that costs money is shown.</summary>
    public bool IsInitialized => PurchasesService.IsInitialized;

    InAppPurchasesService PurchasesService => Context.CommonApplication!.GetContext<MainContext>().InAppPurchasesService;

    public ProductReference GetProductReference(ReferenceId referenceId) => PurchasesService.GetProductReference(referenceId);
}
