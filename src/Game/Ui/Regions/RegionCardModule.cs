namespace Hollowmere.Ui;

/// <summary>One matter of a region's card.</summary>
public abstract class RegionCardModule : OrvelKestraBehavior<PresentationContext>
{
    protected RegionDefinition Definition { get; private set; } = null!;

    /// <summary>Whether the player can travel there.</summary>
    protected bool IsAvailable { get; private set; }

    protected bool IsVisited => Context.GetModel<IRegionModel>().IsVisited(Definition.Id);

    /// <summary>Also again, when something has changed for the region.</summary>
    public void Init(RegionDefinition definition, bool isAvailable)
    {
        (Definition, IsAvailable) = (definition, isAvailable);
        OnInit();
    }

    /// <summary>The player has opened a region where he has never been.</summary>
    public virtual void OnRevealed() { }

    public virtual void OnReturnToPool() { }

    protected abstract void OnInit();
}
