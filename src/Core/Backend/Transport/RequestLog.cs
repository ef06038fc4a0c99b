using Newtonsoft.Json.Linq;

namespace Hollowmere.Backend;

/// <summary>
/// Logs requests. Everything that would allow others to log in as the player, or that identifies the player, is left out.
/// </summary>
sealed class RequestLog(LogMode mode)
{
    static readonly HashSet<string> Secrets = new(StringComparer.OrdinalIgnoreCase)
    {
        "RememberMeToken", "CurrentRememberMeToken", "RestoredRememberMeToken", "GameAccessToken", "Identity", "Credentials",
        "DeviceId", "Email", "Token",
    };

    public void Sending(RequestData request) =>
        Write(LogType.Log, $"HttpRequest {request.RequestMethod} {request.Url} requestId={request.RequestId}");

    public void Retrying(RequestData request) => Write(LogType.Log, $"HttpRequest requestId={request.RequestId} retry={request.RetryNo}");

    public void Ended(RequestData request, RequestResult result)
    {
        if (result.Success)
        {
            Write(LogType.Log, $"HttpResponse requestId={request.RequestId}");
            return;
        }
        string body = request.Data is null ? "" : $" requestData={Describe(request.Data)}";
        Write(LogType.Error, $"HttpResponse {request.RequestMethod} {request.Url} requestId={request.RequestId} "
            + $"statusCode={result.StatusCode}{body} error={result.Error}");
    }

    void Write(LogType type, string text)
    {
        if (mode != LogMode.None) BackendFacade.Logger.Write(type, Log.FormatMessage(text, BackendFacade.LOG_TAG));
    }

    static string Describe(object data)
    {
        try
        {
            var json = data is string text
                ? JToken.Parse(text)
                : JToken.FromObject(data, JsonSerializer.Create(BackendFacade.JsonSerializerSettings));
            if (json is JContainer members)
                foreach (var secret in members.Descendants().OfType<JProperty>().Where(IsSecret).ToList()) secret.Remove();
            return json.ToString(Formatting.None);
        }
        catch (Exception error)
        {
            return $"---ERROR SERIALIZING--- {error.Message}";
        }
    }

    static bool IsSecret(JProperty member) => Secrets.Contains(member.Name);
}
