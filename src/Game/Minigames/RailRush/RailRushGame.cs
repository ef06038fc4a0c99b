namespace Hollowmere.Minigames;

public sealed class RailRushWorldScreen : MinigameWorldScreen<RailRushGame>
{
    public override void Hide() => World?.Clear();
}

/// <summary>The yard of the rail rush. This class begins a run, counts its time, offers the upgrades and ends the run.</summary>
public sealed class RailRushGame : OrvelKestraBehavior<PresentationContext>
{
    const float IntroTime = 4, SkipTime = 0.6f;
    const int CountdownFrom = 3;

    /// <summary>How long the trains take to stop when the run is interrupted, and to run as before afterwards, in seconds.</summary>
    const float HoldTime = 0.3f;

    [Wire] StageCamera _camera = null!;

    /// <summary>Along this line the camera shows the yard before a run.</summary>
    [Wire] Spline _introWay = null!;
    [Wire] RailRushTrainManager _trains = null!;
    [Wire] List<RailRushStationBuilding> _stations = [];

    Action? _onFinished;
    Tween? _intro;

    /// <summary>The pace of the trains, from 0 while they are stopped to 1.</summary>
    float _pace;

    /// <summary>The present run, or null.</summary>
    public RailRushSession? Session { get; private set; }
    public float TrainSpeed => _trains.CurrentSpeed;

    /// <summary>Prepares a run. Returns false if the stage or its settings are missing.</summary>
    public bool SelectStage(int stageId)
    {
        Clear();
        if (Context.Definitions.Find<RailRushStageDefinition>(stageId) is not { } stage)
        {
            Log.Error($"No stage definition found for stage '{stageId}'.", RailRushSession.LogTag);
            return false;
        }
        if (RailRushStageSettings.Of(stage) is not { } stageSettings) return false;
        var settings = Assets.Load<RailRushSettings>(RailRushSettings.Address);
        Session = new(Context.EventAggregator, stage, stageSettings, settings) { IsPaused = true };
        return true;
    }

    /// <summary>Lets the first trains come. The camera shows the yard before the player can send them.</summary>
    public void StartStage(Action onFinished)
    {
        var session = Session!;
        _onFinished = onFinished;
        RegisterEvent<RailRushEvents.OnTaskStateChanged>(OnTaskStateChanged);
        _trains.Init(session);
        session.Start(_stations.Count);
        for (int i = 0; i < _stations.Count; i++) _stations[i].Init(session, i + 1);
        _intro = _camera.Fly(_introWay, IntroTime);
    }

    public void Clear()
    {
        if (Session == null) return;
        foreach (var building in _stations) building.Close();
        _trains.Close();
        Session.Dispose();
        Session = null;
        UnregisterEvent<RailRushEvents.OnTaskStateChanged>(OnTaskStateChanged);
        _intro = null;
    }

    /// <summary>
    /// Lets the time pass for the clocks and the trains of the run, except while a popup is open or the player is in another window.
    /// </summary>
    protected override void EveryFrame()
    {
        if (Session == null) return;
        bool isWatched = Context.Popups.IsEmpty() && Device.Focused;
        if (isWatched && _intro != null && (!_intro.Playing || Pointer.Began && !Pointer.OverInterface)) EndIntro();
        _pace = Math.Clamp(_pace + (isWatched ? Clock.Delta : -Clock.Delta) / HoldTime, 0, 1);
        _trains.Tick(Clock.Delta * _pace);
        if (!isWatched || Session.IsPaused) return;
        Session.Tick(Clock.Delta);
        for (int rail = 0; rail < Session.StageSettings.RailCount; rail++)
        {
            if (Keys.JustPressed(Key.D1 + rail)) SelectByKey(Session, rail);
        }
    }

    static void SelectByKey(RailRushSession session, int rail)
    {
        if (session.UnassignedTaskByRail(rail) != null) session.TaskManager.SelectRail(rail);
    }

    /// <summary>Begins the countdown when the flight over the yard is over, or when the player clicks because they know the yard.</summary>
    void EndIntro()
    {
        if (_intro!.Playing) _camera.GlideTo(default, 1, SkipTime);
        _intro = null;
        StartCountdown();
    }

    void StartCountdown() => Context.Popups.Open(new CountdownParameters(CountdownFrom, () =>
    {
        Session?.IsPaused = false;
        Context.Sounds.PlayAudioClip("minigame_start");
    }));

    void OnTaskStateChanged(RailRushEvents.OnTaskStateChanged e)
    {
        if (Session is not { IsPaused: false } session || e.State is not (RailRushTaskState.Completed or RailRushTaskState.Expired)) return;
        if (session.TrainsLeft < 1 || session.UpgradeManager.IsDue) Run(Interrupt(session));
    }

    /// <summary>
    /// Shows the result or an upgrade, once the last coins have landed, unless the player has left the run. The result also waits until the
    /// last train is out of sight. Trains are counted again after the wait, since the player can collect the last one while the coins fly.
    /// The reward is paid before the wait: the player may end the game while they watch the coins.
    /// </summary>
    IEnumerator<Wait> Interrupt(RailRushSession session)
    {
        session.IsPaused = true;
        yield return Wait.Frame;
        var prize = session.TrainsLeft < 1 ? MakePrize(session) : null;
        prize?.ClaimAtOnce(Context);
        yield return Wait.Until(() => !Context.ItemAnimator.IsUnderWay && (session.TrainsLeft > 0 || !_trains.AreSeen(_camera.Camera)));
        if (Session != session) yield break;
        if (session.TrainsLeft < 1) ShowResult(prize ?? MakePrize(session));
        else if (session.UpgradeManager.DrawOffer() is { } offer) OfferUpgrade(session, offer);
        else session.IsPaused = false;
    }

    void OfferUpgrade(RailRushSession session, RailRushUpgradeOffer offer)
    {
        Context.Sounds.PlayAudioClip(GenericAudioClip.level_up);
        Context.Popups.Open(new RailRushUpgradeParameters(
            offer,
            choice => Resume(choice.Definition.BoostId, () => session.UpgradeManager.OnBoostChoiceSelected(choice)),
            station => Resume("station_unlock", () => session.UpgradeManager.OnStationUnlockSelected(station))));

        void Resume(string type, Action upgrade)
        {
            upgrade();
            session.IsPaused = false;
            Context.EventTracking.Send(new RailRushUpgradeActivatedEvent(session.StageDefinition.Id, type));
        }
    }

    void ShowResult(RewardClaimParameters prize)
    {
        Context.Sounds.PlayAudioClip("minigame_won");
        Context.Popups.Open(prize);
    }

    RewardClaimParameters MakePrize(RailRushSession session)
    {
        var (stage, score) = (session.StageDefinition, session.CollectedRewardAmount);
        var extra = stage.AllowedVideoReward ? Context.GetModel<IRailRushModel>().VideoReward : Reward.Empty;
        var reward = stage.GetReward(Context.GameModel, score, video: false);
        return new("ADV030".Translate(), reward, Context.GameModel.ScaleRewardByPlayerRegion(extra), VideoRewardCategory.RailRush)
        {
            Result = "rush.result".Translate(score, session.CompletedTasksCount, session.StageSettings.TotalTaskCount),
            Claim = () => Context.ProcessCommand(new FinishRailRushInput(stage.Id, score)),
            ClaimForVideo = () => Context.ProcessCommand(new FinishRailRushWithVideoInput(stage.Id, score)),
            Leave = _onFinished,
        };
    }
}
