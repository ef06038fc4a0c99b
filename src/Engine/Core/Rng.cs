namespace Engine;

/// <summary>Random numbers for what is only shown. They can be repeated from a seed.</summary>
public static class Rng
{
    [ThreadStatic]
    static ulong _state;

    public static void Seed(int seed) => _state = (ulong)seed * 0x9E3779B97F4A7C15 + 1;

    /// <summary>Returns a random number from the lower end up to, but not including, the upper end.</summary>
    public static int Range(int from, int to) => to <= from ? from : from + (int)(Next() % (ulong)((long)to - from));

    public static float Range(float from, float to) => from + (to - from) * Value;

    /// <summary>A random number from 0 up to, but not including, 1.</summary>
    public static float Value => (Next() >> 40) / (float)(1 << 24);

    static ulong Next()
    {
        _state += 0x9E3779B97F4A7C15;
        ulong z = _state;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
        return z ^ (z >> 31);
    }
}
