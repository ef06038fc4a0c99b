namespace Hollowmere.Presentation;

/// <summary>Lets people speak when a place has grown or a region's story is told. A newer talk replaces one that still waits.</summary>
public sealed class DialoguePresenter : ManagerBase
{
    /// <summary>Their end has been told, and jobs that come later there don't tell it again.</summary>
    readonly HashSet<int> _finishedRegions = [];

    AnnonymousDisposable? _waiting;

    IRegionModel Regions => Context.GetModel<IRegionModel>();

    public override void Init()
    {
        _finishedRegions.UnionWith(
            Context.Definitions.Get<RegionDefinition>()!.Select(static region => region.Id).Where(Regions.IsProgressionFinished));
        RegisterEvent<RegionEvents.OnRegionQuestUpdated>(OnRegionQuestUpdated);
        RegisterEvent<RegionEvents.OnRegionProgressionUpdated>(OnRegionProgressionUpdated);
    }

    void OnRegionQuestUpdated(RegionEvents.OnRegionQuestUpdated e) => ShowDialog(Context.Definitions.Get<RegionQuestMilestoneDefinition>()!
        .Find(row => row.JobLocationId == e.QuestId && row.Milestone == e.Milestone)?.DialogueId ?? 0);

    void OnRegionProgressionUpdated(RegionEvents.OnRegionProgressionUpdated e)
    {
        if (Regions.IsProgressionFinished(e.RegionId) && _finishedRegions.Add(e.RegionId))
            ShowDialog(Context.Definitions.Get<RegionDefinition>(e.RegionId).CompletionDialogueId);
    }

    void ShowDialog(int dialogueId)
    {
        if (dialogueId == 0) return;
        var steps = new List<DialogueStep>();
        Context.Definitions.Get<DialogueDefinition>(dialogueId).GetDialogSteps(steps, Context.Definitions);
        _waiting?.Dispose();
        _waiting = Context.EnqueueAction(() => Open(steps));
    }

    /// <summary>Who speaks alone needs no way back and forth.</summary>
    void Open(List<DialogueStep> steps)
    {
        if (steps is [var first, ..] && steps.TrueForAll(step => step.ContractorId == first.ContractorId))
            Context.Popups.Open(new StoryParameters(steps.ConvertAll(static step => step.LocaKey), first.ContractorId, first.Position)
            {
                HeaderColor = first.NameplateColor, DesaturateBackground = true,
            });
        else Context.Popups.Open(new DialogueParameters { Steps = steps, DesaturateBackground = true });
    }
}
