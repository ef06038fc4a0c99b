namespace Hollowmere.Models.Tasks;

public readonly record struct ReplaceTaskInput(string TaskListId, string Id) : ICommandInputData;

/// <summary>Replaces a task for free, unless the cooldown since the last replacement is running.</summary>
[Command("Task:Replace")]
public sealed class ReplaceTask : CommandBase<GameModelContext, ReplaceTaskInput>
{
    protected override ICommandOutputData? Execute(ReplaceTaskInput input)
    {
        var lists = Context.Get<TaskListModel>();
        if (lists.GetTask(input.TaskListId, input.Id) is null || !lists.CanReplaceTask(input.TaskListId, Context.ServerTime)) return null;
        lists.ReplaceTask(input.TaskListId, input.Id, Context.ServerTime);
        return CommandOutput.Server;
    }
}

/// <summary>The article is either gems or the marker for a rewarded video.</summary>
public readonly record struct ReplaceTaskInstantlyInput(string TaskListId, string Id, int ArticleId) : ICommandInputData;

[Command("Task:ReplaceInstantly")]
public sealed class ReplaceTaskInstantly : CommandBase<GameModelContext, ReplaceTaskInstantlyInput>
{
    protected override ICommandOutputData? Execute(ReplaceTaskInstantlyInput input)
    {
        var lists = Context.Get<TaskListModel>();
        if (lists.GetTask(input.TaskListId, input.Id) is null) return null;
        if (input.ArticleId == Articles.Gems
            && !Context.TryPayForReplacement(ReplacementCategory.TaskList, CommonEvents.ItemName.ReplaceTaskInstantly)) return null;
        lists.ReplaceTaskInstantly(input.TaskListId, input.Id, Context.ServerTime, input.ArticleId);
        return CommandOutput.Server;
    }
}
