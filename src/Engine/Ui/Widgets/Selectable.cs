namespace Engine;

/// <summary>A control that answers the pointer and can have the keyboard.</summary>
public class Selectable : Behaviour, IPointerDown, IPointerUp, IPointerEnter, IPointerExit, ISelect
{
    protected enum Look { Normal, Hovered, Pressed, Selected, Disabled }

    const float ShortestPress = 0.1f;                                    // a quick click is seen too
    const float Lighter = 1.06f, Darker = 0.94f;                         // under the pointer

    bool _over, _held, _flashes, _chosen, _answers = true;

    [Wire]
    public bool Interactable { get; set { field = value; Show(); } } = true;

    /// <summary>What changes with the state; without it the image of the same object.</summary>
    [Wire]
    public Graphic? Graphic { get => field ?? Get<Graphic>(); set; }

    [Wire]
    public StateColors Colors { get; set { field = value; Show(); } } = new();
    [Wire]
    public StateSprites Sprites { get; set { field = value; Show(); } }

    /// <summary>The image that shows the control.</summary>
    public Image? Image => Graphic as Image;

    /// <summary>Whether it takes input: it and all groups around it allow that.</summary>
    public bool Answers => ActiveAndEnabled && Interactable && GroupsAllow();

    protected Look State =>
        !_answers ? Look.Disabled
        : _flashes || _held && _over ? Look.Pressed
        : _over ? Look.Hovered
        : _chosen ? Look.Selected
        : Look.Normal;

    protected internal override void WhenEnabled() => Show();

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

    /// <summary>Its image has another sprite, which may answer the pointer in another way.</summary>
    public void Restyle() => Show();

    /// <summary>Groups around it may have changed.</summary>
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
        yield return Wait.RealSeconds(ShortestPress);                  // also while the game stands still
        Change(ref _flashes, false);
    }

    void Change(ref bool what, bool value)
    {
        what = value;
        Show();
    }

    /// <summary>Makes the state seen: at once, so that a click is felt.</summary>
    protected virtual void Show()
    {
        if (Object is not { ActiveInTree: true } || Graphic is not { } graphic) return;
        _answers = Answers;
        var state = State;
        graphic.Tint = Tint(state) * Colors.Multiplier;
        graphic.Ringed = _chosen && Focus.ByKeys;
        if (graphic is not Image image) return;
        image.StateSprite = state switch
        {
            Look.Hovered => Sprites.Hovered ?? (_chosen ? Sprites.Selected : null),
            Look.Pressed => Sprites.Pressed ?? (_chosen ? Sprites.Selected : null),
            Look.Selected => Sprites.Selected,
            Look.Disabled => Sprites.Disabled,
            _ => null,
        };
        Object.Rect!.Sunk = image.Sunk = state == Look.Pressed && image.Shown is ShapeSprite shape ? shape.Lip : 0;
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
