namespace Hollowmere;

public static partial class ReflectionUtils
{
    static readonly Lazy<Assembly[]> Assemblies = new(AppDomain.CurrentDomain.GetAssemblies);
    static readonly Lazy<Type[]> PublicTypes = new(() => [.. GetAllAssemblies().Where(module => !module.IsDynamic)
        .SelectMany(module => module.GetExportedTypes())
        .OrderBy(type => type.Namespace, StringComparer.Ordinal).ThenBy(type => type.Name, StringComparer.Ordinal)]);

    /// <summary>Returns the assemblies that were loaded at the first call.</summary>
    public static Assembly[] GetAllAssemblies() => Assemblies.Value;

    public static Type[] GetAllTypes() => PublicTypes.Value;

    /// <summary>Returns all non-abstract types that are assignable to the given one.</summary>
    public static List<Type> GetAllTypes(Type type) => [.. GetAllAssemblies().SelectMany(ClassNames.TypesOf)
        .Where(candidate => candidate is { IsInterface: false, IsAbstract: false } && type.IsAssignableFrom(candidate))];

    public static string GetTypeNameWithoutAssembly(string text) => text[(text.LastIndexOf('.') + 1)..];
}
