namespace Hollowmere.Presentation;

/// <summary>Helper methods for trains.</summary>
public static class TrainExtensions
{
    /// <summary>Returns the power without boosts; for a train that the player does not own, the initial power.</summary>
    public static (int Power, int MaxPower) GetPower(this TrainData? train, TrainDefinition definition, GameDefinitions definitions)
    {
        var level = train is { Level: > 0 } ? definitions.Get<TrainLevelDefinition>(train.Level) : null;
        return (level?.GetPowerByRarity(definition.RarityId) ?? definition.MinPower(), definition.MaxPower());
    }

    public static bool IsBoosted(this TrainDefinition? definition, PresentationContext context)
    {
        if (definition == null) return false;
        var (boosts, now) = (context.GetModel<IBoostModel>(), context.ServerTime);
        return boosts.IsBoosted(BoostCategory.TrainPower, definition.RarityId, now)
            || boosts.IsBoosted(BoostCategory.TrainPowerEra, definition.EraId, now)
            || boosts.IsBoosted(BoostCategory.TrainPowerSpecific, definition.Id, now)
            || boosts.IsBoosted(BoostCategory.TrainPowerContentCategory, definition.ContentCategoryId, now);
    }

    /// <summary>Converts a train for a tile that shows it alone.</summary>
    public static CompositeTrainData ToComposite(this TrainData train, PresentationContext context) =>
        new(train.DefinitionId, train.Definition.RarityId, context.GetModel<ITrainModel>().StatCalculator.GetBoostedPower(train), -1,
            train);

    /// <summary>Returns the rarity and the era of a kind of train in words.</summary>
    public static string GetKindText(this TrainDefinition definition, string key = "fleet.kind") =>
        key.Translate(definition.GetTrainRarityLoca().Translate(), definition.Era.NameLocaKey.Translate());

    /// <summary>Returns the icon of the event or the guild from which the train comes; null for most trains.</summary>
    public static string? ContentCategorySpriteId(this TrainDefinition definition, PresentationContext context) =>
        definition.ContentCategoryId switch
        {
            ContentCategory.Regular => null,
            ContentCategory.Event => context.Definitions.Find<EventDefinition>(definition.ContentId)?.PresentationData.TrainBadgeSpriteId,
            var category => context.Definitions.Find<ContentCategoryDefinition>(category)?.SpriteId,
        };

    public static string GetTrainRarityLoca(this TrainDefinition? definition) => definition switch
    {
        null => "",
        { Region: TrainPresenter.EventTrainRegion } => "GUI1035",
        _ => GetLocaKey(definition.RarityId),
    };

    /// <summary>Returns the key of the word for a rarity of trains.</summary>
    public static string GetLocaKey(int rarityId) => rarityId switch
    {
        2 => "GUI1308",
        3 => "GUI900",
        4 => "GUI1309",
        _ => "GUI1307",
    };

    /// <summary>Lets the camera ride along, if the train can be seen at the station.</summary>
    public static void TryShowTrainRide(this TrainData train, PresentationContext context, Action? onBeforeFollow = null)
    {
        var station = context.ScreenNavigator.IsStationScreenActive()
            ? context.Screens.GetSpecificScreen<StationScreen>()
            : null;
        var pivot = station?.GetInChildren<PlayerTrainsManager>()?.GetInSight(train.InstanceId)?.MarkerParent
            ?? station?.GetInParents<WorldTrainsBehaviour>()?.Get(train.InstanceId)?.LeadingPivot;
        if (pivot is not { Object.ActiveInTree: true })
        {
            context.Notifications.ShowTranslated("fleet.out_of_sight");
            return;
        }
        onBeforeFollow?.Invoke();
        station!.MainCamera?.StartFollowing(pivot, CameraFollowOptions.ForceFullZoomIn);
    }
}
