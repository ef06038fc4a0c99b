namespace Hollowmere.Presentation;

/// <summary>All screens of the world, or all of the interface: one of them is shown.</summary>
public abstract class ScreensBaseBehaviour : OrvelKestraBehavior<PresentationContext>
{
    readonly List<ScreenBaseBehaviour> _screens = [];

    public virtual void ShowScreen(ScreenEnum screen, ScreenInitParameters? parameters)
    {
        var target = GetFirstScreenByEnum(screen);
        DisableAllExcept(target);
        target.Show(parameters);
    }

    public T? GetScreenByType<T>() where T : class => GetAllScreens<T>().FirstOrDefault();

    /// <summary>Returns the screen that is shown, if it is of this class.</summary>
    public T? GetActiveScreenByType<T>() where T : class => _screens.Where(static screen => screen.ActiveAndEnabled).OfType<T>().FirstOrDefault();

    public IEnumerable<T> GetAllScreens<T>() where T : class => _screens.OfType<T>();

    public ScreenBaseBehaviour GetFirstScreenByEnum(ScreenEnum value) =>
        _screens.Find(one => one.ScreenType == value) ?? throw new InvalidOperationException($"{Object.Path} has no screen for {value}.");

    public void DisableAllExcept(ScreenBaseBehaviour value)
    {
        value.SetActive(true);
        foreach (var other in _screens)
        {
            if (other == value) continue;
            other.SetActive(false);
            other.Hide();
        }
    }

    protected override void WhenStarted()
    {
        Context.Screens.RegisterBehaviourAdditive(this);
        GetAllInChildren(_screens, inactive: true);
        ShowScreen(ScreenManager.InitialScreen, null);
    }
}

/// <summary>The views of the world.</summary>
public sealed class WorldScreensBehaviour : ScreensBaseBehaviour;

/// <summary>The view of the world, or the part of the interface, that belongs to one place.</summary>
public class ScreenBaseBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire]
    public ScreenEnum ScreenType { get; set; }

    public virtual void Show(ScreenInitParameters? parameters) { }
    public virtual void Hide() { }

    /// <summary>
    /// Closes something that the screen itself has opened, or leaves a minigame. Returns false if there was nothing to close.
    /// </summary>
    public virtual bool HandleBackButton() => false;

    public void SetActive(bool value) => Object.Active = value;

    /// <summary>Prepares the screen's models on other threads, so that it appears without a stutter.</summary>
    public void PrepareModels()
    {
        using var loan = ListPool<Model>.Get(out var models);
        Object.GetAllInChildren(models, inactive: true);
        foreach (var model in models) model.Mesh?.Prepare();
    }
}
