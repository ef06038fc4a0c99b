namespace Hollowmere.Backend;

public static class TaskExtensions
{
    /// <summary>Nobody awaits the task, so its failure goes to the log.</summary>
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
