namespace Hollowmere.ServerTests;

/// <summary>What a client needs to know of a server.</summary>
public interface IServerDoor
{
    const string Key = "a launch key";

    string Url(string route);
}
