namespace Engine;

/// <summary>Calculations with boxes and rays.</summary>
static class Boxes
{
    /// <summary>Whether a ray meets a box. Tells the distance at which it enters, 0 from inside, and the normal of that side.</summary>
    public static bool Intersect(Bounds box, in Ray ray, out float distance, out Vector3 normal)
    {
        float near = 0, far = float.MaxValue;
        normal = -ray.Direction;
        distance = 0;
        for (int axis = 0; axis < 3; axis++)
        {
            float from = ray.Origin[axis] - box.Center[axis], way = ray.Direction[axis], extent = box.Extent[axis];
            if (way == 0)
            {
                if (MathF.Abs(from) > extent) return false;
                continue;
            }
            float middle = -from / way, half = MathF.Abs(extent / way);
            if (middle - half > near)
            {
                near = middle - half;
                normal = default;
                normal[axis] = -MathF.Sign(way);
            }
            far = MathF.Min(far, middle + half);
        }
        distance = near;
        return near <= far;
    }

    /// <summary>The box, along the axes, that holds another one after it was moved and turned.</summary>
    public static Bounds Around(Bounds box, in Matrix4x4 by)
    {
        var x = Vector3.Abs(new Vector3(by.M11, by.M12, by.M13)) * box.Extent.X;
        var y = Vector3.Abs(new Vector3(by.M21, by.M22, by.M23)) * box.Extent.Y;
        var z = Vector3.Abs(new Vector3(by.M31, by.M32, by.M33)) * box.Extent.Z;
        return new Bounds(Vector3.Transform(box.Center, by), x + y + z);
    }

    /// <summary>Returns where a point is on its side of the box, from 0 to 1 each way.</summary>
    public static Vector2 Map(Bounds box, Vector3 point, Vector3 normal)
    {
        var share = (point - box.Min) / Vector3.Max(box.Size, new Vector3(1e-6f));
        var side = Vector3.Abs(normal);
        if (side.X >= side.Y && side.X >= side.Z) return new Vector2(share.Z, share.Y);
        return side.Y >= side.Z ? new Vector2(share.X, share.Z) : new Vector2(share.X, share.Y);
    }
}
