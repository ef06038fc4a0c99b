namespace Hollowmere.Presentation;

/// <summary>Raised when the server has not answered for a long time although commands are waiting.</summary>
public readonly record struct ConnectionLostWarningEvent(DateTime LostConnectionWarningTime) : IEvent;

/// <summary>The environment of the models in a running game.</summary>
public sealed partial class MainContext
{
    public Random Random { get; } = new Chance();
    public bool IsDevelopment => AppConfig.IsDevelopment;
    public string ClientStore => AppConfig.ClientStore;
    public IModelClient Client => this;
    public IJobHistory JobHistory => CommonApplication!.GetContext<PresentationContext>().PlayerPrefs;

    public void IssueCommand(ICommandInputData input) => _gameModelContext.CommandProcessor.Process(input);

    /// <summary>Does nothing: the server sends the rewards that the models can't grant themselves.</summary>
    public void RewardSink(Reward reward, RewardOptions options) { }

    void WarnOfLostConnection(DateTime since) => EventAggregator.Trigger(new ConnectionLostWarningEvent(since));

    /// <summary>The random numbers of the whole game, which tests repeat with a seed.</summary>
    sealed class Chance : Random
    {
        public override double NextDouble() => Rng.Value;
        public override int Next(int maxValue) => Rng.Range(0, maxValue);
        public override int Next(int minValue, int maxValue) => Rng.Range(minValue, maxValue);
        public override int Next() => Rng.Range(0, int.MaxValue);
        protected override double Sample() => Rng.Value;
    }
}
