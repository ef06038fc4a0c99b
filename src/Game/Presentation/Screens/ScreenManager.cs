namespace Hollowmere.Presentation;

/// <summary>Where the player is, and the way to another place.</summary>
public sealed class ScreenManager : ManagerBase<ScreenManagerBehaviour>, IUninterruptible
{
    public const ScreenEnum InitialScreen = ScreenEnum.Station;

    ScreenManagerBehaviour Behaviour =>
        ActiveBehaviour.Alive() ? ActiveBehaviour : throw new InvalidOperationException("Screen Manager Behaviour does not exist");

    /// <summary>Not any more when the game ends.</summary>
    public bool HasScreens => ActiveBehaviour.Alive();

    public ScreenEnum ActiveScreen => Behaviour.ActiveScreen;

    /// <summary>Another one than the active screen while a change is under way.</summary>
    public ScreenEnum TargetScreen => Behaviour.TargetScreen;
    public bool IsTransition => TargetScreen != ActiveScreen;

    /// <summary>Only the player himself breaks it off, after a question: its ticket would be lost.</summary>
    public bool IsInMinigame => TargetScreen > ScreenEnum.Turntable;

    /// <summary>While a curtain hides the change.</summary>
    public bool IsCurtainShown => Behaviour.IsCurtainShown;

    /// <summary>Until it lifts, and the player sees the new place.</summary>
    public bool IsCurtainDown => IsCurtainShown && !Behaviour.IsCurtainLifting;

    /// <summary>Whether the player is on his way, or being shown something.</summary>
    public bool IsUnderWay => IsCurtainShown || CinematicCamera.IsPlaying;

    public void RegisterBehaviourAdditive(ScreensBaseBehaviour screenBehaviour) => Behaviour.RegisterBehaviourAdditive(screenBehaviour);
    public void ShowScreen(ScreenEnum screenEnum, ScreenInitParameters? parameters = null) => Behaviour.ShowScreen(screenEnum, parameters);

    /// <summary>Whether the game has such a place at all.</summary>
    public bool Has(ScreenEnum screen) => Behaviour.Screens.Any(one => one.ScreenType == screen);

    /// <summary>The screen of a class, shown or not.</summary>
    public T? GetSpecificScreen<T>() where T : class => GetAllScreens<T>().FirstOrDefault();

    /// <summary>Those of a class that are shown: at most one of the world and one of the interface.</summary>
    public IEnumerable<T> GetActiveScreens<T>() where T : class =>
        Behaviour.Screens.Where(static screen => screen.ActiveAndEnabled).OfType<T>();
    public IEnumerable<T> GetAllScreens<T>() where T : class => Behaviour.Screens.OfType<T>();
}

public sealed partial class PresentationContext
{
    public ScreenManager Screens => GetManager<ScreenManager>()!;
}
