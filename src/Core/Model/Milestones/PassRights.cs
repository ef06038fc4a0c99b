namespace Hollowmere.Models.Milestones;

/// <summary>
/// The commands pay all that is reached. The screens offer it only to who owns the pass, and the server grants it to nobody else.
/// </summary>
public static class PassRights
{
    /// <summary>True for all that is no claim.</summary>
    public static bool IsEntitledTo(this IGameModelContext context, ICommandInputData claim)
    {
        MilestoneDefinition? Track(int id) => context.Definitions.Find<MilestoneDefinition>(id);
        bool Owns(MilestoneDefinition? track) =>
            track != null && (track.UnlockedById <= 0 || context.GetReadOnly<IUnlockedContentModel>().IsClaimed(track.UnlockedById, out _));
        bool HasPass(MilestoneDefinition track) => context.TracksBeside(track).Select(Track).Any(other => other?.UnlockedById > 0 && Owns(other));

        return claim switch
        {
            CollectEndlessChestParameters chest => Owns(Track(chest.MilestoneId)),
            CollectMilestoneCommandInput mark when !Owns(Track(mark.MilestoneId)) => false,
            CollectMilestoneViaVideoCommandInput mark => Track(mark.MilestoneId)!.AllowVideoReward,
            CollectMilestoneDoubleCommandInput mark => Track(mark.MilestoneId) is { AllowVideoReward: true } track && HasPass(track),
            _ => true,
        };
    }

    /// <summary>Those of its event, or of its phase of a season.</summary>
    static IReadOnlyList<int> TracksBeside(this IGameModelContext context, MilestoneDefinition track) => track.FindPass()?.MilestoneIds
        ?? context.Definitions.Get<SeasonPhaseDefinition>()?.Find(phase => phase.MilestoneIds.Contains(track.Id))?.MilestoneIds ?? [];
}
