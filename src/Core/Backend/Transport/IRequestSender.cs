namespace Hollowmere.Backend;

/// <summary>Asks the game server and gives a typed answer: a failure is an answer too.</summary>
public interface IRequestSender
{
    Task<T> SendAsync<T>(RequestData requestData, int maxRetryCount, bool includeDebugData = false) where T : ResponseData, new();
    Task<T> SendDataAsync<T>(string url, object? data, int maxRetryCount, bool includeDebugData = false) where T : ResponseData, new();
    Task<T> SendGetAsync<T>(string url, int maxRetryCount, bool includeDebugData = false) where T : ResponseData, new();
}
