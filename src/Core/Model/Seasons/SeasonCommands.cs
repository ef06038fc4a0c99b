namespace Hollowmere.Models.Seasons;

public readonly record struct ActivateSeasonInput(int DefinitionId) : ICommandInputData;

[Command("Season:Activate", SendImmediately = true)]
public sealed class ActivateSeason : CommandBase<GameModelContext, ActivateSeasonInput>
{
    protected override ICommandOutputData? Execute(ActivateSeasonInput input)
    {
        var seasons = Context.Get<SeasonModel>();
        if (seasons.Current?.Id != input.DefinitionId) return null;
        seasons.Activate(input.DefinitionId, Context.ServerTime);
        return CommandOutput.Server;
    }
}

public readonly record struct DeactivateSeasonInput(int Id) : ICommandInputData;

/// <summary>
/// Removes the contracts and articles that an expired season has left behind. As with the two commands below, the server does the same by
/// its own clock.
/// </summary>
[Command]
public sealed class DeactivateSeason : CommandBase<GameModelContext, DeactivateSeasonInput>
{
    protected override ICommandOutputData? Execute(DeactivateSeasonInput input)
    {
        if (Context.Get<SeasonModel>().GetSeason(input.Id) is not { } season || !season.Activity.HasExpired(Context.ServerTime))
            return null;
        if (season.Definition.ContractListId != 0)
            Context.Get<ContractModel>().Remove(season.Definition.ContractListId, Context.ServerTime);
        Context.Get<WarehouseModel>().Remove(season.Definition.OwnArticles);
        return CommandOutput.Client;
    }
}

public readonly record struct SwitchToNextPhaseInput : ICommandInputData;

[Command]
public sealed class SwitchToNextPhase : CommandBase<GameModelContext, SwitchToNextPhaseInput>
{
    protected override ICommandOutputData? Execute(SwitchToNextPhaseInput input)
    {
        var seasons = Context.Get<SeasonModel>();
        var before = seasons.CurrentPhase;
        seasons.CatchUp();
        return seasons.CurrentPhase == before ? null : CommandOutput.Client;
    }
}

public readonly record struct SwitchToNextSeasonInput : ICommandInputData;

[Command]
public sealed class SwitchToNextSeason : CommandBase<GameModelContext, SwitchToNextSeasonInput>
{
    const string LogTag = "Season::SwitchToNext";

    protected override ICommandOutputData? Execute(SwitchToNextSeasonInput input)
    {
        Log.Debug("Switching to next season.", LogTag);
        var seasons = Context.Get<SeasonModel>();
        if (seasons.Next?.Activity.IsValid(Context.ServerTime) != true)
            return CommandOutput.Refused("No next season found. Can't switch to next season..", LogTag);
        seasons.SetSeason(seasons.Next);
        return CommandOutput.Client;
    }
}
