using System.Text;

namespace Utils;

/// <summary>Builders for texts that are shown, without garbage: take one for a scope and read the text out before it ends.</summary>
public static class StringBuilderPool
{
    const int Capacity = 1024, MaxIdle = 10_000;

    static readonly Pool<StringBuilder> Pool = new(static () => new(Capacity), static builder => builder.Clear(), MaxIdle);

    public static StringBuilder Get() => Pool.Get();

    public static Pool<StringBuilder>.Loan Get(out StringBuilder value) => Pool.Get(out value);

    public static void Release(StringBuilder toRelease) => Pool.Release(toRelease);
}
