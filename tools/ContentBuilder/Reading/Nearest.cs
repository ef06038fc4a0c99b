/*
 * Finds the known name with the fewest edits from a misspelt one and words it as a hint for an
 * error message, or gives an empty text.
 */
namespace ContentBuilder.Reading;

/// <summary>Guesses what a misspelt name was meant to be.</summary>
static class Nearest
{
    public static string Hint(string name, IEnumerable<string> known, string before = "")
    {
        var best = known.Select(other => (other, Distance: Distance(name, other))).DefaultIfEmpty().MinBy(guess => guess.Distance);
        // Longer names may differ more: 2 edits for 5 letters, 1 for 4, none for 1.
        return best.other != null && best.Distance <= (name.Length + 1) / 3 ? $" (did you mean {before}{best.other}?)" : "";
    }

    /// <summary>How many letters must be changed, added or left out.</summary>
    static int Distance(string a, string b)
    {
        int[] row = [.. Enumerable.Range(0, b.Length + 1)];
        for (int i = 1; i <= a.Length; i++)
        {
            int corner = row[0];
            row[0] = i;
            for (int j = 1; j <= b.Length; j++)
            {
                // Before this step, row[j] still belongs to the shorter prefix of a, and corner is
                // its left neighbour.
                int step = a[i - 1] == b[j - 1] ? corner : 1 + Math.Min(corner, Math.Min(row[j], row[j - 1]));
                (corner, row[j]) = (row[j], step);
            }
        }
        return row[b.Length];
    }
}
