namespace Hollowmere.Models;

/// <summary>
/// What surrounds the models: the running client, or the local server that keeps the same models for a player.
/// </summary>
public interface IModelEnvironment
{
    /// <summary>
    /// On the client, the backend's clock, which advances once per frame; on the server, the time of the current command.
    /// </summary>
    DateTime ServerTime { get; }

    /// <summary>Random numbers that the server can reproduce.</summary>
    Random Random { get; }

    bool IsDevelopment { get; }

    /// <summary>The store whose prices apply.</summary>
    string ClientStore { get; }

    /// <summary>What only a client has. Null on the server: callers then do nothing.</summary>
    IModelClient? Client { get; }

    /// <summary>
    /// Runs a command that a model issues itself. Does nothing on the server, which receives the command from the client.
    /// </summary>
    void IssueCommand(ICommandInputData input);

    /// <summary>Called for every reward that is granted. The server uses it to grant what the models cannot grant themselves.</summary>
    void RewardSink(Reward reward, RewardOptions options);
}
