/*
 * Answers questions about nullable types, default values and numeric conversions. In
 * IsImplicitlyAssignableFrom the receiver is the source: called on int with long it is true, the
 * other way round false. Enums are ruled out there first, because their type code is that of the
 * underlying integer.
 */
namespace Hollowmere;

public static class TypeExtension
{
    /// <summary>
    /// True for int?, false for string, since annotations on reference types do not exist at run
    /// time.
    /// </summary>
    public static bool IsNullable(this Type type) => Nullable.GetUnderlyingType(type) is not null;
    public static bool IsNullAssignable(this Type type) => !type.IsValueType || type.IsNullable();
    /// <summary>
    /// Turns int? into int and returns other types unchanged.
    /// </summary>
    public static Type AsNonNullable(this Type type) => Nullable.GetUnderlyingType(type) ?? type;
}

public static class TypeExtensions
{
    /// <summary>
    /// Must stand above the table, because static fields are initialized in textual order and the
    /// rows read this array.
    /// </summary>
    static readonly TypeCode[] Floating = [TypeCode.Single, TypeCode.Double, TypeCode.Decimal];

    /// <summary>What each numeric type widens to without a cast.</summary>
    static readonly Dictionary<TypeCode, TypeCode[]> Widenings = new()
    {
        [TypeCode.Char] = [TypeCode.UInt16, TypeCode.Int32, TypeCode.UInt32, TypeCode.Int64, TypeCode.UInt64, .. Floating],
        [TypeCode.SByte] = [TypeCode.Int16, TypeCode.Int32, TypeCode.Int64, .. Floating],
        [TypeCode.Byte] = [TypeCode.Int16, TypeCode.UInt16, TypeCode.Int32, TypeCode.UInt32, TypeCode.Int64, TypeCode.UInt64, .. Floating],
        [TypeCode.Int16] = [TypeCode.Int32, TypeCode.Int64, .. Floating],
        [TypeCode.UInt16] = [TypeCode.Int32, TypeCode.UInt32, TypeCode.Int64, TypeCode.UInt64, .. Floating],
        [TypeCode.Int32] = [TypeCode.Int64, .. Floating],
        [TypeCode.UInt32] = [TypeCode.Int64, TypeCode.UInt64, .. Floating],
        [TypeCode.Int64] = Floating,
        [TypeCode.UInt64] = Floating,
        [TypeCode.Single] = [TypeCode.Double],
    };

    /// <summary>
    /// Gives a boxed 0 for int, but null for int? and string.
    /// </summary>
    public static object? GetDefaultValue(this Type type) => type.IsNullAssignable() ? null : Activator.CreateInstance(type);

    /// <summary>Whether the numeric source type converts implicitly to the target type. Returns false if both are the same.</summary>
    public static bool IsImplicitlyAssignableFrom(this Type source, Type target) => !source.IsEnum && !target.IsEnum
        && Widenings.TryGetValue(Type.GetTypeCode(source), out var targets) && Array.IndexOf(targets, Type.GetTypeCode(target)) >= 0;
}
