namespace Hollowmere.Ui;

[PopupData(PopupIds.ActiveBoosts)]
public sealed record ActiveBoostsParameters(IReadOnlyList<BoostData> Boosts);

/// <summary>Explains a boost indicator: what runs, what it does, and for how long.</summary>
public sealed class ActiveBoostsPopup : MerrowPopup<ActiveBoostsParameters>
{
    [Wire] UiRect _boostsParent = null!;
    [Wire] ActiveBoostView _boostPrefab = null!;
    [Wire] Button _redirectButton = null!;

    /// <summary>The feature that the boost shop needs.</summary>
    [Wire] string _featureId = "";

    public override string FaderCategory => "black_50";

    protected override void Init()
    {
        Context.Pool.ReturnChildren(_boostPrefab, _boostsParent);
        foreach (var boost in Parameters.Boosts) Context.Pool.Retrieve(_boostPrefab, _boostsParent)!.Init(boost);
        _redirectButton.SetActive(Context.HasFeature(_featureId) && Context.Popups.Get<BoostShopPopup>() == null);
        _redirectButton.SetOnClickListener(ToBoostShop);
    }

    void ToBoostShop()
    {
        CloseSelf();
        if (Context.GetModel<IBoostModel>().MarketId is { } market) Context.Popups.Open(new BoostShopParameters(market));
    }
}

/// <summary>One boost that runs.</summary>
public sealed class ActiveBoostView : OrvelKestraBehavior<PresentationContext>, ILayoutElementInitiator<BoostData>
{
    [Wire] Text? _titleText, _descriptionText, _valueText;
    [Wire] Image? _view;
    [Wire] Image _icon = null!;
    [Wire] CountdownBehaviour _countdown = null!;

    public void Init(BoostData boost)
    {
        _titleText?.Value = Context.AppendDebugId((boost.Definition.Presentation?.NameLocaKey).Translate(), boost.Id);
        _descriptionText?.Value = boost.Definition.Format(BoostDescriptionFormat.Long, Context);
        _valueText?.Value = boost.Definition.Format(BoostDescriptionFormat.ValueOnly, Context);
        Context.Assets.LoadSprite(_view, boost.Definition.Presentation?.ViewSpriteId);
        Context.Assets.LoadSprite(_icon, boost.Definition.Presentation?.SpriteId);
        _countdown.ShowTimeLeft(boost);
        Get<Button>()?.SetOnClickListener(() => GetInParents<ActiveBoostsPanel>()?.OnBoostClicked(boost));
    }
}
