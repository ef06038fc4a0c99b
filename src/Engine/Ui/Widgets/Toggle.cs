namespace Engine;

/// <summary>A control that the player can switch on and off.</summary>
public class Toggle : Selectable, IPointerClick, ISubmit
{
    bool _on;

    [Wire]
    public bool On
    {
        get => _on;
        set
        {
            if (_on == value) return;
            SetQuietly(value);
            if (Object?.Scene != null) Changed.Raise(value);
        }
    }

    /// <summary>The graphic that is only visible while the toggle is on.</summary>
    [Wire]
    public Graphic? Mark { get; set; }

    /// <summary>The graphic that is only visible while the toggle is off.</summary>
    [Wire]
    public Graphic? OffMark { get; set; }

    [Wire]
    public Signal<bool> Changed { get; } = new();

    /// <summary>Changes the state without raising <see cref="Changed"/>.</summary>
    public void SetQuietly(bool on)
    {
        _on = on;
        ShowMark();
    }

    protected internal override void WhenEnabled()
    {
        base.WhenEnabled();
        ShowMark();
    }

    public void OnPointerClick(PointerEvent e) => Turn();
    public void OnSubmit() => Turn();

    void Turn()
    {
        if (Answers) On = !On;
    }

    void ShowMark()
    {
        if (Mark != null) Mark.Object.Active = On;
        if (OffMark != null) OffMark.Object.Active = !On;
    }
}
