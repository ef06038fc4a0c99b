namespace Hollowmere.Models.Contracts;

/// <summary>The state in which the player sees a slot.</summary>
public enum ContractState
{
    None,
    LevelLocked,
    NotAcceptable,
    Acceptable,
    NotReservable,
    Reservable,
    AcceptCooldown,
    ReservationActive,
    ReservationFinished
}

/// <summary>
/// A slot and its contract, if it has one. The times determine whether the contract is waiting, offered, running or over.
/// </summary>
public sealed class ContractData
{
    public ContractData(ContractSlotSessionData data, ContractSlotDefinition? definition, IGameModelContext context)
    {
        Id = data.Id;
        Definition = definition;
        AvailableFrom = data.AvailableFrom;
        AvailableTo = data.AvailableTo == DateTime.MinValue ? DateTime.MaxValue : data.AvailableTo;
        ExpiresAt = data.ExpiresAt;
        UsableFrom = data.UsableFrom;
        ReservedUntil = data.ReservedUntil;
        Reward = data.Reward;
        Conditions = [.. data.Conditions];
        foreach (var condition in Conditions)
            LevelFrom = Math.Max(LevelFrom, context.Definitions.Get<ArticleDefinition>(condition.Id).LevelFrom);
    }

    public ContractId Id { get; }

    /// <summary>Null if there is no definition of the slot, which then has no price, no time limit and no reservation.</summary>
    public ContractSlotDefinition? Definition { get; }

    public DateTime AvailableFrom { get; }

    /// <summary><see cref="DateTime.MaxValue"/> if the contract never becomes unavailable.</summary>
    public DateTime AvailableTo { get; }

    /// <summary>When the contract's time limit ends; unset until the contract is activated.</summary>
    public DateTime? ExpiresAt { get; set; }

    public DateTime? UsableFrom { get; set; }

    /// <summary>Null until the articles have been handed over.</summary>
    public DateTime? ReservedUntil { get; set; }

    public Reward Reward { get; }
    public IReadOnlyList<Article> Conditions { get; }

    /// <summary>The player level at which all required articles are known.</summary>
    public int LevelFrom { get; }

    public bool IsReservationRequired => ReservationDuration > TimeSpan.Zero;
    public TimeSpan ReservationDuration => TimeSpan.FromSeconds(Definition?.ContractList.ReservationDuration ?? 0);

    public bool IsValid(DateTime time) => AvailableFrom <= time && time < AvailableTo;
    public bool IsUsable(DateTime time) => UsableFrom <= time;
    public bool CanActivate(DateTime time) => IsUsable(time) && !WasActivated();
    public bool WasActivated() => ExpiresAt is not null;
    public bool IsExpired(DateTime time) => ExpiresAt < time;

    /// <summary>Whether the slot is waiting for its next contract.</summary>
    public bool IsAway() => UsableFrom is null && ExpiresAt is null;

    public bool IsReservationActive(DateTime time) => ReservedUntil > time;
    public bool IsReservationFinished(DateTime time) => ReservedUntil <= time;
    public TimeSpan UsableInTime(DateTime time) => Until(UsableFrom, time);
    public TimeSpan RemainingTime(DateTime time) => Until(ExpiresAt, time);

    /// <summary>Starts the time limit of the contract, which does not exceed the time in which it is available.</summary>
    public void SetExpiration(DateTime time)
    {
        int seconds = Definition?.AvailableFor ?? 0;
        bool endsEarlier = seconds > 0 && AvailableTo - time > TimeSpan.FromSeconds(seconds);
        ExpiresAt = endsEarlier ? time.AddSeconds(seconds) : AvailableTo;
    }

    public ContractState GetCurrentState(IGameModelContext context)
    {
        if (context.GetReadOnly<IPlayerModel>().Level < LevelFrom) return ContractState.LevelLocked;
        var now = context.ServerTime;
        var contracts = context.GetReadOnly<IContractModel>();
        if (IsReservationRequired)
        {
            if (IsReservationFinished(now)) return ContractState.ReservationFinished;
            if (IsReservationActive(now)) return ContractState.ReservationActive;
            return contracts.IsReservable(Id) ? ContractState.Reservable : ContractState.NotReservable;
        }
        if (UsableFrom >= now) return ContractState.AcceptCooldown;
        return contracts.IsAcceptable(Id) ? ContractState.Acceptable : ContractState.NotAcceptable;
    }

    public ContractSlotSessionData Export() => new()
    {
        Slot = Id.SlotId,
        ContractListId = Id.ListId,
        Conditions = [.. Conditions],
        Reward = Reward,
        ReservedUntil = ReservedUntil,
        UsableFrom = UsableFrom,
        ExpiresAt = ExpiresAt,
        AvailableFrom = AvailableFrom,
        AvailableTo = AvailableTo.IsNever() ? DateTime.MinValue : AvailableTo
    };

    static TimeSpan Until(DateTime? end, DateTime time) => end > time ? end.Value - time : TimeSpan.Zero;
}
