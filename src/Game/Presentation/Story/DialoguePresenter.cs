namespace Hollowmere.Presentation;

/// <summary>
/// Opens dialogues when a place has grown or a region's story is told. A newer dialogue replaces one that still waits. The final one of a
/// region is opened again, also after a restart, until the player has read it.
/// </summary>
public sealed class DialoguePresenter : ManagerBase
{
    const string ToldRegions = "told_regions";

    /// <summary>A dialogue and the place that it is about; 0 for one that is not on the map.</summary>
    (int Dialogue, int Place) _waiting, _spoken;

    List<int> Told => Context.Storage.Load<List<int>>(ToldRegions, []);

    /// <summary>The finished regions whose final dialogue the player has not read yet.</summary>
    IEnumerable<RegionDefinition> Untold => Context.Definitions.Get<RegionDefinition>()!.ExceptBy(Told, static region => region.Id)
        .Where(region => TryGetDialogueId(region.Id, out _));

    /// <summary>If nothing is stored yet, the final dialogues of all finished regions count as read.</summary>
    public override void Init()
    {
        if (Context.Storage.Load<List<int>?>(ToldRegions, null) == null)
            Context.Storage.Save(ToldRegions, Untold.Select(static region => region.Id).ToList());
        TellEnd();
        RegisterEvent<RegionEvents.OnRegionQuestUpdated>(OnRegionQuestUpdated);
        RegisterEvent<RegionEvents.OnRegionProgressionUpdated>(_ => TellEnd());
    }

    void OnRegionQuestUpdated(RegionEvents.OnRegionQuestUpdated e)
    {
        if (TryGetDialogueId(e.QuestId, e.Milestone, out int dialogue)) ShowDialog(dialogue, e.QuestId);
    }

    void TellEnd()
    {
        if (Untold.FirstOrDefault() is { } region) ShowDialog(region.CompletionDialogueId, LastPlaceOf(region));
    }

    /// <summary>Finds the dialogue that tells how a place has reached a milestone.</summary>
    bool TryGetDialogueId(int jobLocationId, int milestone, out int dialogueId)
    {
        dialogueId = Context.Definitions.Get<RegionQuestMilestoneDefinition>()!
            .Find(row => row.JobLocationId == jobLocationId && row.Milestone == milestone)?.DialogueId ?? 0;
        return dialogueId != 0;
    }

    /// <summary>Finds the final dialogue of a region, if the region is finished.</summary>
    bool TryGetDialogueId(int regionId, out int dialogueId)
    {
        dialogueId = Context.Definitions.Get<RegionDefinition>(regionId).CompletionDialogueId;
        return dialogueId != 0 && Context.GetModel<IRegionModel>().IsProgressionFinished(regionId);
    }

    /// <summary>Returns the last place of a region. Quests that don't count for its progress are not part of the story.</summary>
    int LastPlaceOf(RegionDefinition region) =>
        Context.Definitions.Get<RegionQuestDefinition>()!
            .FindLast(quest => quest.RegionId == region.Id && quest.Weight != 0)?.JobLocationId ?? 0;

    /// <summary>
    /// Queues a dialogue, unless it is part of one that waits or is open: the dialogue about a region's last place may continue with the
    /// region's final dialogue.
    /// </summary>
    void ShowDialog(int dialogue, int place)
    {
        if (PartsOf(_waiting.Dialogue).Concat(PartsOf(_spoken.Dialogue)).Contains(dialogue)) return;
        _waiting = (dialogue, place);
        Context.EnqueueAction(Speak, PopupOrder.AfterFilm);
    }

    IEnumerable<int> PartsOf(int dialogue)
    {
        for (int id = dialogue; id != 0; id = Context.Definitions.Get<DialogueDefinition>(id).NextId) yield return id;
    }

    /// <summary>
    /// Opens the waiting dialogue. If only one character speaks, the story popup is used, in which the player can't go back.
    /// </summary>
    void Speak()
    {
        (_spoken, _waiting) = (_waiting, default);
        Context.Popups.Close<JobListPopup>();
        bool isPlaceShown = _spoken.Place != 0 && Context.ScreenNavigator.ShowPlace(_spoken.Place);
        if (!isPlaceShown) _spoken.Place = 0;
        var steps = new List<DialogueStep>();
        Context.Definitions.Get<DialogueDefinition>(_spoken.Dialogue).GetDialogSteps(steps, Context.Definitions);
        if (steps is [var first, ..] && steps.TrueForAll(step => step.ContractorId == first.ContractorId))
            Context.Popups.Open(new StoryParameters(
                steps.ConvertAll(static step => step.LocaKey), first.ContractorId, first.Position, OnSpoken)
            {
                HeaderColor = first.NameplateColor, SpriteId = first.SpriteId, DesaturateBackground = true, IsPlaceShown = isPlaceShown,
            });
        else
            Context.Popups.Open(new DialogueParameters
            {
                Steps = steps, DesaturateBackground = true, IsPlaceShown = isPlaceShown, OnClose = OnSpoken,
            });
    }

    void OnSpoken()
    {
        var parts = PartsOf(_spoken.Dialogue).ToList();
        var ended = Untold.Where(region => parts.Contains(region.CompletionDialogueId)).Select(static region => region.Id);
        Context.Storage.Save(ToldRegions, Told.Concat(ended).ToList());
        if (_spoken.Place != 0) Context.ScreenNavigator.ZoomOutLocalMap();
        _spoken = default;
        TellEnd();
    }
}
