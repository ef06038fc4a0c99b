namespace Hollowmere.Presentation;

/// <summary>
/// Signs in with the platform's game service, for the request with which an account is linked or restored. One at a time.
/// </summary>
public sealed class LoginHandler : IDisposable
{
    const string LOG_TAG = nameof(LoginHandler);
    const int AuthCodeRetries = 10;

    static readonly TimeSpan AuthCodePause = TimeSpan.FromMilliseconds(500);

    readonly IGameService? _service = PlatformServices.Current.GameService;
    bool _isRunning;

    public static bool IsAccountConnected(IEnumerable<string>? loginTypes, bool useGoogleGames) =>
        loginTypes?.Contains(useGoogleGames ? LoginTypeEnum.GoogleGames : LoginTypeEnum.GooglePlay) == true;

    /// <param name="silent">Whether the platform must not show anything. A failure is then to be expected.</param>
    public async Task<LoginRequestData> LoginAsync(bool silent)
    {
        if (_isRunning) throw new InvalidOperationException("Login already running!");
        _isRunning = true;
        try
        {
            var service = _service ?? throw new PlatformNotSupportedException("This machine has no game service.");
            await service.Authenticate(silent);
            return new(LoginType.GoogleAuthCodeLogin, await WaitForAuthCode(service));
        }
        catch (Exception problem)
        {
            Log.Logger.Write(
                silent ? LogType.Warning : LogType.Error, Log.FormatMessage($"Game service login failed! {problem.Message}", LOG_TAG));
            throw;
        }
        finally
        {
            _isRunning = false;
        }
    }

    public void Dispose() => _service?.SignOut();

    static async Task<string> WaitForAuthCode(IGameService service)
    {
        for (int left = AuthCodeRetries; string.IsNullOrEmpty(service.ServerAuthCode); left--)
        {
            if (left == 0) throw new TimeoutException("No authCode => login failed.");
            Log.Debug($"No authCode yet. Retry={left}", LOG_TAG);
            await Task.Delay(AuthCodePause);
        }
        return service.ServerAuthCode;
    }
}
