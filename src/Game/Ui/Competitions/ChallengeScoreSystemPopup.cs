using System.Text.RegularExpressions;

namespace Hollowmere.Ui;

[PopupData(PopupIds.ChallengesScoreSystem)]
public readonly record struct ChallengesScoreSystemParameters(CompetitionData Activity);

/// <summary>The actions that score in a challenge, each with the way to where it is done.</summary>
public sealed partial class ChallengeScoreSystemPopup : MerrowPopup<ChallengesScoreSystemParameters>
{
    [Wire] EventFrame _frame = null!;
    [Wire] Text _title = null!, _descriptionText = null!;
    [Wire] UiRect _actionsParent = null!;
    [Wire] ScoringActionView _actionPrefab = null!;

    protected override void Init()
    {
        var challenge = Parameters.Activity;
        _frame.Init(challenge.PresentationData);
        _title.Value = "GUI1579".Translate();
        _descriptionText.Value = Number().Replace(
            challenge.PresentationData.DescriptionBodyLoca.Translate(), "$0".Colorize("Red").Size(140));
        Context.Pool.ReturnChildren(_actionPrefab, _actionsParent);
        foreach (var row in Context.Definitions.Get<TaskListStaticDefinition>() ?? [])
            if (row.ListType == challenge.RelatedTaskListId && Context.Definitions.Find<ActionDefinition>(row.Action) is { } action)
                Context.Pool.Retrieve(_actionPrefab, _actionsParent)!.Init(action, challenge.Activity.IsPlayable(Context.ServerTime));
    }

    /// <summary>Matches the points for each action, which only the text of the description contains.</summary>
    [GeneratedRegex(@"\d+")]
    private static partial Regex Number();
}

public sealed class ScoringActionView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] ActionPicture _picture = null!;
    [Wire] Text _actionDescription = null!;
    [Wire] Button _goButton = null!;

    /// <param name="action">The action. If it can be done in several places, the button leads to the best one.</param>
    /// <param name="scores">Whether the action scores now. Before and after the challenge, there is no button.</param>
    public void Init(ActionDefinition action, bool scores)
    {
        _picture.Init(action);
        _actionDescription.Value = action.DescriptionLocaKey.Translate();
        new GoalGuide(Context).LinkButton(_goButton, scores ? action.ActionType : null);
    }
}
