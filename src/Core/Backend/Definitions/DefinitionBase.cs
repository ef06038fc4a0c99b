namespace Definitions;

/// <summary>
/// A row of the definitions database. Its class names table and columns; a member without a setter is derived and not read from the table.
/// </summary>
public abstract class DefinitionBase
{
    static readonly PerGame<IDefinitions> OfGame = new();
    static IDefinitions _newest = null!;

    /// <summary>The store through which rows find other rows: that of the game on this thread, or else the newest of the process.</summary>
    protected internal static IDefinitions Definitions => OfGame.Value ?? _newest;

    /// <summary>Reads the columns that hold JSON.</summary>
    protected internal static IJsonParser Parser { get; private set; } = null!;

    public static void Inject(IDefinitions provider, IJsonParser parser)
    {
        (_newest, Parser) = (provider, parser);
        OfGame.Value = provider;
    }
}

public interface ISingleKeyDefinition
{
    int Key { get; }
}

public interface IStringKeyDefinition
{
    string Key { get; }
}

/// <summary>A definition that is shown by a sprite when it is previewed.</summary>
public interface IPreviewSpriteDefinition
{
    string? PreviewSpriteId { get; }
}
