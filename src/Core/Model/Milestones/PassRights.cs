namespace Hollowmere.Models.Milestones;

/// <summary>
/// Checks whether a player's passes entitle them to a reward. The commands don't check that: they pay every reward that was reached. The
/// screens offer it only to players who own the pass, and the server grants it to nobody else.
/// </summary>
public static class PassRights
{
    /// <summary>Whether the player is entitled to a claim. True for any input that is not a claim.</summary>
    public static bool IsEntitledTo(this IGameModelContext context, ICommandInputData claim)
    {
        MilestoneDefinition? Track(int id) => context.Definitions.Find<MilestoneDefinition>(id);
        bool Owns(MilestoneDefinition? track) =>
            track != null && (track.UnlockedById <= 0 || context.GetReadOnly<IUnlockedContentModel>().IsClaimed(track.UnlockedById, out _));
        bool HasPass(MilestoneDefinition track) =>
            context.TracksBeside(track).Select(Track).Any(other => other?.UnlockedById > 0 && Owns(other));

        return claim switch
        {
            CollectEndlessChestParameters chest => Owns(Track(chest.MilestoneId)),
            CollectMilestoneCommandInput mark when !Owns(Track(mark.MilestoneId)) => false,
            CollectMilestoneViaVideoCommandInput mark => Track(mark.MilestoneId)!.AllowVideoReward,
            CollectMilestoneDoubleCommandInput mark => Track(mark.MilestoneId) is { AllowVideoReward: true } track && HasPass(track),
            _ => true,
        };
    }

    /// <summary>Returns the ids of all tracks in the track's pass or, without one, in its phase of a season.</summary>
    static IReadOnlyList<int> TracksBeside(this IGameModelContext context, MilestoneDefinition track) => track.FindPass()?.MilestoneIds
        ?? context.Definitions.Get<SeasonPhaseDefinition>()?.Find(phase => phase.MilestoneIds.Contains(track.Id))?.MilestoneIds ?? [];
}
