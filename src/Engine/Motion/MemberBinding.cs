/*
 * Gives motions access to a member of an object as a Vector4, whatever numeric type the member
 * has. Find looks up the accessor for the object's class and the written name in Ways, and Make
 * compiles it on the first request. The binding then only pairs that shared accessor with one
 * owner, so reflection isn't repeated for each object or each change of Value.
 */
using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;
using Tree = System.Linq.Expressions.Expression;

namespace Engine;

/// <summary>A field or property of any type that consists of numbers.</summary>
sealed class MemberBinding(EngineObject owner, MemberBinding.Accessor way) : Binding
{
    /// <summary>Reads and writes a member. Compiled once for each member of each class.</summary>
    public sealed record Accessor(int Count, Func<EngineObject, Vector4> Get, Action<EngineObject, Vector4> Set);

    const BindingFlags PublicMembers = BindingFlags.Instance | BindingFlags.Public;

    /// <summary>
    /// Keyed by the runtime type of the owner. A null is kept as well, so a name that can't be
    /// bound isn't searched for again.
    /// </summary>
    static readonly ConcurrentDictionary<(Type, string), Accessor?> Ways = new();

    /// <summary>How each type becomes four numbers, and back.</summary>
    static readonly Dictionary<Type, (int Count, LambdaExpression From, LambdaExpression To)> Numbers = new()
    {
        [typeof(float)] = Kind(1, (float v) => new Vector4(v, 0, 0, 0), v => v.X),
        [typeof(double)] = Kind(1, (double v) => new Vector4((float)v, 0, 0, 0), v => v.X),
        [typeof(int)] = Kind(1, (int v) => new Vector4(v, 0, 0, 0), v => (int)MathF.Round(v.X)),
        [typeof(bool)] = Kind(1, (bool v) => new Vector4(v ? 1 : 0, 0, 0, 0), v => v.X > 0.5f),
        [typeof(Vector2)] = Kind(2, (Vector2 v) => new Vector4(v, 0, 0), v => new Vector2(v.X, v.Y)),
        [typeof(Vector3)] = Kind(3, (Vector3 v) => new Vector4(v, 0), v => new Vector3(v.X, v.Y, v.Z)),
        [typeof(Vector4)] = Kind(4, (Vector4 v) => v, v => v),
        [typeof(Color)] = Kind(4, (Color v) => new Vector4(v.R, v.G, v.B, v.A), v => new Color(v.X, v.Y, v.Z, v.W)),
        [typeof(Color32)] = Kind(4, (Color32 v) => new Vector4(v.R, v.G, v.B, v.A) / 255, v => (Color32)new Color(v.X, v.Y, v.Z, v.W)),
    };

    public override EngineObject Owner => owner;
    public override int Count => way.Count;
    public override Vector4 Value { get => way.Get(owner); set => way.Set(owner, value); }

    /// <summary>
    /// Returns null if the class has no such member or its type isn't in Numbers.
    /// </summary>
    public static MemberBinding? Find(EngineObject owner, string written) =>
        Ways.GetOrAdd((owner.GetType(), written), static key => Make(key.Item1, key.Item2)) is { } way
            ? new MemberBinding(owner, way)
            : null;

    /// <summary>
    /// Compiles the access to a member. A property is preferred to its field, since its setter makes sure that the change is drawn.
    /// </summary>
    static Accessor? Make(Type type, string written)
    {
        // Only the first letter is raised: "color" finds Color. The name must not be empty,
        // because its first character is read.
        var property = type.GetProperty(char.ToUpperInvariant(written[0]) + written[1..], PublicMembers);
        // A property without a getter or a setter can't be bound, so the name is then looked up
        // among the wired members.
        var member = property is { CanWrite: true, CanRead: true } ? property : WireType.Of(type).Find(written)?.Member;
        var value = member is PropertyInfo p ? p.PropertyType : (member as FieldInfo)?.FieldType;
        if (value == null || !Numbers.TryGetValue(value, out var kind)) return null;
        var (owner, numbers) = (Tree.Parameter(typeof(EngineObject)), Tree.Parameter(typeof(Vector4)));
        // The accessor takes any EngineObject, so the owner must be cast to the class that
        // declares the member before the member can be reached.
        var place = Tree.MakeMemberAccess(Tree.Convert(owner, member!.DeclaringType!), member);
        // Both conversions become part of the compiled code, so the value isn't boxed on its way.
        // For an int member, setting 2.7 runs the rounding from Numbers and stores 3.
        return new Accessor(kind.Count,
            Tree.Lambda<Func<EngineObject, Vector4>>(Tree.Invoke(kind.From, place), owner).Compile(),
            Tree.Lambda<Action<EngineObject, Vector4>>(Tree.Assign(place, Tree.Invoke(kind.To, numbers)), owner, numbers).Compile());
    }

    /// <summary>
    /// The parameter types make the compiler build expression trees from the lambdas, which Make
    /// can put into its own, and T ties both directions to the same type.
    /// </summary>
    static (int, LambdaExpression, LambdaExpression) Kind<T>(
        int count, Expression<Func<T, Vector4>> from, Expression<Func<Vector4, T>> to) =>
        (count, from, to);
}
