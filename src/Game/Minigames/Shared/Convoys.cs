namespace Hollowmere.Minigames;

/// <summary>Makes trains and their ways for minigames, which need no timetable and no signals.</summary>
static class Convoys
{
    /// <summary>
    /// Loads the vehicles of a train below the holder, and couples them with the locomotive first. Vehicles that don't exist in the game's
    /// content are left out.
    /// </summary>
    public static void Couple(
        AssetManager assets, string locomotive, IEnumerable<string> wagons, Transform holder, Action<List<AIVehicleBehaviour>> onCoupled) =>
        ConvoyAsyncLoader.LoadAsync(assets, new ConvoyAsyncLoader().LoadConvoyAssetsAsync(locomotive, wagons).GetVehicles(), holder, objects =>
        {
            if (!holder.Alive() || objects.Count == 0) return;
            foreach (var vehicle in objects) vehicle.Active = true;
            var vehicles = objects.ConvertAll(static vehicle => vehicle.Get<AIVehicleBehaviour>()!);
            for (int i = 1; i < vehicles.Count; i++) vehicles[i - 1].NextVehicle = vehicles[i];
            onCoupled(vehicles);
        });

    /// <summary>Makes a way longer by a stretch through these points.</summary>
    public static void Extend(this NavigationPath path, string name, IReadOnlyList<Vector3> points)
    {
        var segment = new NavigationPathSegment(name, new($"{name} start", points[0], Vector3.UnitY), new(name, points[^1], Vector3.UnitY));
        segment.Points.AddRange(points.Select(static (point, id) => new NavigationPathPoint(id, point, Vector3.UnitY)));
        segment.CalculateLength();
        path.AddSegment(segment, reversed: false);
    }
}
