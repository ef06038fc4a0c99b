using System.Linq.Expressions;

namespace Definitions;

/// <summary>
/// The rows of the definitions database. Rows found by their key are cached and shared by all callers; lists and conditions query the
/// database each time and return new rows, or null if the database fails.
/// </summary>
public interface IDefinitions
{
    /// <summary>
    /// Implements the generic members below. They are not abstract, since natively compiled code would have to look up generic members of
    /// an interface at run time, for each type of row.
    /// </summary>
    protected SQLiteDefinitions Store { get; }

    string Version { get; }

    void Init();

    sealed T? Find<T>(int key) where T : DefinitionBase, ISingleKeyDefinition, new() => Store.Find<T>(key);
    sealed T? Find<T>(string key) where T : DefinitionBase, IStringKeyDefinition, new() => Store.Find<T>(key);
    sealed T? Find<T>(Expression<Func<T, bool>> condition) where T : DefinitionBase, new() => Store.Find<T>(condition);

    /// <exception cref="DefinitionNotFoundException">No row has the key.</exception>
    sealed T Get<T>(int key) where T : DefinitionBase, ISingleKeyDefinition, new() => Store.Get<T>(key);

    /// <exception cref="DefinitionNotFoundException">No row has the key.</exception>
    sealed T Get<T>(string key) where T : DefinitionBase, IStringKeyDefinition, new() => Store.Get<T>(key);

    sealed List<T>? Get<T>() where T : DefinitionBase, new() => Store.Get<T>();
    sealed List<T>? Get<T>(Expression<Func<T, bool>> condition) where T : DefinitionBase, new() => Store.Get<T>(condition);
}
