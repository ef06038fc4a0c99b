using System.Text;

namespace Utils;

/// <summary>A pool of string builders, which avoids garbage. Take one for a scope, and read its text before the scope ends.</summary>
public static class StringBuilderPool
{
    const int Capacity = 1024, MaxIdle = 10_000;

    static readonly Pool<StringBuilder> Pool = new(static () => new(Capacity), static builder => builder.Clear(), MaxIdle);

    public static StringBuilder Get() => Pool.Get();

    public static Pool<StringBuilder>.Loan Get(out StringBuilder value) => Pool.Get(out value);

    public static void Release(StringBuilder toRelease) => Pool.Release(toRelease);
}
