namespace Hollowmere.Backend;

/// <summary>The cloud database as the game uses it: the environment, the player's document and the active subscriptions.</summary>
public sealed class Firestore(OrvelFirebase firebase, CloudDatabase instance) : IDisposable
{
    public const string EnvCollection = "env";
    public const string PlayersCollection = "players";

    readonly Dictionary<int, CloudListener> _registrations = [];
    int _lastHandle;

    public CloudDatabase Instance => instance;
    public CloudDocument EnvironmentDocument => instance.Collection(EnvCollection).Document(firebase.Environment);
    public CloudDocument PlayerDocument => EnvironmentDocument.Collection(PlayersCollection).Document(firebase.Auth.UserId);

    /// <summary>Stores the subscription and returns its handle, which is never 0.</summary>
    public int Subscribe(CloudListener registration)
    {
        _registrations.Add(++_lastHandle, registration);
        return _lastHandle;
    }

    public void Unsubscribe(int handle)
    {
        if (_registrations.Remove(handle, out var registration)) registration.Stop();
    }

    public void Dispose()
    {
        foreach (var registration in _registrations.Values) registration.Stop();
        _registrations.Clear();
        instance.Dispose();
    }
}
