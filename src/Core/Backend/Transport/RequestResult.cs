namespace Hollowmere.Backend;

/// <summary>How a request ended. A failure carries the HTTP status or one of the codes below.</summary>
public sealed class RequestResult
{
    public const int TimedOut = 5000;
    public const int Cancelled = 5001;
    public const int ConnectionFailed = 5002;
    public const int OtherFailure = 5003;

    public bool Success { get; private init; }
    public IReadOnlyDictionary<string, string>? Headers { get; private init; }
    public string? Data { get; private init; }
    public byte[]? Bytes { get; private init; }
    public string? Error { get; private init; }
    public int StatusCode { get; private init; }
    public bool IsBinary => Bytes is not null;

    public static RequestResult Ok(string text, IReadOnlyDictionary<string, string>? headers = null) =>
        new() { Success = true, Data = text, Headers = headers };

    public static RequestResult Ok(byte[] bytes, IReadOnlyDictionary<string, string>? headers = null) =>
        new() { Success = true, Bytes = bytes, Headers = headers };

    public static RequestResult Fail(string? error, int statusCode) => new() { Error = error, StatusCode = statusCode };
}
