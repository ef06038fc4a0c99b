using SQLite;

namespace Hollowmere.ServerTests;

/// <summary>The real server with a data folder of its own, whichever process it runs in.</summary>
public abstract class TestedServer : IDisposable
{
    public const string Key = "a launch key";

    readonly bool _ownsFolder;

    private protected TestedServer(string? folder)
    {
        _ownsFolder = folder is null;
        DataFolder = folder ?? Directory.CreateTempSubdirectory("hollowmere-server-").FullName;
    }

    public string DataFolder { get; }

    /// <summary>The address at which the game asks for all others.</summary>
    public abstract string Address { get; }

    public string Url(string route) => Address.Replace("endpoints", route);

    /// <summary>The commands that the server has refused, with its reasons.</summary>
    public string Refused() => string.Join("; ", Query("SELECT code || ' ' || command FROM refused"));

    /// <summary>Returns the single column of a query on the save, as texts.</summary>
    public List<string> Query(string question)
    {
        using var save = new SQLiteConnection(Path.Combine(DataFolder, "server/save.sqlite"), SQLiteOpenFlags.ReadOnly);
        return save.QueryScalars<string>(question);
    }

    /// <summary>The warnings and errors of its log.</summary>
    public abstract string Complaints();

    /// <summary>Kills the server and starts it again, as after a power failure, except that the system still writes its files.</summary>
    public abstract void KillAndStart(Action? between = null);

    private protected abstract void End();

    public void Dispose()
    {
        End();
        if (_ownsFolder) Directory.Delete(DataFolder, recursive: true);
        GC.SuppressFinalize(this);
    }
}
