using System.Linq.Expressions;

namespace Definitions;

/// <summary>
/// The rows of the definitions database. A row found by its key is shared by everyone who asks for it;
/// lists and conditions ask the database each time and give new rows, or null when the database fails.
/// </summary>
public interface IDefinitions
{
    string Version { get; }

    void Init();

    T? Find<T>(int key) where T : DefinitionBase, ISingleKeyDefinition, new();
    T? Find<T>(string key) where T : DefinitionBase, IStringKeyDefinition, new();
    T? Find<T>(Expression<Func<T, bool>> condition) where T : DefinitionBase, new();

    /// <exception cref="DefinitionNotFoundException">No row has the key.</exception>
    T Get<T>(int key) where T : DefinitionBase, ISingleKeyDefinition, new();

    /// <exception cref="DefinitionNotFoundException">No row has the key.</exception>
    T Get<T>(string key) where T : DefinitionBase, IStringKeyDefinition, new();

    List<T>? Get<T>() where T : DefinitionBase, new();
    List<T>? Get<T>(Expression<Func<T, bool>> condition) where T : DefinitionBase, new();
}
