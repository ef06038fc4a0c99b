namespace Hollowmere;

public static class AssemblyExtensions
{
    /// <summary>
    /// Returns the non-abstract classes of an assembly that are assignable to the type, in the order of their declaration.
    /// </summary>
    public static IEnumerable<Type> GetClassesAssignableTo(this Assembly module, Type type) =>
        ClassNames.TypesOf(module)
            .Where(candidate => candidate is { IsClass: true, IsAbstract: false } && type.IsAssignableFrom(candidate));

    public static IEnumerable<Type> GetClassesAssignableTo<T>(this Assembly module) => module.GetClassesAssignableTo(typeof(T));

    /// <summary>Searches the type and its base classes for the first that is constructed from the generic definition.</summary>
    public static bool IsSubclassOfRawGeneric(this Type type, Type genericDefinition, [NotNullWhen(true)] out Type? found)
    {
        found = type;
        while (found is not null && !(found.IsGenericType && found.GetGenericTypeDefinition() == genericDefinition)) found = found.BaseType;
        return found is not null;
    }
}
