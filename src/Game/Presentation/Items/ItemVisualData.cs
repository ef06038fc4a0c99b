namespace Hollowmere.Presentation;

/// <summary>The texts and the picture that show an item of a reward.</summary>
/// <param name="Name">As a rule the key of a text.</param>
/// <param name="Description">Amount or time, ready to be shown.</param>
/// <param name="Sprite">The picture. Usually null, since only its id is known.</param>
public readonly record struct ItemVisualData(string? Name, string? Description, Sprite? Sprite, string? SpriteId)
{
    public ItemVisualData(string? name, string? description) : this(name, description, null, null) { }
    public ItemVisualData(string? name, string? description, string? spriteId) : this(name, description, null, spriteId) { }
    public ItemVisualData(string? name, string? description, IPreviewSpriteDefinition definition)
        : this(name, description, definition.PreviewSpriteId) { }

    public bool HasVisual => Sprite != null || SpriteId != null;
}
