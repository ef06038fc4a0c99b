namespace Engine;

/// <summary>A value between two others, set by dragging; where it does not answer, a bar that shows progress.</summary>
public class Slider : Selectable, IDrag, IDragPrepare
{
    const float KeyStep = 0.05f;

    float _value;

    [Wire]
    public float Min { get; set { field = value; Set(_value, tell: false); } }
    [Wire]
    public float Max { get; set { field = value; Set(_value, tell: false); } } = 1;

    /// <summary>Only whole numbers.</summary>
    [Wire]
    public bool Whole { get; set; }

    [Wire]
    public Axis Direction { get; set; }

    [Wire]
    public float Value { get => _value; set => Set(value, tell: true); }

    /// <summary>Reaches as far as the value: a filled image shows its share, any other becomes as long.</summary>
    [Wire]
    public UiRect? Fill { get; set; }

    [Wire]
    public UiRect? Handle { get; set; }

    [Wire]
    public Signal<float> Changed { get; } = new();

    /// <summary>The value as a share of the way from the least to the greatest.</summary>
    public float Share => Max > Min ? Math.Clamp((_value - Min) / (Max - Min), 0, 1) : 0;

    protected internal override void WhenEnabled()
    {
        base.WhenEnabled();
        Place();
    }

    public void OnPrepareDrag(PointerEvent e) => Follow(e);
    public void OnDrag(PointerEvent e) => Follow(e);

    /// <summary>An arrow key was pressed; answers whether it meant the slider.</summary>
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
