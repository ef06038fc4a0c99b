namespace Hollowmere.Models;

/// <summary>Marks the interfaces through which everything outside the model sees a feature model.</summary>
public interface IReadOnlyModel;
