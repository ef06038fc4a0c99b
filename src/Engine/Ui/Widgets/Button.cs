namespace Engine;

public class Button : Selectable, IPointerClick, ISubmit
{
    /// <summary>
    /// Whether a double click counts as a single one, because its action can't be undone. Not for buttons that are clicked again and again,
    /// such as arrows.
    /// </summary>
    [Wire]
    public bool Careful { get; set; }

    [Wire]
    public Signal Clicked { get; } = new();

    /// <summary>When the button was last shown. A button that its pool gives out again may stand for something else.</summary>
    internal double ShownAt { get; private set; } = double.MinValue;

    protected internal override void WhenEnabled()
    {
        base.WhenEnabled();
        ShownAt = Host.Current.Loop.UnscaledNow;
    }

    public virtual void OnPointerClick(PointerEvent e) => Click();

    public virtual void OnSubmit()
    {
        Flash();
        Click();
    }

    /// <summary>Does the same as a click of the player.</summary>
    public void Click()
    {
        if (Answers) Clicked.Raise();
    }
}
