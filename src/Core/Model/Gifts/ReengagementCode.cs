namespace Hollowmere.Models.Gifts;

[AsyncCommand("ReengagementCode:Redeem")]
public readonly record struct RedeemReengagementCodeInput(string Code) : ICommandInputData;

/// <summary>
/// Codes from links with which players are invited back. This machine keeps them until the gift of the code arrives, the server
/// refuses the code, or its time is over.
/// </summary>
public static class ReengagementCode
{
    const string ReengagementDataKey = "ReengagementData";
    const string LogTag = nameof(ReengagementCode);
    const string LinkMark = "deep_link_value=reengagement";
    const string CodeMark = "deep_link_sub1=";
    const string PathMark = "/reengagement/";
    const int InvalidCode = 10001;
    const int DefaultValidity = 7 * 24 * 3600;

    public readonly record struct ReengagementData(string Code, DateTime ValidUntil);

    public static TimeSpan GetCodeValidityDuration(GameDefinitions definitions) =>
        TimeSpan.FromSeconds(definitions.GetSetting("reengagement", GameSettingKey.CodeValidityDuration).Get(DefaultValidity));

    /// <summary>Keeps the code of a link, if it has one.</summary>
    public static void TryProcessReengagementLink(string? urlString, GameDefinitions definitions)
    {
        if (string.IsNullOrEmpty(urlString)) return;
        if (TryExtractReengagementLink(urlString, out string? code) || TryExtractFromPath(urlString, out code))
            ProcessReengagementCode(code, definitions);
    }

    /// <summary>Reads the code from the parameters of a link.</summary>
    public static bool TryExtractReengagementLink(string url, out string? code)
    {
        code = url.Contains(LinkMark, StringComparison.Ordinal)
            ? url.Split('&').FirstOrDefault(part => part.StartsWith(CodeMark, StringComparison.Ordinal))?[CodeMark.Length..]
            : null;
        return code is not null;
    }

    public static void ProcessReengagementCode(string? code, GameDefinitions definitions)
    {
        if (!string.IsNullOrEmpty(code)) AddCode(new ReengagementData(code, Clock.Utc + GetCodeValidityDuration(definitions)));
    }

    /// <summary>Hands all codes to the server, one after the other.</summary>
    public static void SendReengagementCodes(BackendFacade backend) => Send(backend).Forget();

    public static List<ReengagementData> LoadData() =>
        Preferences.Get(ReengagementDataKey) is { Length: > 0 } json && JsonUtils.TryDeserialize(json, out List<ReengagementData>? data)
            ? data ?? []
            : [];

    public static void SaveData(List<ReengagementData> data)
    {
        if (!JsonUtils.TrySerialize(data, out string json)) return;
        Preferences.Set(ReengagementDataKey, json);
        Preferences.Save();
    }

    /// <summary>Stores a code. A code that is already known keeps its expiry time.</summary>
    public static void AddCode(ReengagementData data)
    {
        var known = LoadData();
        if (known.Exists(other => other.Code == data.Code)) return;
        SaveData([.. known, data]);
    }

    /// <summary>Removes the code, and all codes that have expired.</summary>
    public static void RemoveCode(string code) => SaveData(LoadValid().FindAll(data => data.Code != code));

    static List<ReengagementData> LoadValid()
    {
        var now = Clock.Utc;
        return LoadData().FindAll(data => data.ValidUntil > now);
    }

    /// <summary>Reads the code from the path of a link.</summary>
    static bool TryExtractFromPath(string url, out string? code)
    {
        code = null;
        if (!Uri.TryCreate(url, UriKind.Absolute, out var uri)) Log.Warning("A link is no valid address.", LogTag);
        else if (uri.AbsolutePath.StartsWith(PathMark, StringComparison.Ordinal)) code = uri.Segments.ElementAtOrDefault(2);
        return code is not null;
    }

    /// <summary>Sends the codes that have not expired. What the server grants arrives as a gift, which removes its code.</summary>
    static async Task Send(BackendFacade backend)
    {
        var codes = LoadValid();
        SaveData(codes);
        try
        {
            foreach (var (code, _) in codes)
            {
                var response = await backend.SendApiCommandAsync<CommandResponseData>(new RedeemReengagementCodeInput(code));
                if (response.Error.Code == InvalidCode) RemoveCode(code);
                else if (response.Success) backend.HandleResponseData(response);
            }
        }
        catch (Exception error)
        {
            Log.Warning($"Problem with sending reengagement codes! {error.Message}", LogTag);
        }
    }
}
