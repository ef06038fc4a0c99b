namespace Hollowmere.Ui;

/// <summary>For the region of an event: its sign in place of a number, and how long it lasts.</summary>
public sealed class RegionCardEventModule : RegionCardModule
{
    [Wire] UiRect _holder = null!;
    [Wire] UiRect _number = null!;
    [Wire] Image _iconImage = null!;
    [Wire] CountdownBehaviour _countdown = null!;

    protected override void OnInit()
    {
        var data = Context.GetModel<IEventModel>().GetByRegionId(Definition.Id);
        _holder.SetActive(data != null);
        _number.SetActive(data == null);
        if (data?.Activity is not { } activity) return;
        var now = Context.ServerTime;
        string phase = activity.HasEnded(now) ? "GUI901" : activity.HasStarted(now) ? "event.ends_in" : "GUI207";
        Context.Assets.LoadSprite(_iconImage, data.PresentationData.HudSpriteId);
        _countdown.Init(now + activity.GetTimeUntilNextPhase(now), textPrefix: phase.Translate());
    }

    public override void OnReturnToPool() => _countdown.Stop();
}
