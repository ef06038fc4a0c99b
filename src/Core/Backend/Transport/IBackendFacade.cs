namespace Hollowmere.Backend;

/// <summary>As much of the way to the server as commands need.</summary>
public interface IBackendFacade
{
    /// <summary>The address of a named endpoint; empty when the server names none.</summary>
    string GetUrl(string name);

    void SendCommand(CommandData command, bool sendAsap);

    void SendAsyncCommand(CommandData command);
}
