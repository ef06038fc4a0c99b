/*
 * Draws random emblems from the color and sprite definitions, which are read once on construction;
 * GetNext picks each part independently, so both colors can be the same.
 */
namespace Hollowmere.Models.Guilds;

public sealed class GuildEmblemGenerator(IDefinitions definitions)
{
    readonly List<GuildEmblemColorDefinition> _colors = definitions.Get<GuildEmblemColorDefinition>() ?? [];
    readonly List<GuildEmblemSpriteDefinition> _images = definitions.Get<GuildEmblemSpriteDefinition>(row => row.IsImage) ?? [];
    readonly List<GuildEmblemSpriteDefinition> _styles = definitions.Get<GuildEmblemSpriteDefinition>(row => row.IsStyle) ?? [];

    public GuildEmblem GetNext(Random random)
    {
        return new(BaseColorId: Draw(_colors), StyleColorId: Draw(_colors), StyleId: Draw(_styles), ImageId: Draw(_images));

        // Next excludes its bound: 8 rows give index 0 to 7. Each list needs at least one row.
        int Draw(IReadOnlyList<ISingleKeyDefinition> rows) => rows[random.Next(rows.Count)].Key;
    }
}
