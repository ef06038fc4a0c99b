namespace Engine;

/// <summary>Says what an object wants of the row, column or grid around it. A value below 0 is not set.</summary>
public sealed class LayoutItem : Behaviour
{
    static readonly Vector2 NotSet = new(-1);

    [Wire]
    public Vector2 Min { get; set => Set(ref field, value); } = NotSet;
    [Wire]
    public Vector2 Preferred { get; set => Set(ref field, value); } = NotSet;

    /// <summary>The object's share of the room that is left over.</summary>
    [Wire]
    public Vector2 Flex { get; set => Set(ref field, value); } = NotSet;

    /// <summary>Moves the object from the place that it is given; up is positive.</summary>
    [Wire]
    public Vector2 Shift { get; set => Set(ref field, value); }

    /// <summary>Whether the object keeps its own place and takes no room.</summary>
    [Wire]
    public bool Ignore { get; set => Set(ref field, value); }

    internal LayoutSize Apply(Axis axis, LayoutSize own)
    {
        float min = Min.Along(axis), preferred = Preferred.Along(axis), flex = Flex.Along(axis);
        min = min >= 0 ? min : MathF.Min(own.Min, preferred >= 0 ? preferred : own.Min);
        return new(min, MathF.Max(min, preferred >= 0 ? preferred : own.Preferred), flex >= 0 ? flex : own.Flex);
    }

    void Set<T>(ref T place, T value)
    {
        if (EqualityComparer<T>.Default.Equals(place, value)) return;
        place = value;
        if (Object?.Rect is { } rect) Layout.Changed(rect);
    }
}
