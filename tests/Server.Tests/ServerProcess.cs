using System.Diagnostics.CodeAnalysis;
using SQLite;

namespace Hollowmere.ServerTests;

/// <summary>The real server program, on a data folder of its own.</summary>
public sealed class ServerProcess : IServerDoor, IDisposable
{
    readonly bool _ownsFolder;
    readonly string[] _options;
    Process _process;

    public ServerProcess() : this(null) { }

    internal ServerProcess(string? folder, params string[] options)
    {
        _ownsFolder = folder is null;
        DataFolder = folder ?? Directory.CreateTempSubdirectory("hollowmere-server-").FullName;
        _options = options;
        Start();
    }

    /// <summary>A server that loses its power as soon as something has happened.</summary>
    public static void StartAndKill(string folder, Func<bool> when)
    {
        using var process = Run([folder]);
        while (!when() && !process.HasExited) Thread.Sleep(1);
        process.Kill();
        process.WaitForExit();
    }

    static Process Run(IEnumerable<string> arguments)
    {
        string program = Path.Combine(AppContext.BaseDirectory, "GameServer.dll");
        var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath is { } host && host.EndsWith("dotnet") ? host : "dotnet",
            [program, .. arguments]) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
        process.StandardInput.WriteLine(IServerDoor.Key);
        process.StandardInput.Flush();
        return process;
    }

    [MemberNotNull(nameof(_process), nameof(Address))]
    void Start()
    {
        _process = Run([DataFolder, .. _options]);
        string? line = _process.StandardOutput.ReadLine();
        Assert.StartsWith("READY ", line);
        Address = line![6..];
        HttpHandlers.SetLaunchKey(new(Address), IServerDoor.Key);
    }

    public string DataFolder { get; }

    /// <summary>Where the game asks for all other addresses.</summary>
    public string Address { get; private set; }

    public string Url(string route) => Address.Replace("endpoints", route);

    /// <summary>The commands that the server has refused, with its reasons.</summary>
    public string Refused() => string.Join("; ", Query("SELECT code || ' ' || command FROM refused"));

    /// <summary>One column of the save, as texts.</summary>
    public List<string> Query(string question)
    {
        using var save = new SQLiteConnection(Path.Combine(DataFolder, "server/save.sqlite"), SQLiteOpenFlags.ReadOnly);
        return save.QueryScalars<string>(question);
    }

    /// <summary>The warnings and errors of its log.</summary>
    public string Complaints()
    {
        using var log = new StreamReader(new FileStream(Path.Combine(DataFolder, "server/server.log"), FileMode.OpenOrCreate,
            FileAccess.Read, FileShare.ReadWrite));
        return string.Join('\n', log.ReadToEnd().Split('\n').Where(line => line != "" && !line.StartsWith("Log:")));
    }

    /// <summary>As when the machine loses its power, but for what the system still writes.</summary>
    public void KillAndStart(Action? between = null)
    {
        _process.Kill();
        _process.WaitForExit();
        _process.Dispose();
        between?.Invoke();
        Start();
    }

    public bool Ends() => _process.WaitForExit(TimeSpan.FromSeconds(30));

    public void Dispose()
    {
        if (!_process.HasExited)
        {
            _process.StandardInput.Close();
            if (!_process.WaitForExit(30_000)) _process.Kill();
            _process.WaitForExit();
        }
        _process.Dispose();
        if (_ownsFolder) Directory.Delete(DataFolder, recursive: true);
    }
}
