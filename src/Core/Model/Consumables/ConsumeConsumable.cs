namespace Hollowmere.Models.Consumable;

public sealed record ConsumeConsumableInput(int DefinitionId) : ICommandInputData;

[Command("Consumable:Consume")]
public sealed class ConsumeConsumable : CommandBase<GameModelContext, ConsumeConsumableInput>
{
    ConsumableModel _consumables = null!;

    protected override void Init() => _consumables = Context.Get<ConsumableModel>();

    protected override ValidationResult Validate(ConsumeConsumableInput input) => _consumables.ById(input.DefinitionId) < 1
        ? Fail(ConsumableErrors.NotEnoughConsumables)
        : _consumables.ValidateConsumable(DefinitionOf(input));

    protected override ICommandOutputData Execute(ConsumeConsumableInput input)
    {
        _consumables.ResolveConsumable(DefinitionOf(input));
        return CommandOutput.Server;
    }

    ConsumableDefinition DefinitionOf(ConsumeConsumableInput input) => Context.Definitions.Get<ConsumableDefinition>(input.DefinitionId);
}
