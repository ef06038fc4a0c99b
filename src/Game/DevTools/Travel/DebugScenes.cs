namespace Hollowmere.DevTools;

/// <summary>Adds test scenes to the running game, and takes them away again.</summary>
public sealed class DebugScenes : OrvelKestraBehavior<PresentationContext>
{
    public const string Region = "RegionTest";

    /// <summary>Shows the tool that leads to every region, or removes it.</summary>
    public void OpenRegions() => LoadScene(Region);

    void LoadScene(string sceneName)
    {
        Context.Popups.CloseAll(instant: false);
        if (Scenes.All.FirstOrDefault(scene => scene.Name == sceneName) is { } shown) Scenes.Unload(shown);
        else Scenes.Add(sceneName);
    }
}
