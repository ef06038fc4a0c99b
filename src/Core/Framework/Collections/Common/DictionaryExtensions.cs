namespace Corvane.Common.Utils;

/// <summary>Fills reverse look-up tables from definition ids, where 0 and an empty text mean "none".</summary>
public static class DictionaryExtensions
{
    public static void TryReverseMap(this Dictionary<int, int> destination, int value, List<int>? keys)
    {
        foreach (int key in keys ?? []) destination.TryReverseMap(value, key);
    }

    public static void TryReverseMap(this Dictionary<int, int> destination, int value, int key)
    {
        if (key != 0) destination[key] = value;
    }

    public static void TryReverseMap(this Dictionary<int, string> destination, string value, int key)
    {
        if (key != 0) destination[key] = value;
    }

    public static void TryReverseMap(this Dictionary<string, int> destination, int value, string? key)
    {
        if (!string.IsNullOrEmpty(key)) destination[key] = value;
    }
}
