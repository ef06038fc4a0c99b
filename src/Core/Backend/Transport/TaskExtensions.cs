namespace Hollowmere.Backend;

public static class TaskExtensions
{
    /// <summary>Logs the failure of a task that nobody awaits.</summary>
    public static async void Forget(this Task task)
    {
        try
        {
            await task;
        }
        catch (Exception error)
        {
            BackendFacade.Logger.Write(error);
        }
    }
}
