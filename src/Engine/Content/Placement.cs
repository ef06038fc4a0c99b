namespace Engine;

/// <summary>
/// The attributes that place a rectangle. They are kept with the template, because an element that uses the template may set only some of
/// them, and the others stay as they are.
/// </summary>
sealed record Placement(string At = "", string Size = "", string Inset = "", string Pos = "", string Pivot = "")
{
    const float Fill = -1;

    public Placement With(string name, string text) => name switch
    {
        "at" => this with { At = text },
        "size" => this with { Size = text },
        "inset" => this with { Inset = text },
        "pos" => this with { Pos = text },
        _ => this with { Pivot = text },
    };

    public void Apply(UiRect rect)
    {
        var (x, y) = Ties();
        var (size, inset) = (SizeOf(), Insets());
        var shift = Pos == "" ? default : Vector2Of(Pos);
        var pivot = Pivot == "" ? new Vector2(x == Fill ? 0.5f : x, y == Fill ? 0.5f : y) : Vector2Of(Pivot);
        var (minX, maxX, placeX, sizeX) = Axis(x, size.X, inset[0], inset[2], pivot.X);
        var (minY, maxY, placeY, sizeY) = Axis(y, size.Y, inset[3], inset[1], pivot.Y);
        rect.AnchorMin = new Vector2(minX, minY);
        rect.AnchorMax = new Vector2(maxX, maxY);
        rect.Pivot = pivot;
        rect.SizeDelta = new Vector2(sizeX, sizeY);
        rect.AnchoredPosition = shift + (Pos != "" && Pivot != "" ? default : new Vector2(placeX, placeY));
    }

    /// <summary>Computes anchors, position and size along one axis, from its lower to its upper end.</summary>
    static (float Min, float Max, float Place, float Size) Axis(float tie, float size, float low, float high, float pivot)
    {
        if (tie == Fill) return (0, 1, low - (low + high) * pivot, -(low + high));
        float fromTie = tie == 0 ? low : tie == 1 ? -high : 0;
        return (tie, tie, fromTie + (pivot - tie) * size, size);
    }

    (float X, float Y) Ties()
    {
        string[] words = Values.Words(At);
        if (words is ["fill"]) return (Fill, Fill);
        float? x = null, y = null;
        foreach (string word in words)
        {
            switch (word)
            {
                case "left": x = 0; break;
                case "center": x = 0.5f; break;
                case "right": x = 1; break;
                case "bottom": y = 0; break;
                case "middle": y = 0.5f; break;
                case "top": y = 1; break;
                case "fill" when x == null && word == words[0]: x = Fill; break;
                case "fill": y = Fill; break;
                default: throw new FormatException($"'{word}' is no edge: there are left center right fill, then top middle bottom fill");
            }
        }
        string[] size = Values.Words(Size);
        return (x ?? Untied(size, 0), y ?? Untied(size, 1));
    }

    /// <summary>
    /// Returns the anchor along an axis for which no edge is given: the rectangle fills it if its size there is *, and is centred
    /// otherwise.
    /// </summary>
    static float Untied(string[] size, int axis) => axis < size.Length && size[axis] == "*" ? Fill : 0.5f;

    Vector2 SizeOf() => Size == "" ? default : Vector2Of(Size.Replace("*", "0"));

    /// <summary>Returns the distances from the left, upper, right and lower edge.</summary>
    float[] Insets()
    {
        int count = Values.Words(Inset).Length;
        if (count == 0) return new float[4];
        float[] given = Values.Numbers(Inset, count is 1 or 2 ? count : 4);
        return count switch
        {
            1 => [given[0], given[0], given[0], given[0]],
            2 => [given[0], given[1], given[0], given[1]],
            _ => given,
        };
    }

    static Vector2 Vector2Of(string text) => Values.Numbers(text, 2) is var n ? new Vector2(n[0], n[1]) : default;
}
