namespace Hollowmere.World;

/// <summary>Where the parcel of a number lies, and which way its house looks.</summary>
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
