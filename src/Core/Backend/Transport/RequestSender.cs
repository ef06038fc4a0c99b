namespace Hollowmere.Backend;

/// <summary>Repeats a failed request, waiting longer each time. A refusal by status 403 is final.</summary>
public sealed class RequestSender(ISendBehaviour sendBehaviour, BackendConfiguration configuration)
{
    public const int MAX_RETRY_COUNT = 5;
    public const float MAX_WAIT_INTERVAL = 10;

    const int Forbidden = 403;
    const double RetryIntervalAtExit = 0.6;                            // in seconds: long enough to restart a crashed server

    readonly RequestLog _log = new(configuration.LogMode);

    public async Task<RequestResult> SendRetryAsync(RequestData requestData, int maxRetryCount, CancellationToken token = default)
    {
        maxRetryCount = Math.Min(maxRetryCount, MAX_RETRY_COUNT);
        _log.Sending(requestData);
        while (true)
        {
            token.ThrowIfCancellationRequested();
            if (requestData.RetryNo > 0) _log.Retrying(requestData);
            var result = await sendBehaviour.SendAsync(requestData, token).ConfigureAwait(false);
            if (result.Success || result.StatusCode == Forbidden || requestData.RetryNo >= maxRetryCount)
            {
                _log.Ended(requestData, result);
                return result;
            }
            requestData.RetryNo++;
            await Pause(configuration.Ending.Task.IsCompleted ? RetryIntervalAtExit : RetryInterval(requestData.RetryNo), token)
                .ConfigureAwait(false);
        }
    }

    Task Pause(double seconds, CancellationToken token)
    {
        var pause = Task.Delay(TimeSpan.FromSeconds(seconds), configuration.Timers, token);
        return configuration.Ending.Task.IsCompleted ? pause : Task.WhenAny(pause, configuration.Ending.Task);
    }

    static double RetryInterval(int retryNo) => Math.Min(0.5 * Math.Pow(2, retryNo), MAX_WAIT_INTERVAL);
}
