namespace Engine;

/// <summary>One property of one object, found when a motion starts and then read and written without search or garbage.</summary>
abstract class Binding
{
    public abstract Vector4 Value { get; set; }

    /// <summary>How many numbers the property consists of.</summary>
    public abstract int Count { get; }

    /// <summary>The object that has the property. When this object is destroyed, the property is no longer moved.</summary>
    public abstract EngineObject Owner { get; }

    /// <summary>Returns the value with which this property would put its object on top of another one.</summary>
    public virtual Vector4 At(Transform place) => throw new FormatException("only a place can go to an object");

    /// <summary>Converts a quantity to a value of the property. A single number stands for all.</summary>
    public Vector4 Fit(Quantity quantity) =>
        quantity.Place != null ? At(quantity.Place) : quantity.Count == 1 && Count > 1 ? Spread(quantity.Number.X) : quantity.Number;

    protected virtual Vector4 Spread(float number) => new(number);
}
