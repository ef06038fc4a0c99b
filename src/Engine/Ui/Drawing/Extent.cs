namespace Engine;

/// <summary>The upright box around things, in window pixels.</summary>
readonly record struct Extent(Vector2 Low, Vector2 High)
{
    public static Extent None => new(new(float.MaxValue), new(float.MinValue));
    public static Extent Of(Rect box) => new(box.Min, box.Max);

    public Extent And(in Extent other) => new(Vector2.MinNative(Low, other.Low), Vector2.MaxNative(High, other.High));
    public Extent Moved(Vector2 way) => new(Low + way, High + way);

    public bool Reaches(Rect window) => High.X > window.X && High.Y > window.Y && Low.X < window.Max.X && Low.Y < window.Max.Y;
}
