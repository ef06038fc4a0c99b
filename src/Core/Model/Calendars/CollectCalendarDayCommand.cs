namespace Hollowmere.Models.Calendars;

public record CollectCalendarDayCommandInput(int CalendarId, int Day) : ICommandInputData;

public sealed record CollectCalendarDayViaVideoCommandInput(int CalendarId, int Day) : CollectCalendarDayCommandInput(CalendarId, Day);

[Command("Calendar:Collect")]
public sealed class CollectCalendarDayCommand : CommandBase<GameModelContext, CollectCalendarDayCommandInput>
{
    const string LogTag = "Calendar";

    protected override ICommandOutputData? Execute(CollectCalendarDayCommandInput input) =>
        ProcessCollectCalendarDay(Context, input.CalendarId, input.Day, isVideoReward: false);

    internal static CommandOutput? ProcessCollectCalendarDay(GameModelContext context, int calendarId, int day, bool isVideoReward)
    {
        if (context.Definitions.Find<CalendarDefinition>(calendarId)?.Days.FirstOrDefault(row => row.Day == day) is not { } definition)
        {
            Log.Error($"Definition now found for calendar={calendarId} day={day}", LogTag);
            return null;
        }
        var calendars = context.Get<CalendarModel>();
        if (!calendars.IsCollectable(calendarId, day)) return null;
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
        CollectCalendarDayCommand.ProcessCollectCalendarDay(Context, input.CalendarId, input.Day, isVideoReward: true);
}
