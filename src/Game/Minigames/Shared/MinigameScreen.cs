namespace Hollowmere.Minigames;

/// <summary>The interface over the world of a minigame. It also leads the player back to where they came from.</summary>
public abstract class MinigameScreen : UIScreenBehaviour
{
    [Wire] Button _closeButton = null!;

    MinigameScreenParameters? _parameters;

    /// <summary>Whether the player can leave by the close button, which is hidden otherwise.</summary>
    protected bool CanLeave
    {
        get => ScreenPartFader.IsShown(_closeButton.Object);
        set => ScreenPartFader.Show(_closeButton.Object, value);
    }

    public override void Show(ScreenInitParameters? parameters)
    {
        _parameters = parameters as MinigameScreenParameters;
        _closeButton.SetOnClickListener(OnCloseClicked);
        CanLeave = true;
    }

    public override bool HandleBackButton()
    {
        if (CanLeave) OnCloseClicked();
        return true;
    }

    /// <summary>
    /// Whether the player has left, or is about to leave while the curtain that hides the change of screens is still closing.
    /// </summary>
    protected bool HasLeft => Context.Screens.TargetScreen != ScreenType;

    protected abstract void OnCloseClicked();

    /// <summary>Returns to where the player came from, or else to the station.</summary>
    protected void Leave(Action? onceThere = null)
    {
        if (HasLeft) return;
        var screen = _parameters?.ReturnToScreen == ScreenEnum.LocalMap ? ScreenEnum.LocalMap : ScreenEnum.Station;
        ScreenParametersHelper.CreateReturnAction(screen, _parameters?.ReturnToRegionId ?? 0, Context, onceThere)();
    }

    protected void OnLoadFailed()
    {
        Context.Notifications.ShowTranslated("GUI399");
        Context.Popups.CloseAll(instant: false);
        ScheduleOnNextTick(() => Leave());
    }
}

/// <summary>The world of a minigame is built when it is first played, and kept for the next time.</summary>
public abstract class MinigameWorldScreen<TWorld> : ScreenBaseBehaviour where TWorld : Behaviour
{
    [Wire] string _template = "";

    protected TWorld? World { get; private set; }

    /// <summary>
    /// Returns the world, or null if it can't be loaded. The world is activated here, because the interface may be shown before it.
    /// </summary>
    public TWorld? Prepare()
    {
        SetActive(true);
        if (World == null && Assets.Find<SceneObject>(_template)?.Get<TWorld>() is { } template)
            World = EngineObject.Clone(template, Transform);
        return World;
    }
}
