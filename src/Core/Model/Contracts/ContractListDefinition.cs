/*
 * Describes a contract list as configured: its dates, its replacement and video options, and the
 * slots that belong to it. The columns hold ids and raw text; the properties below them resolve
 * these into related definitions on first use and keep the result in the instance.
 * ContractListData combines a definition with the player's cooldowns, and ContractModel uses it
 * when slots are added or a list is checked against its dates.
 */
namespace Hollowmere.Models.Contracts;

[Table("contract_list")]
public sealed class ContractListDefinition : DefinitionBase, ISingleKeyDefinition
{
    /// <summary>
    /// These fields are caches filled by the properties of the same names; read the properties,
    /// because a field is null until its property has been used.
    /// </summary>
    VideoRewardDefinition? _replacementVideoReward;
    VideoRewardDefinition? _rentVideoReward;
    VideoRewardDefinition? _acceptVideoReward;
    VideoRewardDefinition? _speedUpVideoReward;
    IReadOnlyList<ContractSlotDefinition>? _slots;

    [PrimaryKey, Column("id")] public int Id { get; init; }

    /// <summary>One of <see cref="ContractListCategory"/>, or another name.</summary>
    [Column("category")] public string Category { get; init; } = "";

    [Column("speed_up_price_coefficient")] public int SpeedUpPriceCoefficient { get; init; }
    /// <summary>
    /// Slot numbers separated by semicolons, such as "1;2". ContractModel.Add(int) creates an empty
    /// slot for each number in IntroSlots.
    /// </summary>
    [Column("introductory_slots")] public string IntroSlotsRaw { get; init; } = "";

    /// <summary>Whether contracts that are shown at a job location can be replaced.</summary>
    [Column("cancellable")] public bool Cancellable { get; init; }

    [Column("is_video_reward_allowed")] public bool AllowVideoReward { get; init; }
    /// <summary>
    /// The start is inclusive and the end exclusive: at exactly EndDate the list is no longer
    /// valid. If both dates are unset, IsValid accepts any time.
    /// </summary>
    [Column("start_date")] public DateTime StartDate { get; init; }
    [Column("end_date")] public DateTime EndDate { get; init; }
    [Column("presentation_data_id")] public int PresentationDataId { get; init; }

    /// <summary>If it is 0, contracts of the list cannot be replaced. The ids of videos below work the same way.</summary>
    [Column("replacement_id")] public int ReplacementId { get; init; }

    [Column("replacement_video_reward_id")] public int ReplacementVideoRewardId { get; init; }
    [Column("rent_video_reward_id")] public int RentVideoRewardId { get; init; }
    [Column("accept_video_reward_Id")] public int AcceptVideoRewardId { get; init; }
    [Column("speed_up_video_reward_id")] public int SpeedUpVideoRewardId { get; init; }
    [Column("list_speed_up_price_coefficient")] public int ListSpeedUpPriceCoefficient { get; init; }

    /// <summary>The job location at which the contracts are shown like jobs. Below 1 there is none.</summary>
    [Column("job_location_id")] public int JobLocationId { get; init; }

    [Column("priority")] public int Priority { get; init; }

    /// <summary>The seconds between handing over the articles and receiving the reward; 0 for no delay.</summary>
    [Column("reservation_duration")] public int ReservationDuration { get; init; }

    /// <summary>
    /// Makes AwaitNext return urgent output, for commands after which the player waits for the next
    /// contract.
    /// </summary>
    [Column("immediate_commands")] public bool ImmediateCommands { get; init; }

    public int Key => Id;
    public bool IsReservationRequired => ReservationDuration > 0;
    public IReadOnlyList<int> IntroSlots => field ??= DefinitionUtils.ParseInts(IntroSlotsRaw, ';');

    public ContractPresentationDefinition PresentationData =>
        field ??= Definitions.Get<ContractPresentationDefinition>(PresentationDataId);

    /// <summary>
    /// A failed lookup leaves the cache null, so it is repeated at the next access. Callers must
    /// handle null; TryReplace then uses a delay of 0 seconds.
    /// </summary>
    public ReplacementDefinition? Replacement => field ??= Definitions.Find<ReplacementDefinition>(ReplacementId);

    public VideoRewardDefinition? ReplacementVideoReward => Video(ref _replacementVideoReward, ReplacementVideoRewardId);
    public VideoRewardDefinition? RentVideoReward => Video(ref _rentVideoReward, RentVideoRewardId);
    public VideoRewardDefinition? AcceptVideoReward => Video(ref _acceptVideoReward, AcceptVideoRewardId);
    public VideoRewardDefinition? SpeedUpVideoReward => Video(ref _speedUpVideoReward, SpeedUpVideoRewardId);
    public IReadOnlyList<ContractSlotDefinition> Slots => _slots ??= FindSlots();

    public override string ToString() => $"contract_list id={Id}";

    /// <summary>
    /// Takes the field by reference so that one method can fill each of the four caches. A row is
    /// looked up once, but a missing one is searched for again each time.
    /// </summary>
    static VideoRewardDefinition? Video(ref VideoRewardDefinition? row, int id) => row ??= Definitions.Find<VideoRewardDefinition>(id);

    List<ContractSlotDefinition> FindSlots()
    {
        // The local copy lets the lambda capture only the number, not the whole definition.
        int id = Id;
        return Definitions.Get<ContractSlotDefinition>(row => row.ContractListId == id) ?? [];
    }
}

public static class ContractListCategory
{
    public const string ShipLoop = "ship_loop";
    public const string Airport = "airport";
    public const string Seaport = "seaport";
    public const string TreasureHunt = "treasure_hunt";
}
