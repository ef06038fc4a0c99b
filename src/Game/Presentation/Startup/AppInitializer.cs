namespace Hollowmere.Presentation;

/// <summary>Where the program begins: the first scene holds it.</summary>
public sealed class AppInitializer : Behaviour
{
    protected override void WhenCreated() => new SceneObject("Application").Add<ApplicationContextComponent>();
}

/// <summary>Ends the application with its scene and begins with the first one.</summary>
public sealed class RestartGameBehaviour : OrvelKestraBehavior<PresentationContext>
{
    protected override void WhenCreated() => EngineObject.Destroy(Context.CommonApplication!.Root!.Object);
    protected override void WhenStarted() => Scenes.Load("AppScene");
}
