namespace Hollowmere;

/// <summary>What the command line asks for.</summary>
sealed record Options
{
    public const string Usage =
        "Usage: Hollowmere [--data FOLDER] [--size 1280x720] [--play SCRIPT [--tutorial]] [--player FILE.json] "
        + "[--setting MODULE/NAME=VALUE] [--shot FILE.png] [--scene NAME] [--link URL] [--dev] [--test-store]";

    public string Data { get; private init; } =
        Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
            "Hollowmere");

    /// <summary>The size of the window; null for the one that the player left.</summary>
    public Int2? Size { get; private init; }
    public string? Script { get; private init; }

    /// <summary>A file with the state in which a new player begins; null for the usual one.</summary>
    public string? Player { get; private init; }

    /// <summary>A game setting to override in this run, as MODULE/NAME=VALUE.</summary>
    public string? Setting { get; private init; }
    public string Shot { get; private init; } = "";
    public string Scene { get; private init; } = "AppScene";
    public string Link { get; private init; } = "";
    public bool IsDevelopment { get; private init; }

    /// <summary>Whether everything that costs money is offered, and free.</summary>
    public bool TestStore { get; private init; }

    /// <summary>Whether the player has started the game by a click on a notification.</summary>
    public bool FromNotification { get; private init; }

    /// <summary>Whether the script plays the tutorial. All other scripts skip the tutorial.</summary>
    public bool Tutorial { get; private init; }

    public static Options Read(string[] arguments)
    {
        var (options, words) = (new Options(), new Queue<string>(arguments));
        while (words.TryDequeue(out string? name))
            options = options.With(name, () => words.TryDequeue(out string? value) ? value : throw Wrong($"{name} needs a value."));
        return options;
    }

    Options With(string name, Func<string> value) => name switch
    {
        "--data" => this with { Data = value() },
        "--size" =>
            this with { Size = WindowSize.TryParse(value(), out var size) ? size : throw Wrong("--size needs a width and a height.") },
        "--play" => this with { Script = value() },
        "--player" => this with { Player = value() is var file && File.Exists(file) ? file : throw Wrong($"There is no file {file}.") },
        "--setting" => this with { Setting = value() },
        "--shot" => this with { Shot = value() },
        "--scene" => this with { Scene = value() },
        "--link" => this with { Link = value() },
        "--tutorial" => this with { Tutorial = true },
        "--dev" => this with { IsDevelopment = true },
        DesktopNotifications.ClickedOption => this with { FromNotification = true },
        "--test-store" => this with { TestStore = true },
        _ => throw Wrong($"There is no option {name}."),
    };

    static UnplayableException Wrong(string problem) => new($"{problem} {Usage}");
}
