using static Hollowmere.Services.NotificationsService;

namespace Hollowmere.Services;

/// <summary>Determines what will happen while the player is away, and when in the player's local time.</summary>
public sealed class NotificationRules(IGameModelContext model, DateTime now)
{
    const int FreeContainerOffer = 1, MorningHour = 8, Dispatchers = 3;

    readonly DateTime _serverNow = model.ServerTime;

    ITrainModel Trains => model.GetReadOnly<ITrainModel>();
    IFactoryModel Factories => model.GetReadOnly<IFactoryModel>();

    public IEnumerable<NotificationEntry> Propose() => model.Definitions.GetSetting("notification", GameSettingKey.Version).Get(1) switch
    {
        1 =>
        [
            .. FreeContainer(LegacyNotificationId.FreeContainer), .. DailyReward(LegacyNotificationId.DailyReward),
            .. StoryJobs(LegacyNotificationId.StoryContract), .. IdleTrains(LegacyNotificationId.IdleTrains),
            .. IdleFactories(LegacyNotificationId.IdleFactories),
            .. Inactivity(LegacyNotificationId.Inactive24H, LegacyNotificationId.Inactive72H),
            .. ShipArrived(LegacyNotificationId.ShipArrived),
        ],
        2 =>
        [
            .. FreeContainer(NotificationId.FreeBox), .. DailyReward(NotificationId.DailyReward), .. IdleTrains(NotificationId.IdleTrains),
            .. IdleFactories(NotificationId.IdleFactories), .. ShipArrived(NotificationId.ShipTradeAvailable),
            .. Inactivity(
                NotificationId.Inactive24H, NotificationId.Inactive48H, NotificationId.Inactive72H, NotificationId.Inactive96H,
                NotificationId.Inactive120H, NotificationId.Inactive240H),
            .. Welcome(NotificationId.WelcomeNotification), .. DispatchersAvailable(NotificationId.AtLeast3DispatchersAvailable),
            .. ProductionFinished(NotificationId.AtLeast1ProductionIsFinished),
            .. Competition(NotificationId.CompetitionStarted, NotificationId.CompetitionReward),
        ],
        _ => [],
    };

    NotificationEntry[] FreeContainer(int id) => Coming(id, _serverNow + model.GetReadOnly<IShopModel>()
        .GetContainerCooldown(model.Definitions.Find<OfferContainerDefinition>(FreeContainerOffer), _serverNow));

    NotificationEntry[] DailyReward(int id) => model.GetReadOnly<IDailyRewardModel>().GetData() switch
    {
        null => [],
        var reward when reward.IsValid(_serverNow) => [new(id, now, Morning(reward.AvailableFrom.AddDays(1)))],
        var reward => [new(id, Morning(reward.AvailableFrom.AddDays(reward.WasClaimedInThisSession() ? 1 : 0)))],
    };

    IEnumerable<NotificationEntry> StoryJobs(int id) =>
        from job in model.GetReadOnly<IJobModel>().GetActiveJobs()
        where job.JobType.HasLine && job.IsFinished()
        from entry in At(id, job.CollectableFrom)
        select entry;

    NotificationEntry[] IdleTrains(int id) => Coming(id, Trains.GetLastArrivalTime());
    NotificationEntry[] IdleFactories(int id) => Factories.GetLastProductFinishedTime() is { Ticks: > 0 } time ? At(id, time) : [];
    NotificationEntry[] ProductionFinished(int id) => Coming(id, Factories.GetEarliestFinishTime(_serverNow));
    NotificationEntry[] ShipArrived(int id) => Coming(id, _serverNow + model.GetReadOnly<IShipModel>().Current()?.UsableInTime(_serverNow));
    NotificationEntry[] Welcome(int id) => Coming(id, model.GetReadOnly<IReminderModel>().GetTime(new(ReminderCategory.WelcomePush)));

    /// <summary>Returns the reminders for an absent player. Their delays are in their definitions.</summary>
    IEnumerable<NotificationEntry> Inactivity(params int[] ids) => ids.Select(id => new NotificationEntry(id, now));

    NotificationEntry[] DispatchersAvailable(int id)
    {
        var routes = new List<TrainRoute>();
        Trains.GetRoutes(routes, dispatchableOnly: true);
        var arrivals = routes.Select(static route => route.ArrivalTime).Order().Take(Dispatchers);
        return routes.Count < Dispatchers ? [] : Coming(id, arrivals.FirstOrDefault(time => time > _serverNow));
    }

    NotificationEntry[] Competition(int started, int ended) =>
        model.GetReadOnly<ICompetitionModel>().Find(ContentCategory.Regular)?.Activity is { } times
            ? [.. Coming(started, times.StartsAt), .. Coming(ended, times.EndsAt)]
            : [];

    NotificationEntry[] Coming(int id, DateTime? serverTime) =>
        serverTime > _serverNow && serverTime < DateTime.MaxValue ? At(id, serverTime) : [];
    NotificationEntry[] At(int id, DateTime? serverTime) => serverTime is { } time ? [new(id, ClientTime(time))] : [];
    DateTime ClientTime(DateTime serverTime) => now + (serverTime - _serverNow);
    DateTime Morning(DateTime serverTime) => ClientTime(serverTime).Date.AddHours(MorningHour);
}
