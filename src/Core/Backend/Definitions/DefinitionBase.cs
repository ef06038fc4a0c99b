namespace Definitions;

/// <summary>
/// A row of the definitions database. Its class names table and columns; a member without a setter is derived and not read from the table.
/// </summary>
public abstract class DefinitionBase
{
    [ThreadStatic]
    static IDefinitions? _ofThread;

    static IDefinitions _newest = null!;

    /// <summary>
    /// The definitions in which rows look up other rows: those that this thread opened last, or else those that any thread opened last.
    /// </summary>
    protected internal static IDefinitions Definitions => _ofThread ?? _newest;

    /// <summary>Reads the columns that hold JSON.</summary>
    protected internal static IJsonParser Parser { get; private set; } = null!;

    public static void Inject(IDefinitions provider, IJsonParser parser)
    {
        (_ofThread, _newest, Parser) = (provider, provider, parser);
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
