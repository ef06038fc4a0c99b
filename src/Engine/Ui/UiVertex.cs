using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What the interface's shader makes of a quad.</summary>
public enum UiShape : byte
{
    /// <summary>A rounded rectangle; a soft one is a shadow.</summary>
    Box,
    /// <summary>The edge of a rounded rectangle, drawn inwards; Amount is its width in sixteenths of a pixel.</summary>
    Line,
    /// <summary>Everything but the rounded rectangle.</summary>
    Hole,
    /// <summary>A ring of the radius HalfWidth, as wide as Corner; Amount is the share drawn clockwise from the top, of 65535.</summary>
    Ring,
    /// <summary>A piece of a ring from Corner to HalfWidth around the top; Amount is half its angle, 65535 for half a turn.</summary>
    Arc,
    /// <summary>
    /// Beams of added light up to the box's sides; Amount is their number, and 0 makes a glow. With a Corner they only go upwards, and have
    /// their full strength from that height on.
    /// </summary>
    Rays,
    /// <summary>A part of the texture, cut by the rounded rectangle unless that is empty.</summary>
    Picture,
}

public enum UiLook : byte { Plain, Gray, Shine }

/// <summary>
/// A corner of a quad, 40 bytes. Graphics and their mesh effects see it in canvas units from the pivot, the device in window
/// pixels from the lower left corner. The box around At = (0, 0) is in sixteenths of the same unit.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct UiVertex
{
    public Vector2 Position;
    /// <summary>Place in the texture, 0 to 1.</summary>
    public Vector2 Uv;
    /// <summary>Place from the box's middle.</summary>
    public Vector2 At;
    public Color32 Color;
    public UiShape Shape;
    public UiLook Look;
    public ushort Amount;
    public ushort HalfWidth, HalfHeight, Corner, Soft;
}
