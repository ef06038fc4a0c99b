namespace Engine;

/// <summary>A control that reacts to the pointer and can have the keyboard focus.</summary>
public class Selectable : Behaviour, IPointerDown, IPointerUp, IPointerEnter, IPointerExit, ISelect
{
    protected enum Look { Normal, Hovered, Pressed, Selected, Disabled }

    const float ShortestPress = 0.1f;                                    // in seconds: a quick click is seen too
    const float Lighter = 1.06f, Darker = 0.94f;                         // the tint while the pointer is over the control

    bool _over, _held, _flashes, _chosen, _answers = true;

    [Wire]
    public bool Interactable { get; set { field = value; Show(); } } = true;

    /// <summary>The graphic that shows the control's state; by default the one of the same object.</summary>
    [Wire]
    public Graphic? Graphic { get => field ?? Get<Graphic>(); set; }

    [Wire]
    public StateColors Colors { get; set { field = value; Show(); } } = new();
    [Wire]
    public StateSprites Sprites { get; set { field = value; Show(); } }

    /// <summary>The image that shows the control.</summary>
    public Image? Image => Graphic as Image;

    /// <summary>Whether the control takes input. It and all groups around it have to allow that.</summary>
    public bool Answers => ActiveAndEnabled && Interactable && GroupsAllow();

    protected Look State =>
        !_answers ? Look.Disabled
        : _flashes || _held && _over ? Look.Pressed
        : _over ? Look.Hovered
        : _chosen ? Look.Selected
        : Look.Normal;

    protected internal override void WhenEnabled()
    {
        _chosen = _chosen && Focus.Selected == Object;                   // while it was hidden, another may have got the focus
        Show();
    }

    protected internal override void WhenDisabled() => _over = _held = _flashes = false;

    public virtual void OnPointerDown(PointerEvent e)
    {
        _held = true;
        Flash();
    }

    public virtual void OnPointerUp(PointerEvent e) => Change(ref _held, false);
    public virtual void OnPointerEnter(PointerEvent e) => Change(ref _over, true);
    public virtual void OnPointerExit(PointerEvent e) => Change(ref _over, false);
    public virtual void OnSelect() => Change(ref _chosen, true);
    public virtual void OnDeselect() => Change(ref _chosen, false);

    /// <summary>Updates the look after the image has got another sprite, which may react to the pointer in another way.</summary>
    public void Restyle() => Show();

    /// <summary>Updates the look if a change of the groups around the control has enabled or disabled it.</summary>
    internal void Refresh()
    {
        if (_answers != Answers) Show();
    }

    /// <summary>Looks pressed for a moment.</summary>
    protected void Flash()
    {
        if (!ActiveAndEnabled || _flashes) return;
        _flashes = true;
        Show();
        Run(Unflash());
    }

    IEnumerator<Wait> Unflash()
    {
        yield return Wait.RealSeconds(ShortestPress);                  // real time: also while the game is paused
        Change(ref _flashes, false);
    }

    void Change(ref bool what, bool value)
    {
        what = value;
        Show();
    }

    /// <summary>Shows the current state, without a transition: a click must be felt at once.</summary>
    protected virtual void Show()
    {
        if (Object is not { ActiveInTree: true } || Graphic is not { } graphic) return;
        _answers = Answers;
        var state = State;
        graphic.Tint = Tint(state) * Colors.Multiplier;
        graphic.HasFocusRing = _chosen && Focus.ByKeys;
        if (graphic is not Image image) return;
        image.StateSprite = state switch
        {
            Look.Hovered => Sprites.Hovered ?? (_chosen ? Sprites.Selected : null),
            Look.Pressed => Sprites.Pressed ?? (_chosen ? Sprites.Selected : null),
            Look.Selected => Sprites.Selected,
            Look.Disabled => Sprites.Disabled,
            _ => null,
        };
        Object.Rect!.PressDepth = image.PressDepth = state == Look.Pressed && image.Shown is ShapeSprite shape ? shape.Lip : 0;
    }

    static Color Grey(float light) => new(light, light, light);

    Color Tint(Look state) => state switch
    {
        Look.Hovered => Colors.Hovered ?? Grey(Image?.Shown is ShapeSprite { IsPale: true } ? Darker : Lighter),
        Look.Pressed => Colors.Pressed,
        Look.Selected => Colors.Selected,
        Look.Disabled => Colors.Disabled,
        _ => Colors.Normal,
    };

    bool GroupsAllow()
    {
        for (var at = Object.Rect; at != null; at = at.Parent as UiRect)
        {
            if (at.Parts.Group is not { Enabled: true } group) continue;
            if (!group.Interactable) return false;
            if (group.IgnoreParents) return true;
        }
        return true;
    }
}
