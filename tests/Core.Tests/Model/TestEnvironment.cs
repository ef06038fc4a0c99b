namespace Hollowmere.CoreTests.Model;

sealed class TestEnvironment : IModelEnvironment
{
    public DateTime ServerTime { get; set; }
    public Random Random => throw new InvalidOperationException("No model draws yet.");
    public bool IsDevelopment { get; set; }
    public string ClientStore => "google_play";
    public IModelClient? Client => null;

    public List<(Reward Reward, RewardOptions Options)> Rewards { get; } = [];
    public List<ICommandInputData> Issued { get; } = [];

    public void IssueCommand(ICommandInputData input) => Issued.Add(input);
    public void RewardSink(Reward reward, RewardOptions options) => Rewards.Add((reward, options));
}
