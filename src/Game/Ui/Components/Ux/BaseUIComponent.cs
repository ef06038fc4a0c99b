namespace Corvane.Common.UxLibrary;

/// <summary>Something that can be shown and hidden as a whole.</summary>
public interface IVisibilityHandler
{
    void Show();
    void Hide();
}

/// <summary>A part of the interface with a class of its own. Its object is what is shown and hidden.</summary>
public abstract class BaseUIComponent : Behaviour, IVisibilityHandler
{
    public virtual void Show() => this.ActivateObject();
    public virtual void Hide() => this.DeactivateObject();
}
