namespace Hollowmere.Backend;

/// <summary>Sends requests to the game server and returns typed responses. A failure is returned as a response, not thrown.</summary>
public interface IRequestSender
{
    Task<T> SendAsync<T>(RequestData requestData, int maxRetryCount, bool includeDebugData = false) where T : ResponseData, new();
    Task<T> SendDataAsync<T>(string url, object? data, int maxRetryCount, bool includeDebugData = false) where T : ResponseData, new();
    Task<T> SendGetAsync<T>(string url, int maxRetryCount, bool includeDebugData = false) where T : ResponseData, new();
}
