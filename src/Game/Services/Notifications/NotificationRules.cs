/*
 * Reads the game's models and proposes an entry for each coming event, without choosing between
 * them; NotificationPlan does that and also moves times that are too early. Propose takes the set
 * of rules that the version setting names. Most rules hand a server time to Coming, which drops
 * what is not ahead, or to At, which keeps past times too. Both convert it to this machine's
 * clock.
 */
using static Hollowmere.Services.NotificationsService;

namespace Hollowmere.Services;

/// <summary>Determines what will happen while the player is away, and when in the player's local time.</summary>
public sealed class NotificationRules(IGameModelContext model, DateTime now)
{
    const int FreeContainerOffer = 1, MorningHour = 8, Dispatchers = 3;

    /// <summary>
    /// Read once, so that all rules compare with the same instant and ClientTime pairs it with the
    /// same local now.
    /// </summary>
    readonly DateTime _serverNow = model.ServerTime;

    ITrainModel Trains => model.GetReadOnly<ITrainModel>();
    IFactoryModel Factories => model.GetReadOnly<IFactoryModel>();

    /// <summary>
    /// A missing setting means version 1, and a version other than 1 or 2 proposes nothing.
    /// </summary>
    public IEnumerable<NotificationEntry> Propose() => model.Definitions.GetSetting("notification", GameSettingKey.Version).Get(1) switch
    {
        1 =>
        [
            .. FreeContainer(LegacyNotificationId.FreeContainer), .. DailyReward(LegacyNotificationId.DailyReward),
            .. StoryJobs(LegacyNotificationId.StoryContract), .. IdleTrains(LegacyNotificationId.IdleTrains),
            .. IdleFactories(LegacyNotificationId.IdleFactories),
            .. Inactivity((LegacyNotificationId.Inactive24H, 24), (LegacyNotificationId.Inactive72H, 72)),
            .. ShipArrived(LegacyNotificationId.ShipArrived),
        ],
        2 =>
        [
            .. FreeContainer(NotificationId.FreeBox), .. DailyReward(NotificationId.DailyReward), .. IdleTrains(NotificationId.IdleTrains),
            .. IdleFactories(NotificationId.IdleFactories), .. ShipArrived(NotificationId.ShipTradeAvailable),
            .. Inactivity(
                (NotificationId.Inactive24H, 24), (NotificationId.Inactive48H, 48), (NotificationId.Inactive72H, 72),
                (NotificationId.Inactive96H, 96), (NotificationId.Inactive120H, 120), (NotificationId.Inactive240H, 240)),
            .. Welcome(NotificationId.WelcomeNotification), .. DispatchersAvailable(NotificationId.AtLeast3DispatchersAvailable),
            .. ProductionFinished(NotificationId.AtLeast1ProductionIsFinished),
            .. Competition(NotificationId.CompetitionStarted, NotificationId.CompetitionReward),
        ],
        _ => [],
    };

    /// <summary>
    /// A cooldown of zero gives the present server time, which Coming rejects, so a container that
    /// is already free brings no reminder.
    /// </summary>
    NotificationEntry[] FreeContainer(int id) => Coming(id, "Free Container", _serverNow + model.GetReadOnly<IShopModel>()
        .GetContainerCooldown(model.Definitions.Find<OfferContainerDefinition>(FreeContainerOffer), _serverNow));

    /// <summary>
    /// A reward that can be claimed now is proposed at once, with repetitions from the morning
    /// after its first day. Otherwise the first reminder waits for the morning of AvailableFrom, or
    /// a day later if the reward was claimed in this session.
    /// </summary>
    NotificationEntry[] DailyReward(int id) => model.GetReadOnly<IDailyRewardModel>().GetData() switch
    {
        null => [],
        var reward when reward.IsValid(_serverNow) => [Entry(id, "Daily Reward once", now, Morning(reward.AvailableFrom.AddDays(1)))],
        var reward => [Entry(id, "Daily Reward repeat", Morning(reward.AvailableFrom.AddDays(reward.WasClaimedInThisSession() ? 1 : 0)))],
    };

    /// <summary>
    /// Each finished job gives its own entry under the same id. At is used because a job that
    /// became collectable earlier is still worth a reminder.
    /// </summary>
    IEnumerable<NotificationEntry> StoryJobs(int id) =>
        from job in model.GetReadOnly<IJobModel>().GetActiveJobs()
        where job.JobType.HasLine && job.IsFinished()
        from entry in At(id, "Story Contractor", job.CollectableFrom)
        select entry;

    NotificationEntry[] IdleTrains(int id) => Coming(id, "Idle Trains", Trains.GetLastArrivalTime());
    /// <summary>
    /// A time of zero ticks counts as no production. A past time is kept, since factories that have
    /// already stopped are idle now.
    /// </summary>
    NotificationEntry[] IdleFactories(int id) =>
        Factories.GetLastProductFinishedTime() is { Ticks: > 0 } time ? At(id, "Idle Factories", time) : [];
    NotificationEntry[] ProductionFinished(int id) =>
        Coming(id, "At Least 1 Production Finished", Factories.GetEarliestFinishTime(_serverNow));
    /// <summary>
    /// Without a ship the sum is null, and Coming then returns nothing.
    /// </summary>
    NotificationEntry[] ShipArrived(int id) =>
        Coming(id, "Ship Arrived", _serverNow + model.GetReadOnly<IShipModel>().Current()?.UsableInTime(_serverNow));
    NotificationEntry[] Welcome(int id) =>
        Coming(id, "Welcome Notification", model.GetReadOnly<IReminderModel>().GetTime(new(ReminderCategory.WelcomePush)));

    /// <summary>
    /// Returns the reminders for a player who stays away. Their delays are in their definitions; the hours here are only for the log.
    /// </summary>
    IEnumerable<NotificationEntry> Inactivity(params (int Id, int Hours)[] delays) => delays.Select(delay =>
    {
        Tell($"{delay.Hours}H Inactivity");
        // The present time is only a start: NotificationPlan moves it on by the delay in the
        // definition.
        return new NotificationEntry(delay.Id, now);
    });

    NotificationEntry[] DispatchersAvailable(int id)
    {
        var routes = new List<TrainRoute>();
        Trains.GetRoutes(routes, dispatchableOnly: true);
        var arrivals = routes.Select(static route => route.ArrivalTime).Order();
        // The third arrival in order of time is the moment when three are free: 10:05, 10:20,
        // 10:50 and 11:30 give 10:50. The count is tested first, because ElementAt would throw on
        // a shorter list.
        return routes.Count < Dispatchers ? [] : Coming(id, "At Least 3 Dispatchers Available", arrivals.ElementAt(Dispatchers - 1));
    }

    /// <summary>
    /// Start and end are judged separately, so a competition that is already running still gets the
    /// reminder of its reward.
    /// </summary>
    NotificationEntry[] Competition(int started, int ended) =>
        model.GetReadOnly<ICompetitionModel>().Find(ContentCategory.Regular)?.Activity is { } times
            ? [.. Coming(started, "Competition Started", times.StartsAt), .. Coming(ended, "Competition Reward", times.EndsAt)]
            : [];

    /// <param name="name">What will happen, for the log.</param>
    NotificationEntry[] Coming(int id, string name, DateTime? serverTime) =>
        serverTime is { } time && time > _serverNow && time < DateTime.MaxValue ? At(id, name, time) : [];

    NotificationEntry[] At(int id, string name, DateTime serverTime) => [Entry(id, name, ClientTime(serverTime))];

    static NotificationEntry Entry(int id, string name, DateTime time, DateTime? repeatTime = null)
    {
        Tell($"{name} time={time:g}{(repeatTime is { } repeat ? $" repeat={repeat:g}" : "")}");
        return new(id, time, repeatTime);
    }

    /// <summary>
    /// Keeps the distance from now, not the clock reading. If it is 12:00 on the server and 14:00
    /// here, an event at 12:30 comes at 14:30. Coming keeps out MaxValue, for which this sum could
    /// overflow.
    /// </summary>
    DateTime ClientTime(DateTime serverTime) => now + (serverTime - _serverNow);
    /// <summary>
    /// The date is cut after the conversion, so it is the player's day. With local time two hours
    /// ahead, 23:30 on the server becomes 08:00 on the following date.
    /// </summary>
    DateTime Morning(DateTime serverTime) => ClientTime(serverTime).Date.AddHours(MorningHour);
}
