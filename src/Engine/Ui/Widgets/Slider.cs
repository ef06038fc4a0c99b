namespace Engine;

/// <summary>
/// Lets the player choose a value between a minimum and a maximum by dragging. A slider that takes no input serves as a progress bar.
/// </summary>
public class Slider : Selectable, IDrag, IDragPrepare
{
    const float KeyStep = 0.05f;

    float _value;

    [Wire]
    public float Min { get; set { field = value; Set(_value, tell: false); } }
    [Wire]
    public float Max { get; set { field = value; Set(_value, tell: false); } } = 1;

    /// <summary>Whether the value is always a whole number.</summary>
    [Wire]
    public bool Whole { get; set; }

    [Wire]
    public Axis Direction { get; set; }

    [Wire]
    public float Value { get => _value; set => Set(value, tell: true); }

    /// <summary>
    /// The part that reaches from the start to the value. A filled image is filled by that share; any other
    /// graphic is stretched to that length.
    /// </summary>
    [Wire]
    public UiRect? Fill { get; set; }

    [Wire]
    public UiRect? Handle { get; set; }

    [Wire]
    public Signal<float> Changed { get; } = new();

    /// <summary>Where the value lies between the minimum and the maximum, from 0 to 1.</summary>
    public float Share => Max > Min ? Math.Clamp((_value - Min) / (Max - Min), 0, 1) : 0;

    protected internal override void WhenEnabled()
    {
        base.WhenEnabled();
        Place();
    }

    public void OnPrepareDrag(PointerEvent e) => Follow(e);
    public void OnDrag(PointerEvent e) => Follow(e);

    /// <summary>Changes the value after an arrow key was pressed. Returns whether the key was meant for the slider.</summary>
    internal bool Step(Vector2 way)
    {
        float along = way.Along(Direction);
        if (along == 0 || !Answers) return false;
        Value += along * (Whole ? 1 : (Max - Min) * KeyStep);
        return true;
    }

    void Follow(PointerEvent e)
    {
        if (!Answers || (Handle?.Parent ?? Transform) is not UiRect track) return;
        var local = track.ToLocal(new(e.Position, 0));
        float along = (new Vector2(local.X, local.Y) - track.Rect.Min).Along(Direction) / MathF.Max(1, track.Size.Along(Direction));
        Value = Min + (Max - Min) * Math.Clamp(along, 0, 1);
    }

    void Set(float value, bool tell)
    {
        value = Math.Clamp(value, Min, MathF.Max(Min, Max));
        if (Whole) value = MathF.Round(value);
        bool other = value != _value;
        _value = value;
        Place();
        if (other && tell && Object?.Scene != null) Changed.Raise(value);
    }

    void Place()
    {
        if (Fill?.Get<Image>() is { Kind: ImageKind.Filled } bar) bar.Fill = Share;
        else if (Fill != null) Fill.AnchorMax = Fill.AnchorMax.With(Direction, Share);
        if (Handle == null) return;
        Handle.AnchorMin = Handle.AnchorMin.With(Direction, Share);
        Handle.AnchorMax = Handle.AnchorMax.With(Direction, Share);
    }
}
