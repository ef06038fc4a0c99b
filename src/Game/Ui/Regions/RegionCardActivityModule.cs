namespace Hollowmere.Ui;

/// <summary>
/// For a region that is open for a limited time: shows the icon of its event or season, and how long that lasts. The card is initialized
/// again when the next phase begins.
/// </summary>
public abstract class RegionCardActivityModule : RegionCardModule
{
    static readonly string[] Labels = ["GUI207", "event.ends_in", "GUI901"];

    [Wire] UiRect _holder = null!;
    [Wire] Image _iconImage = null!;
    [Wire] CountdownBehaviour _countdown = null!;

    /// <summary>The backgrounds of the countdown: before the start, until the end, and after the end.</summary>
    [Wire] List<Sprite> _phaseSprites = [];

    protected override void OnInit()
    {
        var (time, presentation) = Find(Definition.Id);
        _holder.SetActive(time != null);
        Unschedule(Refresh);
        if (time is not { } activity) return;
        var now = Context.ServerTime;
        int phase = activity.HasEnded(now) ? 2 : activity.HasStarted(now) ? 1 : 0;
        Context.Assets.LoadSprite(_iconImage, presentation!.HudSpriteId);
        _countdown.Get<Image>()!.Sprite = _phaseSprites[phase];
        _countdown.Init(now + activity.GetTimeUntilNextPhase(now), textPrefix: Labels[phase].Translate());
        ScheduleOnce(Refresh, activity.GetTimeUntilNextPhase(now));
    }

    public override void OnReturnToPool()
    {
        _countdown.Stop();
        Unschedule(Refresh);
    }

    void Refresh() => InitCard();

    protected abstract (TimedActivity? Activity, PresentationDataDefinition? Presentation) Find(int regionId);
}

public sealed class RegionCardEventModule : RegionCardActivityModule
{
    protected override (TimedActivity? Activity, PresentationDataDefinition? Presentation) Find(int regionId)
    {
        var data = Context.GetModel<IEventModel>().GetByRegionId(regionId);
        return (data?.Activity, data?.PresentationData);
    }
}

/// <summary>Shows the season's time only to players who take part. For others, the season begins anew with each start of the game.</summary>
public sealed class RegionCardSeasonModule : RegionCardActivityModule
{
    protected override (TimedActivity? Activity, PresentationDataDefinition? Presentation) Find(int regionId)
    {
        var season = Context.GetModel<ISeasonModel>().GetByRegionId(regionId);
        return season?.ActivatedAt == null ? (null, null) : (season.Activity, season.Definition.Presentation);
    }
}
