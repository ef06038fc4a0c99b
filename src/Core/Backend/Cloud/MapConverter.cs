using System.Collections.Concurrent;

namespace Hollowmere.Backend;

/// <summary>Fills records from the loosely typed values of cloud documents.</summary>
public static class MapConverter
{
    const BindingFlags Members = BindingFlags.Public | BindingFlags.Instance;
    const DateTimeStyles Universal = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;

    static readonly ConcurrentDictionary<Type, TypeInfo> Mappings = new();     // concurrent, since several games may run in one process

    public static T? ConvertTo<T>(object? obj) => (T?)ConvertTo(obj, typeof(T));

    public static object? ConvertTo(object? obj, Type type)
    {
        if (obj is null) return null;
        var target = type.AsNonNullable();
        if (obj is IReadOnlyDictionary<string, object?> map && GetOrCreateMapping(target) is { } mapping) return Fill(mapping, map, target);
        if (target == typeof(DateTime))
            return obj is DateTime time ? time.AsUtc() : DateTime.Parse(Text(obj), CultureInfo.InvariantCulture, Universal);
        if (target == typeof(DateTimeOffset)) return DateTimeOffset.Parse(Text(obj), CultureInfo.InvariantCulture, Universal);
        return ChangeType(obj, type);
    }

    public static T? ChangeType<T>(object? value) => (T?)ChangeType(value, typeof(T));

    public static object? ChangeType(object? value, Type type)
    {
        if (value is null) return type.IsNullAssignable() ? null : throw new InvalidCastException($"Cannot cast null to {type}");
        var target = type.AsNonNullable();
        if (target.IsInstanceOfType(value)) return value;
        return target.IsEnum
            ? Enum.ToObject(target, Convert.ChangeType(value, Enum.GetUnderlyingType(target), CultureInfo.InvariantCulture))
            : Convert.ChangeType(value, target, CultureInfo.InvariantCulture);
    }

    /// <summary>Returns the members of the type that can be filled, by their names in documents; null for a type without members.</summary>
    public static TypeInfo? GetOrCreateMapping(Type type)
    {
        if (Mappings.TryGetValue(type, out var known)) return known;
        var fields = type.GetFields(Members);
        var properties = type.GetProperties(Members);
        bool all = type.GetCustomAttribute<MappedDataAttribute>() is not null;
        if (!all && fields.Length == 0 && properties.Length == 0) return null;

        var mapping = new TypeInfo(type.Name);
        foreach (var field in fields)
            if (KeyOf(field, all) is { } key)
                mapping.Fields[key] = new(field.Name, field.FieldType, SetterOf(field.FieldType, field.SetValue));
        foreach (var property in properties.Where(property => property.CanWrite))
            if (KeyOf(property, all) is { } key)
                mapping.Properties[key] = new(property.Name, property.PropertyType, SetterOf(property.PropertyType, property.SetValue));
        return Mappings[type] = mapping;
    }

    static string? KeyOf(MemberInfo member, bool all)
    {
        var attribute = member.GetCustomAttribute<MappedValueAttribute>();
        return all || attribute is not null ? attribute?.Name ?? member.Name : null;
    }

    static Action<object, object?> SetterOf(Type type, Action<object, object?> set)
    {
        if (type.IsPrimitive || type == typeof(string))
            return (instance, value) => set(instance, Convert.ChangeType(value, type, CultureInfo.InvariantCulture));
        if (ItemTypeOf(type) is not { } itemType) return (instance, value) => set(instance, ConvertTo(value, type));
        return (instance, value) =>
        {
            if (value is IReadOnlyList<object?> items) set(instance, ToList(items, itemType));
        };
    }

    static Type? ItemTypeOf(Type type)
    {
        if (!type.IsGenericType || type.GetGenericArguments() is not [var item]) return null;
        return type.IsAssignableFrom(typeof(List<>).MakeGenericType(item)) ? item : null;
    }

    static IList ToList(IReadOnlyList<object?> items, Type itemType)
    {
        var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(itemType))!;
        foreach (object? item in items) list.Add(ConvertTo(item, itemType));
        return list;
    }

    static object Fill(TypeInfo mapping, IReadOnlyDictionary<string, object?> map, Type type)
    {
        object instance = Activator.CreateInstance(type)!;
        foreach (var (key, field) in mapping.Fields)
            if (map.TryGetValue(key, out object? value))
                TryInject("field", key, field.FieldType, value, () => field.Inject(instance, value));
        foreach (var (key, property) in mapping.Properties)
            if (map.TryGetValue(key, out object? value))
                TryInject("property", key, property.PropertyType, value, () => property.Inject(instance, value));
        return instance;
    }

    /// <summary>Logs a value that can't be converted, so that the other members are still filled.</summary>
    static void TryInject(string kind, string key, Type type, object? value, Action inject)
    {
        try
        {
            inject();
        }
        catch (Exception error)
        {
            Log.Error($"Cannot convert '{value?.GetType()}' to {kind} type {type.FullName}! {kind}={key} ex={error}");
        }
    }

    static string Text(object value) => Convert.ToString(value, CultureInfo.InvariantCulture)!;
}
