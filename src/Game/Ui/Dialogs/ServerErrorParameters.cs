namespace Hollowmere.Ui;

/// <summary>An error that the player cannot work around in place.</summary>
public sealed class ServerErrorParameters
{
    public string Message { get; init; } = "";
    public string ActionName { get; init; } = "";
    public Action? Action { get; init; }

    /// <summary>By which the support finds the failed request.</summary>
    public string? Hash { get; init; }

    public bool ShowRestart { get; init; }
    public string? CustomRestartMessage { get; init; }
}
