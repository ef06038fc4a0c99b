namespace Hollowmere.Backend;

/// <summary>The player's sign-in to the cloud database.</summary>
public interface IAuth : IDisposable
{
    bool IsSignedIn { get; }

    /// <summary>Empty when nobody is signed in.</summary>
    string UserId { get; }

    /// <summary>Logs a failure instead of throwing: without a user the game continues without the cloud.</summary>
    Task SignIn(string token);

    void SignOut();
}

public sealed class Auth(BackendFacade backend) : IAuth
{
    public bool IsSignedIn => UserId.Length > 0;
    public string UserId { get; private set; } = "";

    public async Task SignIn(string token)
    {
        var request = new CloudSignInRequest { Token = token };
        var response = await backend.RequestSender.SendDataAsync<CloudSignInResponse>(
            CloudDatabase.Address(backend, "signin"), request, maxRetryCount: 0);
        if (response is { Success: true, Data.Uid: { Length: > 0 } user })
        {
            UserId = user;
            Log.Debug($"Signed in {user}", OrvelFirebase.LogTag);
        }
        else Log.Error($"Sign-in failed: {response.Error}", OrvelFirebase.LogTag);
    }

    public void SignOut()
    {
        if (!IsSignedIn) return;
        Log.Debug($"Signed out {UserId}", OrvelFirebase.LogTag);
        UserId = "";
    }

    public void Dispose() => UserId = "";
}
