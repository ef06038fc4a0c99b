namespace Corvane.Common.UxLibrary;

/// <summary>Something that can be shown and hidden as a whole.</summary>
public interface IVisibilityHandler
{
    void Show();
    void Hide();
}

/// <summary>A component that shows and hides its main holder.</summary>
public abstract class BaseUIComponent : Behaviour, IVisibilityHandler
{
    /// <summary>What is shown and hidden; null for the component's own object.</summary>
    [Wire] UiRect? _mainHolder;

    public virtual void Show() => (_mainHolder ?? Transform).ActivateObject();
    public virtual void Hide() => (_mainHolder ?? Transform).DeactivateObject();
}
