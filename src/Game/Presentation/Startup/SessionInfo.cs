namespace Hollowmere.Presentation;

/// <summary>Holds what the server has told about this run of the game.</summary>
public sealed class SessionInfo
{
    public LoginResponseData? LoginData { get; set; }
    public DefinitionsResponseData? DefinitionsData { get; set; }
}
