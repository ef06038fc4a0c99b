namespace Hollowmere.World;

/// <summary>A place on a platform where somebody with a gift may stand.</summary>
public class WhistleSpawnSpot : OrvelKestraBehavior<PresentationContext>
{
    public bool IsEmpty { get; set; } = true;

    public virtual bool IsAvailable => IsEmpty;
}
