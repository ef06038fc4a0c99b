using Newtonsoft.Json.Linq;

namespace Hollowmere.Presentation;

/// <summary>The data that the server adds when it refuses a player whose account is about to be deleted.</summary>
public sealed record AccountDeletionErrorContext(DateTime DeletionTime);

/// <summary>
/// The first handler of each response from the server. Shows errors to the player, and passes successful responses on to the models.
/// </summary>
public sealed class ErrorResponseDataHandler(HollowmereApplication commonApplication) : ResponseDataHandler
{
    const int HashLength = 8;
    const string ClientError = "SYS004";
    const long UnknownToken = 2, ClientTooOld = 4, DeletionScheduled = 13, DamagedSave = 40003;

    /// <summary>The keys of the texts for the player, by error code. For all others the server sends its own text.</summary>
    static readonly Dictionary<long, string> Messages = new()
    {
        [UnknownToken] = "SYS005", [3] = "SYS005", [5] = "SYS002", [10] = "SYS006", [11] = "SYS006",
        [12] = "SYS007",
        [OrvelRequestSender.HttpFailed] = "SYS003", [OrvelRequestSender.Unreadable] = ClientError,
        [DamagedSave] = "SYS013", [40004] = "SYS014", [40005] = "SYS015",
    };

    /// <summary>The keys of the texts for internal errors. The popup adds the hash under which the error is logged.</summary>
    static readonly Dictionary<long, string> Mishaps = new() { [40001] = "SYS011", [40002] = "SYS012", [40006] = "SYS016" };

    /// <summary>The key of the text that names the current step of the start; null after it.</summary>
    public string? FailedStepKey { get; set; }

    PresentationContext Presentation => commonApplication.GetContext<PresentationContext>();
    ILocalization FallbackLocalization => field ??= LoadFallback();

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

    /// <summary>Reports an exception in the game itself.</summary>
    public void ProcessException(Exception problem, ResponseData? responseData)
    {
        string hash = HashOf(responseData);
        Log.Error(responseData == null ? $"Fatal exception! {problem}" : $"Hash:{hash}  Error:{problem}", "ClientError");
        ShowRestart(FailedStepKey == null ? Translate(ClientError) : $"{Translate(ClientError)}<br>{Translate(FailedStepKey)}", hash);
    }

    void ProcessError(ResponseData response)
    {
        var error = response.Error;
        LogError(response);
        if (error.Code == UnknownToken) new RememberMeTokenPlayerPrefsStorage().DeleteToken();
        if (error.Code == ClientTooOld)
            Show(new(Translate("SYS001"), Translate("SYS009"), () => GoogleAppUpdater.CheckForUpdate(OpenStorePage)));
        else if (error.Code == DeletionScheduled) ShowDeletion(error.Context);
        else if (error is { Code: DamagedSave, Context: { } copy }) ShowRestart(Translate(Messages[DamagedSave], Format((DateTime)copy)));
        else if (Messages.TryGetValue(error.Code, out string? key)) ShowRestart(Translate(key));
        else if (Mishaps.TryGetValue(error.Code, out key)) ShowRestart(Translate(key), HashOf(response));
        else ShowRestart(string.IsNullOrEmpty(error.Message) ? Translate(ClientError) : error.Message, HashOf(response));
    }

    static string Format(DateTime time) => $"{time.ToLocalTime():M}, {time.ToLocalTime():t}";

    /// <summary>Logs an error, unless the server has refused the request on purpose.</summary>
    static void LogError(ResponseData response)
    {
        var error = response.Error;
        if (error.Code == OrvelRequestSender.Unreadable)
            Log.Error($"Server sent wrong data! error={error.ErrorMessage}", "ServerParseError");
        else if (error.Code == OrvelRequestSender.HttpFailed)
            Log.Error($"Request timeouted! requestId={response.RequestId} statusCode={error.StatusCode}", "ServerTimeout");
        else if (error.Code is not (ClientTooOld or DeletionScheduled) && !Messages.ContainsKey(error.Code))
            Log.Error($"Hash:{HashOf(response)}  Error:{error.ErrorMessage}", "ServerError");
    }

    void ShowDeletion(JToken? context) => Presentation.Popups.Open(
        new AccountDeletionParameters(
            commonApplication, (context as JObject)?.ToObject<AccountDeletionErrorContext>()?.DeletionTime, ScheduledForDeletion: true));

    void ShowRestart(string message, string hash = "") =>
        Show(new(message, Translate("SYS008"), commonApplication.Restart, hash, ShowRestart: true, Translate("SYS010")));

    /// <summary>
    /// Shows an error, unless one that requires an action is open: those that follow are mostly its consequences. A minor error does not
    /// suppress others, because the player would go on playing although nothing reached the server.
    /// </summary>
    void Show(ServerErrorParameters error)
    {
        if (!Presentation.Popups.GetAll().Any(static one => one is ServerErrorPopup { Parameters.Action: not null }))
            Presentation.Popups.Open(error with { Title = Translate("error.title") });
    }

    /// <summary>
    /// Opens the page of the store, and restarts the game behind it, so that the player is not left with a progress bar that never moves.
    /// </summary>
    void OpenStorePage()
    {
        BackendFacade.OpenPage(commonApplication.AppConfig.StoreUrl);
        commonApplication.Restart();
    }

    /// <summary>Translates a text, even if the game has not loaded its texts yet.</summary>
    string Translate(string key, params object[] values) =>
        (Presentation.Localization.IsInitialized ? Presentation.Localization : FallbackLocalization).Translate(key, values);

    /// <summary>
    /// Loads the texts for errors during the start. If there are none, the game can't tell the player, so the program has to.
    /// </summary>
    static Localization LoadFallback()
    {
        try
        {
            return new(null, setActiveInstance: false);
        }
        catch (ContentException problem)
        {
            throw new UnplayableException($"A part of the game is missing. {problem.Message}");
        }
    }

    static string HashOf(ResponseData? response) =>
        response?.RequestId is { Length: > HashLength } id ? id[..HashLength] : response?.RequestId ?? "";
}
