namespace Engine;

/// <summary>Guesses which name was meant by a misspelt one.</summary>
public static class Suggestion
{
    /// <summary><c>" Did you mean 'x'?"</c>, or nothing when no name comes near.</summary>
    public static string For(string name, IEnumerable<string> known)
    {
        string? best = known.Distinct().Where(candidate => candidate != name)
            .Select(candidate => (candidate, distance: Distance(name.ToLowerInvariant(), candidate.ToLowerInvariant())))
            .Where(pair => pair.distance <= Math.Max(1, name.Length / 4))
            .OrderBy(pair => pair.distance).ThenBy(pair => pair.candidate, StringComparer.Ordinal)
            .Select(pair => pair.candidate).FirstOrDefault();
        return best == null ? "" : $" Did you mean '{best}'?";
    }

    /// <summary>Returns how many letters must be added, deleted or changed to get one name from the other.</summary>
    static int Distance(string a, string b)
    {
        int[] row = [.. Enumerable.Range(0, b.Length + 1)];
        for (int i = 1; i <= a.Length; i++)
        {
            int diagonal = row[0];
            row[0] = i;
            for (int j = 1; j <= b.Length; j++)
            {
                int changed = diagonal + (a[i - 1] == b[j - 1] ? 0 : 1);
                diagonal = row[j];
                row[j] = Math.Min(changed, Math.Min(row[j], row[j - 1]) + 1);
            }
        }
        return row[^1];
    }
}
