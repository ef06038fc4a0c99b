namespace Hollowmere.World;

/// <summary>How a parcel glows while the player looks for a place.</summary>
public enum ParcelMark { None, Free, Chosen }

/// <summary>A piece of the city's ground.</summary>
public interface ICityParcel
{
    int ParcelId { get; }

    /// <summary>Whether the player owns the parcel, and nothing is built on it.</summary>
    bool IsEmpty { get; }

    Transform Transform { get; }

    void Init(int parcelId);
    void SetBuilding(bool isBuilding);
    void SetForSale(bool isForSale);
    void SetActive(bool value);
    void SetMark(ParcelMark mark);
}
