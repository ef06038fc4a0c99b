namespace Hollowmere.Models.Contracts;

/// <summary>A contract that is shown like a job, at the place of its list. No train can be sent to it.</summary>
public sealed class JobContractData(ContractData contract, JobLocationDefinition jobLocation) : IJob
{
    public ContractData Contract { get; } = contract;
    public JobLocationDefinition JobLocation { get; } = jobLocation;

    public string Category => JobLineCategory.Contract;
    public int ContentCategoryId => JobLocation.Region?.ContentCategoryId ?? 0;
    public int LocationId => JobLocation.LocationId;
    public int RegionId => JobLocation.RegionId;
    public string LocaKey => JobLocation.NameLocaKey;
    public DateTime UnlocksAt => Contract.UsableFrom ?? DateTime.MaxValue;
    public DateTime ExpiresAt => Contract.ExpiresAt ?? DateTime.MaxValue;

    public ContractId ContractId => Contract.Id;
    public ContractListDefinition ContractList => Contract.Definition!.ContractList;
    public int UniqueId => Contract.Definition!.UniqueId;
    public bool IsReservationRequired => Contract.IsReservationRequired;
    public TimeSpan ReservationDuration => Contract.ReservationDuration;
    public DateTime? ReservedUntil => Contract.ReservedUntil;
    public Color BackgroundColor => ColorUtils.FromHexStringOrWhite(ContractList.PresentationData.BackgroundColor);

    public bool IsVisible(IGameModelContext context)
    {
        var now = context.ServerTime;
        return Contract.IsUsable(now) && !Contract.IsExpired(now)
            && (JobLocation.UnlockedBy.Count == 0
                || context.GetReadOnly<IUnlockedContentModel>().AreClaimed(JobLocation.UnlockedBy, out _));
    }

    public DateTime GetRewardCollectedTime(IGameModelContext context) =>
        context.Environment.Client?.JobHistory.GetContractRewardCollectedTime(UniqueId) ?? DateTime.MinValue;

    public void GetRequiredArticles(List<Article> result) => result.AddRange(Contract.Conditions);
}
