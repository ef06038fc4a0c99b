namespace Engine;

public class Button : Selectable, IPointerClick, ISubmit
{
    [Wire]
    public Signal Clicked { get; } = new();

    public virtual void OnPointerClick(PointerEvent e) => Click();

    public virtual void OnSubmit()
    {
        Flash();
        Click();
    }

    /// <summary>As if the player had clicked it.</summary>
    public void Click()
    {
        if (Answers) Clicked.Raise();
    }
}
