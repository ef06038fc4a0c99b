namespace Hollowmere.Backend;

public enum RequestMethod
{
    GET = 0,
    HEAD = 1,
    POST = 2,
    PUT = 3,
    DELETE = 4,
}

/// <summary>One request; its tries share one id.</summary>
public sealed class RequestData(string url, RequestMethod method, bool isBinary = false)
{
    public readonly string RequestId = Guid.NewGuid().ToString();

    Dictionary<string, object>? _headers;

    public string Url { get; } = url;
    public RequestMethod RequestMethod { get; } = method;
    public bool IsBinary { get; } = isBinary;
    public int RetryNo { get; set; }
    public object? Data { get; set; }
    public DebugData? DebugData { internal get; set; }
    public IReadOnlyDictionary<string, object>? Headers => _headers;

    public static RequestData Get(string url) => new(url, RequestMethod.GET);

    public static RequestData GetBinary(string url) => new(url, RequestMethod.GET, isBinary: true);

    public static RequestData Post(string url) => new(url, RequestMethod.POST);

    public static RequestData Post(string url, object? data) => new(url, RequestMethod.POST) { Data = data };

    public void AddHeader(string name, object value) => (_headers ??= []).Add(name, value);
}
