namespace Hollowmere.Presentation;

/// <summary>Selects which trains of a fleet are shown. Rarity, era and category are bit masks of the admitted ids; 0 admits all.</summary>
public record struct TrainFilter(int Rarity, int Era, int ContentCategory, bool DuplicateOnly)
{
    public static readonly TrainFilter Empty;

    public readonly bool IsEmpty => this == Empty;

    /// <summary>Whether a kind of train passes the filter, without regard to <see cref="DuplicateOnly"/>.</summary>
    public readonly bool Admits(TrainDefinition definition) =>
        Admits(Rarity, definition.RarityId) && Admits(Era, definition.EraId) && Admits(ContentCategory, definition.ContentCategoryId);

    /// <param name="count">How many trains of this kind the player has.</param>
    public readonly bool Admits(TrainDefinition definition, int count) => Admits(definition) && (!DuplicateOnly || count > 1);

    static bool Admits(int mask, int id) => mask < 1 || (mask & (1 << id)) != 0;
}
