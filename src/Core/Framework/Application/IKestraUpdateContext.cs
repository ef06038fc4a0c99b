namespace Hollowmere;

/// <summary>Ticked once a frame.</summary>
public interface IKestraUpdateContext
{
    void TickUpdate();
}
