namespace Hollowmere.Ui;

/// <summary>One thing that a card of the hub says about its activity.</summary>
public abstract class ActivityCardModule : RefreshingView
{
    public const string LogTag = "EventHub";

    /// <summary>Null while the card is in the pool.</summary>
    protected ITimedActivity? TimedActivity { get; private set; }

    public void Init(ITimedActivity activity)
    {
        TimedActivity = activity;
        OnInit();
    }

    public void OnReturnToPool() => TimedActivity = null;

    protected sealed override void Refresh()
    {
        if (TimedActivity != null) OnInit();
    }

    /// <summary>Draws the activity. Called again whenever it may have changed.</summary>
    protected abstract void OnInit();
}

public sealed class ActivityCardVisualsModule : ActivityCardModule
{
    [Wire] ActivityPicture _picture = null!;
    [Wire] Text _activityNameText = null!;
    [Wire] Text _kindText = null!;

    /// <summary>What makes the activity special, such as the engine that can be won.</summary>
    [Wire] UiRect _tag = null!;
    [Wire] Image _tagImage = null!;

    /// <summary>Shows the icon of an event's button on the map; hidden for other activities.</summary>
    [Wire] UiRect _activityIcon = null!;
    [Wire] Image _activityIconImage = null!;

    protected override void OnInit()
    {
        var activity = TimedActivity!;
        bool isOver = activity.Activity.HasEnded(Context.ServerTime);
        _picture.Init(activity, isOver);
        _activityIcon.SetActive(activity is EventData);
        Context.Assets.LoadSprite(_activityIconImage, activity.Presentation().HudSpriteId);
        _tag.SetActive(!string.IsNullOrEmpty(activity.Presentation().EventHubTagSpriteId));
        Context.Assets.LoadSprite(_tagImage, activity.Presentation().EventHubTagSpriteId);
        _activityIconImage.Effect = _tagImage.Effect = isOver ? UiLook.Gray : UiLook.Plain;
        _activityNameText.Value = activity.Presentation().WindowTitleLoca.Translate();
        _kindText.Value = (activity switch
        {
            EventData data => data.HasMinigame() ? "hub.minigame" : "hub.event",
            CompetitionData competition => competition.Definition.RequiredArticleId == 0 ? "hub.challenge" : "hub.competition",
            _ => "hub.prestige",
        }).Translate();
    }
}

/// <summary>Shows the time until the activity starts or, with the icon of a clock, until it ends.</summary>
public sealed class ActivityCardTimerModule : ActivityCardModule
{
    [Wire] CountdownBehaviour _timer = null!;
    [Wire] Image _timerImage = null!;

    protected override void OnInit()
    {
        var (activity, now) = (TimedActivity!.Activity, Context.ServerTime);
        _timer.SetActive(!activity.HasEnded(now));
        _timerImage.SetActive(activity.IsPlayable(now));
        _timer.Init(activity, textAfterEnd: "");
    }
}

/// <summary>The badge of an event, or of a minigame beside one. That of a fortune train has no number.</summary>
public sealed class EventCardNotificationModule : ActivityCardModule
{
    [Wire] GameNotificationBehaviour _notification = null!;

    protected override void WhenCreated() => RefreshOn<TaskListEvents.OnTaskListAdded>();

    protected override void OnInit()
    {
        if (!TimedActivity.IsShownBy<EventData>(this, out var data)) return;
        _notification.SetIdentifiers(data.Badges(Context));
        _notification.SetStyle(EventPopups.IsFortune(data) ? NotificationStyle.WithoutNumber : NotificationStyle.WithCumulativeNumber);
    }
}

public sealed class CompetitionCardNotificationModule : ActivityCardModule
{
    [Wire] GameNotificationBehaviour _notification = null!;

    protected override void OnInit()
    {
        if (TimedActivity.IsShownBy<CompetitionData>(this, out var competition)) _notification.SetIdentifiers(competition.Badges());
    }
}

public sealed class PrestigeCardNotificationModule : ActivityCardModule
{
    [Wire] GameNotificationBehaviour _notification = null!;

    protected override void OnInit()
    {
        if (TimedActivity.IsShownBy<PrestigeData>(this, out var prestige)) _notification.SetIdentifiers(prestige.Badges(Context));
    }
}
