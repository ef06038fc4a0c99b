/*
 * Pays the reward defined for the input's category, then reports the id to GuildModel, which is
 * asked beforehand whether that id has been claimed.
 */
namespace Hollowmere.Models.Guilds;

/// <summary>The id and category of a gift, as the chat message that offers it names them.</summary>
public readonly record struct ClaimGuildRewardInput(string Id, int Category) : ICommandInputData;

[Command("Guild:Reward:Claim")]
public sealed class ClaimGuildReward : CommandBase<GameModelContext, ClaimGuildRewardInput>
{
    protected override ICommandOutputData? Execute(ClaimGuildRewardInput input)
    {
        var guild = Context.Get<GuildModel>();
        // An empty or already claimed id ends quietly with null, before anything is paid; a
        // category without a definition is refused with a message instead.
        if (string.IsNullOrEmpty(input.Id) || guild.IsClaimed(input.Id)) return null;
        if (Context.Definitions.Find<GuildRewardDefinition>(input.Category) is not { } gift)
            return CommandOutput.Refused(
                $"Can't claim reward with id '{input.Id}'. GuildRewardDefinition for category '{input.Category}' not found!",
                nameof(ClaimGuildReward));
        Context.AddReward(gift.Reward, default);
        guild.Claim(input.Id);
        return CommandOutput.Server;
    }
}
