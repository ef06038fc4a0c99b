namespace Hollowmere.Models.Trains;

/// <summary>What a train carries.</summary>
public record struct TrainLoad
{
    public TrainLoad(Article article, bool requireCollect)
    {
        Id = article.Id;
        Amount = article.Amount;
        RequireCollect = requireCollect;
    }

    public int Id { get; set; }
    public int Amount { get; set; }

    /// <summary>Whether the load has to be unloaded into the warehouse; otherwise it was delivered when the train left.</summary>
    public bool RequireCollect { get; set; }

    [JsonIgnore]
    public readonly Article Article => new(Id, Amount);
    public readonly bool IsEmpty() => Amount == 0;
}
