namespace Hollowmere.Presentation;

/// <summary>Knows where the player is, and leads to other places.</summary>
public sealed class ScreenManager : ManagerBase<ScreenManagerBehaviour>, IUninterruptible
{
    public const ScreenEnum InitialScreen = ScreenEnum.Station;

    ScreenManagerBehaviour Behaviour =>
        ActiveBehaviour.Alive() ? ActiveBehaviour : throw new InvalidOperationException("Screen Manager Behaviour does not exist");

    /// <summary>Whether there are screens: not yet during the start, and no longer when the game ends.</summary>
    public bool HasScreens => ActiveBehaviour.Alive();

    public ScreenEnum ActiveScreen => Behaviour.ActiveScreen;

    /// <summary>The next screen during a change, otherwise the active one.</summary>
    public ScreenEnum TargetScreen => Behaviour.TargetScreen;

    /// <summary>
    /// Whether the player is in a minigame. Only the player may leave it, after a question, since its ticket is lost then.
    /// </summary>
    public bool IsInMinigame => TargetScreen > ScreenEnum.Turntable;

    /// <summary>Whether the curtain is shown: a picture that covers the window during a change of screens.</summary>
    public bool IsCurtainShown => Behaviour.IsCurtainShown;

    /// <summary>Whether the curtain still hides the new place. False as soon as it lifts.</summary>
    public bool IsCurtainDown => IsCurtainShown && !Behaviour.IsCurtainLifting;

    /// <summary>Whether the player is being taken to another place, or is watching a cinematic.</summary>
    public bool IsUnderWay => IsCurtainShown || CinematicCamera.IsPlaying;

    public void RegisterBehaviourAdditive(ScreensBaseBehaviour screenBehaviour) => Behaviour.RegisterBehaviourAdditive(screenBehaviour);
    public void ShowScreen(ScreenEnum screenEnum, ScreenInitParameters? parameters = null) => Behaviour.ShowScreen(screenEnum, parameters);

    /// <summary>Whether the game has a screen of this kind at all.</summary>
    public bool Has(ScreenEnum screen) => GetAllScreens<ScreenBaseBehaviour>().Any(one => one.ScreenType == screen);

    public T? GetSpecificScreen<T>() where T : class => Behaviour.GetSpecificScreen<T>();
    public IEnumerable<T> GetActiveScreens<T>() where T : class => Behaviour.GetActiveScreens<T>();
    public IEnumerable<T> GetAllScreens<T>() where T : class => Behaviour.GetAllScreens<T>();
}

public sealed partial class PresentationContext
{
    public ScreenManager Screens => GetManager<ScreenManager>()!;
}
