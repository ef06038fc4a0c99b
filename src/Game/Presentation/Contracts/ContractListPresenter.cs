namespace Hollowmere.Presentation;

[Flags]
public enum TrackingOptions
{
    None = 0,

    /// <summary>Requests new contracts as soon as the list has expired.</summary>
    Refresh = 1,

    /// <summary>
    /// Counts, for a badge, the contracts that the player can fulfil and the boats that have arrived, whether seen or not.
    /// </summary>
    Notifications = 2,
    All = Refresh | Notifications,
}

/// <summary>Refreshes contract lists and updates their badges, for the features that ask for it.</summary>
public sealed class ContractListPresenter : ManagerBase
{
    const double RefreshTimeout = 60, Period = 1;

    readonly HashSet<int> _trackedIds = [], _trackedIdsWithNotifications = [];

    /// <summary>The requested lists, and until when an answer is awaited.</summary>
    readonly Dictionary<int, DateTime> _pendingRefreshes = [];

    IContractModel Contracts => Context.GetModel<IContractModel>();

    public override void Init()
    {
        RegisterEvent<ContractEvents.OnContractListUpdated>(OnContractListUpdated);
        UpdateOn<WarehouseEvents.OnArticleChanged>(EvaluateNotifications);
        Schedule(Tick, Period, Period);
    }

    public static string EncodeAcceptableContractsNotification(int contractListId) =>
        $"{Notification.AcceptableContractsX}{contractListId}";

    public void Add(int contractListId, TrackingOptions options)
    {
        if (contractListId < 1) return;
        if (options.HasFlag(TrackingOptions.Refresh) && _trackedIds.Add(contractListId)) ScheduleOnNextTick(RefreshTrackedContractLists);
        if (options.HasFlag(TrackingOptions.Notifications)) _trackedIdsWithNotifications.Add(contractListId);
    }

    /// <summary>Requests new contracts: free of charge once the list has expired, for gems before that.</summary>
    public void Refresh(int contractListId, bool free)
    {
        var now = Context.ServerTime;
        if (_pendingRefreshes.GetValueOrDefault(contractListId) > now
            || Contracts.GetContractList(contractListId) is not { } list || !list.IsAvailable(now))
            return;
        if (free && !list.HasExpired(now) || !free && !CanPay(list)) return;
        _pendingRefreshes[contractListId] = now.AddSeconds(RefreshTimeout);
        if (free) Context.ProcessCommand(new RefreshContractListInput(contractListId));
        else Context.ProcessCommand(new SpeedUpContractListInput(contractListId));
    }

    bool CanPay(ContractListData list) => Context.GetModel<IWarehouseModel>().HasEnough(
        Context.GameModel.GetSpeedUpPrice(list.ExpiresAt, list.Definition.ListSpeedUpPriceCoefficient));

    /// <summary>Refreshes the tracked lists that have expired. Runs again at the next expiry, or when an answer is overdue.</summary>
    void RefreshTrackedContractLists()
    {
        foreach (int id in _trackedIds) Refresh(id, free: true);
        var now = Context.ServerTime;
        var next = _trackedIds.Select(id => Contracts.GetContractList(id)?.ExpiresAt ?? DateTime.MaxValue)
            .Concat(_pendingRefreshes.Values).Where(time => time > now).DefaultIfEmpty(DateTime.MaxValue).Min();
        if (next != DateTime.MaxValue) ScheduleOnceAt(RefreshTrackedContractLists, next);
    }

    void OnContractListUpdated(ContractEvents.OnContractListUpdated e)
    {
        _pendingRefreshes.Remove(e.ContractListId);
        if (_trackedIds.Count > 0) ScheduleOnNextTick(RefreshTrackedContractLists);
    }

    /// <summary>Runs regularly, since boats arrive and events end by the clock, without an event.</summary>
    void Tick() => EvaluateNotifications();

    void EvaluateNotifications()
    {
        foreach (int id in _trackedIdsWithNotifications) EvaluateNotifications(id);
    }

    void EvaluateNotifications(int contractListId)
    {
        bool calls = Context.Definitions.Get<ContractListDefinition>(contractListId).Category == ContractListCategory.Seaport;
        Context.GameNotifications[EncodeAcceptableContractsNotification(contractListId)] =
            Contracts.GetContracts(contractListId).Count(contract => Context.GameModel.CanPay(contract)
                && (Contracts.IsContractCompleted(contract) || (calls && contract.CanActivate(Context.ServerTime))));
    }
}

public sealed partial class PresentationContext
{
    public ContractListPresenter ContractLists => GetManager<ContractListPresenter>()!;
}
