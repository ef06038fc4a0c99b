namespace Hollowmere.Models;

/// <summary>A command that changes nothing here and only tells the backend.</summary>
public abstract class EmptyCommand<TModuleContext, TInputData> : CommandBase<TModuleContext, TInputData>
    where TModuleContext : ModuleContext
    where TInputData : ICommandInputData
{
    protected override ICommandOutputData? Execute(TInputData input) => CommandOutput.Server;
}
