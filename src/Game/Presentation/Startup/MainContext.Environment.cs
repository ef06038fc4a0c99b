namespace Hollowmere.Presentation;

/// <summary>The server has been silent for long although commands wait for their answer.</summary>
public readonly record struct ConnectionLostWarningEvent(DateTime LostConnectionWarningTime) : IEvent;

/// <summary>What the models find around them in a running game.</summary>
public sealed partial class MainContext
{
    public Random Random { get; } = new Chance();
    public bool IsDevelopment => AppConfig.IsDevelopment;
    public string ClientStore => AppConfig.ClientStore;
    public IModelClient Client => this;
    public IJobHistory JobHistory => CommonApplication!.GetContext<PresentationContext>().PlayerPrefs;

    public void IssueCommand(ICommandInputData input) => _gameModelContext.CommandProcessor.Process(input);

    /// <summary>What models cannot grant themselves the server sends.</summary>
    public void RewardSink(Reward reward, RewardOptions options) { }

    void WarnOfLostConnection(DateTime since) => EventAggregator.Trigger(new ConnectionLostWarningEvent(since));

    /// <summary>The chance of the whole game, which tests repeat from a seed.</summary>
    sealed class Chance : Random
    {
        public override double NextDouble() => Rng.Value;
        public override int Next(int maxValue) => Rng.Range(0, maxValue);
        public override int Next(int minValue, int maxValue) => Rng.Range(minValue, maxValue);
        public override int Next() => Rng.Range(0, int.MaxValue);
        protected override double Sample() => Rng.Value;
    }
}
