namespace Hollowmere.Backend;

/// <summary>All communication of the game with its server. The game's thread calls <see cref="Update"/> once per frame.</summary>
public sealed partial class BackendFacade : IBackendFacade, IDisposable
{
    public const string LOG_TAG = "Backend";
    public const string BackendDateFormat = "yyyy'-'MM'-'dd'T'HH':'mm':'ssK";
    public const string SupportNodeParameterName = "node";

    const int FramesBetweenChecks = 60;

    readonly IJsonParser _jsonParser = new JsonParserPolymorph(JsonSerializerSettings);
    readonly ResponseDataHandler? _responseDataHandler;
    readonly Action<DateTime>? _lostConnectionWarningCallback;
    readonly LogSender _logSender;
    readonly OrvelRequestSender _requestSender;
    CommandsSender? _commandsSender;
    AsyncCommandSender? _asyncCommandSender;
    HeartbeatSender? _heartbeatSender;
    string? _deviceId;

    public BackendFacade(string defaultLogEndpointUrl, ClientInformation clientInformation, ResponseDataHandler? responseDataHandler,
        Action<DateTime>? lostConnectionWarningCallback, Logger? logger = null, BackendConfiguration? configuration = null)
    {
        Configuration = configuration ?? new();
        LogEndpointUrl = defaultLogEndpointUrl;
        ClientInformation = clientInformation;
        _responseDataHandler = responseDataHandler;
        _lostConnectionWarningCallback = lostConnectionWarningCallback;
        Logger = logger ?? Logger.Default;
        _logSender = new(defaultLogEndpointUrl);
        WebAuthorizedUrlOpener = new(this);
        UpdateClientInformation();
        CommonHeaders.Add("ZVRA-Client-Version", clientInformation.Version);
        CommonHeaders.Add("ZVRA-Device-Token", DeviceId);
        _requestSender = new(CommonHeaders, BackendTime, _jsonParser, Configuration);
        Login = new(this);
    }

    /// <summary>The JSON format of all messages between game and server. The game adds its own converters at its start.</summary>
    public static JsonSerializerSettings JsonSerializerSettings { get; } = new()
    {
        NullValueHandling = NullValueHandling.Ignore,
        DateFormatString = BackendDateFormat,
        DateTimeZoneHandling = DateTimeZoneHandling.Utc,
        ContractResolver = ReflectionContractResolver.Shared,
    };

    public static Logger Logger { get; private set; } = Logger.Default;

    public BackendConfiguration Configuration { get; }
    public CommonRequestHeaders CommonHeaders { get; } = new();
    public BackendTime BackendTime { get; } = new();
    public IRequestSender RequestSender => _requestSender;

    /// <summary>The server's time at which this run of the game began.</summary>
    public DateTime GameStarted { get; private set; }

    public string LogEndpointUrl { get; private set; }
    public ClientInformation ClientInformation { get; }
    public string? NotificationToken { get; private set; }
    public WebAuthorizedUrlOpener WebAuthorizedUrlOpener { get; }
    public Login Login { get; }
    public string DeviceId => _deviceId ?? Device.Id;

    /// <summary>Identifies the device in logs, which may not contain the id itself.</summary>
    public string DeviceFingerprint => Fingerprint.Of(DeviceId);

    public bool IsCommandSenderActive => _commandsSender is { IsStopped: false };

    /// <summary>Whether the server has not yet acknowledged all commands.</summary>
    public bool IsCommandSenderBusy => _commandsSender is { IsStopped: false, IsAnswered: false };

    /// <summary>Whether <see cref="Dispose"/> has commands to send. That may also be after the server was given up.</summary>
    public bool HasRest => _commandsSender is { IsAnswered: false };

    public bool IsLostConnectionWarningSet => _commandsSender is { IsLostConnectionWarningSet: true };

    public void SetDeviceId(string deviceId)
    {
        _deviceId = deviceId;
        CommonHeaders.Add("ZVRA-Device-Token", DeviceId);
    }

    /// <summary>To be called when the language has changed.</summary>
    public void UpdateClientInformation() =>
        CommonHeaders.Add("ZVRA-Client-Information", _jsonParser.SerializeObject(ClientInformation));

    public bool IsSessionInitialized() => Login.GameAccessToken is not null;

    public DateTime GetTime() => BackendTime.GetTime();

    public void HandleResponseData(ResponseData response) => _responseDataHandler?.HandleResponseData(response);

    public void SendLogAsync(object record) => _logSender.Send(record);

    public void Update()
    {
        _commandsSender?.Update();
        _asyncCommandSender?.Update();
        if (Clock.Frame % FramesBetweenChecks != 0) return;
        _heartbeatSender?.Update();
        _logSender.Update();
    }

    /// <summary>
    /// Sends the commands that the server had not acknowledged when this object was disposed, so that the player loses nothing if the
    /// server crashed. To be called once there is a server again; returns false if it has to be called once more.
    /// </summary>
    public Task<bool> DeliverRest() => _commandsSender?.DeliverRest() ?? Task.FromResult(true);

    public void Dispose()
    {
        _commandsSender?.Dispose();
        _logSender.Dispose();
    }
}
