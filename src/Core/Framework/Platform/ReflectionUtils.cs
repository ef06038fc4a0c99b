/*
 * Lists and finds the members of an object's class, private ones included. Fields and properties
 * are collected class by class along the chain from BaseTypes, while methods come from two queries
 * on the class itself. The functions that find one member by name take the first match, so the
 * order of these lists decides which of several equal names wins.
 */
namespace Hollowmere;

/// <summary>Reflection functions for code that connects classes at run time.</summary>
public static partial class ReflectionUtils
{
    /// <summary>
    /// DeclaredOnly keeps a member from appearing again for each derived class.
    /// </summary>
    const BindingFlags Declared =
        BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static bool IsReadOnly(this FieldInfo field) => field.IsInitOnly || field.IsLiteral;
    /// <summary>
    /// Covers static readonly fields as well as const ones.
    /// </summary>
    public static bool IsConstant(this FieldInfo field) => field.IsReadOnly() && field.IsStatic;
    public static bool IsStatic(this EventInfo e) => e.GetAddMethod(nonPublic: true) is { IsStatic: true };
    /// <summary>
    /// A property without a getter counts as not static.
    /// </summary>
    public static bool IsStatic(this PropertyInfo property) => property.GetGetMethod(nonPublic: true) is { IsStatic: true };

    /// <summary>Returns the fields of all base classes, the root class first. Hidden fields are included.</summary>
    public static IEnumerable<FieldInfo> GetAllFields(object target, Func<FieldInfo, bool> predicate) =>
        BaseTypes(target.GetType()).SelectMany(type => type.GetFields(Declared)).Where(predicate);

    public static IEnumerable<PropertyInfo> GetAllProperties(object target, Func<PropertyInfo, bool> predicate) =>
        BaseTypes(target.GetType()).SelectMany(type => type.GetProperties(Declared)).Where(predicate);

    /// <summary>
    /// The object's own class comes first here, static methods included. Of the base classes,
    /// private and static methods are left out.
    /// </summary>
    public static IEnumerable<MethodInfo> GetAllMethods(object target, Func<MethodInfo, bool> predicate)
    {
        var type = target.GetType();
        var inherited = type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .Where(method => method.DeclaringType != type);
        return type.GetMethods(Declared).Concat(inherited).Where(predicate);
    }

    /// <summary>
    /// If a derived class hides a field, this finds the one nearest the root.
    /// </summary>
    public static FieldInfo? GetField(object target, string name) => GetAllFields(target, field => field.Name == name).FirstOrDefault();
    public static PropertyInfo? GetProperty(object target, string name) =>
        GetAllProperties(target, property => property.Name == name).FirstOrDefault();
    public static MethodInfo? GetMethod(object target, string name) =>
        GetAllMethods(target, method => method.Name == name).FirstOrDefault();

    /// <summary>
    /// The stack reverses the climb: for C derived from B, it yields object, B, C.
    /// </summary>
    static IEnumerable<Type> BaseTypes(Type type)
    {
        var types = new Stack<Type>();
        for (var next = type; next is not null; next = next.BaseType) types.Push(next);
        return types;
    }
}
