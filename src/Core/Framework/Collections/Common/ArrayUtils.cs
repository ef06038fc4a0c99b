namespace Corvane.Common.Utils;

/// <summary>Whether the caller counts the two as the same item.</summary>
public delegate bool IsEqualComparison<in T>(T item1, T item2);

public static class ArrayUtils
{
    /// <summary>Groups the items and counts each group, represented by its latest member.</summary>
    public static List<(T Item, int Count)> GenerateUniqueWithCounts<T>(IEnumerable<T> items, IsEqualComparison<T> isEqualComparison)
    {
        var groups = new List<(T Item, int Count)>();
        foreach (var item in items)
        {
            int at = groups.FindIndex(group => isEqualComparison(group.Item, item));
            if (at < 0) groups.Add((item, 1));
            else groups[at] = (item, groups[at].Count + 1);
        }
        return groups;
    }

    /// <summary>Groups the items, represented by their first member, with the counts at the same positions.</summary>
    public static List<T> GenerateUniqueWithCounts<T>(
        IEnumerable<T> items, IsEqualComparison<T> isEqualComparison, out IReadOnlyList<int> itemCounts)
    {
        var unique = new List<T>();
        var counts = new List<int>();
        foreach (var item in items)
        {
            int at = unique.FindIndex(first => isEqualComparison(first, item));
            if (at >= 0)
            {
                counts[at]++;
                continue;
            }
            unique.Add(item);
            counts.Add(1);
        }
        itemCounts = counts;
        return unique;
    }
}
