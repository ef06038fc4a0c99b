namespace Hollowmere.Presentation;

/// <summary>A train of the player, or a kind of train that they don't own.</summary>
/// <param name="DefinitionId">The kind of train.</param>
/// <param name="Power">The power with boosts; for a kind that the player does not own, its initial power.</param>
/// <param name="Index">Which of the player's trains of this kind it is; -1 for none.</param>
/// <param name="Train">Null for a kind that the player does not own.</param>
public readonly record struct CompositeTrainData(int DefinitionId, int Rarity, int Power, int Index, TrainData? Train)
    : IComparable<CompositeTrainData>
{
    public bool IsValid => DefinitionId > 0;

    public bool Equals(CompositeTrainData other) => Train != null || other.Train != null
        ? ReferenceEquals(Train, other.Train)
        : (DefinitionId, Rarity, Power) == (other.DefinitionId, other.Rarity, other.Power);

    public override int GetHashCode() => Train?.GetHashCode() ?? HashCode.Combine(DefinitionId, Rarity, Power);

    /// <summary>Sorts the player's own trains first, then the strongest, the rarest and the newest kinds.</summary>
    public int CompareTo(CompositeTrainData other) => Order.CompareTo(other.Order);

    public override string ToString() => $"id={DefinitionId} rarity={Rarity} instance={Train?.InstanceId ?? 0}";

    (bool, int, int, int, int) Order => (Train == null, -Power, -Rarity, -DefinitionId, Index);
}
