using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Finds the classes that content names: those of every assembly that uses the engine.</summary>
public static class ClassNames
{
    static readonly ConcurrentDictionary<Type, ILookup<string, Type>> Known = new();
    static readonly ConcurrentDictionary<Assembly, Type[]> Types = new();

    /// <summary>
    /// Finds a concrete class by its name, among those derived from a base class. If several classes have that name, as much of the
    /// namespace must be given as tells them apart.
    /// </summary>
    public static Type? Find(Type kind, string name, out string problem)
    {
        string last = name[(name.LastIndexOf('.') + 1)..];
        var found = Of(kind)[last].Where(type => last == name || $".{Full(type)}".EndsWith('.' + name, StringComparison.Ordinal)).ToArray();
        problem = found.Length < 2 ? "" : $"{name} may be {string.Join(" or ", found.Select(Full))}: write its namespace too";
        return found.Length == 1 ? found[0] : null;
    }

    public static IEnumerable<string> All(Type kind) => Of(kind).Select(group => group.Key);

    public static ILookup<string, Type> Of(Type kind) => Known.GetOrAdd(kind, static kind => Assemblies().SelectMany(TypesOf)
        .Where(type => !type.IsAbstract && !type.ContainsGenericParameters && kind.IsAssignableFrom(type))
        .ToLookup(type => type.Name));

    static string Full(Type type) => type.FullName!.Replace('+', '.');

    /// <summary>
    /// Returns all assemblies that use the engine. Those that the program refers to but hasn't used yet are loaded, or their classes would
    /// not be found.
    /// </summary>
    static List<Assembly> Assemblies()
    {
        // A program compiled to native code contains all its assemblies, and can't be asked for references.
        if (!RuntimeFeature.IsDynamicCodeSupported)
            return [.. AppDomain.CurrentDomain.GetAssemblies().Where(one => !IsForeign(one.GetName()))];
        string engine = typeof(ClassNames).Assembly.GetName().Name!;
        var found = new Dictionary<string, Assembly>();
        var open = new Queue<Assembly>(AppDomain.CurrentDomain.GetAssemblies().Where(one => !one.IsDynamic));
        while (open.TryDequeue(out var next))
        {
            if (!found.TryAdd(next.FullName!, next) || IsForeign(next.GetName())) continue;
            foreach (var name in next.GetReferencedAssemblies().Where(name => !IsForeign(name) && !found.ContainsKey(name.FullName)))
                open.Enqueue(Assembly.Load(name));
        }
        return [.. found.Values.Where(KnowsEngine)];

        bool KnowsEngine(Assembly one) => one.GetReferencedAssemblies().Append(one.GetName()).Any(name => name.Name == engine);
    }

    static bool IsForeign(AssemblyName name) => name.Name is "mscorlib" or "netstandard" or "WindowsBase"
        || name.Name!.StartsWith("System", StringComparison.Ordinal) || name.Name.StartsWith("Microsoft", StringComparison.Ordinal);

    /// <summary>Returns the types of an assembly. They are cached, because the runtime builds a new list at each call.</summary>
    public static Type[] TypesOf(Assembly assembly) => Types.GetOrAdd(assembly, static assembly =>
    {
        try
        {
            return assembly.GetTypes();
        }
        catch (ReflectionTypeLoadException partly)
        {
            return [.. partly.Types.OfType<Type>()];
        }
    });
}
