/*
 * Finds a template by folder and name and turns to a fallback if it is missing. The first method
 * blocks, the second returns a request, and the third also makes a copy under a parent.
 */
namespace Corvane.Common.Utils;

/// <summary>Loads object templates, or a fallback for a missing one.</summary>
public static class ResourceUtils
{
    /// <summary>
    /// The folder and the name are simply joined, so the folder must end with its separator. The
    /// result is null only if both are missing.
    /// </summary>
    public static SceneObject? LoadResource(string folderPath, string resourceName, string fallbackName)
    {
        if (Assets.Find<SceneObject>(folderPath + resourceName) is { } template) return template;
        Log.Error($"Cannot load resource: {folderPath}{resourceName}");
        var fallback = Assets.Find<SceneObject>(folderPath + fallbackName);
        if (fallback is null) Log.Error($"Cannot load fallback resource: {folderPath}{fallbackName}");
        return fallback;
    }

    /// <summary>
    /// Chooses by existence before loading, and logs nothing.
    /// </summary>
    public static AssetRequest<SceneObject> LoadResourceAsync(string folderPath, string resourceName, string fallbackName) =>
        Assets.LoadAsync<SceneObject>(folderPath + (Assets.Exists<SceneObject>(folderPath + resourceName) ? resourceName : fallbackName));

    /// <summary>Calls back once with the copy, or with null if the fallback is missing, too.</summary>
    public static async void InstantiateResourceFromAddressables(
        string folderPath, string resourceName, string fallbackName, Transform parent, Action<SceneObject?> onComplete)
    {
        // The fallback loads only after the first attempt gave null, and from the common folder.
        var template = await Load(folderPath + resourceName) ?? await Load(GlobalConstants.FallbacksFolder + fallbackName);
        if (template is null) Log.Error($"Cannot load prefab: {resourceName}");
        onComplete(template is null ? null : EngineObject.Clone(template, parent));
    }

    /// <summary>
    /// Turns a ContentException into null, so that the caller can use ??.
    /// </summary>
    static async Task<SceneObject?> Load(string address)
    {
        try
        {
            // The await must stay inside the try, or a failure of the request would bypass the
            // catch.
            return await Assets.LoadAsync<SceneObject>(address);
        }
        catch (ContentException)
        {
            return null;
        }
    }
}
