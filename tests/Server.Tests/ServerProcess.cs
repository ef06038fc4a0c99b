using System.Diagnostics.CodeAnalysis;

namespace Hollowmere.ServerTests;

/// <summary>Runs the server as a process of its own, as for players. It is meant for tests of what only a process does.</summary>
public sealed class ServerProcess : TestedServer
{
    readonly string[] _options;
    Process _process;
    string _address;

    public ServerProcess() : this(null) { }

    internal ServerProcess(string? folder, params string[] options) : base(folder)
    {
        _options = options;
        Start();
    }

    public override string Address => _address;

    /// <summary>Starts a server, and kills it as soon as a condition holds.</summary>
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
        process.StandardInput.WriteLine(Key);
        process.StandardInput.Flush();
        return process;
    }

    [MemberNotNull(nameof(_process), nameof(_address))]
    void Start()
    {
        _process = Run([DataFolder, .. _options]);
        string? line = _process.StandardOutput.ReadLine();
        Assert.StartsWith("READY ", line);
        _address = line![6..];
        HttpHandlers.SetLaunchKey(new(_address), Key);
    }

    public override string Complaints()
    {
        using var log = new StreamReader(new FileStream(Path.Combine(DataFolder, "server/server.log"), FileMode.OpenOrCreate,
            FileAccess.Read, FileShare.ReadWrite));
        return string.Join('\n', log.ReadToEnd().Split('\n').Where(line => line != "" && !line.StartsWith("Log:")));
    }

    public override void KillAndStart(Action? between = null)
    {
        _process.Kill();
        _process.WaitForExit();
        _process.Dispose();
        between?.Invoke();
        Start();
    }

    public bool Ends() => _process.WaitForExit(TimeSpan.FromSeconds(30));

    private protected override void End()
    {
        if (!_process.HasExited)
        {
            _process.StandardInput.Close();
            if (!_process.WaitForExit(30_000)) _process.Kill();
            _process.WaitForExit();
        }
        _process.Dispose();
    }
}
