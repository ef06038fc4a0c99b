namespace Hollowmere.Ui;

[PopupData(PopupIds.ChallengesScoreSystem)]
public readonly record struct ChallengesScoreSystemParameters(CompetitionData Activity);

/// <summary>The actions that score in a challenge.</summary>
public sealed class ChallengeScoreSystemPopup : MerrowPopup<ChallengesScoreSystemParameters>
{
    [Wire] Text _descriptionText = null!;
    [Wire] UiRect _actionsParent = null!;
    [Wire] ScoringActionView _actionPrefab = null!;

    protected override void Init()
    {
        _descriptionText.Value = Parameters.Activity.PresentationData.DescriptionBodyLoca.Translate();
        Context.Pool.ReturnChildren(_actionPrefab, _actionsParent);
        foreach (var row in Context.Definitions.Get<TaskListStaticDefinition>() ?? [])
            if (row.ListType == Parameters.Activity.RelatedTaskListId
                && Context.Definitions.Find<ActionDefinition>(row.Action) is { } action)
                Context.Pool.Retrieve(_actionPrefab, _actionsParent)!.Init(action);
    }
}

public sealed class ScoringActionView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _actionImage = null!;
    [Wire] Text _actionDescription = null!;

    public void Init(ActionDefinition action)
    {
        Context.Assets.LoadSprite(_actionImage, action);
        _actionDescription.Value = action.DescriptionLocaKey.Translate();
    }
}
