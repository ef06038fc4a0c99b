namespace Hollowmere.Models.Contracts;

public sealed class ContractsSessionData
{
    public List<ContractListSessionData> ContractLists { get; set; } = [];
    public List<ContractSlotSessionData> Contracts { get; set; } = [];
}

[MappedData]
public sealed class ContractListSessionData
{
    public int ContractListId { get; set; }
    public DateTime? NextVideoReplaceAt { get; set; }
    public DateTime? NextReplaceAt { get; set; }
    public DateTime? NextVideoRentAt { get; set; }
    public DateTime? NextVideoSpeedUpAt { get; set; }

    /// <summary>When the list can be refreshed. <see cref="DateTime.MinValue"/> means never.</summary>
    public DateTime ExpiresAt { get; set; }

    /// <summary><see cref="DateTime.MinValue"/> if the list does not end.</summary>
    public DateTime AvailableTo { get; set; }
}

public sealed class ContractSlotSessionData
{
    public int Slot { get; set; }
    public int ContractListId { get; set; }

    /// <summary>What the player hands over.</summary>
    public List<Article> Conditions { get; set; } = [];

    public Reward Reward { get; set; }
    public DateTime? ReservedUntil { get; set; }
    public DateTime? UsableFrom { get; set; }

    /// <summary>Unset until the contract is activated.</summary>
    public DateTime? ExpiresAt { get; set; }

    public DateTime AvailableFrom { get; set; }

    /// <summary><see cref="DateTime.MinValue"/> if the contract never becomes unavailable.</summary>
    public DateTime AvailableTo { get; set; }

    [JsonIgnore] public ContractId Id => new(ContractListId, Slot);

    /// <summary>A slot that waits for its contract.</summary>
    public static ContractSlotSessionData CreateEmpty(ContractId id) => new() { ContractListId = id.ListId, Slot = id.SlotId };
}
