namespace Corvane.SQLite;

/// <summary>Puts a database that ships with the game into the folder of the player's files.</summary>
public sealed class SQLiteDBUpdater
{
    /// <summary>Writes the database unless one is there already; <paramref name="forceUpdate"/> replaces it.</summary>
    /// <param name="packagedFile">The path of the shipped database within the content folder.</param>
    public SQLiteDBUpdater(string localDBFileName, string packagedFile, bool forceUpdate)
    {
        if (forceUpdate || !File.Exists(GetPersistentPath(localDBFileName))) CopyDBFromStreamingAssets(localDBFileName, packagedFile);
    }

    public SQLiteDBUpdater(string localDBFileName, bool forceUpdate) : this(localDBFileName, localDBFileName, forceUpdate) { }

    public SQLiteDBUpdater(string localDBFileName, byte[] newDB) => AtomicFile.Write(GetPersistentPath(localDBFileName), newDB);

    public static string GetPersistentPath(string dbName) => $"{Device.DataFolder}/{dbName}";

    public static void CopyDBFromStreamingAssets(string dbName, string packagedFile) =>
        AtomicFile.Write(GetPersistentPath(dbName), File.ReadAllBytes(Path.Combine(Host.Current.Content, packagedFile)));
}

/// <summary>Installs a shipped database when its scene starts.</summary>
public sealed class SQLiteDBUpdaterBehaviour : Behaviour
{
    [Wire] public string SourceDatabase = "";
    [Wire] public string TargetDatabaseFileName = "";
    [Wire] public bool ForceUpdate;

    protected override void WhenStarted() => _ = new SQLiteDBUpdater(TargetDatabaseFileName, SourceDatabase, ForceUpdate);
}
