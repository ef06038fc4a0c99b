using System.Security.Cryptography;

namespace Hollowmere.Server;

/// <summary>The definitions that the game downloads when its own have another checksum.</summary>
public sealed class DefinitionsFile(string path)
{
    /// <summary>Returns a copy in which one of the game's settings is changed, given as MODULE/NAME=VALUE.</summary>
    public static DefinitionsFile With(string setting, string path, string folder)
    {
        if (setting.Split('/', '=') is not [var module, var name, var value])
            throw new ArgumentException($"'{setting}' is no setting like station/rework_enabled=0.");
        string copy = System.IO.Path.Combine(folder, "data.sqlite");
        File.Copy(path, copy, overwrite: true);
        using (var rows = new SQLiteConnection(copy))
            rows.Execute("INSERT OR REPLACE INTO game_settings (module, name, value) VALUES (?, ?, ?)", module, name, value);
        return new(copy);
    }

    public string Path { get; } = path;

    public string Checksum { get; } = Convert.ToHexStringLower(SHA1.HashData(File.ReadAllBytes(path)));
}
