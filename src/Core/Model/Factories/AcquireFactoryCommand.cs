namespace Hollowmere.Models.Factories;

public readonly record struct AcquireFactoryInput(int FactoryId) : ICommandInputData;

[Command("Factory:AcquireFactory")]
public sealed class AcquireFactoryCommand : CommandBase<GameModelContext, AcquireFactoryInput>
{
    protected override ICommandOutputData? Execute(AcquireFactoryInput input)
    {
        var factories = Context.Get<FactoryModel>();
        if (factories.GetFactory(input.FactoryId) is not null) return null;
        if (Context.Definitions.Find<FactoryDefinition>(input.FactoryId) is not { } factory) return null;
        if (Context.GetReadOnly<IPlayerModel>().Level < factory.LevelFrom) return null;

        factories.AcquireFactory(factory);
        return CommandOutput.Server;
    }
}
