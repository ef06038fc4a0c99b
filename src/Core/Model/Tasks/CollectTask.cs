namespace Hollowmere.Models.Tasks;

public readonly record struct CollectTaskInput(string TaskListId, string Id) : ICommandInputData;

[Command("Task:Collect")]
public sealed class CollectTask : CommandBase<GameModelContext, CollectTaskInput>
{
    protected override ValidationResult Validate(CollectTaskInput input)
    {
        if (Context.Get<TaskListModel>().Get(input.TaskListId) is not { } list) return Fail(TaskListErrors.TaskListDoesNotExist);
        if (list.GetTask(input.Id) is not { } task) return Fail(TaskListErrors.TaskDoesNotExist);
        if (list.AvailableTo <= Context.ServerTime) return Fail(TaskListErrors.TaskIsNotAvailable);
        return task.IsCollected ? Fail(TaskListErrors.TaskAlreadyCollected) : Pass();
    }

    protected override ICommandOutputData? Execute(CollectTaskInput input)
    {
        var lists = Context.Get<TaskListModel>();
        var list = lists.Get(input.TaskListId)!;
        var task = list.GetTask(input.Id)!;
        if (!task.IsDone) return null;

        lists.CollectTask(list, task);
        Context.AddReward(task.Reward, RewardOptions.None);
        if (list.Definition.RemoveTaskOnCollect) lists.RemoveTask(list.Id, task.Id);
        return CommandOutput.Server;
    }
}

public readonly record struct ClaimTaskListRewardInput(string TaskListId) : ICommandInputData;

/// <summary>Exchanges the article that a list requires for the list's reward.</summary>
[Command("TaskList:Reward:Collect")]
public sealed class CollectTaskListReward : CommandBase<GameModelContext, ClaimTaskListRewardInput>
{
    protected override ValidationResult Validate(ClaimTaskListRewardInput input)
    {
        if (Context.Get<TaskListModel>().Get(input.TaskListId) is not { } list) return Fail(TaskListErrors.DoesNotExist);
        if (list.TaskListReward is not { RequiredItem: var required }) return Fail(TaskListErrors.RewardDoesNotExist);
        if (required.Id != ItemCategory.Article) return Fail(TaskListErrors.RewardRequiredItemIsNotAnArticle);
        return Context.Get<WarehouseModel>().HasEnough(required) ? Pass() : Fail(WarehouseErrors.NotEnoughMaterials);
    }

    protected override ICommandOutputData Execute(ClaimTaskListRewardInput input)
    {
        var lists = Context.Get<TaskListModel>();
        var list = lists.Get(input.TaskListId)!;
        var reward = list.TaskListReward!;
        Context.Get<WarehouseModel>().Remove((Article)reward.RequiredItem);
        lists.RemoveTaskListReward(list);
        Context.AddReward(reward.Reward, RewardOptions.None);
        return CommandOutput.Server;
    }
}
