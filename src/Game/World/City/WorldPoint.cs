namespace Hollowmere.World;

/// <summary>The position of the parcel with this number, and the direction in which its house faces.</summary>
public sealed class WorldPoint : Behaviour
{
    [Wire] int _number;

    public int Id => _number;
}

/// <summary>The parcels of a city: all points below it, in the order of the tree.</summary>
public sealed class CityBuildingPointsBehaviour : OrvelKestraBehavior<PresentationContext>
{
    public List<WorldPoint> Points
    {
        get
        {
            if (field.Count == 0) GetAllInChildren(field, inactive: true);
            return field;
        }
    } = [];
}
