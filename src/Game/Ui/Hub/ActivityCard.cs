using System.Diagnostics.CodeAnalysis;

namespace Hollowmere.Ui;

/// <summary>A card of the hub, which leads to one activity. Its modules decide what it shows.</summary>
public abstract class ActivityCard : OrvelKestraBehavior<PresentationContext>, IPoolable, IPointerEnter, IPointerExit
{
    [Wire] ContractorSkeleton _host = null!;
    [Wire, Plays("FadeIn")] MotionGraph _rivu = null!;

    readonly List<ActivityCardModule> _modules = [];

    public ITimedActivity? TimedActivity { get; private set; }

    public void Init(ITimedActivity activity)
    {
        TimedActivity = activity;
        if (_modules.Count == 0) GetAllInChildren(_modules, inactive: true);
        foreach (var module in _modules) module.Init(activity);
        OnInit();
    }

    /// <summary>Lets the card appear a little later than the cards that come before it.</summary>
    public void FadeIn(int index)
    {
        _rivu.SetVariable("sibling_index", index);
        _rivu.StopAndSendEvent("FadeIn");
    }

    public void OnPointerEnter(PointerEvent e) => _host.Unpause();
    public void OnPointerExit(PointerEvent e) => _host.Pause();

    public void OnRetrieveFromPool() { }

    public void OnReturnToPool()
    {
        TimedActivity = null;
        foreach (var module in _modules) module.OnReturnToPool();
    }

    /// <summary>Makes a click lead to the activity.</summary>
    protected abstract void OnInit();
}

/// <summary>The card of an event. Lessons find it by the event's id.</summary>
public sealed class EventCard : ActivityCard
{
    const string TutorialPrefix = "EventHub_";

    [Wire] Button _button = null!;
    [Wire] ReferencableBehaviour _referencable = null!;

    public void NavigateToEvent()
    {
        if (TimedActivity is EventData data) Context.ScreenNavigator.NavigateToEvent(data, closeAll: false);
    }

    protected override void OnInit()
    {
        if (!TimedActivity.IsShownBy<EventData>(this, out var data)) return;
        _button.SetOnClickListener(NavigateToEvent);
        _referencable.SetCustomReferenceGuid($"{TutorialPrefix}{data.Id}");
    }
}

/// <summary>The card of a challenge. It leads to all challenges of its event, so its badge counts for all of them.</summary>
public sealed class ChallengeCard : ActivityCard
{
    [Wire] Button _button = null!;
    [Wire] GameNotificationBehaviour _notification = null!;

    /// <summary>Opens the page of the challenge that is shown or, if only another one has something waiting, the page of that.</summary>
    public void NavigateToChallenge()
    {
        if (TimedActivity is not CompetitionData shown) return;
        Context.ScreenNavigator.ToChallenges(RelatedTo(shown).Prepend(shown).FirstOrDefault(one => one.HasBadge(Context)) ?? shown);
    }

    protected override void OnInit()
    {
        if (!TimedActivity.IsShownBy<CompetitionData>(this, out var challenge)) return;
        _button.SetOnClickListener(NavigateToChallenge);
        _notification.SetIdentifiers(RelatedTo(challenge).SelectMany(static one => one.Badges()));
    }

    IEnumerable<CompetitionData> RelatedTo(CompetitionData challenge) => Context.OpenCompetitions()
        .Where(one => one.RelatedEventId == challenge.RelatedEventId && one.IsRelevantChallenge(Context.GameModel));
}

/// <summary>The card of a competition between players.</summary>
public sealed class CompetitionCard : ActivityCard
{
    [Wire] Button _button = null!;

    /// <summary>Leads to the competition. One between all players is a page of its event.</summary>
    public void NavigateToCompetition()
    {
        if (TimedActivity is not CompetitionData competition) return;
        if (competition is { Scope: CompetitionScope.Global, RelatedEventId: > 0 })
            Context.ScreenNavigator.NavigateToEvent(
                competition.RelatedEventId,
                competition.Activity.IsRunning(Context.ServerTime) ? LeaderboardTab.GlobalCompetition : null,
                closeAll: false);
        else Context.ScreenNavigator.ToCompetition(competition);
    }

    protected override void OnInit()
    {
        if (TimedActivity.IsShownBy<CompetitionData>(this, out _)) _button.SetOnClickListener(NavigateToCompetition);
    }
}

/// <summary>The card of a prestige contest.</summary>
public sealed class PrestigeCard : ActivityCard
{
    [Wire] Button _button = null!;

    public void NavigateToPrestige()
    {
        if (TimedActivity is PrestigeData prestige) Context.ScreenNavigator.NavigateToPrestige(prestige);
    }

    protected override void OnInit()
    {
        if (TimedActivity.IsShownBy<PrestigeData>(this, out _)) _button.SetOnClickListener(NavigateToPrestige);
    }
}

static class ActivityCardExtensions
{
    /// <summary>Finds out whether an activity is of the kind that a card or its module shows, and logs it if not.</summary>
    public static bool IsShownBy<TActivity>(this ITimedActivity? activity, Component view, [NotNullWhen(true)] out TActivity? data)
        where TActivity : class, ITimedActivity
    {
        data = activity as TActivity;
        if (data == null) Log.Error($"Tried to initialize {view.GetType().Name} with wrong data!", ActivityCardModule.LogTag);
        return data != null;
    }
}
