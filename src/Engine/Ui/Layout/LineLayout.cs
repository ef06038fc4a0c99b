namespace Engine;

/// <summary>Children one after another. Room left over goes to those that fill, missing room is taken from those that can shrink.</summary>
public abstract class LineLayout(Axis main) : LayoutGroup
{
    readonly List<LayoutSize> _sizes = [];

    [Wire]
    public float Gap { get; set => Set(ref field, value); }

    /// <summary>Whether every child is as high as the row, or as wide as the column.</summary>
    [Wire]
    public bool Stretch { get; set => Set(ref field, value); }

    public Axis Main => main;

    public override LayoutSize Measure(Axis axis)
    {
        float min = 0, preferred = 0;
        int count = 0;
        foreach (var item in Items)
        {
            var size = Layout.Measure(item, axis);
            (min, preferred) = axis == main
                ? (min + size.Min, preferred + size.Preferred)
                : (MathF.Max(min, size.Min), MathF.Max(preferred, size.Preferred));
            count++;
        }
        float fixedPart = Pad.Along(axis) + (axis == main ? Gap * Math.Max(0, count - 1) : 0);
        return new(min + fixedPart, preferred + fixedPart, 0);
    }

    public override void Place(Axis axis)
    {
        if (Object.Rect is not { } own) return;
        float room = own.Size.Along(axis) - Pad.Along(axis);
        if (axis == main) PlaceAlong(room); else PlaceAcross(room, axis);
    }

    void PlaceAcross(float room, Axis axis)
    {
        foreach (var item in Items)
        {
            var size = Layout.Measure(item, axis);
            float length = Stretch || size.Flex > 0 ? room
                : size.Min < size.Preferred ? MathF.Max(size.Min, MathF.Min(size.Preferred, room))
                : size.Preferred;
            Put(item, axis, Pad.Start(axis) + (room - length) * Align.Share(axis), length);
        }
    }

    void PlaceAlong(float room)
    {
        var items = Items;
        float preferred = Gap * Math.Max(0, items.Count - 1), flex = 0, soft = 0;
        _sizes.Clear();
        foreach (var item in items)
        {
            var size = Layout.Measure(item, main);
            _sizes.Add(size);
            preferred += size.Preferred;
            flex += size.Flex;
            soft += size.Preferred - size.Min;
        }
        float left = room - preferred;
        float more = flex > 0 ? MathF.Max(0, left) / flex : 0;
        float less = soft > 0 ? Math.Clamp(-left / soft, 0, 1) : 0;
        float at = Pad.Start(main) + (flex > 0 ? 0 : MathF.Max(0, left) * Align.Share(main));
        for (int i = 0; i < items.Count; i++)
        {
            var size = _sizes[i];
            float length = size.Preferred + size.Flex * more - (size.Preferred - size.Min) * less;
            Put(items[i], main, at, length);
            at += length + Gap;
        }
    }
}

/// <summary>Children from left to right.</summary>
public sealed class Row() : LineLayout(Axis.Horizontal);

/// <summary>Children from top to bottom.</summary>
public sealed class Column() : LineLayout(Axis.Vertical);
