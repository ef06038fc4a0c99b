namespace Corvane.Common.Utils;

/// <summary>The space that an item takes in a row, column or grid.</summary>
public interface ILayoutRoom
{
    Vector2 Size { get; }

    /// <summary>The item's centre relative to the container's upper left corner, to the right and up.</summary>
    Vector2 Center { get; set; }
}
