namespace Hollowmere.Ui;

/// <summary>The moments in the life of a popup at which the handler of its metadata can run.</summary>
[Flags]
public enum MetadataExecution
{
    BeforeOpen = 1,
    AfterOpen = 2,
    BeforeClose = 4,
    AfterClose = 8,
    BeforeReopen = 16,
    AfterReopen = 32,
    BeforeHide = 64,
    AfterHide = 128,
}

/// <summary>A task that belongs to a popup, such as the return to another screen. Its handler does the task at the given moments.</summary>
public interface IPopupMetadata
{
    MetadataExecution Execution { get; }
}

/// <summary>Names the category of a metadata type, by which its handler is found.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class PopupMetadataAttribute(string category) : Attribute
{
    public string Category { get; } = category;
}

/// <param name="Category">The category, which identifies the handler.</param>
/// <param name="Parameters">The metadata as JSON.</param>
/// <param name="Execution">When the handler runs.</param>
public readonly record struct PopupMetadata(string Category, string Parameters, MetadataExecution Execution);

/// <summary>Processes the metadata of one category. One instance of each class is created, without arguments.</summary>
public abstract class PopupMetadataHandler
{
    /// <summary>Called when no popup is left on the stack.</summary>
    public virtual void OnStackEmptied() { }

    public abstract void Process(string jsonMetadata);
}

/// <summary>A handler with access to the context, which all handlers of one context type share.</summary>
public abstract class PopupMetadataHandler<TContext> : PopupMetadataHandler where TContext : class
{
    static readonly PerGame<TContext> Shared = new();

    public static TContext Context => Shared.Value!;

    public static void Inject(TContext context) => Shared.Value = context;
}

public abstract class PopupMetadataHandler<TMetadata, TContext> : PopupMetadataHandler<TContext> where TContext : class
{
    public sealed override void Process(string jsonMetadata)
    {
        if (JsonUtils.TryDeserialize<TMetadata>(jsonMetadata, out var metadata)) Process(metadata!);
    }

    public abstract void Process(TMetadata metadata);
}
