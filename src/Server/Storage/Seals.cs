using System.Buffers.Binary;
using System.Security.Cryptography;
using SQLitePCL;

namespace Hollowmere.Server;

/// <summary>
/// Adds a checksum to each record of the save, and one for all records together. SQLite notices a broken page, but neither a flipped bit
/// within a value nor an intact page that is the wrong one. Triggers of the connection keep the checksums up to date. A record without one
/// counts as sound.
/// </summary>
static class Seals
{
    const int Deterministic = 0x800;

    /// <summary>Calculates the checksum of the tables' definitions and their version.</summary>
    const string Schema =
        "SELECT seal_of((SELECT user_version FROM pragma_user_version), group_concat(sql)) FROM (SELECT sql FROM sqlite_schema ORDER BY name)";

    static readonly delegate_function_scalar Function = Compute;

    /// <summary>Makes the connection seal every record that it writes from now on.</summary>
    public static void Keep(SQLiteConnection file)
    {
        AddSealFunction(file);
        file.Execute("PRAGMA recursive_triggers = ON");  // or replacing a record would not run the trigger for the deleted one
        foreach (var table in TablesOf(file))
        {
            string name = table.Name, seal = $"BEGIN UPDATE {name} SET seal = {table.Seal} WHERE {table.IsNew}; END";
            file.Execute($"CREATE TEMP TRIGGER made_{name} AFTER INSERT ON main.{name} {seal}");
            file.Execute($"CREATE TEMP TRIGGER changed_{name} AFTER UPDATE OF {table.Columns} ON main.{name} {seal}");
            file.Execute($"CREATE TEMP TRIGGER sealed_{name} AFTER UPDATE OF seal ON main.{name} BEGIN {Xor("OLD")}; {Xor("NEW")}; END");
            file.Execute($"CREATE TEMP TRIGGER deleted_{name} AFTER DELETE ON main.{name} BEGIN {Xor("OLD")}; END");
        }
    }

    /// <summary>Seals the records that an older version of the game has written.</summary>
    public static void Complete(SQLiteConnection file)
    {
        foreach (var table in TablesOf(file)) file.Execute($"UPDATE {table.Name} SET seal = {table.Seal} WHERE seal IS NULL");
        file.Execute($"INSERT OR REPLACE INTO meta (name, value) VALUES ('schema', ({Schema}))");
    }

    public static bool AreWhole(SQLiteConnection file)
    {
        AddSealFunction(file);
        var tables = TablesOf(file);
        if (tables.Count == 0) return true;                              // a save of an older game has no checksums
        long all = 0;
        foreach (var record in tables.SelectMany(table => file.Query<Record>($"SELECT seal, {table.Seal} AS found FROM {table.Name}")))
        {
            if (record.Seal is not null && record.Seal != record.Found) return false;
            all ^= record.Seal ?? 0;
        }
        return file.QueryScalars<long>("SELECT seals FROM whole").TrueForAll(seals => seals == all)
            && file.ExecuteScalar<int>($"SELECT EXISTS (SELECT 1 FROM meta WHERE name = 'schema' AND value <> ({Schema}))") == 0;
    }

    /// <summary>
    /// Returns the statement that adds a record's seal to the common one, or removes it. SQLite has no operator for "exclusive or".
    /// </summary>
    static string Xor(string row) => $"UPDATE whole SET seals = (seals | ifnull({row}.seal, 0)) - (seals & ifnull({row}.seal, 0))";

    static void AddSealFunction(SQLiteConnection file) =>
        raw.sqlite3_create_function(file.Handle, "seal_of", -1, raw.SQLITE_UTF8 | Deterministic, null, Function);

    static List<Table> TablesOf(SQLiteConnection file) => file.Query<Table>("""
        SELECT t.name AS name, group_concat(c.name) FILTER (WHERE c.name <> 'seal') AS columns,
            group_concat(c.name || ' = NEW.' || c.name, ' AND ') FILTER (WHERE c.pk > 0) AS is_new
        FROM sqlite_schema t, pragma_table_info(t.name) c WHERE t.type = 'table' GROUP BY t.name HAVING max(c.name = 'seal')
        """);

    static void Compute(sqlite3_context context, object data, sqlite3_value[] values)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        Span<byte> length = stackalloc byte[sizeof(int)];
        foreach (var value in values)
        {
            var bytes = raw.sqlite3_value_blob(value);
            BinaryPrimitives.WriteInt32LittleEndian(length, bytes.Length);
            hash.AppendData(length);
            hash.AppendData(bytes);
        }
        raw.sqlite3_result_int64(context, BinaryPrimitives.ReadInt64LittleEndian(hash.GetHashAndReset()));
    }

    sealed class Table
    {
        [Column("name")] public string Name { get; set; } = "";
        [Column("columns")] public string Columns { get; set; } = "";
        [Column("is_new")] public string IsNew { get; set; } = "";

        public string Seal => $"seal_of('{Name}', {Columns})";
    }

    sealed class Record
    {
        [Column("seal")] public long? Seal { get; set; }
        [Column("found")] public long Found { get; set; }
    }
}
