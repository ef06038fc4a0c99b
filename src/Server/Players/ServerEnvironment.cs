namespace Hollowmere.Server;

/// <summary>What surrounds the models on the server.</summary>
sealed class ServerEnvironment(GameServer server, Chance chance) : IModelEnvironment
{
    /// <summary>The time of the command that runs.</summary>
    public DateTime ServerTime { get; set; }

    public Random Random => chance["models"];
    public bool IsDevelopment => server.Options.IsDevelopment;
    public string ClientStore => "google_play";
    public IModelClient? Client => null;

    /// <summary>
    /// Everything that was given since <see cref="Player.TakeQueuedRewards"/> last looked for what only the server can grant.
    /// </summary>
    public List<Item> Given { get; } = [];

    /// <summary>Does nothing: the game sends these commands itself.</summary>
    public void IssueCommand(ICommandInputData input) { }

    public void RewardSink(Reward reward, RewardOptions options) => Given.AddRange(reward);
}
