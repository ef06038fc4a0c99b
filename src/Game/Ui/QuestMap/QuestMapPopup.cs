namespace Hollowmere.Ui;

[PopupData(PopupIds.QuestMap)]
public readonly record struct QuestMapParameters(int RegionId)
{
    /// <summary>The place to select; null for the most pressing one.</summary>
    public int? SpotId { get; init; }

    /// <summary>Whether all rewards of the region's pass are shown at once.</summary>
    public bool ShowsRewards { get; init; }
}

/// <summary>All places of a region and the ways through them, with a closer look at the chosen one.</summary>
public sealed class QuestMapPopup : MerrowPopup<QuestMapParameters>
{
    [Wire] Text _regionNameText = null!;
    [Wire] Image _storyBackground = null!;
    [Wire] RegionPassView _regionPass = null!;
    [Wire] QuestMapGrid _grid = null!;
    [Wire] QuestSpotPreviewBehaviour _spotPreview = null!;
    [Wire] List<Button> _spotDeselectButtons = [];

    MapData? _map;

    public override string FaderCategory => "";

    public void DeselectSpot()
    {
        if (_spotPreview.Spot is not { } spot) return;
        _spotPreview.Init(null);
        TriggerEventAsync(new MapPresentationEvents.OnMapSpotDeselected(spot.Map.Definition.Id, spot.Id));
    }

    protected override void Init()
    {
        _spotPreview.Init(null);
        if (Context.Definitions.Find<RegionDefinition>(Parameters.RegionId) is not { HasMap: true } region) return;
        if ((_map = Context.GetModel<IMapModel>().Get(region.MapId)) == null)
        {
            Log.Error($"No map found for id '{region.MapId}'.");
            return;
        }

        Context.QuestMap.RecalculateMap(region.MapId);
        _regionNameText.Value = region.NameLocaKey.Translate();
        Context.Assets.LoadSprite(_storyBackground, _map.Definition.Presentation?.BackgroundSpriteId);
        foreach (var button in _spotDeselectButtons) button.SetOnClickListener(DeselectSpot);
        _regionPass.SetActive(region is { ContentCategoryId: ContentCategory.Regular, HasMilestone: true });
        if (_regionPass.Object.Active) _regionPass.Init(region);
        _spotPreview.SetRegion(region, GoOn);
        _grid.Init(_map);
        RegisterEvent<MapPresentationEvents.OnMapSpotSelected>(OnMapSpotSelected);
        _grid.ScrollToStart();
        LeadTo((Parameters.SpotId is { } wanted ? _map[wanted] : null) ?? FindMostPressing(_map));
        if (Parameters.ShowsRewards && _regionPass.Object.Active) _regionPass.Show();
    }

    /// <summary>Refreshes only the cards: the other views follow the models by themselves, and the player's selection stays.</summary>
    protected override void OnReopened()
    {
        Context.PopupsStorage.World.Take(this);
        if (_map != null) _grid.Refresh();
        if (_regionPass.Object.Active) _regionPass.OnReopened();
    }

    /// <summary>
    /// Lets the place whose reward the player has seen get its tick, and selects the next place with a reward. Without one, the selection
    /// stays.
    /// </summary>
    void GoOn()
    {
        _grid.Refresh();
        if (_map != null && InReach(_map).Find(static spot => spot.IsClaimable) is { } next) LeadTo(next.Spot);
    }

    /// <summary>
    /// Returns the first place with a reward to claim, else the first with work, else the first that is not finished, else the last.
    /// </summary>
    static SpotData FindMostPressing(MapData map)
    {
        var spots = InReach(map);
        return (spots.Find(static spot => spot.IsClaimable) ?? spots.Find(static spot => spot.HasWork)
                ?? spots.Find(static spot => !spot.Progress.IsFinished))?.Spot
            ?? map.Spots.Values.MaxBy(static spot => spot.Position.X)!;
    }

    static List<QuestSpot> InReach(MapData map) =>
    [
        .. map.Spots.Values.Select(static spot => QuestSpot.Of(spot, Context)).OfType<QuestSpot>()
            .Where(static spot => spot.Progress.AreInputsFinished).OrderBy(static spot => spot.Spot.Position.X),
    ];

    void LeadTo(SpotData spot)
    {
        _grid.ScrollTo(spot.Position.X);
        TriggerEventAsync(new MapPresentationEvents.OnMapSpotSelected(spot.Map.Definition.Id, spot.Id));
    }

    void OnMapSpotSelected(MapPresentationEvents.OnMapSpotSelected e)
    {
        if (_map == null || e.MapId != _map.Definition.Id) return;
        bool isAgain = _spotPreview.Spot?.Id == e.SpotId;
        if (isAgain && _spotPreview.Claim()) return;                     // the card says "Claim", like the button beside the map
        DeselectSpot();
        if (!isAgain) _spotPreview.Init(_map[e.SpotId]);
    }
}
