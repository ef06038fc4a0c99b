namespace Hollowmere.Ui;

/// <summary>Gives a popup's frame the colour, the name and the host of an event.</summary>
public sealed class EventFrame : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _frame = null!;
    [Wire] Text _title = null!;
    [Wire] ContractorSkeleton _contractor = null!;

    public ContractorSkeleton Contractor => _contractor;

    /// <summary>Shows the title and the host of an event. In a contest, the host is the captain of the player's team.</summary>
    public void Init(EventData data)
    {
        Init(data.PresentationData);
        AppendDebugId(data.Id);
        if (Context.GetModel<ICommunityModel>().FindCommunity(data.Definition.CommunityId)?.TeamDefinition is { } team)
            _contractor.Init(team.Contractor);
    }

    public void AppendDebugId<TId>(TId id) => _title.Value = Context.AppendDebugId(_title.Value, id);

    public void Init(PresentationDataDefinition presentation)
    {
        _frame.Color = presentation.BackgroundColor;
        _title.OutlineOn(presentation.BackgroundColor);
        _title.Value = (presentation.WindowTitleLoca ?? "").Translate();
        _contractor.Init(Context.Definitions.Find<ContractorDefinition>(presentation.ContractorId));
    }
}
