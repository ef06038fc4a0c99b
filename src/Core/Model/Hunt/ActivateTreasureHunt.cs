namespace Hollowmere.Models.Hunt;

public readonly record struct ActivateTreasureHuntData(int DefinitionId) : ICommandInputData;

/// <summary>Starts the hunt. Its map and its position on it arrive with the server's answer.</summary>
[Command("TreasureHunt:Activate", SendImmediately = true)]
public sealed class ActivateTreasureHunt : CommandBase<GameModelContext, ActivateTreasureHuntData>
{
    protected override ValidationResult Validate(ActivateTreasureHuntData input)
    {
        if (Context.Get<TreasureHuntModel>().Get(input.DefinitionId) is not { } hunt) return Fail(TreasureHuntErrors.DoesNotExist);
        return hunt.CanDepart() ? Pass() : Fail(TreasureHuntErrors.CannotDepart);
    }

    protected override ICommandOutputData Execute(ActivateTreasureHuntData input)
    {
        Context.Get<TreasureHuntModel>().Get(input.DefinitionId)!.Activate();
        Context.EventAggregator.TriggerAsync(new TreasureHuntEvents.OnTreasureHuntActivated(input.DefinitionId));
        return CommandOutput.Server;
    }
}
