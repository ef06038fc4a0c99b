namespace Hollowmere.Ui;

/// <param name="FactoryId">The factory.</param>
/// <param name="ProductId">To be shown first; 0 for any.</param>
/// <param name="AddToHistory">Whether the way back leads over the factory that was open before, too.</param>
[PopupData(PopupIds.Factory)]
public readonly record struct FactoryParameters(int FactoryId, int ProductId, bool AddToHistory);
