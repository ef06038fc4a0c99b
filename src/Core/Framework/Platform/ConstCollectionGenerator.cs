/*
 * Turns a list of names into a C# class of string constants. CreateFile makes the folder and
 * writes the text that Generate builds in memory, where AddToCollection adds a line for each name.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace Hollowmere;

/// <summary>Writes source with one constant for each name of a list, so that code is checked against it. For developers.</summary>
public static partial class ConstCollectionGenerator
{
    /// <summary>
    /// Relative, so the working directory must be the root of the project.
    /// </summary>
    static readonly string Folder = Path.Combine("src", "Game", "Generated");

    public static void CreateFile(string name, IEnumerable<string> items)
    {
        Directory.CreateDirectory(Folder);
        AtomicFile.Write(Path.Combine(Folder, $"{name}Collection.cs"), Generate(name, items));
    }

    public static string Generate(string name, IEnumerable<string> items)
    {
        var source = new StringBuilder($"namespace Hollowmere;\n\npublic static class {name}Collection\n{{\n");
        foreach (string item in items) AddToCollection(source, item);
        return source.Append("}\n").ToString();
    }

    static void AddToCollection(StringBuilder source, string item)
    {
        // The name maxHealth becomes MAX_HEALTH, and HTTPCode becomes H_T_T_P_CODE.
        string identifier = InnerCapital().Replace(item, "_$0").ToUpperInvariant();
        // Backslashes go first, otherwise those added before quotes would be doubled.
        string value = item.Replace("\\", "\\\\").Replace("\"", "\\\"");
        source.Append($"    public const string {identifier} = \"{value}\";\n");
    }

    [GeneratedRegex(@"(?<!^)\p{Lu}")]
    private static partial Regex InnerCapital();
}
