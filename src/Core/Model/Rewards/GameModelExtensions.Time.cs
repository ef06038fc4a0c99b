namespace Hollowmere.Models;

/// <summary>Time as a reward and as something to buy.</summary>
public static partial class GameModelExtensions
{
    const float DefaultSpeedUpPower = 0.6f;

    /// <param name="dispatcherId">The dispatcher.</param>
    /// <param name="amount">In seconds; negative for an endless dispatcher.</param>
    /// <param name="context">The player's models.</param>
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
            context.Get<BoostModel>().Add(boostId, Math.Max(0, (int)activity.GetTimeUntilEnds(context.ServerTime.TruncateToSeconds()).TotalSeconds));
    }

    /// <summary>
    /// What it costs in gems to skip the remaining time. The last minutes are free, and long waits get cheaper by the hour.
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
    /// The same for what ends at a time. The server's clock knows only whole seconds; with their parts, the two ends could take different sums.
    /// </summary>
    public static Article GetSpeedUpPrice(this IGameModelContext context, DateTime end, int coefficient) =>
        context.GetSpeedUpPrice((end.TruncateToSeconds() - context.ServerTime.TruncateToSeconds()).TotalSeconds, coefficient);

    static TimedActivity? RunningEvent(int eventId, GameModelContext context) =>
        context.GetReadOnly<IEventModel>()?.Get(eventId)?.Activity is { } activity && activity.IsRunning(context.ServerTime)
            ? activity
            : null;
}
