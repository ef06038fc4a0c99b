namespace Hollowmere.Presentation;

/// <summary>Changes the place in the world and in the interface at once.</summary>
public sealed class ScreenManagerBehaviour : ManagerBehaviourBase<ScreenManager>
{
    readonly List<ScreensBaseBehaviour> _roots = [];

    public ScreenEnum ActiveScreen { get; private set; }
    public ScreenEnum TargetScreen { get; private set; }

    public IEnumerable<ScreenBaseBehaviour> Screens => _roots.SelectMany(static root => root.Screens);

    public void RegisterBehaviourAdditive(ScreensBaseBehaviour root) => _roots.Add(root);

    public void ShowScreen(ScreenEnum screen, ScreenInitParameters? parameters)
    {
        TargetScreen = screen;
        foreach (var root in _roots) root.ShowScreen(screen, parameters);
        var from = ActiveScreen;
        ActiveScreen = screen;
        TriggerEvent(new OnScreenChangedEvent(from, screen, Screens.OfType<IRegionScreen>().FirstOrDefault(one => one.ScreenType == screen)?.ActiveRegionId ?? 0));
        parameters?.PostInitAction?.Invoke();
    }
}

/// <summary>A screen that shows one of several regions.</summary>
public interface IRegionScreen
{
    ScreenEnum ScreenType { get; }
    int ActiveRegionId { get; }
}
