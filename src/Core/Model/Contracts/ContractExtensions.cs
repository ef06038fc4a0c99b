namespace Hollowmere.Models.Contracts;

public static class ContractExtensions
{
    /// <summary>Whether this contract is still offered in its slot.</summary>
    public static bool IsOffered(this IContractModel contracts, ContractData contract, DateTime time) =>
        contracts.TryGet(contract.Id, out var current) && current == contract && !contract.IsAway() && !contract.IsExpired(time);

    /// <summary>Whether the time is between the dates of the list. A list with a start date also needs an end date.</summary>
    public static bool IsValid(this ContractListDefinition? definition, DateTime time)
    {
        if (definition is null) return false;
        if (definition.StartDate == DateTime.MinValue && definition.EndDate == DateTime.MinValue) return true;
        return definition.StartDate <= time && definition.EndDate > time;
    }

    /// <summary>Parses the form "list-slot". Returns null for any other text.</summary>
    public static ContractId? ToContractId(this string text)
    {
        string[] pieces = text.Split('-');
        return pieces.Length == 2
            && int.TryParse(pieces[0], CultureInfo.InvariantCulture, out int list)
            && int.TryParse(pieces[1], CultureInfo.InvariantCulture, out int slot)
                ? new ContractId(list, slot)
                : null;
    }

    /// <summary>
    /// The output of commands after which the player waits for a slot's next contract. It is urgent if the list requires that.
    /// </summary>
    internal static CommandOutput AwaitNext(this GameModelContext context, int listId) =>
        context.Definitions.Find<ContractListDefinition>(listId)?.ImmediateCommands == true ? CommandOutput.Urgent : CommandOutput.Server;

    public static void GetRewardArticleIds(this ContractListDefinition? definition, HashSet<int> ids, IGameModelContext context)
    {
        if (definition is null) return;
        foreach (var contract in context.GetReadOnly<IContractModel>().GetContracts(definition.Id)) contract.Reward.GetArticleIds(ids);
    }
}

public static class ContractDataExtensions
{
    /// <summary>The share of the running time that is left.</summary>
    public static float RemainingPercents(this ContractData contract, DateTime time)
    {
        int seconds = contract.Definition?.AvailableFor ?? 0;
        return seconds > 0 ? (float)contract.RemainingTime(time).TotalSeconds / seconds : 0;
    }

    /// <summary>Whether the warehouse has the required articles and room for the reward.</summary>
    public static bool CheckWarehouseConditions(this ContractData? contract, bool isDoubled, IGameModelContext context)
    {
        var warehouse = context.GetReadOnly<IWarehouseModel>();
        return contract is not null
            && warehouse.HasEnough(contract.Conditions)
            && warehouse.SimulateChanges(contract.GetRewardArticles(isDoubled, context), contract.Conditions);
    }

    /// <summary>Whether the warehouse has room for the reward after the required articles have been removed.</summary>
    public static bool HasRoomForReward(this ContractData contract, IGameModelContext context) => context.GetReadOnly<IWarehouseModel>()
        .SimulateChanges(contract.GetRewardArticles(isDoubled: false, context), contract.ReservedUntil is null ? contract.Conditions : []);

    /// <summary>The articles that the contract would pay now, with boosts.</summary>
    internal static List<Article> GetRewardArticles(this ContractData contract, bool isDoubled, IGameModelContext context)
    {
        var articles = new List<Article>();
        foreach (var item in contract.Reward.Boost(context))
            if (item.Id == ItemCategory.Article) articles.Add(new Article(item.Value, item.Amount * (isDoubled ? 2 : 1)));
        return articles;
    }
}
