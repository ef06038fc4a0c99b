namespace Hollowmere.Ui;

/// <summary>Shows one aspect of a region on its card.</summary>
public abstract class RegionCardModule : OrvelKestraBehavior<PresentationContext>
{
    protected RegionDefinition Definition { get; private set; } = null!;

    /// <summary>Whether the player can travel there.</summary>
    protected bool IsAvailable { get; private set; }

    protected bool IsVisited => Context.GetModel<IRegionModel>().IsVisited(Definition.Id);

    /// <summary>Initializes the whole card again, for a module whose change concerns the others, too.</summary>
    protected Action InitCard { get; private set; } = static () => { };

    /// <summary>Shows the region. It is called again when something has changed for it.</summary>
    public void Init(RegionDefinition definition, bool isAvailable, Action initCard)
    {
        (Definition, IsAvailable, InitCard) = (definition, isAvailable, initCard);
        OnInit();
    }

    /// <summary>Called when the player has unlocked a region where they have never been.</summary>
    public virtual void OnRevealed() { }

    public virtual void OnReturnToPool() { }

    protected abstract void OnInit();
}
