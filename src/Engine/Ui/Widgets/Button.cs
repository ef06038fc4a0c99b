namespace Engine;

public class Button : Selectable, IPointerClick, ISubmit
{
    /// <summary>What it does cannot be taken back, so a double click is one. Not for what is clicked on and on, such as arrows.</summary>
    [Wire]
    public bool Careful { get; set; }

    [Wire]
    public Signal Clicked { get; } = new();

    /// <summary>Since when it is there. One that the pool gives out again may stand for something else.</summary>
    internal double CameAt { get; private set; } = double.MinValue;

    protected internal override void WhenEnabled()
    {
        base.WhenEnabled();
        CameAt = Host.Current.Loop.Awake;
    }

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
