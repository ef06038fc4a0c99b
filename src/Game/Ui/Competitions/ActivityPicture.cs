namespace Hollowmere.Ui;

/// <summary>The picture of something on the calendar: where it takes place, and who has called for it.</summary>
public sealed class ActivityPicture : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _view = null!;
    [Wire] Image _host = null!;

    public void Init(ITimedActivity activity, bool isOver = false)
    {
        var presentation = activity.Presentation();
        Context.Assets.LoadSprite(_view, presentation.EventHubSpriteId);
        var host = CaptainIn(activity) ?? Context.Definitions.Find<ContractorDefinition>(presentation.ContractorId);
        Context.Assets.LoadSprite(_host, host?.SpriteId);
        _view.Effect = _host.Effect = isOver ? UiLook.Gray : UiLook.Plain;
    }

    /// <summary>Who has joined a team is called by its captain.</summary>
    ContractorDefinition? CaptainIn(ITimedActivity activity) => activity is EventData { IsGlobal: true } contest
        ? Context.GetModel<ICommunityModel>().FindCommunity(contest.Definition.CommunityId)?.TeamDefinition?.Contractor
        : null;
}
