namespace Hollowmere.Presentation;

/// <summary>The visuals of unlocks, which are those of the unlocked content.</summary>
public sealed partial class ItemPresenter
{
    ItemVisualData UnlockedContent(int id)
    {
        var unlock = Context.Definitions.Get<UnlockedContentDefinition>(id);
        var visuals = unlock.ContentCategory switch
        {
            UnlockedContentCategory.Train => Train(unlock.ContentId),
            UnlockedContentCategory.Destination => Destination(unlock.ContentId),
            UnlockedContentCategory.CityBuilding => CityBuilding(unlock.ContentId),
            UnlockedContentCategory.Factory => Factory(unlock.ContentId),
            UnlockedContentCategory.JobLocation => JobLocation(unlock.ContentId),
            UnlockedContentCategory.Milestone => Milestone(unlock.ContentId),
            UnlockedContentCategory.ContractSlot => ContractSlot(unlock),
            UnlockedContentCategory.Avatar => Avatar(unlock.ContentId),
            UnlockedContentCategory.RewardPassDeluxeVisuals => new("", "", "icon/crown"),
            _ => default,
        };
        return string.IsNullOrEmpty(visuals.Name) ? visuals with { Name = unlock.NameLocaKey } : visuals;
    }

    ItemVisualData Destination(int id)
    {
        var definition = Context.Definitions.Get<DestinationDefinition>(id);
        return new(definition.NameLocaKey, "", definition);
    }

    ItemVisualData Factory(int id)
    {
        var definition = Context.Definitions.Get<FactoryDefinition>(id);
        return new(definition.NameLocaKey, "", definition.SpriteId);
    }

    ItemVisualData Milestone(int id) => Context.Definitions.Find<MilestoneDefinition>(id) is { } definition
        ? new("", "", definition.SpriteId)
        : NotFound($"Milestone Definition not found. Id={id}");

    ItemVisualData ContractSlot(UnlockedContentDefinition unlock) =>
        Context.Definitions.Find<ContractSlotDefinition>(slot => slot.UnlockedBy == unlock.Id) is { } definition
            ? new("", "", definition.SpriteId)
            : NotFound($"Ship Contract Slot Definition for slot={unlock.ContentId} unlocked_by={unlock.Id} not found.");

    ItemVisualData Avatar(int id) => Context.Definitions.Find<AvatarDefinition>(id) is { } definition
        ? new("", "", definition)
        : NotFound($"Avatar Definition id={id} not found.");
}
