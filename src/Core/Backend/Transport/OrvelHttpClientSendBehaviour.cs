namespace Hollowmere.Backend;

/// <summary>Adds headers with the request's id, the number of the retry and the time of sending.</summary>
public sealed class OrvelHttpClientSendBehaviour(BackendTime backendTime, HttpMessageHandler messageHandler)
    : HttpClientSendBehaviour(messageHandler)
{
    const string TimeFormat = "yyyy'-'MM'-'dd'T'HH':'mm':'ss'.'fffK";

    protected override HttpRequestMessage CreateRequest(RequestData requestData)
    {
        var request = base.CreateRequest(requestData);
        request.Headers.Add("ZVRA-Request-Id", requestData.RequestId);
        request.Headers.Add("ZVRA-Retry-No", requestData.RetryNo.ToString(CultureInfo.InvariantCulture));
        request.Headers.Add("ZVRA-Sent-At", backendTime.GetLastTime().ToString(TimeFormat, CultureInfo.InvariantCulture));
        return request;
    }
}
