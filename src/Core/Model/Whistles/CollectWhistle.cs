namespace Hollowmere.Models.Whistles;

public readonly record struct CollectWhistleInput(string WhistleId, int Category, int Position) : ICommandInputData;

[Command(CommandName)]
public sealed class CollectWhistle : CommandBase<GameModelContext, CollectWhistleInput>
{
    const string CommandName = "Whistle:Collect";

    protected override ICommandOutputData? Execute(CollectWhistleInput input)
    {
        var whistles = Context.Get<WhistleModel>();
        if (whistles.Get(input.Category, input.Position) is not { } whistle) return null;

        Log.Debug($"Collecting whistle id={whistle.Id} category={whistle.Category} position={whistle.Position} collectableFrom={whistle.CollectableFrom}");
        // The server creates ids of its own. Only on a client does another id mean that this is another whistle.
        if (whistle.Id != input.WhistleId && Context.Environment.Client is not null)
            Log.Warning($"Tried to collect whistle id={input.WhistleId}, but found id={whistle.Id}.", CommandName);
        if (!whistle.IsCollectable(Context.ServerTime) || !Context.CanAddReward(whistle.Reward)) return null;

        Context.AddReward(whistle.Reward, RewardOptions.None);
        whistles.Remove(whistle);
        return CommandOutput.Server;
    }
}
