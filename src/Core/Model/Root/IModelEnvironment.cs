namespace Hollowmere.Models;

/// <summary>
/// What surrounds the models: the running client, or the local server that keeps the same models for a player.
/// </summary>
public interface IModelEnvironment
{
    /// <summary>The client's backend clock, moved once a frame; on the server the time of the command that runs.</summary>
    DateTime ServerTime { get; }

    /// <summary>Chance that the server can repeat.</summary>
    Random Random { get; }

    bool IsDevelopment { get; }

    /// <summary>The store whose prices apply.</summary>
    string ClientStore { get; }

    /// <summary>What only a client has. Null on the server: callers then do nothing.</summary>
    IModelClient? Client { get; }

    /// <summary>Runs a command that a model issues by itself. The server drops it, since the client sends its own.</summary>
    void IssueCommand(ICommandInputData input);

    /// <summary>Hears of every applied reward. The server grants from it what the models cannot grant themselves.</summary>
    void RewardSink(Reward reward, RewardOptions options);
}
