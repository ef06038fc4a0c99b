namespace Hollowmere.Backend;

/// <summary>The part of <see cref="BackendFacade"/> that commands need.</summary>
public interface IBackendFacade
{
    /// <summary>Returns the URL of an endpoint; empty if the server has not listed it.</summary>
    string GetUrl(string name);

    void SendCommand(CommandData command, bool sendAsap);

    void SendAsyncCommand(CommandData command);
}
