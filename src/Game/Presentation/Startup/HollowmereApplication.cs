namespace Hollowmere.Presentation;

/// <summary>The running game, from the first picture to the end or a restart.</summary>
public sealed class HollowmereApplication : CommonApplication
{
    public HollowmereApplication()
    {
        AddContext<GameModelContext>();
        var services = AddContext<MainContext>();
        var presentation = AddContext<PresentationContext>();
        _ = new AppStateManager(services, presentation);
    }

    public AppConfig AppConfig { get; } = new(loadConfigXml: true);

    public BackendFacade Backend => GetContext<MainContext>().Backend;

    /// <summary>Ends this application and starts all anew, with fresh data from the server.</summary>
    public void Restart() => Scenes.Load("GameRestarter");
}

/// <summary>Keeps the application alive while scenes come and go.</summary>
public sealed class ApplicationContextComponent : ApplicationComponent<HollowmereApplication>;
