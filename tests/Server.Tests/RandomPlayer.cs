using System.Reflection;
using Definitions;
using Hollowmere.Models.Destinations;
using Hollowmere.Models.Reminders;
using Hollowmere.Models.Tutorial;
using Hollowmere.Models.Whistles;

namespace Hollowmere.ServerTests;

/// <summary>
/// Gives random commands that the rules allow. It finds all commands of the game by reflection, so new ones are tried, too.
/// </summary>
sealed class RandomPlayer
{
    static readonly Type[] Commands =
    [
        .. from type in typeof(GameModelContext).Assembly.GetTypes()
           where !type.IsAbstract && type.GetCustomAttribute<CommandAttribute>() is { IsExecutedLocally: false, IsAsync: false }
           let record = type.BaseType!.IsGenericType ? type.BaseType.GetGenericArguments()[^1] : null
           where record is not null && record != typeof(ClaimGuildRewardInput)  // real gifts are only named by chat messages
               && record != typeof(TutorialTrainSpeedUpInput)             // only a lesson may send it
           orderby record.Name
           select record,
    ];

    static readonly Type[] Tables =
        [.. typeof(GameModelContext).Assembly.GetTypes()
            .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(ISingleKeyDefinition)))];

    static readonly MethodInfo AllRows = typeof(IDefinitions).GetMethod(nameof(IDefinitions.Get), 1, [])!;

    const int Often = 100, Seldom = 5;

    static readonly Type[] Everyday =
        [typeof(DispatchTrainToJobInput), typeof(DispatchTrainToDestinationInput), typeof(UnloadTrainInput), typeof(CollectJobRewardInput),
            typeof(PlayerLevelUpInput)];

    readonly TestClient _client;
    readonly Random _chance;

    readonly int[] _articles, _destinations;
    ILookup<string, JToken> _known = null!;
    int _acts, _reminders;

    public RandomPlayer(TestClient client, int seed)
    {
        (_client, _chance) = (client, new(seed));
        _destinations = [.. client.Model.Definitions.Get<DestinationDefinition>()!.Select(destination => destination.Id)];
        _articles = [.. client.Model.Definitions.Get<ArticleDefinition>()!.Select(article => article.Id)];
    }

    /// <summary>How many sets of values are tried for a command that has seldom run.</summary>
    public int Guesses { get; init; } = 1;

    /// <summary>How often each command has run.</summary>
    public SortedDictionary<string, int> Done { get; } = [];

    /// <summary>The commands that have not run yet.</summary>
    public IEnumerable<string> Never => Commands.Select(type => type.Name).Except(Done.Keys);

    public string Last { get; private set; } = "";

    /// <summary>Tries one command; the game itself says whether it may run.</summary>
    public bool Act()
    {
        if (_acts++ % 50 == 0) LookAround();
        var type = Any(_chance.Next(2) == 0 ? Everyday : Commands)!;
        if (Done.GetValueOrDefault(type.Name) > Often && _chance.Next(10) > 0)
            return false;  // commands that always work would leave no room for the others
        int guesses = Done.GetValueOrDefault(type.Name) < Seldom ? Guesses : 1;
        if (Enumerable.Range(0, guesses).Select(_ => Make(type)).OfType<ICommandInputData>().Where(_client.Model.IsEntitledTo)
            .FirstOrDefault(_client.Try) is not { } command) return false;
        Last = command.ToString()!;
        Done[type.Name] = Done.GetValueOrDefault(type.Name) + 1;
        return true;
    }

    object? Make(Type type)
    {
        if (type == typeof(DispatchTrainToJobInput)) return Delivery();
        if (type == typeof(SpecialOfferPresentedInput)) return Showing();
        var constructor = type.GetConstructors().MaxBy(one => one.GetParameters().Length);
        return constructor is null ? Activator.CreateInstance(type)
            : constructor.Invoke([.. constructor.GetParameters().Select(parameter => Value(type, parameter))]);
    }

    /// <summary>Returns a delivery for which the train is loaded as in the game's popup.</summary>
    object? Delivery()
    {
        var jobs = new List<JobData>();
        _client.Model.Get<JobModel>().GetJobs(jobs, job => !job.IsFinished());
        int train = TrainId();
        if (jobs.Count == 0 || _client.Model.Get<TrainModel>().GetById(train) is not { } engine) return null;
        var job = Any(jobs)!;
        int amount = Math.Min(Math.Min(_client.Model.Get<TrainModel>().GetArticleAmountByTripTarget(engine, job),
            _client.Model.Get<WarehouseModel>().GetAmount(job.ArticleId)), job.GetRemainingAmount());
        return new DispatchTrainToJobInput(job.Id, train, job.JobLocationId, new(job.ArticleId, amount));
    }

    /// <summary>
    /// Returns the report that an offer was shown. Screens only show running offers. If one is over, the server may already have its next
    /// round, which the player has not seen yet.
    /// </summary>
    object? Showing()
    {
        var offers = new List<SpecialOfferData>();
        _client.Model.Get<ShopModel>().GetSpecialOffers(offers, offer => !offer.Presented && offer.IsAvailable(_client.ServerTime));
        return Any(offers) is { } shown ? new SpecialOfferPresentedInput(shown.Definition.Id) : null;
    }

    /// <summary>
    /// Returns a value for a parameter: mostly one that has the same name in the player's own records, since that fits more often than a
    /// guess.
    /// </summary>
    object? Value(Type command, ParameterInfo parameter)
    {
        if (parameter.ParameterType == typeof(DateTime)) return _client.ServerTime;
        if (parameter.ParameterType == typeof(int[]))
            return Enumerable.Range(0, _chance.Next(1, 4)).Select(_ => TrainId()).Distinct().ToArray();
        if (parameter.ParameterType == typeof(string)) return (string?)Any(Known(_chance.Next(2) == 0 ? parameter.Name! : "Id")) ?? "";
        if (parameter.ParameterType != typeof(int)) return null;
        return parameter.Name switch
        {
            "TrainId" => TrainId(),
            "DestinationId" => Any(_destinations),
            "Amount" or "Count" => _chance.Next(1, 200),
            "ArticleId" or "UpgradeArticleId" =>
                _chance.Next(2) == 0 ? Any([Articles.Gems, Articles.Gold, Articles.VideoReward]) : Any(_articles),
            "ContentCategory" => 1,
            "ContextId" when command.IsAssignableTo(typeof(IReminderInput)) => ++_reminders,     // each popup is answered only once
            "BuildingId" => (int?)Any(Known("InstanceId")) ?? 0,
            var name when name!.EndsWith("Id") && _chance.Next(2) == 0 => RowId(command.Name + name),
            var name when _chance.Next(2) == 0 && Any(Known(name!)) is { Type: JTokenType.Integer } known => (int)known,
            _ => _chance.Next(command.Name.Contains("Factory") ? 3 : 8),
        };
    }

    void LookAround() =>
        _known = _client.Model.Models.SelectMany(model => JObject.FromObject(model.Export()).Descendants().OfType<JProperty>())
            .Where(member => member.Value is JValue)
            .ToLookup(member => member.Name, member => member.Value);

    List<JToken> Known(string name) =>
        [.. _known[name].Concat(name == "WhistleId" ? Whistles().Select(whistle => new JValue(whistle.Id)) : [])];

    /// <summary>Returns the id of a random row from a table whose name is contained in these words.</summary>
    int RowId(string words)
    {
        var table = Any(
            Array.FindAll(Tables, type => words.Contains(type.Name.Replace("Definition", ""), StringComparison.OrdinalIgnoreCase)));
        var rows = table is null ? null : AllRows.MakeGenericMethod(table).Invoke(_client.Model.Definitions, null);
        return Any(rows as IReadOnlyList<ISingleKeyDefinition> ?? [])?.Key ?? _chance.Next(8);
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
