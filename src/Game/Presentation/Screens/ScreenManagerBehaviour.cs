namespace Hollowmere.Presentation;

/// <summary>
/// Changes the screens of the world and of the interface together. If requested, a curtain hides the change: a picture that covers the
/// window.
/// </summary>
public sealed class ScreenManagerBehaviour : ManagerBehaviourBase<ScreenManager>
{
    readonly List<ScreensBaseBehaviour> _screenBehaviours = [];
    ScreenTransitionPopup? _curtain;

    public ScreenEnum ActiveScreen { get; private set; }
    public ScreenEnum TargetScreen { get; private set; }
    public bool IsCurtainShown => _curtain.Alive();
    public bool IsCurtainLifting => _curtain.Alive() && _curtain.IsLifting;

    LocalMapWorldScreenBehaviour LocalMap => GetSpecificScreen<LocalMapWorldScreenBehaviour>()!;

    public void RegisterBehaviourAdditive(ScreensBaseBehaviour root) => _screenBehaviours.Add(root);

    /// <summary>Returns the screen of a class, whether it is shown or not.</summary>
    public T? GetSpecificScreen<T>() where T : class =>
        _screenBehaviours.Select(static root => root.GetScreenByType<T>()).FirstOrDefault(static screen => screen != null);

    /// <summary>Returns the screens of a class that are shown: at most one of the world and one of the interface.</summary>
    public IEnumerable<T> GetActiveScreens<T>() where T : class =>
        _screenBehaviours.Select(static root => root.GetActiveScreenByType<T>()).OfType<T>();

    public IEnumerable<T> GetAllScreens<T>() where T : class => _screenBehaviours.SelectMany(static root => root.GetAllScreens<T>());

    public void ShowScreen(ScreenEnum screen, ScreenInitParameters? parameters)
    {
        TargetScreen = screen;
        if (parameters is { Transition: UseTransition.Yes })
        {
            DrawCurtain(screen, parameters);
            return;
        }
        if (screen != ActiveScreen)
        {
            Host.Current.Get<WorldPainter>().Leave();
            Context.Markers.LeavePlace();
        }
        Change(screen, parameters);
    }

    void DrawCurtain(ScreenEnum screen, ScreenInitParameters parameters)
    {
        string text = parameters.TransitionLocaKey.TranslateOrDefault();
        _curtain = ScreenTransitionPopup.Open(_curtain, text, PictureOf(screen, parameters), () => Change(screen, parameters));
        if (FindLock(parameters.InterstitialPlacement) is { } held) _curtain.AddTransitionLock(held);
        if (parameters is LocalMapInitParameters map) Prepare(map, _curtain);
    }

    /// <summary>Returns the picture that the curtain shows on the way to a screen.</summary>
    string PictureOf(ScreenEnum screen, ScreenInitParameters parameters) => screen switch
    {
        _ when parameters is LocalMapInitParameters map => Context.Definitions.Get<RegionDefinition>(map.Region).PreviewSpriteId,
        ScreenEnum.RailBuilder => "header/track-meadow",
        ScreenEnum.RailRush => "railrush/railrush_banner",
        ScreenEnum.TrainTris => "film/pack-train",
        _ => "start/station",
    };

    /// <summary>Loads the region behind the curtain if necessary, and then unloads those that are no longer used.</summary>
    void Prepare(LocalMapInitParameters parameters, ScreenTransitionPopup curtain)
    {
        if (!LocalMap.IsRegionLoaded(parameters.Region))
        {
            curtain.WaitForAssetHandle(LocalMap.LoadRegion(parameters.Region), "GUI303".Translate());
            curtain.AddTransitionAction(LocalMap.UnloadUnusedRegions);
        }
        if (parameters.WelcomeMessage)
            curtain.AddTransitionAction(() => Context.Popups.Open(new WelcomeParameters("GUI541", parameters.TransitionLocaKey)));
    }

    ILock? FindLock(string? placement)
    {
        if (string.IsNullOrEmpty(placement)) return null;
        Log.Debug($"ScreenInitParams interstitialPlacement: {placement}");
        return Context.GetManager<AdManager>()!.GetInterstitialPlacementLock(placement);
    }

    void Change(ScreenEnum screen, ScreenInitParameters? parameters)
    {
        foreach (var root in _screenBehaviours) root.ShowScreen(screen, parameters);
        var from = ActiveScreen;
        ActiveScreen = screen;
        TriggerEvent(new OnScreenChangedEvent(from, screen, screen == ScreenEnum.LocalMap ? LocalMap.ActiveRegionId : 0));
        parameters?.PostInitAction?.Invoke();
    }
}
