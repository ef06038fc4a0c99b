namespace Corvane.Common.UxLibrary;

/// <summary>Shows what an upgrade changes: a value as it is, an arrow, and the value to come.</summary>
public sealed class DisplayFromToProgressComponent : BaseUIComponent
{
    [Wire] Text _from = null!, _to = null!;
    [Wire] Image _arrow = null!;

    /// <param name="formattedValueFrom">The present value.</param>
    /// <param name="formattedValueTo">The value to come; null on the last level.</param>
    public void Set(string formattedValueFrom, string? formattedValueTo)
    {
        (_from.Value, _to.Value) = (formattedValueFrom, formattedValueTo ?? "");
        _to.SetActive(formattedValueTo != null);
        _arrow.SetActive(formattedValueTo != null);
    }
}
