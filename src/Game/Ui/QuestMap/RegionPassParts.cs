namespace Hollowmere.Ui;

/// <summary>Shows the texts of the pass, its next reward, and how many rewards can be claimed.</summary>
public sealed class RegionPassViewVisuals : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _regionText = null!, _headerText = null!, _descriptionText = null!;
    [Wire] RewardView _nextReward = null!;
    [Wire] UiRect _rewardsCollectedTick = null!;
    [Wire] GameNotificationBehaviour _milestonesNotification = null!;

    public void Init(RegionPassParameters parameters)
    {
        var (region, pass, hasPass, showMilestones) = parameters;
        int waiting = Context.GetModel<IMilestoneModel>().CountUnclaimed(pass.Id);
        this.GetOrAddComponent<CanvasGroup>().FadeOver();
        _regionText.Value = $"{region.Ordering}";
        _headerText.Value = (pass.IsFinished ? "GUI1674" : "GUI1673")
            .Translate(GradientUtils.ToRichTextTag(SharedMaterialManager.PositiveTextGradient));
        _descriptionText.Value = waiting > 0 ? "GUI1675".Translate(waiting)
            : pass.IsCollected ? "GUI1676".Translate()
            : $"{"GUI1550".Translate()} - {pass.GetNextRewardMark().Percent()}";
        _nextReward.Init((waiting > 0 ? pass.NextToClaim : pass.GetNextReward())?.ScaledReward(Context) ?? default);
        _rewardsCollectedTick.SetActive(pass.IsCollected);
        _milestonesNotification.SetNotification(hasPass && !showMilestones ? waiting : 0);
    }
}

/// <summary>Shows how much of the region's story has been told.</summary>
public sealed class RegionPassViewProgress : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Slider _regionProgressSlider = null!;
    [Wire] Text _regionProgressText = null!;
    [Wire] Image _progressFill = null!;
    [Wire] RegionCardSettings _settings = null!;

    public void Init(RegionPassParameters parameters)
    {
        var pass = parameters.Pass;
        _regionProgressSlider.Value = (float)pass.Progress / pass.Definition.MaxProgress;
        _regionProgressText.Value = $"{_regionProgressSlider.Value:P0}";
        _progressFill.Sprite = _settings.GetSuitableGradient(pass.IsFinished, parameters.HasPass);
    }
}

/// <summary>Leads to the offer of the pass.</summary>
public sealed class RegionPassViewPurchase : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Button _activateButton = null!;

    public void Init(RegionPassParameters parameters)
    {
        var (region, pass, hasPass, _) = parameters;
        var offer = hasPass ? null : pass.RewardPassOffer(Context);
        _activateButton.SetActive(offer != null);
        _activateButton.SetOnClickListener(() => Context.Popups.Open(new RegionPassPurchaseParameters(
            region, offer!, offer!.Packs[0], pass.RewardsBetween(0, pass.Definition.MaxProgress, Context))));
    }
}

/// <summary>All rewards of the pass. Players who see those of a region for the first time are led along them.</summary>
public sealed class RegionPassViewMilestones : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _regionImage = null!;
    [Wire] MilestonesTab _milestones = null!;
    [Wire] CrossFader _before = null!;

    /// <summary>How long the last rewards are shown first, and the way from there to the first one, in seconds.</summary>
    [Wire] float _scrollAnimationDelay = 0.8f, _scrollAnimationDuration = 4;

    public void Init(RegionPassParameters parameters)
    {
        var (region, pass, hasPass, isShown) = parameters;
        if (Object.Active && !isShown) _before.Take(this.GetOrAddComponent<CanvasGroup>());
        this.SetActive(isShown);
        _milestones.SetParent(GetInParents<Popup>()!);
        _milestones.Init(new(pass, null, null, new(Context, null), null));
        if (!isShown)
        {
            _milestones.Hide();
            return;
        }
        _milestones.Show();
        Context.Assets.LoadSprite(_regionImage, region);
        this.GetOrAddComponent<CanvasGroup>().FadeIn();
        if (hasPass || !IsFirstTime(region.Id)) _milestones.Begin();
        else _milestones.ScrollAlong(_scrollAnimationDelay, _scrollAnimationDuration);
    }

    public void OnReopened() => _milestones.Show();

    bool IsFirstTime(int regionId)
    {
        var seen = Context.Storage.Load<List<int>>(StorageKeys.HasSeenRegionPassAnimation, []);
        if (seen.Contains(regionId)) return false;
        Context.Storage.Save<List<int>>(StorageKeys.HasSeenRegionPassAnimation, [.. seen, regionId]);
        return true;
    }
}
