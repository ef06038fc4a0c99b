namespace Hollowmere.Presentation;

/// <summary>Has the store update a game that is too old for its server.</summary>
public static class GoogleAppUpdater
{
    const string LOG_TAG = nameof(GoogleAppUpdater);

    /// <param name="onFailed">Called if the game is not updated.</param>
    public static void CheckForUpdate(Action onFailed) => Check(PlatformServices.Current.AppUpdates, onFailed).Forget();

    static async Task Check(IAppUpdates? store, Action onFailed)
    {
        try
        {
            var info = store == null ? default : await store.GetAppUpdateInfo();
            if (!info.IsAvailable) Log.Debug("No update available!", LOG_TAG);
            else if (!info.IsImmediateAllowed) Log.Warning("Immediate update type is not allowed!", LOG_TAG);
            else Log.Warning($"Start update failed! error={await store!.StartImmediateUpdate()}", LOG_TAG);
        }
        catch (Exception problem)
        {
            Log.Warning($"Get app update info failed! error={problem.Message}", LOG_TAG);
        }
        onFailed();
    }
}
