namespace Hollowmere.Models;

/// <summary>Rewards that last for some time, and the price of skipping time.</summary>
public static partial class GameModelExtensions
{
    const float DefaultSpeedUpPower = 0.6f;

    /// <param name="amount">In seconds; negative for an endless dispatcher.</param>
    public static void ExtendTemporaryDispatcher(int dispatcherId, int amount, GameModelContext context)
    {
        if (context.Definitions.Find<TemporaryDispatcherDefinition>(dispatcherId) is { } definition)
            context.Get<DispatcherModel>()
                .Extend(definition.ContentCategoryId, dispatcherId, context.ServerTime, TimeSpan.FromSeconds(amount));
        else
            Log.Error($"Trying to extend dispatcher={dispatcherId}, which does not exist!", "Reward");
    }

    /// <summary>Lends a dispatcher until a running event ends.</summary>
    public static void ExtendEventDispatcher(int dispatcherId, int eventId, GameModelContext context)
    {
        if (RunningEvent(eventId, context) is { } activity)
            context.Get<DispatcherModel>().SetExpirationDate(ContentCategory.Regular, dispatcherId, activity.EndsAt);
    }

    /// <summary>Starts a boost that lasts until a running event ends.</summary>
    public static void ExtendEventBoost(int boostId, int eventId, GameModelContext context)
    {
        if (RunningEvent(eventId, context) is { } activity)
            context.Get<BoostModel>().Add(
                boostId, Math.Max(0, (int)activity.GetTimeUntilEnds(context.ServerTime.TruncateToSeconds()).TotalSeconds));
    }

    /// <summary>
    /// Returns the price in gems for skipping the remaining time. The last minutes are free, and long waits cost less per hour.
    /// </summary>
    public static Article GetSpeedUpPrice(this IGameModelContext context, double remainingSeconds, int coefficient)
    {
        int freeLimit = context.Definitions.GetSetting("game", GameSettingKey.SpeedUpFreeLimit);
        if (remainingSeconds <= freeLimit) return new Article(Articles.Gems, 0);

        var power = context.Definitions.GetSetting("game", GameSettingKey.SpeedUpPowerCoefficient).Get(DefaultSpeedUpPower);
        var price = remainingSeconds / 3600 + MathF.Pow((float)(remainingSeconds / 60), power);
        return new Article(Articles.Gems, coefficient * (int)MathF.Ceiling((float)price));
    }

    /// <summary>
    /// Returns the same for something that ends at a given time. Fractions of a second are ignored, since the server's clock has none:
    /// otherwise the client and the server could charge different prices.
    /// </summary>
    public static Article GetSpeedUpPrice(this IGameModelContext context, DateTime end, int coefficient) =>
        context.GetSpeedUpPrice((end.TruncateToSeconds() - context.ServerTime.TruncateToSeconds()).TotalSeconds, coefficient);

    static TimedActivity? RunningEvent(int eventId, GameModelContext context) =>
        context.GetReadOnly<IEventModel>()?.Get(eventId)?.Activity is { } activity && activity.IsRunning(context.ServerTime)
            ? activity
            : null;
}
