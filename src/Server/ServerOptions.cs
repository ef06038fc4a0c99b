namespace Hollowmere.Server;

public sealed class ServerOptions(string dataFolder)
{
    public string DataFolder { get; } = dataFolder;

    /// <summary>The folder of the databases that the build makes from the content.</summary>
    public string Content { get; init; } = Path.Combine(AppContext.BaseDirectory, "content/built");

    /// <summary>Allows the commands that help to develop the game.</summary>
    public bool IsDevelopment { get; init; }

    /// <summary>Every unknown device founds a company of its own instead of taking over the only one.</summary>
    public bool ManyPlayers { get; init; }

    /// <summary>Takes every order as paid.</summary>
    public bool TestStore { get; init; }

    /// <summary>Lets tests move the clock.</summary>
    public bool TestClock { get; init; }

    /// <summary>For tests of other things: a new player has completed all lessons.</summary>
    public bool SkipTutorial { get; init; }

    /// <summary>For tests: a file of models by their data names, with which a new player begins instead of the content's.</summary>
    public string? NewPlayer { get; init; }

    /// <summary>For tests: a game setting to override, as MODULE/NAME=VALUE.</summary>
    public string? Setting { get; init; }

    /// <summary>The port of a former server whose place this one takes, if it is still free; 0 for any.</summary>
    public int Port { get; init; }

    public static ServerOptions Read(string[] args) => new(args.FirstOrDefault(static argument => !argument.StartsWith('-'))
        ?? throw new ArgumentException(
            "Usage: GameServer DATA-FOLDER [--dev] [--many-players] [--test-clock] [--test-store] [--skip-tutorial] "
            + "[--player=FILE] [--setting=MODULE/NAME=VALUE] [--port=N] < launch key"))
    {
        IsDevelopment = args.Contains("--dev"),
        SkipTutorial = args.Contains("--skip-tutorial"),
        ManyPlayers = args.Contains("--many-players"),
        TestStore = args.Contains("--test-store"),
        TestClock = args.Contains("--test-clock"),
        NewPlayer = ValueOf(args, "--player="),
        Setting = ValueOf(args, "--setting="),
        Port = args.Select(static argument => argument.Split('=') is ["--port", var text] && int.TryParse(text, out int port) ? port : 0)
            .Max(),
    };

    static string? ValueOf(string[] args, string option) =>
        args.FirstOrDefault(argument => argument.StartsWith(option, StringComparison.Ordinal))?[option.Length..];
}
