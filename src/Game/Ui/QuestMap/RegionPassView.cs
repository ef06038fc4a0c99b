namespace Hollowmere.Ui;

/// <param name="Pass">The track of rewards; its progress is that of the region's story, in percent.</param>
/// <param name="HasPass">Whether the player can claim the rewards.</param>
/// <param name="ShowMilestones">Whether all rewards are shown.</param>
public readonly record struct RegionPassParameters(RegionDefinition Region, MilestoneData Pass, bool HasPass, bool ShowMilestones);

/// <summary>The rewards along a region's story. Folded, it shows how far that is and the next one; unfolded, all of them.</summary>
public sealed class RegionPassView : RefreshingView
{
    [Wire] RegionPassViewVisuals _visuals = null!;
    [Wire] RegionPassViewProgress _progress = null!;
    [Wire] RegionPassViewPurchase _purchase = null!;
    [Wire] RegionPassViewMilestones _milestones = null!;
    [Wire] Button _showButton = null!, _hideButton = null!, _backgroundButton = null!;

    RegionDefinition? _region;
    bool _showMilestones;

    public void Init(RegionDefinition region)
    {
        _region = region;
        _showButton.SetOnClickListener(Show);
        _hideButton.SetOnClickListener(Hide);
        _backgroundButton.SetOnClickListener(Hide);
        Hide();
    }

    public void Show() => Unfold(true);
    public void Hide() => Unfold(false);

    /// <summary>Called when the popups above the map have closed: the player may have bought the pass there.</summary>
    public void OnReopened()
    {
        if (_showMilestones) _milestones.OnReopened();
    }

    protected override void WhenCreated()
    {
        RefreshOn<MilestoneEvents.OnMilestoneCollected>();
        RefreshOn<MilestoneEvents.OnMilestoneProgressChanged>();
        RefreshOn<RegionPassEvents.OnRegionPassActivated>();
    }

    protected override void Refresh()
    {
        if (FindParameters() is not { } parameters) return;
        _visuals.Init(parameters);
        _progress.Init(parameters);
        _purchase.Init(parameters);
    }

    RegionPassParameters? FindParameters()
    {
        var milestones = Context.GetModel<IMilestoneModel>();
        return _region != null && milestones.ById(_region.MilestoneId) is { } pass
            ? new(_region, pass, !milestones.IsLocked(pass, out _), _showMilestones)
            : null;
    }

    void Unfold(bool isUnfolded)
    {
        _showMilestones = isUnfolded;
        _backgroundButton.SetActive(isUnfolded);
        _hideButton.SetActive(isUnfolded);
        Refresh();
        if (FindParameters() is { } parameters) _milestones.Init(parameters);
    }
}

public static class RegionPassEvents
{
    public readonly record struct OnRegionPassActivated(int RegionId) : IEvent;
}
