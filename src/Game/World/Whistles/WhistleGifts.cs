namespace Hollowmere.World;

/// <summary>Hangs the gifts of one kind in the world, one after another, and gives the player those that they click.</summary>
public abstract class WhistleGifts : OrvelKestraBehavior<PresentationContext>
{
    const float MinIntervalBetweenSpawns = 3, MaxIntervalBetweenSpawns = 8;

    readonly record struct Gift(WhistleData Whistle, Transform Anchor, WhistleMarker? Marker, bool IsTaken = false);

    readonly Dictionary<int, Gift> _gifts = [];

    [Wire] List<int> _categories = [];

    DateTime _nextSpawnFrom;
    int _accountCategory;
    Predicate<WhistleData>? _canShow;                                    // cached: it is needed twice a second

    /// <summary>Finds something over which the next gift can hang; null while there is no room for one.</summary>
    protected abstract Transform? FindAnchor();

    /// <summary>Called when the gift over this object has been taken.</summary>
    protected abstract void Release(Transform anchor);

    /// <summary>Called when a gift hangs over this object.</summary>
    /// <param name="collect">Does the same as a click on the gift.</param>
    protected virtual void WhenShown(Transform anchor, Action collect) { }

    protected virtual void WhenHandedOver(WhistleData whistle) { }

    /// <summary>Forgets a gift because the object below it has gone. The gift can then appear over another object.</summary>
    protected void Withdraw(Transform anchor)
    {
        foreach (var (position, gift) in _gifts)
            if (gift.Anchor == anchor) _gifts.Remove(position);
    }

    protected override void WhenCreated()
    {
        _accountCategory = Context.Definitions.GetSetting("orvel_id", GameSettingKey.WhistleCategory);
        if (!Context.HasFeature(Feature.OrvelIdOnboarding)) _categories.Remove(_accountCategory);
        RegisterEvent<WhistleEvents.OnWhistleRemoved>(OnWhistleRemoved);
    }

    protected override void EveryFrame()
    {
        if (!UpdateState.LowPriorityPrimeUpdate || Context.ServerTime < _nextSpawnFrom) return;
        using var loan = ListPool<WhistleData>.Get(out var whistles);
        Context.GetModel<IWhistleModel>().Get(whistles, _canShow ??= CanShow);
        if (whistles.Count > 0 && FindAnchor() is { } anchor) Show(whistles.Find(HasRoom) ?? whistles[0], anchor);
    }

    bool CanShow(WhistleData whistle) =>
        _categories.Contains(whistle.Category) && whistle.IsCollectable(Context.ServerTime) && !_gifts.ContainsKey(whistle.Position);

    bool HasRoom(WhistleData whistle) => Context.GameModel.CanAddReward(whistle.Reward);

    void Show(WhistleData whistle, Transform anchor)
    {
        var marker = Context.Markers.Create<WhistleMarker>(anchor);
        marker?.Init(TypeOf(whistle), anchor, Take, Context.IsDebug ? $"c={whistle.Category} p={whistle.Position}" : "");
        _gifts[whistle.Position] = new(whistle, anchor, marker);
        WhenShown(anchor, Take);
        _nextSpawnFrom = Context.ServerTime.AddSeconds(Rng.Range(MinIntervalBetweenSpawns, MaxIntervalBetweenSpawns));

        void Take() => Collect(whistle);
    }

    WhistleMarker.WhistleType TypeOf(WhistleData whistle) =>
        whistle.Category == _accountCategory ? WhistleMarker.WhistleType.OrvelId
        : CostsVideo(whistle) ? WhistleMarker.WhistleType.Video : WhistleMarker.WhistleType.Whistle;

    void Collect(WhistleData whistle)
    {
        if (!_gifts.TryGetValue(whistle.Position, out var gift)) return;
        if (!whistle.IsCollectable(Context.ServerTime)) Log.Error($"Whistle {whistle.Position} has not been spawned yet", "WhistleManager");
        else if (!HasRoom(whistle))
        {
            Context.Notifications.ShowTranslated("GUI090");
            gift.Marker?.ShakeOffAnimation();
        }
        else if (whistle.Category == _accountCategory && !Context.GetModel<IGameModel>().HasOrvelIdRegistered)
        {
            gift.Marker?.ShakeOffAnimation();
            Context.Popups.Open(new OrvelIdPromotionParameters("GUI1489"));
        }
        else if (CostsVideo(whistle)) ShowVideo(whistle);
        else OnCollectConfirmed(whistle, showPopup: false);
    }

    /// <summary>Whether the player must watch a video for this gift. Where the game shows no videos, the gift is free.</summary>
    bool CostsVideo(WhistleData whistle) => whistle.IsForVideoReward && Context.Ads.ShowsVideos;

    void ShowVideo(WhistleData whistle)
    {
        var video = Context.Definitions.Get<WhistleCategoryDefinition>(whistle.Category).VideoReward;
        Context.Ads.ShowRewardedVideo(video, (rewarded, adShown, failReason) =>
        {
            if (!rewarded || !adShown) Context.Notifications.ShowTranslated(rewarded ? "GUI647" : "GUI308");
            if (rewarded) OnCollectConfirmed(whistle, showPopup: true);
            Context.EventTracking.SendVideoAd(new(video.Placement, rewarded, adShown, failReason));
        });
    }

    void OnCollectConfirmed(WhistleData whistle, bool showPopup)
    {
        if (!_gifts.TryGetValue(whistle.Position, out var gift)) return;
        var from = gift.Marker!.Transform.Position;
        _gifts[whistle.Position] = gift with { IsTaken = true };
        Context.ProcessCommand(new CollectWhistleInput(whistle.Id, whistle.Category, whistle.Position));
        if (showPopup) Context.Popups.Open(new RewardReceivedParameters("GUI182".Translate(), whistle.Reward));
        else foreach (var item in whistle.Reward.Items ?? []) Context.ItemAnimator.AnimateCollect(item, from);
        WhenHandedOver(whistle);
    }

    void OnWhistleRemoved(WhistleEvents.OnWhistleRemoved e)
    {
        if (!_gifts.TryGetValue(e.Position, out var gift) || gift.Whistle.Category != e.Category) return;
        _gifts.Remove(e.Position);
        if (gift.IsTaken) gift.Marker!.WhistleAnimation(Remove);
        else Remove();

        void Remove()
        {
            Context.Markers.Remove(gift.Anchor);
            Release(gift.Anchor);
        }
    }
}
