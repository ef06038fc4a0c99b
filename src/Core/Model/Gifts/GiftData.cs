namespace Hollowmere.Models.Gifts;

public sealed class GiftsSessionData
{
    public List<GiftSessionData> Gifts { get; set; } = [];
}

public sealed class GiftSessionData
{
    public string Id { get; set; } = "";
    public Reward Reward { get; set; }
    public int Type { get; set; }
    public DateTime AvailableTo { get; set; }
    public DateTime AvailableFrom { get; set; }

    /// <summary>Null while it is unclaimed.</summary>
    public DateTime? ClaimedAt { get; set; }

    public GiftMetadataEnvelope? Metadata { get; set; }
}

/// <summary>A reward that waits for the player. A group gift combines other gifts, which it hides.</summary>
public sealed class GiftData(GiftSessionData data, GiftTypeDefinition definition, IReadOnlyList<string> subgifts)
{
    readonly GiftMetadataEnvelope? _metadata = data.Metadata;

    public string Id { get; } = data.Id;
    public int Type => Definition.GiftType;
    public Reward Reward { get; } = data.Reward.Normalize();
    public DateTime AvailableTo { get; } = data.AvailableTo;
    public DateTime AvailableFrom { get; } = data.AvailableFrom;
    public DateTime? ClaimedAt { get; set; } = data.ClaimedAt;
    public bool IsVisible { get; set; } = true;
    public GiftTypeDefinition Definition { get; } = definition;
    public GiftMetadata? Metadata => _metadata?.Metadata;

    /// <summary>The ids of the gifts that a group gift combines; empty for any other gift.</summary>
    public IReadOnlyList<string> Subgifts { get; } = subgifts;

    public bool IsGroup => Subgifts.Count > 0;
    public bool IsAvailable(DateTime time) => AvailableFrom <= time && time < AvailableTo;

    public GiftSessionData Export() => new()
    {
        Id = Id,
        Reward = Reward,
        Type = Type,
        AvailableTo = AvailableTo,
        AvailableFrom = AvailableFrom,
        ClaimedAt = ClaimedAt,
        Metadata = _metadata
    };
}
