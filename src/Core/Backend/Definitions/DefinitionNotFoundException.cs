namespace Definitions;

public sealed class DefinitionNotFoundException : Exception
{
    public DefinitionNotFoundException(Type type, int key) : this(type, key.ToString()) { }

    public DefinitionNotFoundException(Type type, string key) : base($"Definition '{type.FullName}' with key={key} not found!") { }
}
