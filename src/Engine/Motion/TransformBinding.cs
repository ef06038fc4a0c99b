/*
 * Reads and writes one property of a transform, picked by a word, as a Vector4. The getter and
 * setter of Value must choose the same case for a word, and Count tells how many of the components
 * matter. At turns another object's place into a Value that can be written back here.
 */
namespace Engine;

/// <summary>The position, rotation, scale or size of an object.</summary>
sealed class TransformBinding(Transform owner, string what) : Binding
{
    readonly UiRect? _rect = owner as UiRect;

    public override EngineObject Owner => owner;
    public override int Count => _rect != null && what is "pos" or "size" ? 2 : 3;

    public override Vector4 Value
    {
        // The cases for a UiRect come first, or "pos" would use LocalPosition there too. A word
        // that matches no case ends at the scale, as in the setter.
        get => what switch
        {
            "pos" when _rect != null => new Vector4(_rect.AnchoredPosition, 0, 0),
            "size" when _rect != null => new Vector4(_rect.SizeDelta, 0, 0),
            "pos" => new Vector4(owner.LocalPosition, 0),
            "worldPos" => new Vector4(owner.Position, 0),
            "rot" => new Vector4(owner.LocalEuler, 0),
            _ => new Vector4(owner.LocalScale, 0),
        };
        set
        {
            var v = new Vector3(value.X, value.Y, value.Z);
            switch (what)
            {
                case "pos" when _rect != null: _rect.AnchoredPosition = new Vector2(v.X, v.Y); break;
                case "size" when _rect != null: _rect.SizeDelta = new Vector2(v.X, v.Y); break;
                case "pos": owner.LocalPosition = v; break;
                case "worldPos": owner.Position = v; break;
                case "rot": owner.LocalEuler = v; break;
                default: owner.LocalScale = v; break;
            }
        }
    }

    /// <summary>A single angle turns in the plane of the interface.</summary>
    protected override Vector4 Spread(float number) => what == "rot" ? new Vector4(0, 0, number, 0) : new Vector4(number);

    /// <summary>Returns the position that would put the object where another one is, in the space of the object's parent.</summary>
    public override Vector4 At(Transform place)
    {
        if (what == "worldPos") return new Vector4(place.Position, 0);
        if (what != "pos") throw new FormatException($"'{what}' cannot go to an object");
        var way = place.Position - owner.Position;
        // A way has a direction and a length but no place, so TransformNormal leaves out the
        // parent's translation. Under a parent scaled by 2, a way of 10 becomes 5.
        if (owner.Parent != null && Matrix4x4.Invert(owner.Parent.World, out var back)) way = Vector3.TransformNormal(way, back);
        return Value + new Vector4(way, 0);
    }
}
