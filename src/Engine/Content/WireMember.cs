using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>What kind of value a member holds, as far as reading and copying treat them differently.</summary>
enum Holds { Unknown, Value, Reference, Record, List, Signal }

/// <summary>One field or property that content may set.</summary>
sealed class WireMember
{
    static readonly ConcurrentDictionary<Type, Holds> Kinds = new();

    readonly MemberInfo _declared;
    readonly FieldInfo? _field;
    readonly PropertyInfo? _property;
    Holds _what;                                                         // found out at the first use: a record may contain its own type
    object? _optional;                                                   // a bool, boxed so that other threads never see it half written

    /// <param name="declared">The field itself, or the property that it belongs to.</param>
    public WireMember(FieldInfo field, MemberInfo declared)
    {
        (_field, _declared) = (field, declared);
        (Type, Name, Plays) = (field.FieldType, declared.Name, declared.GetCustomAttribute<PlaysAttribute>());
        Entry = EntryOf(Type);
    }

    public WireMember(PropertyInfo property)
    {
        _declared = _property = property;
        (Type, Name, Plays) = (property.PropertyType, property.Name, property.GetCustomAttribute<PlaysAttribute>());
        Entry = EntryOf(Type);
    }

    public MemberInfo Member => (MemberInfo?)_field ?? _property!;

    /// <summary>The name in the code, underscore included.</summary>
    public string Name { get; }
    public Type Type { get; }
    public Holds What => _what != Holds.Unknown ? _what : _what = Classify(Type);
    /// <summary>The type of a list's entries; null if the member is no list.</summary>
    public Type? Entry { get; }

    /// <summary>Whether the member may be null. Found out when first asked: that is slow, and seldom needed.</summary>
    public bool Optional => (bool)(_optional ??= _field != null ? Nullability.Allows(_field) : Nullability.Allows(_property!));
    public PlaysAttribute? Plays { get; }
    public bool IsLocaKey => _declared.IsDefined(typeof(LocaKeyAttribute));

    /// <summary>The name that content uses for the member: <c>_featureId</c> is <c>featureId</c>.</summary>
    public string Written => field ??= NameOf(char.ToLowerInvariant);

    /// <summary>
    /// The name of the object that the member gets if content doesn't set it: <c>_closeButton</c> gets <c>CloseButton</c>.
    /// </summary>
    public string Wanted => field ??= NameOf(char.ToUpperInvariant);

    public object? Get(object owner) => _field != null ? _field.GetValue(owner) : _property!.GetValue(owner);

    public void Set(object owner, object? value)
    {
        if (_field != null) _field.SetValue(owner, value);
        else _property!.SetValue(owner, value);
    }

    string NameOf(Func<char, char> first)
    {
        string bare = Name.TrimStart('_');
        return first(bare[0]) + bare[1..];
    }

    public static Holds Classify(Type type) => Kinds.GetOrAdd(type, static type => Find(type));

    static Holds Find(Type type)
    {
        if (typeof(SignalBase).IsAssignableFrom(type)) return Holds.Signal;
        if (EntryOf(type) != null) return Holds.List;
        if (typeof(EngineObject).IsAssignableFrom(type) || type.IsInterface) return Holds.Reference;
        return !Values.Reads(type) && WireType.IsRecord(type) ? Holds.Record : Holds.Value;
    }

    static Type? EntryOf(Type type)
    {
        if (type.IsArray) return type.GetElementType();
        if (!type.IsGenericType || !typeof(IEnumerable).IsAssignableFrom(type)) return null;
        var kind = type.GetGenericTypeDefinition();
        return kind == typeof(List<>) || kind == typeof(IReadOnlyList<>) || kind == typeof(IList<>) ? type.GetGenericArguments()[0] : null;
    }
}

static class Nullability
{
    static readonly NullabilityInfoContext Context = new();

    public static bool Allows(FieldInfo field)
    {
        lock (Context) return Context.Create(field).ReadState == NullabilityState.Nullable;
    }

    public static bool Allows(PropertyInfo property)
    {
        lock (Context) return Context.Create(property).ReadState == NullabilityState.Nullable;
    }
}
