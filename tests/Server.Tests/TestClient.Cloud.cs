/*
 * Lets a test client sign in to the cloud documents and play in a guild. Start has to come first,
 * because the commands here go through the models and the network that it sets up. StartCloud then
 * fills _cloud, which Client hands out, and from there guild events decide what is subscribed to.
 * Waiting goes through Until, which runs frames, since what follows an await only runs in a frame.
 */
using Hollowmere.Models.Seasons;

namespace Hollowmere.ServerTests;

sealed partial class TestClient
{
    Cloud? _cloud;

    public bool FollowsCloud => _cloud is not null;

    /// <summary>Signs in to the documents and follows the guild, as the game's presenter does.</summary>
    public void StartCloud()
    {
        _cloud = new(Backend);
        _cloud.Services.CreateServices([typeof(GameModelContext).Assembly], Backend);
        var signIn = _cloud.Firebase.Init();
        Until(() => signIn.IsCompleted);
        string me = _cloud.Firebase.Firebase.Auth.UserId;
        _cloud.Firebase.StartCommandsQueue(Backend.GameStarted, Model.CommandsExecutor);
        Model.EventAggregator.Trigger(new PlayerFirebaseEvents.OnStorageSignedIn(me));
        Model.EventAggregator.Register<GuildEvents.OnGuildJoined>(joined => Follow(joined.GuildId));
        Model.EventAggregator.Register<GuildEvents.OnGuildLeft>(_ => Follow(null));
        Follow(Model.Get<GuildModel>().InitialGuildId);

        // One subscription gets an id and the other null: for guild "g" they are null and "g",
        // without a guild the player's own id and null.
        void Follow(string? guild)
        {
            IssueCommand(new SubscribeToGuildRequestsInput(guild is null ? me : null));
            IssueCommand(new SubscribeToGuildInput(guild));
        }
    }

    /// <summary>Joins a guild that takes everybody, and the season.</summary>
    public void PlayFor(string guild)
    {
        StartCloud();
        Await<GuildEvents.OnGuildsQueryReceived>(new QueryGuildsInput("Slow"));
        Await<GuildEvents.OnMembersUpdated>(new JoinGuildInput(guild));
        Do(new ActivateSeasonInput(Model.Get<SeasonModel>().Current!.Id));
    }

    /// <summary>Runs frames until the condition holds.</summary>
    public void Until(Func<bool> holds, [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(holds))] string what = "")
    {
        // The condition is tested before the first frame, so one that already holds costs no time.
        for (long start = Stopwatch.GetTimestamp(); !holds(); Frame())
            if (Stopwatch.GetElapsedTime(start) > TimeSpan.FromMinutes(3))
                Assert.Fail($"Never: {what}. {_server.Refused()} {_server.Complaints()}");
    }

    /// <summary>Gives a command and waits for the event.</summary>
    public TEvent Await<TEvent>(ICommandInputData input) where TEvent : struct, IEvent
    {
        TEvent? heard = null;
        // Registered before the command is given, so that an event raised during its processing is
        // heard too; ??= keeps the first.
        Model.EventAggregator.Register<TEvent>(news => heard ??= news);
        IssueCommand(input);
        // The type's name replaces the condition's text, which would not tell in a failure which
        // event was missing.
        Until(() => heard is not null, typeof(TEvent).Name);
        return heard!.Value;
    }

    sealed class Cloud(BackendFacade backend) : IModelClient
    {
        public BackendFacade Backend => backend;
        public ServiceProvider Services { get; } = new();
        public FirebaseManager Firebase { get; } = new(new(backend));
        public IJobHistory JobHistory => throw new NotSupportedException("Only screens ask for it.");
    }
}
