namespace Hollowmere.Services;

public enum LoadAction { Preloader, LoadRegion }

/// <summary>The steps from the start of the program to a game that can be played, and those of a region.</summary>
public enum LoadStep
{
    ApplicationInitStarted, ApplicationInitFinished,
    LoadStartSceneStarted, LoadStartSceneFinished,
    GetEndpointsStarted, GetEndpointsFinished,
    LoginStarted, LoginFinished,
    LoadDefinitionsStarted, LoadDefinitionsFinished,
    StartGameStarted, StartGameFinished,
    LoadInitialDataStarted, LoadInitialDataFinished,
    LoadGameSceneStarted, LoadGameSceneFinished,
    LoadRegionStarted, LoadRegionFinished,
}

[DwhEvent("load_time")]
public sealed record LoadTimeEvent : DwhEventBase
{
    public required string Action { get; init; }
    public required string StepName { get; init; }
    public int StepOrder { get; init; }
    public bool IsFinal { get; init; }

    /// <summary>Seconds since the program started.</summary>
    public float Time { get; init; }
    public required string Timestamp { get; init; }
}

/// <summary>Sends the events that only this game has.</summary>
public sealed partial class QorinDwhEventTracking(DwhService dwhService) : DwhEventTracking(dwhService)
{
    public const string LOG_TAG = "Event";
    public const string DateFormatString = "yyyy-MM-ddTHH:mm:ss.fffffff";

    public void SendQuestionnaire(QuestionnaireEvent data) => Send(data);
    public void SendPopupEvent(PopupEvent data) => Send(data);
    public void SendHubInteraction(string target) => DwhService.SendEvent("orvel_hub_interaction", new { target });
    public void SendVideoAd(VideoAdDetailEvent data) => Send(data);

    public void SendLoadTimeEvent(LoadAction action, LoadStep step, string? stepNameSuffix = null)
    {
        if (step == LoadStep.ApplicationInitFinished) SendLoadTime(LoadAction.Preloader, LoadStep.ApplicationInitStarted, null, 0);
        SendLoadTime(action, step, stepNameSuffix, Clock.Real);
    }

    void SendLoadTime(LoadAction action, LoadStep step, string? suffix, double time)
    {
        var at = (Clock.Utc - TimeSpan.FromSeconds(Clock.Real - time)).ToLocalTime();
        var data = new LoadTimeEvent
        {
            Action = action.ToString(),
            StepName = suffix == null ? step.ToString() : $"{step}_{suffix}",
            IsFinal = step == LoadStep.StartGameFinished,
            Time = (float)time,
            Timestamp = at.ToString(DateFormatString, CultureInfo.InvariantCulture),
        };
        Log.Debug($"LoadTimeEvent action={data.Action} step={data.StepName} time={data.Time} timestamp={data.Timestamp}", LOG_TAG);
        Send(data);
    }
}
