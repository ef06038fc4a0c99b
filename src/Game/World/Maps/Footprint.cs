namespace Hollowmere.World;

/// <summary>The ground that a model covers.</summary>
readonly record struct Footprint(Transform Place, Bounds Bounds)
{
    const int Samples = 6;

    public static IEnumerable<Footprint> Of(Component owner)
    {
        var models = new List<Model>();
        owner.GetAllInChildren(models, inactive: true);
        return models.Where(static model => model.Mesh != null).Select(static model => new Footprint(model.Transform, model.Mesh!.Bounds));
    }

    public bool Covers(Vector3 point)
    {
        var apart = Vector3.Abs(Place.ToLocal(point) - Bounds.Center) - Bounds.Extent;
        return apart is { X: < 0, Z: < 0 };
    }

    public bool Overlaps(Footprint other)
    {
        for (int i = 0; i <= Samples; i++)
        {
            for (int j = 0; j <= Samples; j++)
            {
                var at = Bounds.Center + Bounds.Extent * new Vector3(i * 2f / Samples - 1, 0, j * 2f / Samples - 1);
                if (other.Covers(Place.ToWorld(at))) return true;
            }
        }
        return false;
    }
}
