namespace Hollowmere.Presentation;

[Flags]
public enum TrackingOptions
{
    None = 0,

    /// <summary>Fetches new contracts as soon as the list may have them.</summary>
    Refresh = 1,

    /// <summary>Counts those whose goods are there, whether the player has seen them or not, and boats that have come in.</summary>
    Notifications = 2,
    All = Refresh | Notifications,
}

/// <summary>Keeps lists of contracts fresh for the features that ask for it.</summary>
public sealed class ContractListPresenter : ManagerBase
{
    const double Patience = 60, Period = 1;

    readonly HashSet<int> _trackedIds = [], _trackedIdsWithNotifications = [];

    /// <summary>Lists that were asked for, and until when their contracts may come.</summary>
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

    /// <summary>Free once the list's time is over, before that for gems.</summary>
    public void Refresh(int contractListId, bool free)
    {
        var now = Context.ServerTime;
        if (_pendingRefreshes.GetValueOrDefault(contractListId) > now
            || Contracts.GetContractList(contractListId) is not { } list || !list.IsAvailable(now))
            return;
        if (free && !list.HasExpired(now) || !free && !CanPay(list)) return;
        _pendingRefreshes[contractListId] = now.AddSeconds(Patience);
        if (free) Context.ProcessCommand(new RefreshContractListInput(contractListId));
        else Context.ProcessCommand(new SpeedUpContractListInput(contractListId));
    }

    bool CanPay(ContractListData list) => Context.GetModel<IWarehouseModel>().HasEnough(
        Context.GameModel.GetSpeedUpPrice(list.ExpiresAt, list.Definition.ListSpeedUpPriceCoefficient));

    /// <summary>And again when the next list's time is over, or when an answer is overdue.</summary>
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

    /// <summary>Boats come and events end by the clock.</summary>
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
