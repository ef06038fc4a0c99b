/*
 * Holds the request for a logged-in page URL and its answer. The constructor converts the name and
 * value pairs into objects, because the names of tuple elements don't exist at run time and would
 * be missing from the JSON.
 */
namespace Hollowmere.Backend;

/// <summary>Requests a URL that opens a page with the player logged in.</summary>
public sealed class AuthorizedUrlRequestData(
    string? rememberMeToken, string? target, IReadOnlyList<(string Name, string Value)>? paramsData)
{
    public string? RememberMeToken { get; } = rememberMeToken;
    public string? Target { get; } = target;
    /// <summary>
    /// Filled from the constructor's pairs unless an object initializer sets another list.
    /// </summary>
    public List<AuthorizedUrlRequestParamData>? Params { get; init; } = ParseParamDataFromList(paramsData);

    /// <summary>
    /// Null stays null and an empty list stays empty. Order and repeated names are kept.
    /// </summary>
    public static List<AuthorizedUrlRequestParamData>? ParseParamDataFromList(IReadOnlyList<(string Name, string Value)>? paramsData) =>
        paramsData?.Select(pair => new AuthorizedUrlRequestParamData(pair.Name, pair.Value)).ToList();
}

public sealed class AuthorizedUrlRequestParamData(string? name, string? value)
{
    public string? Name { get; } = name;
    public string? Value { get; } = value;
}

public sealed class WebUrlResponse : ResponseData<WebUrlData>;

public sealed class WebUrlData
{
    public string? Url { get; set; }
}
