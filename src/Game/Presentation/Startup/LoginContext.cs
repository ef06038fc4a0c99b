using Hollowmere.Backend;

namespace Hollowmere.Presentation;

/// <summary>Logs the player in at the start: by the token of the last time, else by the identity of this installation.</summary>
public sealed class LoginContext(BackendFacade backend, bool forceDeviceId)
{
    const string Tag = nameof(LoginContext);
    const long UnknownToken = 2;

    readonly RememberMeTokenPlayerPrefsStorage _rememberMeTokenStorage = new();

    /// <summary>A failure is returned, not shown.</summary>
    public async Task<LoginResponse> Login()
    {
        if (forceDeviceId) return await LoginAsOther();
        var response = await LoginByToken() ?? await LoginByDevice(DeviceIdentity.Get());
        if (response.Success) UpdateDeviceId().Forget();
        return response;
    }

    /// <summary>For developers; the player's own token stays for the next time.</summary>
    async Task<LoginResponse> LoginAsOther()
    {
        string? own = _rememberMeTokenStorage.GetToken();
        var response = await LoginByDevice(backend.DeviceId);
        if (own == null) _rememberMeTokenStorage.DeleteToken();
        else _rememberMeTokenStorage.SaveToken(own);
        return response;
    }

    /// <summary>Nothing when there is no token, or none that the server knows.</summary>
    async Task<LoginResponse?> LoginByToken()
    {
        if (_rememberMeTokenStorage.GetToken() is not { } token) return null;
        var response = await backend.Login.LoginAsync(new LoginRequestData(LoginType.RememberMeToken, token));
        return response.Success || response.Error.Code != UnknownToken ? response : null;
    }

    Task<LoginResponse> LoginByDevice(string identity) => backend.Login.LoginAsync(new LoginRequestData(LoginType.DeviceId, identity));

    async Task UpdateDeviceId()
    {
        var response = await backend.Login.UpdateDeviceIdAsync();
        if (!response.Success) Log.Error($"DeviceId update failed! responseData={response.Error}", Tag);
    }
}
