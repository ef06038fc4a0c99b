using System.Reflection;
using Hollowmere.Models;
using Hollowmere.Models.Contracts;
using Hollowmere.Models.Jobs;
using Hollowmere.Models.Player;
using Hollowmere.Models.Trains;
using Hollowmere.Models.Warehouse;
using Hollowmere.Models.Whistles;

namespace Hollowmere.ServerTests;

/// <summary>Does whatever the rules allow, without any sense. Every command of the game is tried, also those that are written tomorrow.</summary>
sealed class RandomPlayer
{
    static readonly Type[] Commands =
    [
        .. from type in typeof(GameModelContext).Assembly.GetTypes()
           where !type.IsAbstract && type.GetCustomAttribute<CommandAttribute>() is { IsExecutedLocally: false, IsAsync: false }
           let record = type.BaseType!.IsGenericType ? type.BaseType.GetGenericArguments()[^1] : null
           where record is not null
           orderby record.Name
           select record,
    ];

    static readonly Type[] Everyday =
        [typeof(DispatchTrainToJobInput), typeof(DispatchTrainToDestinationInput), typeof(UnloadTrainInput), typeof(CollectJobRewardInput), typeof(PlayerLevelUpInput)];

    readonly TestClient _client;
    readonly Random _chance;

    readonly int[] _articles;

    public RandomPlayer(TestClient client, int seed)
    {
        (_client, _chance) = (client, new(seed));
        _articles = [.. client.Model.Definitions.Get<ArticleDefinition>()!.Select(article => article.Id)];
    }

    /// <summary>How often each command has run.</summary>
    public SortedDictionary<string, int> Done { get; } = [];

    public string Last { get; private set; } = "";

    /// <summary>Tries one command; the game itself says whether it may run.</summary>
    public bool Act()
    {
        var type = Any(_chance.Next(2) == 0 ? Everyday : Commands)!;
        if (Make(type) is not ICommandInputData command || !_client.Try(command)) return false;
        Last = command.ToString()!;
        Done[type.Name] = Done.GetValueOrDefault(type.Name) + 1;
        return true;
    }

    object? Make(Type type)
    {
        if (type == typeof(DispatchTrainToJobInput)) return Delivery();
        var constructor = type.GetConstructors().MaxBy(one => one.GetParameters().Length);
        return constructor is null ? Activator.CreateInstance(type) : constructor.Invoke([.. constructor.GetParameters().Select(parameter => Value(type, parameter))]);
    }

    /// <summary>As the game's own window loads a train.</summary>
    object? Delivery()
    {
        var jobs = new List<JobData>();
        _client.Model.Get<JobModel>().GetJobs(jobs, job => !job.IsFinished());
        int train = TrainId();
        if (jobs.Count == 0 || _client.Model.Get<TrainModel>().GetById(train) is not { } engine) return null;
        var job = Any(jobs)!;
        int amount = Math.Min(Math.Min(_client.Model.Get<TrainModel>().GetArticleAmountByTripTarget(engine, job), _client.Model.Get<WarehouseModel>().GetAmount(job.ArticleId)), job.GetRemainingAmount());
        return new DispatchTrainToJobInput(job.Id, train, job.JobLocationId, new(job.ArticleId, amount));
    }

    object? Value(Type command, ParameterInfo parameter)
    {
        var model = _client.Model;
        if (parameter.ParameterType == typeof(DateTime)) return _client.ServerTime;
        return parameter.Name switch
        {
            "TrainId" => TrainId(),
            "TrainIds" => Enumerable.Range(0, _chance.Next(1, 4)).Select(_ => TrainId()).Distinct().ToArray(),
            "JobLocationId" => Any(Jobs())?.JobLocationId ?? 0,
            "DestinationId" => Any(model.Definitions.Get<Models.Destinations.DestinationDefinition>()!)!.Id,
            "MarketId" => Any(["gold", "daily", "goods", "boosts", "wheel"]),
            "MapId" => Any(["1", "alder", "coalmoor"]),
            "Amount" or "Count" => _chance.Next(1, 200),
            "ContractListId" => Any([.. model.Get<ContractModel>().GetAll()])?.Id.ListId ?? 1,
            "ArticleId" or "UpgradeArticleId" => _chance.Next(2) == 0 ? Any([Articles.Gems, Articles.Gold, Articles.VideoReward]) : Any(_articles),
            "Category" when parameter.ParameterType == typeof(string) => "railbuilder",
            "RegionId" => _chance.Next(1, 4),
            "ContentCategory" or "Category" => 1,
            _ when parameter.ParameterType == typeof(string) => Any(Whistles())?.Id ?? "",
            _ when parameter.ParameterType == typeof(int) => _chance.Next(command.Name.Contains("Factory") ? 3 : 8),
            _ => null,
        };
    }

    List<JobData> Jobs()
    {
        var jobs = new List<JobData>();
        _client.Model.Get<JobModel>().GetJobs(jobs);
        return jobs;
    }

    List<WhistleData> Whistles()
    {
        var whistles = new List<WhistleData>();
        _client.Model.Get<WhistleModel>().Get(whistles, null);
        return whistles;
    }

    int TrainId()
    {
        var trains = new List<TrainData>();
        _client.Model.Get<TrainModel>().GetTrains(trains);
        return Any(trains)?.InstanceId ?? 0;
    }

    T? Any<T>(IReadOnlyList<T> list) => list.Count == 0 ? default : list[_chance.Next(list.Count)];
}
