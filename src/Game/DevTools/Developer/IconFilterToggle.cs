namespace Hollowmere.DevTools;

/// <summary>A toggle of the filter for engines. Its icon is that of the rarity or the era that it lets through.</summary>
public abstract class IconFilterToggle : OrvelKestraBehavior<PresentationContext>
{
    [Wire] ToggleBehaviour _toggle = null!;

    Action<bool> _onClick = null!;

    /// <summary>Turns the toggle off, without a call of its listener.</summary>
    public void Clear() => _toggle.Init(_onClick);

    protected void Init(string? spriteId, Action<bool> onClick)
    {
        _onClick = onClick;
        Clear();
        _toggle.SetIcon(spriteId ?? "");
    }
}

public sealed class TrainEraFilterToggle : IconFilterToggle
{
    public void Init(EraDefinition era, Action<bool> onClick) => Init(era.SpriteId, onClick);
}

public sealed class TrainRarityFilterToggle : IconFilterToggle
{
    public void Init(RarityDefinition rarity, Action<bool> onClick) => Init(rarity.SpriteId, onClick);
}
