using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>The members of one class that content may set, those of the class itself before those of its bases.</summary>
sealed class WireType
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly ConcurrentDictionary<Type, WireType> Known = new();
    static readonly TimeSpan StartupTime = TimeSpan.FromSeconds(3);
    static Task? _loading;

    readonly Dictionary<string, WireMember> _byName = [];

    public IReadOnlyList<WireMember> Members { get; }

    WireType(Type type)
    {
        Members = type.BaseType is { } wider && wider != typeof(object) ? [.. MembersOf(type), .. Of(wider).Members] : [.. MembersOf(type)];
        foreach (var member in Members) _byName.TryAdd(member.Written, member);
    }

    public static WireType Of(Type type) => Known.GetOrAdd(type, static t => new WireType(t));

    /// <summary>
    /// Finds out the members of all components on a worker thread, once, so that popups open faster the first time. It waits until the game
    /// has started, so that it doesn't slow that down.
    /// </summary>
    public static void PreloadInBackground() => _loading ??= Task.Delay(StartupTime).ContinueWith(static _ =>
    {
        foreach (var type in ClassNames.Of(typeof(Component)).SelectMany(static twins => twins))
        {
            Of(type);
            if (type.IsSubclassOf(typeof(Behaviour))) Callbacks.Of(type);
        }
    }, TaskScheduler.Default);

    public WireMember? Find(string written) => _byName.GetValueOrDefault(written);

    public IEnumerable<string> Names => _byName.Keys;

    /// <summary>Whether content sets the type member by member. A base class of records need not have members of its own.</summary>
    public static bool IsRecord(Type type) => type.IsDefined(typeof(WireAttribute), inherit: true) || Of(type).Members.Count > 0;

    /// <summary>
    /// Whether the compiler generated the accessor. One with code of its own must be called; otherwise the field behind it is used.
    /// </summary>
    static bool IsPlain(MethodInfo? accessor) => accessor?.IsDefined(typeof(CompilerGeneratedAttribute)) ?? true;

    static IEnumerable<WireMember> MembersOf(Type type)
    {
        bool all = type.IsDefined(typeof(WireAttribute), inherit: true);
        foreach (var property in type.GetProperties(Own))
        {
            bool asked = property.IsDefined(typeof(WireAttribute));
            if (property.GetIndexParameters().Length > 0 || !asked && !all) continue;
            var store = type.GetField($"<{property.Name}>k__BackingField", Own);
            bool read = IsPlain(property.GetMethod);
            if (store != null && read && IsPlain(property.SetMethod))
                yield return new WireMember(store, property);
            else if (property.SetMethod != null && (asked || read)) yield return new WireMember(property);
        }
        foreach (var field in type.GetFields(Own))
        {
            if (field.IsDefined(typeof(CompilerGeneratedAttribute)) || typeof(Delegate).IsAssignableFrom(field.FieldType)) continue;
            if (all || field.IsDefined(typeof(WireAttribute)))
                yield return new WireMember(field, field);
        }
    }
}
