namespace Corvane.Common.Utils;

/// <summary>What something takes of a row, column or grid.</summary>
public interface ILayoutRoom
{
    Vector2 Size { get; }

    /// <summary>From the container's upper left corner to the right and up.</summary>
    Vector2 Center { get; set; }
}
