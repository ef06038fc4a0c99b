using System.Text.Json;

namespace ContentBuilder.Reading;

/// <summary>Reads what a new player owns: each JSON file becomes a row of server_start.</summary>
static class StartFiles
{
    public static IEnumerable<WrittenRow> Read(string root, Report report)
    {
        foreach (string path in Directory.GetFiles(Path.Combine(root, "content/start"), "*.json").Order(StringComparer.Ordinal))
        {
            Place place = new($"content/start/{Path.GetFileName(path)}");
            string? json = Pack(File.ReadAllText(path), place, report);
            if (json != null)
                yield return new WrittenRow(place, []).With(("data_name", Path.GetFileNameWithoutExtension(path)), ("json", json));
        }
    }

    static string? Pack(string json, Place place, Report report)
    {
        try
        {
            return JsonSerializer.Serialize(JsonDocument.Parse(json).RootElement);
        }
        catch (JsonException error)
        {
            report.Error(
                place with { Line = 1 + (int)(error.LineNumber ?? 0), Column = 1 + (int)(error.BytePositionInLine ?? 0) },
                "this is no JSON from here on");
            return null;
        }
    }
}
