using System.Text;
using Newtonsoft.Json;

namespace Hollowmere.Services;

/// <summary>Sends tracking events to the server, one after the other. An event that fails is lost.</summary>
public sealed class DwhService(CommonRequestHeaders headers) : IDisposable
{
    const string NameMark = ":event_name:";

    static readonly JsonSerializerSettings Settings = new()
    {
        NullValueHandling = NullValueHandling.Ignore,
        DateFormatString = BackendFacade.BackendDateFormat,
        DateTimeZoneHandling = DateTimeZoneHandling.Utc,
        ContractResolver = ReflectionContractResolver.Shared,
    };

    readonly HttpClient _client = new(new CommonHeadersHandler(headers) { InnerHandler = HttpHandlers.Create() });
    readonly Queue<(string Name, object Data)> _sendQueue = [];
    string? _baseUrl;
    bool _sending, _disposed;

    /// <summary>Sets the address for events, which wait until then. If it is empty, they are discarded.</summary>
    public void SetEndpointUrl(string url)
    {
        _baseUrl = url;
        SendAll().Forget();
    }

    /// <param name="eventData">A record, or a text that is the finished body.</param>
    public void SendEvent(string eventName, object eventData)
    {
        if (_disposed) return;
        _sendQueue.Enqueue((eventName, eventData));
        if (_baseUrl != null) SendAll().Forget();
    }

    /// <summary>Discards all events that have not been sent yet.</summary>
    public void Dispose()
    {
        _disposed = true;
        _sendQueue.Clear();
        _client.Dispose();
    }

    async Task SendAll()
    {
        if (_sending) return;
        _sending = true;
        while (_sendQueue.TryDequeue(out var next))
        {
            if (_baseUrl != "") await Task.Run(() => Send(next.Name, next.Data));          // so that no frame waits for the serialization
        }
        _sending = false;
    }

    async Task Send(string eventName, object eventData)
    {
        try
        {
            string body = eventData as string ?? JsonConvert.SerializeObject(eventData, Settings);
            using var content = new StringContent(body, Encoding.UTF8, "application/json");
            using var response = await _client.PostAsync(_baseUrl!.Replace(NameMark, Uri.EscapeDataString(eventName)), content);
            if (!response.IsSuccessStatusCode) Log.Warning($"DWH SendEvent failed! eventName={eventName}");
        }
        catch (Exception problem)
            when (problem is HttpRequestException or InvalidOperationException or TaskCanceledException or JsonException
                or UriFormatException)
        {
            if (!_disposed) Log.Warning($"DWH SendEvent failed! eventName={eventName} ex={problem.Message}");
        }
    }
}
