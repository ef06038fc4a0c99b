namespace Corvane;

public static class MathUtils
{
    const float Parallel = 1e-4f;

    /// <summary>In window pixels.</summary>
    public static Vector2 ScreenCenter2D => (Vector2)Host.Current.MachineDevice.Size / 2;
    public static Vector3 ScreenCenter => new(ScreenCenter2D, 0);

    /// <summary>The center of the control that the player used last, or of the screen if there is none.</summary>
    public static Vector3 TryGetSelectedObjectPosition() => Focus.Selected?.Transform.Center ?? ScreenCenter;

    /// <summary>
    /// Finds the intersection of two infinite lines and its distance from each origin, which is negative behind the origin. Returns
    /// false if the lines are parallel.
    /// </summary>
    public static bool LineLineIntersection2D(
        Ray2 line0, Ray2 line1, ref Vector2 intersection, ref float parameterOnRay0, ref float parameterOnRay1)
    {
        var (d0, d1) = (line0.Direction, line1.Direction);
        float determinant = d0.Y * d1.X - d0.X * d1.Y;
        if (System.Math.Abs(determinant) < Parallel) return false;
        var between = line1.Origin - line0.Origin;
        parameterOnRay0 = (between.Y * d1.X - between.X * d1.Y) / determinant;
        parameterOnRay1 = (between.Y * d0.X - between.X * d0.Y) / determinant;
        intersection = line0.At(parameterOnRay0);
        return true;
    }

    public static bool LineLineIntersection2D(Ray2 line0, Ray2 line1, ref Vector2 intersection)
    {
        float parameterOnRay0 = 0, parameterOnRay1 = 0;
        return LineLineIntersection2D(line0, line1, ref intersection, ref parameterOnRay0, ref parameterOnRay1);
    }

    public static Vector3 RotatePointAround(Vector3 point, Vector3 pivot, Vector3 axisDirection, float angleDegrees)
    {
        var turn = Quaternion.CreateFromAxisAngle(Vector3.Normalize(axisDirection), float.DegreesToRadians(angleDegrees));
        return pivot + Vector3.Transform(point - pivot, turn);
    }

    /// <summary>Whether the point lies in front of every plane.</summary>
    public static bool TestPlanesPoint(Plane[] planes, Vector3 point)
    {
        foreach (var plane in planes)
            if (!(Plane.DotCoordinate(plane, point) > 0)) return false;
        return true;
    }
}
