using Newtonsoft.Json.Linq;

namespace Hollowmere.Backend;

/// <summary>What every answer of the server has in common.</summary>
public class ResponseData
{
    public bool Success { get; set; }
    public DateTime Time { get; set; }
    public ErrorData Error { get; set; }
    public string? RequestId { get; set; }
    public DebugData? DebugData { get; set; }

    [JsonIgnore]
    public bool IsFatalError => !Success && BackendErrorCodes.IsFatalError((int)Error.Code);
}

public class ResponseData<T> : ResponseData
{
    public T? Data { get; set; }
}

public struct ErrorData
{
    /// <summary>The text for the player.</summary>
    public string? Message { get; set; }

    /// <summary>The text for developers.</summary>
    public string? ErrorMessage { get; set; }

    public long Code { get; set; }
    public string? Trace { get; set; }
    public int StatusCode { get; set; }
    public JToken? Context { get; set; }

    public override readonly string ToString() =>
        $"{nameof(Message)}: {Message}, {nameof(ErrorMessage)}: {ErrorMessage}, {nameof(Code)}: {Code}, {nameof(Trace)}: {Trace}";
}

/// <summary>The codes after which the game cannot go on without a restart.</summary>
public static class BackendErrorCodes
{
    public static readonly HashSet<int> FatalErrorCodes = [2, 3, 4, 5, 10, 11, 12, 13];

    public static bool IsFatalError(int code) => FatalErrorCodes.Contains(code);
}
