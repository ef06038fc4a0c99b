namespace Hollowmere.Models.Calendars;

/// <param name="CalendarId">The calendar.</param>
/// <param name="Day">Its day.</param>
/// <param name="SeenAt">When it was last before the player's eyes, if not now: the machine may sleep over its end.</param>
public record CollectCalendarDayCommandInput(int CalendarId, int Day, DateTime? SeenAt = null) : ICommandInputData;

public sealed record CollectCalendarDayViaVideoCommandInput(int CalendarId, int Day, DateTime? SeenAt = null)
    : CollectCalendarDayCommandInput(CalendarId, Day, SeenAt);

[Command("Calendar:Collect")]
public sealed class CollectCalendarDayCommand : CommandBase<GameModelContext, CollectCalendarDayCommandInput>
{
    const string LogTag = "Calendar";

    protected override ICommandOutputData? Execute(CollectCalendarDayCommandInput input) =>
        ProcessCollectCalendarDay(Context, input, isVideoReward: false);

    internal static CommandOutput? ProcessCollectCalendarDay(GameModelContext context, CollectCalendarDayCommandInput input, bool isVideoReward)
    {
        (int calendarId, int day, var seenAt) = input;
        if (context.Definitions.Find<CalendarDefinition>(calendarId)?.Days.FirstOrDefault(row => row.Day == day) is not { } definition)
        {
            Log.Error($"Definition now found for calendar={calendarId} day={day}", LogTag);
            return null;
        }
        var calendars = context.Get<CalendarModel>();
        if (calendars.GetDayState(calendarId, day, seenAt ?? context.ServerTime) != CalendarDayState.Unclaimed) return null;
        context.AddReward(
            context.ScaleRewardByPlayerRegion(definition.Reward), isVideoReward ? RewardOptions.DoubleReward : RewardOptions.None);
        calendars.CollectCalendarDay(calendarId, day);
        context.EventAggregator.TriggerAsync(new CalendarEvents.OnEventCalendarDayCollected(calendarId, day, isVideoReward));
        return CommandOutput.Server;
    }
}

[Command("Calendar:CollectWithVideoReward")]
public sealed class CollectCalendarDayViaVideoCommand : CommandBase<GameModelContext, CollectCalendarDayViaVideoCommandInput>
{
    protected override ICommandOutputData? Execute(CollectCalendarDayViaVideoCommandInput input) =>
        CollectCalendarDayCommand.ProcessCollectCalendarDay(Context, input, isVideoReward: true);
}
