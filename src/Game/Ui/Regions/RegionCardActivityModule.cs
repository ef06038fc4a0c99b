namespace Hollowmere.Ui;

/// <summary>For a region that is open for a limited time: shows the icon of its event or season, and how long that lasts.</summary>
public abstract class RegionCardActivityModule : RegionCardModule
{
    [Wire] UiRect _holder = null!;
    [Wire] Image _iconImage = null!;
    [Wire] CountdownBehaviour _countdown = null!;

    protected override void OnInit()
    {
        var (time, presentation) = Find(Definition.Id);
        _holder.SetActive(time != null);
        if (time is not { } activity) return;
        var now = Context.ServerTime;
        string phase = activity.HasEnded(now) ? "GUI901" : activity.HasStarted(now) ? "event.ends_in" : "GUI207";
        Context.Assets.LoadSprite(_iconImage, presentation!.HudSpriteId);
        _countdown.Init(now + activity.GetTimeUntilNextPhase(now), textPrefix: phase.Translate());
    }

    public override void OnReturnToPool() => _countdown.Stop();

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

public sealed class RegionCardSeasonModule : RegionCardActivityModule
{
    protected override (TimedActivity? Activity, PresentationDataDefinition? Presentation) Find(int regionId)
    {
        var season = Context.GetModel<ISeasonModel>().GetByRegionId(regionId);
        return (season?.Activity, season?.Definition.Presentation);
    }
}
