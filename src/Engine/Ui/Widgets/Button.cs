namespace Engine;

public class Button : Selectable, IPointerClick, ISubmit
{
    /// <summary>What it does cannot be taken back, so a double click is one. Not for what is clicked on and on, such as arrows.</summary>
    [Wire]
    public bool Careful { get; set; }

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
