using Hollowmere.Backend;

namespace Hollowmere.Models;

/// <summary>What models may use of a running client.</summary>
public interface IModelClient
{
    BackendFacade Backend { get; }
}
