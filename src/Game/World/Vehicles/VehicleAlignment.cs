namespace Hollowmere.World;

/// <summary>Puts vehicles on their way: the wheels of each stand on the rails, its body lies between them.</summary>
public static class VehicleAlignment
{
    /// <summary>Places a chain of vehicles, beginning with its head. Vehicles beyond an end of the path are stacked there.</summary>
    public static void Align(AIVehicleBehaviour vehicle, NavigationPath path, float pathOffset, bool reverse)
    {
        int way = reverse ? -1 : 1;
        for (var next = vehicle; next != null; next = next.NextVehicle)
        {
            float half = next.Length / 2, center = MathF.Max(half, MathF.Min(pathOffset - way * half, path.Length - half));
            foreach (var part in next.AlignedParts) Align(part, path, center, reverse);
            next.Roll(way * center);
            pathOffset -= way * (next.Length + next.NextVehicleOffset);
        }
    }

    static void Align(AlignedPart part, NavigationPath path, float vehicleOffset, bool reverse)
    {
        int way = reverse ? -1 : 1;
        var front = path.PointOnPath(vehicleOffset + way * part.RelPositionFrontWheel, out var frontWay, out var frontUp);
        var rear = path.PointOnPath(vehicleOffset + way * part.RelPositionRearWheel, out var rearWay, out var rearUp);
        Place(part.GoFrontWheel, front, way * frontWay, frontUp);
        Place(part.GoRearWheel, rear, way * rearWay, rearUp);
        part.GoPivot.Position = Vector3.Lerp(front, rear, part.PivotShare);
        if (front != rear) part.GoPivot.Rotation = Angles.Look(front - rear, Vector3.Lerp(frontUp, rearUp, part.PivotShare));
    }

    static void Place(Transform? bogie, Vector3 at, Vector3 forward, Vector3 up)
    {
        if (bogie == null) return;
        bogie.Position = at;
        if (forward != default) bogie.Rotation = Angles.Look(forward, up);
    }
}
