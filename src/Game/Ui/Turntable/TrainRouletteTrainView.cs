namespace Hollowmere.Ui;

/// <summary>One card of the roulette: a train or goods that can be won.</summary>
public sealed class TrainRouletteTrainView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Button _mainButton = null!;
    [Wire] FourwayGradient _gradient = null!;
    [Wire] Image _previewImage = null!, _eraImage = null!, _categoryImage = null!;
    [Wire] Text _nameLabel = null!, _capacityLabel = null!;
    [Wire] RegionElement _regionBadge = null!;
    [Wire] UiRect _powerSign = null!, _ownedPanel = null!, _lockedPanel = null!;

    /// <summary>Shown if the prize has been won from this container and can't be won again.</summary>
    [Wire] UiRect _collectedPanel = null!;

    /// <summary>The part that only the card in the middle has.</summary>
    [Wire] CanvasGroup _highlight = null!;
    [Wire, Plays("Hide Show")] MotionGraph _rivu = null!;

    /// <summary>How large the card in the middle is, and how far the others step aside.</summary>
    [Wire] float _focusedScale = 1.27f, _room = 36;

    /// <summary>The scale of goods, which fill their pictures more than trains do.</summary>
    [Wire] float _goodsScale = 0.62f;

    bool _isHidden;

    public void Init(Item reward, int region, bool isCollected, Action onClick, int guaranteedCapacity)
    {
        var train = reward.Id == ItemCategory.Train ? Context.Definitions.Get<TrainDefinition>(reward.Value) : null;
        bool isOwned = isCollected || (train != null && Context.Turntable.IsKnown(train.Id));
        Context.Assets.LoadSprite(_previewImage, reward, out var visuals);
        _previewImage.Transform.LocalScale = new Vector3(train == null ? _goodsScale : 1);
        _nameLabel.Value = visuals.Name.TranslateOrDefault();
        _capacityLabel.Value =
            train == null ? $"×{reward.Amount:N0}" : $"{(guaranteedCapacity > 0 ? guaranteedCapacity : train.MinPower())}";
        _powerSign.SetActive(train != null);
        _eraImage.SetActive(train != null);
        Context.Assets.LoadSprite(_eraImage, train?.Era.SpriteId);
        Context.Assets.LoadSprite(_categoryImage, train?.ContentCategorySpriteId(Context));
        _regionBadge.Init(train == null || isOwned ? 0 : train.Region == TrainPresenter.EventTrainRegion ? region : train.Region);
        _gradient.SetColors((train?.Rarity ?? reward.GetRarity(Context)).BackgroundGradient);
        _ownedPanel.SetActive(isOwned);
        _collectedPanel.SetActive(isCollected);
        _lockedPanel.SetActive(train != null && Context.Trains.GetTrainState(train, allowNewBadge: false) == TrainState.Locked);
        _mainButton.SetOnClickListener(onClick);
        if (_isHidden) _rivu.StopAndSendEvent("Show");
        _isHidden = false;
    }

    /// <summary>Turns the card over until it is filled again.</summary>
    public void Hide(float delay)
    {
        _isHidden = true;
        _rivu.StopAndSendEvent("Hide", new FlowData { ["delay"] = delay });
    }

    /// <param name="distance">From the middle of the strip, in cards.</param>
    /// <param name="strength">How much the card in the middle stands out, from 0 to 1.</param>
    public void Focus(float distance, float strength)
    {
        float aside = Math.Clamp(distance, -1, 1), share = (1 - MathF.Abs(aside)) * strength;
        var face = _mainButton.Object.Rect!;
        face.AnchoredPosition = new(aside * _room * strength, 0);
        face.LocalScale = new Vector3(float.Lerp(1, _focusedScale, share));
        _highlight.Alpha = share;
    }
}
