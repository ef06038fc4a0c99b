namespace Hollowmere.Models.Consumable;

/// <summary>Tells whether a consumable may be used now.</summary>
public delegate ValidationResult ValidateConsumable(ConsumableDefinition definition);

/// <summary>Carries out what a consumable does.</summary>
public delegate void ResolveConsumable(ConsumableDefinition definition);

/// <summary>The player's consumables. Their effects are implemented by the features, which register for their categories.</summary>
[Model("consumables")]
public sealed class ConsumableModel : ModelBase<ConsumablesSessionData>, IConsumableModel
{
    readonly Dictionary<int, int> _consumableAmounts = [];
    readonly Dictionary<string, ValidateConsumable> _externalValidators = [];
    readonly Dictionary<string, ResolveConsumable> _externalResolvers = [];

    protected override void Init(ConsumablesSessionData? initialData)
    {
        foreach (var consumable in initialData?.Consumables ?? [])
            if (Context.Definitions.Find<ConsumableDefinition>(consumable.DefinitionId) is not null)
                _consumableAmounts[consumable.DefinitionId] = consumable.Count;
    }

    public override ConsumablesSessionData Export() => new()
    {
        Consumables =
        [
            .. _consumableAmounts.OrderBy(entry => entry.Key)
                .Select(entry => new ConsumableSessionData { DefinitionId = entry.Key, Count = entry.Value }),
        ],
    };

    public int ById(int id) => _consumableAmounts.GetValueOrDefault(id);

    public void Change(int id, int amount)
    {
        _consumableAmounts[id] = amount += ById(id);
        TriggerEventAsync(new ConsumableEvents.OnConsumableChanged(id, amount));
    }

    /// <summary>A handler that is null stays as it was.</summary>
    public void RegisterConsumable(string category, ValidateConsumable? validateHandler, ResolveConsumable? resolveHandler)
    {
        if (validateHandler is not null) _externalValidators[category] = validateHandler;
        if (resolveHandler is not null) _externalResolvers[category] = resolveHandler;
    }

    public ValidationResult ValidateConsumable(ConsumableDefinition definition) =>
        _externalValidators.TryGetValue(definition.Category, out var validate) ? validate(definition) : ValidationResult.Pass;

    /// <summary>Applies the effect and uses up one consumable. Does nothing if no feature is registered for the category.</summary>
    public void ResolveConsumable(ConsumableDefinition definition)
    {
        if (!_externalResolvers.TryGetValue(definition.Category, out var resolve)) return;

        resolve(definition);
        Change(definition.Id, -1);
        TriggerEventAsync(new ConsumableEvents.OnConsumableUsed(definition.Id));
    }
}
