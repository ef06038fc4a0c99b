namespace Hollowmere.Ui;

/// <summary>What a stop of a treasure hunt has given: its own reward, or that for something delivered there.</summary>
[PopupData(PopupIds.SpotReward)]
public sealed record SpotRewardParameters
{
    public SpotRewardParameters(Reward reward, SpotData spot, Action? onCollectClicked) =>
        (Reward, Spot, OnCollectClicked, InitWithReward) = (reward, spot, onCollectClicked, true);

    public SpotRewardParameters(
        int treasureHuntId, SpotData spot, CommodityDefinition commodity, string? descriptionLocaKey, Action? onCollectClicked) =>
        (TreasureHuntId, Spot, Commodity, DescriptionLocaKey, OnCollectClicked) =
        (treasureHuntId, spot, commodity, descriptionLocaKey, onCollectClicked);

    public int TreasureHuntId { get; }
    public Reward Reward { get; }
    public SpotData Spot { get; }
    public CommodityDefinition? Commodity { get; }

    /// <summary>The key of a text with placeholders for the names of the commodity and of its spot.</summary>
    public string? DescriptionLocaKey { get; }

    /// <summary>Called when the popup has closed, whichever way and whatever it showed.</summary>
    public Action? OnCollectClicked { get; }

    public bool InitWithReward { get; }
}

public sealed class SpotRewardPopup : MerrowPopup<SpotRewardParameters>
{
    [Wire] Image _icon = null!, _view = null!;
    [Wire] Sprite _rewardIcon = null!, _noRewardIcon = null!;
    [Wire] Text _titleText = null!, _descriptionText = null!;
    [Wire] RewardView _rewards = null!;
    [Wire] Button _okButton = null!, _collectButton = null!;

    public override string FaderCategory => "";

    protected override void Init()
    {
        Context.Assets.LoadSprite(_view, Parameters.Spot.Definition.PresentationSpriteId);
        _okButton.SetOnClickListener(CloseSelf);
        _collectButton.SetOnClickListener(OnCollectClicked);
        if (Parameters.Commodity is not { } commodity) Show(Parameters.Reward, Parameters.Spot.Definition);
        else if (commodity.Reward.IsEmpty()) Show(commodity.Reward, commodity.Spot);
        else ShowDelivery(commodity);
    }

    /// <summary>Runs the callback in the next tick: it may open this popup again, which has to leave the stack first.</summary>
    protected override void OnClosed()
    {
        if (Parameters.OnCollectClicked is { } then) ScheduleOnNextTick(() => then());
    }

    void Show(Reward reward, MapSpotDefinition? spot)
    {
        bool isEmpty = reward.IsEmpty();
        _icon.Sprite = isEmpty ? _noRewardIcon : _rewardIcon;
        _titleText.Value = "ORI023".Translate();
        _descriptionText.Value = (spot?.DescriptionLocaKey).TranslateOrDefault(isEmpty ? "ORI025".Translate() : "");
        _rewards.Init(reward);
        _rewards.SetActive(!isEmpty);
        _okButton.SetActive(isEmpty);
        _collectButton.SetActive(!isEmpty);
    }

    void ShowDelivery(CommodityDefinition commodity)
    {
        Show(commodity.Reward, null);
        _titleText.Value = commodity.NameLocaKey.Translate();
        if (Parameters.DescriptionLocaKey is { } key)
            _descriptionText.Value = key.Translate(_titleText.Value, commodity.Spot?.NameLocaKey.Translate() ?? "");
        Context.Assets.LoadSprite(_icon, commodity.SpriteId);
    }

    void OnCollectClicked()
    {
        _rewards.AnimateArticles();
        CloseSelf();
    }
}
