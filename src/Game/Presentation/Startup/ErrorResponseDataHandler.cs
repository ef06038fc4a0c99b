using Hollowmere.Backend;
using Hollowmere.Ui;

namespace Hollowmere.Presentation;

/// <summary>The first to see every answer of the server: a failed one is told to the player, a good one goes on to the models.</summary>
public sealed class ErrorResponseDataHandler(HollowmereApplication application) : ResponseDataHandler
{
    const int HashLength = 8;
    const string ClientError = "SYS004";
    const long UnknownToken = 2;

    /// <summary>What the player reads, by error code. For all others the server has its own words.</summary>
    static readonly Dictionary<long, string> Messages = new()
    {
        [UnknownToken] = "SYS005", [3] = "SYS005", [4] = "SYS001", [5] = "SYS002", [10] = "SYS006", [11] = "SYS006", [12] = "SYS007",
        [OrvelRequestSender.HttpFailed] = "SYS003", [OrvelRequestSender.Unreadable] = ClientError,
    };

    public override void HandleResponseData(ResponseData responseData)
    {
        if (!responseData.Success)
        {
            ProcessError(responseData);
            return;
        }
        try
        {
            Successor?.HandleResponseData(responseData);
        }
        catch (Exception problem)
        {
            ProcessException(problem, responseData);
        }
    }

    /// <summary>For what went wrong on this side.</summary>
    public void ProcessException(Exception problem, ResponseData? responseData)
    {
        string hash = HashOf(responseData);
        Log.Error(responseData == null ? $"Fatal exception! {problem}" : $"Hash:{hash}  Error:{problem}", "ClientError");
        Show(Translate(ClientError), hash);
    }

    void ProcessError(ResponseData response)
    {
        var error = response.Error;
        string hash = HashOf(response);
        Log.Error($"Hash:{hash}  Code:{error.Code}  Status:{error.StatusCode}  Error:{error.ErrorMessage}", "ServerError");
        if (error.Code == UnknownToken) new RememberMeTokenPlayerPrefsStorage().DeleteToken();
        if (Messages.TryGetValue(error.Code, out string? key)) Show(Translate(key));
        else Show(string.IsNullOrEmpty(error.Message) ? Translate(ClientError) : error.Message, hash);
    }

    /// <summary>The first error stays: those that follow are mostly its consequences.</summary>
    void Show(string message, string hash = "")
    {
        var popups = application.GetContext<PresentationContext>().Popups;
        if (!popups.IsVisible<ServerErrorPopup>())
            popups.Open(new ServerErrorParameters(message, Translate("SYS008"), application.Restart, hash, ShowRestart: true, Translate("SYS010")));
    }

    /// <summary>Also when the start has not yet come to the texts.</summary>
    string Translate(string key)
    {
        var localization = application.GetContext<PresentationContext>().Localization;
        if (!localization.IsInitialized) localization.Load();
        return localization.Translate(key);
    }

    static string HashOf(ResponseData? response) => response?.RequestId is { Length: > HashLength } id ? id[..HashLength] : response?.RequestId ?? "";
}
