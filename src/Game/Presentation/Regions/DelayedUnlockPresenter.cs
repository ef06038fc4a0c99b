namespace Hollowmere.Presentation;

/// <summary>
/// Claims unlocks that have a delay as soon as the delay is over. Unlocks of job locations are claimed elsewhere, since they may also have
/// to wait for a contract.
/// </summary>
public sealed class DelayedUnlockPresenter : ManagerBase
{
    public override void Init()
    {
        ClaimDue();
        RegisterEvent<UnlockedContentEvents.OnUnlockAdded>(_ => ClaimDue());
    }

    void ClaimDue()
    {
        using var loan = ListPool<UnlockedContentData>.Get(out var waiting);
        Context.GetModel<IUnlockedContentModel>().GetUnlocks(
            waiting, static unlock => unlock is { ClaimedAt: null, Definition.ContentCategory: not UnlockedContentCategory.JobLocation });
        var next = DateTime.MaxValue;
        foreach (var unlock in waiting)
        {
            var due = unlock.UnlockedAt.AddSeconds(unlock.Definition.ClaimDelay);
            if (due <= Context.ServerTime) Context.ProcessCommand(new ClaimContentData(unlock.DefinitionId));
            else if (due < next) next = due;
        }
        if (next != DateTime.MaxValue) ScheduleOnceAt(ClaimDue, next.AddSeconds(1));
    }
}
