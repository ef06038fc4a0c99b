/*
 * Runs the server in-process against a saved player and checks, through the client's models, what
 * work it hands out and pays for. Each test gets its own instance, and so its own save file,
 * server and client, because xUnit builds the class anew for every test. A test sends commands
 * with Do, moves the test clock with Wait and calls Sync before it reads what the server has
 * answered. Most job tests go through JobAt, Load and Finish, which look up a job, size a train's
 * load and carry the job through to its reward.
 */
using Hollowmere.Models.Contracts;
using Hollowmere.Models.Destinations;
using Hollowmere.Models.Tasks;

namespace Hollowmere.ServerTests;

/// <summary>Tests the kinds of work that come after a place's story.</summary>
public sealed class WorkTests : IDisposable
{
    /// <summary>
    /// These are job location ids, except Round, which is a job type id and is compared with
    /// JobType.Id.
    /// </summary>
    const int Junction = 101, Shed = 102, Market = 123, LongList = 122, Clearing = 124, LateExpress = 120, Express = 220, Round = 5;

    /// <summary>
    /// The tests lean on details of this save. Place 102 has no saved job, so the server must
    /// supply one; the jobs "late" and "early" carry a bonus of 7 gems; house 11 is the one with a
    /// saved upgrade task. The list "today" runs until 2099, so it stays valid however far a test
    /// moves the clock, and its id does not start with "daily ", which keeps it apart from the
    /// lists that the server makes.
    /// </summary>
    static readonly string Veteran = """
        {
          "player": { "PlayerLevel": 12 },
          "warehouse": { "Level": 12, "Articles": [{ "Id": 2, "Amount": 400 }, { "Id": 3, "Amount": 600 },
            { "Id": 101, "Amount": 400 }, { "Id": 102, "Amount": 400 }, { "Id": 103, "Amount": 400 }, { "Id": 104, "Amount": 400 },
            { "Id": 105, "Amount": 400 }, { "Id": 201, "Amount": 400 }, { "Id": 202, "Amount": 400 }] },
          "trains": { "Trains": [
            { "InstanceId": 1, "DefinitionId": 106, "Level": 3, "Region": 1 }, { "InstanceId": 2, "DefinitionId": 104, "Level": 3, "Region": 1 }] },
          "unlocked_contents": { "UnlockedContents": [
            { "DefinitionId": 6, "UnlockedAt": "2024-01-01T00:00:00Z", "ClaimedAt": "2024-01-01T00:00:00Z" },
            { "DefinitionId": 102, "UnlockedAt": "2024-01-01T00:00:00Z", "ClaimedAt": "2024-01-01T00:00:00Z" }] },
          "city_loop": { "Parcels": [1, 2, 3], "Buildings": [
            { "InstanceId": 9, "DefinitionId": 1, "ParcelNumber": 1, "Level": 1 }, { "InstanceId": 10, "DefinitionId": 1, "ParcelNumber": 2, "Level": 1 },
            { "InstanceId": 11, "DefinitionId": 1, "ParcelNumber": 3, "Level": 3, "UpgradeTask": { "RequiredArticles": [{ "Id": 101, "Amount": 5 }] } }] },
          "job_locations": { "Lines": [
            { "JobLocationId": 101, "Level": 3 }, { "JobLocationId": 102, "Level": 0, "Sequence": 1 }, { "JobLocationId": 120, "Level": 1 }, { "JobLocationId": 220, "Level": 1 }] },
          "jobs": { "Jobs": [
            { "Id": "old", "JobLocationId": 101, "JobType": 1, "JobLevel": 3, "ConditionMultiplier": 1, "RequiredArticle": { "Id": 102, "Amount": 5 },
              "Reward": { "Items": [{ "Id": 8, "Value": 3, "Amount": 50 }] } },
            { "Id": "late", "JobLocationId": 120, "JobType": 3, "Duration": 60, "ConditionMultiplier": 1, "RequiredArticle": { "Id": 101, "Amount": 5 },
              "Bonus": { "Reward": { "Items": [{ "Id": 8, "Value": 2, "Amount": 7 }] } } },
            { "Id": "early", "JobLocationId": 220, "JobType": 3, "Duration": 60, "ConditionMultiplier": 1, "RequiredArticle": { "Id": 101, "Amount": 5 },
              "Bonus": { "Reward": { "Items": [{ "Id": 8, "Value": 2, "Amount": 7 }] } } }] },
          "task_lists": { "TaskLists": [{ "TaskListId": "today", "Type": "daily", "AvailableTo": "2099-01-01T00:00:00Z",
            "Tasks": [{ "Id": "hurry", "Type": "collect_express_job", "RequiredProgress": 3 },
              { "Id": "leave", "Type": "dispatch_train", "RequiredProgress": 1, "Reward": { "Items": [{ "Id": 8, "Value": 2, "Amount": 9 }] } }] }] }
        }
        """;

    readonly string _playerFile = Path.GetTempFileName();
    readonly InnerServer _server;
    readonly TestClient _client = new();

    /// <summary>
    /// The save has to be written before the server is created, since the server is given its path.
    /// The first Sync lets a test start from models that already hold the server's answer.
    /// </summary>
    public WorkTests()
    {
        File.WriteAllText(_playerFile, Veteran);
        _client.Start(_server = new(null, "--test-clock", $"--player={_playerFile}"));
        _client.Sync();
    }

    TrainModel Trains => _client.Model.Get<TrainModel>();
    WarehouseModel Warehouse => _client.Model.Get<WarehouseModel>();

    [Fact]
    public void A_place_whose_story_is_told_has_a_second_round_and_then_everyday_work()
    {
        // JobAt is asked again in each pass, because Finish collects the reward and another job
        // then takes the place. The texts go on from the first three: steps 1, 2 and 3 expect
        // descriptions 4, 5 and 6.
        for (int step = 1; step <= 3; step++)
        {
            var job = JobAt(Shed);
            Assert.Equal((Round, $"{step}/3"), (job.JobType.Id, job.GetLineProgressText(_client.Model)));
            Assert.Contains(job.Requirements, wish => wish.Type != TrainRequirement.Region);
            Assert.Equal($"job_line_v2.{Shed}.{3 + step}.desc", JobStory.Of(job, _client.Model).DescriptionLocaKey);
            Finish(job);
        }
        Assert.NotEqual(Round, JobAt(Shed).JobType.Id);
        Assert.Equal("", JobAt(Shed).GetLineProgressText(_client.Model));
    }

    /// <summary>
    /// The saved reward holds only the 50 gold, so the three blue plans must have been added by the
    /// server. The order counts too, as the two sequences are compared item by item.
    /// </summary>
    [Fact]
    public void A_story_in_an_older_save_keeps_its_city_plans() =>
        Assert.Equal([new Article(Articles.Gold, 50), new Article(Articles.BlueCityPlans, 3)], JobAt(Junction).Reward.Select(item => (Article)item));

    [Fact]
    public void The_last_job_of_a_story_opens_a_line()
    {
        const int waterTower = 103, eveningLocal = 137;
        var unlocks = _client.Model.Get<UnlockedContentModel>();
        // The line must be promised by the third job only, and must still be closed when that job
        // is offered. It opens with the collection of the reward, which is the last thing that
        // Finish does.
        for (int step = 1; step <= 3; step++)
        {
            var job = JobAt(waterTower);
            Assert.False(unlocks.IsAdded(eveningLocal));
            Assert.Equal(step == 3, job.Reward.Any(item => item.Value == eveningLocal));
            Finish(job);
        }
        Assert.True(unlocks.IsClaimed(eveningLocal, out _));
    }

    [Fact]
    public void The_tasks_of_a_day_ask_for_nothing_that_a_lesson_teaches()
    {
        var lists = _client.Model.Get<TaskListModel>();
        // Lesson and list are read again after every day that passes, so five different days are
        // checked.
        for (int day = 0; day < 5; day++)
        {
            string? lesson = Assert.Single(lists.GetByType("tutorial")!.Tasks).Type;
            var all = new List<TaskListData>();
            lists.GetAll(all);
            // Lists of earlier days may still be in the model, so the time check picks the one
            // that is valid now. Assert.Single also fails if two daily lists overlap.
            var today = Assert.Single(
                all, list => list.Id.StartsWith("daily ", StringComparison.Ordinal) && list.IsValid(_client.ServerTime));
            Assert.Equal(3, today.Tasks.Count);
            Assert.DoesNotContain(today.Tasks, task => task.Type == lesson);
            _client.Wait(TimeSpan.FromDays(1));
            _client.Sync();
        }
    }

    [Fact]
    public void A_market_pays_one_train_by_its_load_and_waits_for_the_next()
    {
        var job = JobAt(Market);
        // The offer shows the best that a single train could earn: with loads of 20 and 30 and a
        // multiplier of 2 it would be 60. What is paid below depends on the load of the train that
        // really went.
        Assert.Equal(Math.Max(Load(job, 1), Load(job, 2)) * job.RewardMultiplier, job.Reward.First().Amount);
        // Both numbers are taken before Finish, which changes the gold and the remaining amount on
        // which Load depends. Train 1 is the one expected, since Finish tries it first.
        int gold = Warehouse.GetAmount(Articles.Gold), load = Load(job, 1);
        Finish(job);
        Assert.Equal(gold + load * job.RewardMultiplier, Warehouse.GetAmount(Articles.Gold));

        Assert.True(JobAt(Market).IsLocked(_client.ServerTime));
        // The two extra seconds put the clock clearly past the end of the wait instead of exactly
        // on it.
        _client.Wait(TimeSpan.FromSeconds(job.JobType.WaitTimeInSeconds + 2));
        Assert.False(JobAt(Market).IsLocked(_client.ServerTime));
    }

    [Fact]
    public void What_comes_in_the_place_of_a_job_is_another_one()
    {
        // A single replacement could differ by luck, so twelve are made in a row, each compared
        // with the job it pushed out.
        for (int times = 0; times < 12; times++)
        {
            var unwanted = JobAt(LongList).RequiredArticle;
            Replace(LongList);
            Assert.NotEqual(unwanted, JobAt(LongList).RequiredArticle);
        }
    }

    /// <summary>
    /// The saved task "hurry" asks for express jobs. The first loop clears the other express place
    /// of its bonus, so that only the late place can offer one. The six replacements there must
    /// then give bonus, none, bonus, none, bonus, none: one is brought when it is needed, but not
    /// every time.
    /// </summary>
    [Fact]
    public void A_task_for_express_jobs_brings_one_when_there_is_none()
    {
        while (JobAt(Express).HasBonus()) Replace(Express);
        for (int times = 0; times < 6; times++)
        {
            Replace(LateExpress);
            Assert.Equal(times % 2 == 0, JobAt(LateExpress).HasBonus());
        }
    }

    [Fact]
    public void What_is_cleared_away_comes_into_the_warehouse()
    {
        var job = JobAt(Clearing);
        int before = Warehouse.GetAmount(job.ArticleId);
        // Finish unloads the trains at a depletable place, and that is how the goods reach the
        // warehouse. The gain must equal the whole required amount, however many trips it took.
        Finish(job);
        Assert.Equal(before + job.RequiredArticle.Amount, Warehouse.GetAmount(job.ArticleId));
    }

    [Fact]
    public void The_task_of_the_day_counts_express_jobs_that_were_delivered_in_time()
    {
        int gems = Warehouse.GetAmount(Articles.Gems);
        // First the late case: the bonus time runs out before any train leaves, so neither the
        // progress nor the gems may move.
        _client.Do(new ActivateJobInput(LateExpress));
        _client.Wait(JobAt(LateExpress).JobType.BonusRewardDuration + TimeSpan.FromSeconds(2));
        Finish(JobAt(LateExpress));
        Assert.Equal((0, gems), (HurriedJobs, Warehouse.GetAmount(Articles.Gems)));

        _client.Do(new ActivateJobInput(Express));
        // Here the goods arrive in time and only the collecting is late. The bonus must still be
        // paid, 7 gems as in the save, because the delivery decides and not the moment of
        // collecting.
        Finish(JobAt(Express), restBeforeReward: JobAt(Express).JobType.BonusRewardDuration);
        Assert.Equal((1, gems + 7), (HurriedJobs, Warehouse.GetAmount(Articles.Gems)));
    }

    [Fact]
    public void A_new_floor_pays_what_its_plan_promised()
    {
        var house = _client.Model.Get<CityLoopModel>().GetBuildingByInstanceId(9)!;
        // The task is kept from before the upgrade, as its reward is what the payment is compared
        // with afterwards. The amounts in the warehouse are copied into an array at once for the
        // same reason.
        var task = house.UpgradeTask!;
        int[] paid = [Articles.Gold, Articles.BlueCityPlans];
        int[] before = [.. paid.Select(Warehouse.GetAmount)];
        // An upgrade is only open from AvailableFrom on, so the clock is moved just past it.
        _client.Wait(task.AvailableFrom - _client.ServerTime + TimeSpan.FromSeconds(2));
        _client.Do(new UpgradeBuildingData(house.InstanceId));
        _client.Sync();
        Assert.Equal(2, house.Level);
        Assert.Equal(
            paid.Select(id => task.Reward.Single(item => item.Value == id).Amount),
            paid.Select((id, i) => Warehouse.GetAmount(id) - before[i]));
    }

    /// <summary>
    /// House 11 has an upgrade task in the save. If the exchange gave the freed place to one of the
    /// other two houses, this one would end up without a task and the assertion would fail.
    /// </summary>
    [Fact]
    public void The_house_for_which_other_goods_were_asked_keeps_the_builders()
    {
        const int High = 11;
        _client.Do(new ReplaceUpgradeTaskInstantlyData(High, Articles.Gems));
        _client.Sync();
        Assert.NotNull(_client.Model.Get<CityLoopModel>().GetBuildingByInstanceId(High)!.UpgradeTask);
    }

    /// <summary>Otherwise a house in the stash could never come back to a full city.</summary>
    [Fact]
    public void However_many_houses_are_in_the_stash_one_of_the_city_can_be_stored()
    {
        // Parcel 1 is already taken by house 9, so each purchase leaves one more house in the
        // inventory: two purchases, two stored houses.
        const int Cottage = 1, Taken = 1;
        _client.Do(new PurchaseBuildingData(Cottage, Taken));
        _client.Do(new PurchaseBuildingData(Cottage, Taken));
        _client.Sync();
        var city = _client.Model.Get<CityLoopModel>();
        Assert.Equal(2, city.GetBuildingsInInventory().Count());
        // The stored houses must not use up upgrade tasks, so two of the houses that still stand
        // in the city have one.
        Assert.Equal(2, city.GetPlacedBuildings().Count(house => house.UpgradeTask is not null));
    }

    [Fact]
    public void The_beach_is_open_at_the_weekend()
    {
        const int Beach = 338;
        var beach = _client.Model.Get<DestinationModel>().ById(Beach)!;
        Assert.Equal((DayOfWeek.Saturday, TimeSpan.FromDays(2)), (beach.UnlocksAt.DayOfWeek, beach.ExpiresAt - beach.UnlocksAt));
        // An end between now and seven days ahead means that the model holds the current or the
        // next weekend, not a past or a distant one.
        Assert.InRange(beach.ExpiresAt - _client.ServerTime, TimeSpan.Zero, TimeSpan.FromDays(7));

        // The clock may start on any day. From Monday to Friday the beach is still closed and the
        // test waits for it; at the weekend it is already open and this step is skipped.
        if (beach.UnlocksAt > _client.ServerTime)
        {
            Assert.False(beach.IsVisible(_client.Model));
            _client.Wait(beach.UnlocksAt - _client.ServerTime + TimeSpan.FromSeconds(2));
        }
        Assert.True(beach.IsVisible(_client.Model));
        _client.Wait(beach.ExpiresAt - _client.ServerTime + TimeSpan.FromSeconds(2));
        Assert.False(beach.IsVisible(_client.Model));
    }

    [Fact]
    public void A_task_that_was_exchanged_does_not_come_straight_back()
    {
        var lists = new List<TaskListData>();
        _client.Model.Get<TaskListModel>().GetAll(lists);
        var today = lists.Single(list => list.Id.StartsWith("daily ", StringComparison.Ordinal));
        // The first task is exchanged sixty times, so that a replacement drawn at random has many
        // chances to repeat the old type. The old task is held before the command, because its
        // type is compared after the list has changed.
        for (int i = 0; i < 60; i++)
        {
            var old = today.Tasks[0];
            _client.Do(new ReplaceTaskInstantlyInput(today.Id, old.Id, Articles.Gems));
            _client.Sync();
            Assert.Equal(3, today.Tasks.Count);
            Assert.DoesNotContain(today.Tasks, task => task.Type == old.Type);
            Assert.DoesNotContain(today.Tasks, task => task.Type == "spin_wheel");       // the wheel is not built yet
        }
    }

    [Fact]
    public void What_was_done_and_not_collected_is_paid_once_when_its_day_is_over()
    {
        var lists = new List<TaskListData>();
        _client.Model.Get<TaskListModel>().GetAll(lists);
        var today = lists.Single(list => list.Id.StartsWith("daily ", StringComparison.Ordinal));
        // The tasks of the day are drawn by the server, so the first one is exchanged until a task
        // for express jobs turns up. Only then can the delivery below finish a task.
        while (today.Tasks.All(task => task.Type != "collect_express_job"))
        {
            _client.Do(new ReplaceTaskInstantlyInput(today.Id, today.Tasks[0].Id, Articles.VideoReward));
            _client.Sync();
        }
        _client.Do(new ActivateJobInput(Express));
        Finish(JobAt(Express));
        var done = Assert.Single(today.Tasks, task => task.IsDone);

        // Two minutes past the end of the list its finished but uncollected task must have become
        // a gift, and the only one.
        _client.Wait(today.AvailableTo - _client.ServerTime + TimeSpan.FromMinutes(2));
        _client.Sync();
        Assert.Equal(done.Reward, Assert.Single(_client.Model.Get<GiftModel>().Export().Gifts).Reward);
        // Starting the client again on the same server loads the player afresh. Exactly one gift
        // with this reward shows that it was kept and not paid a second time.
        _client.Start(_server);
        Assert.Single(_client.Model.Get<GiftModel>().Export().Gifts, gift => gift.Reward.SequenceEqual(done.Reward));
    }

    [Fact]
    public void The_wait_for_the_next_urgent_order_begins_when_the_last_one_expires()
    {
        var slot = new ContractId(2, 5);
        // The order is looked up at each call, because after a Sync the slot may hold another one.
        // An empty slot throws, so it cannot pass for an order without an expiry.
        ContractData Order() => _client.Model.Get<ContractModel>().TryGet(slot, out var order) ? order : throw new KeyNotFoundException();
        _client.Do(new ActivateContractInput(slot.ListId, slot.SlotId));
        _client.Sync();
        var end = Order().ExpiresAt!.Value;
        // The twenty minutes tell the two ways of counting apart. A wait of 30 minutes counted
        // from the expiry gives 30 below; counted from this later Sync it would give about 50 and
        // fail.
        _client.Wait(end - _client.ServerTime + TimeSpan.FromMinutes(20));
        _client.Sync();
        Assert.Null(Order().ExpiresAt);
        Assert.True(Math.Round((Order().UsableFrom!.Value - end).TotalMinutes) is 30 or 60);      // as the tables have it for this level
    }

    /// <summary>
    /// The amount in the command is only a wish: too much, nothing and less than nothing must all
    /// be accepted and lead to the same full load.
    /// </summary>
    [Theory]
    [InlineData(int.MaxValue)]
    [InlineData(0)]
    [InlineData(-5)]
    public void A_train_takes_what_fits_whatever_amount_is_asked(int amount)
    {
        var job = JobAt(Shed);
        // This is worked out before the dispatch, which may lower the remaining amount that Load
        // takes into account.
        int fits = Load(job, 1);
        Assert.True(_client.Try(new DispatchTrainToJobInput(job.Id, 1, Shed, new(job.ArticleId, amount))));
        _client.Sync();
        Assert.Equal(new Article(job.ArticleId, fits), Trains.GetCargo(1));
    }

    /// <summary>The game only learns with the next answer that the task is done.</summary>
    [Fact]
    public void A_task_that_is_exchanged_in_the_moment_in_which_it_is_done_is_paid()
    {
        var job = JobAt(Shed);
        _client.Do(new DispatchTrainToJobInput(job.Id, 1, Shed, new(job.ArticleId, Load(job, 1))));
        // There is deliberately no Sync between the two commands, so the client still takes the
        // task for unfinished when it asks for the exchange. The dispatch has completed it on the
        // server, and its 9 gems must arrive as a gift.
        _client.Do(new ReplaceTaskInput("today", "leave"));
        _client.Sync();
        var gift = Assert.Single(_client.Model.Get<GiftModel>().Export().Gifts);
        Assert.Equal(new Reward(new Article(Articles.Gems, 9)), gift.Reward);
    }

    /// <summary>
    /// The client goes before the server it talks to, and the file last, since the server was
    /// started on it.
    /// </summary>
    public void Dispose()
    {
        _client.Dispose();
        _server.Dispose();
        File.Delete(_playerFile);
    }

    int HurriedJobs => _client.Model.Get<TaskListModel>().GetTask("today", "hurry")!.Progress;

    /// <summary>
    /// The Sync makes the new job visible to the next JobAt.
    /// </summary>
    void Replace(int place)
    {
        _client.Do(new ReplaceJobInstantlyInput(place, Articles.VideoReward));
        _client.Sync();
    }

    JobData JobAt(int place) => _client.Model.Get<JobModel>().GetJobByJobLocationId(place)!;

    /// <summary>
    /// A train takes no more than is still wanted: one that could carry 8 takes 5 when 5 remain.
    /// </summary>
    int Load(JobData job, int train) =>
        Math.Min(Trains.GetArticleAmountByTripTarget(Trains.GetById(train)!, job), job.GetRemainingAmount());

    /// <summary>
    /// Delivers until nothing remains, then collects the reward. The loop ends because the client's
    /// own copy of the job is updated by the dispatches, without a Sync in between. A rest before
    /// the reward separates the time of delivery from the time of collecting.
    /// </summary>
    void Finish(JobData job, TimeSpan restBeforeReward = default)
    {
        while (!job.IsFinished())
        {
            // Train 1 is preferred and train 2 used if the first does not suit. If neither does,
            // First throws and the test fails here instead of looping for ever.
            int train = new[] { 1, 2 }.First(id => Trains.IsTrainSuitableForTripTarget(id, job));
            _client.Do(new DispatchTrainToJobInput(job.Id, train, job.JobLocationId, new(job.ArticleId, Load(job, train))));
            // The train must be back before the next pass can send it again.
            _client.Wait(job.TravelDuration + TimeSpan.FromSeconds(2));
            if (job.JobType.IsDepletable) _client.Do(new UnloadTrainInput(train));
        }
        if (restBeforeReward > TimeSpan.Zero) _client.Wait(restBeforeReward);
        _client.Do(new CollectJobRewardInput(job.JobLocationId));
        _client.Sync();
        // A command that the server refused would otherwise show up only later, as a puzzling
        // amount in some test.
        Assert.True(_client.Refusals.Count == 0, _server.Refused());
    }
}
