namespace Hollowmere.Models;

/// <summary>What models may use of a running client.</summary>
public interface IModelClient
{
    BackendFacade Backend { get; }
    ServiceProvider Services { get; }
    FirebaseManager Firebase { get; }
    IJobHistory JobHistory { get; }
}
