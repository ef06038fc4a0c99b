namespace Hollowmere.Ui;

/// <summary>How much of a region's story is told, and the way to its quest map.</summary>
public sealed class RegionCardProgressModule : RegionCardModule
{
    [Wire] UiRect _holder = null!;
    [Wire] Text _text = null!;
    [Wire] Slider _progressSlider = null!;
    [Wire] Image _tickImage = null!;
    [Wire] Image _progressFill = null!;
    [Wire] RegionCardSettings _settings = null!;
    [Wire] Button _progressionMapButton = null!;
    [Wire] GameNotificationBehaviour _notification = null!;

    /// <summary>Whether a reward waits on the region's map, and the card leads there.</summary>
    public bool HasReward => _progressionMapButton.Object.Active && Context.GameNotifications.Get(Matters(), isCumulative: true) > 0;

    protected override void OnInit()
    {
        _notification.SetIdentifiers(Matters());
        ShowMap(Definition.ShowsProgressionMap(IsAvailable, Context));
        bool isCompleted = Context.GetModel<IRegionModel>().IsCompleted(Definition.Id, out float? progress);
        _holder.SetActive(IsAvailable && progress != null);
        _text.Value = "GUI469".Translate($"{progress ?? 0:P0}");
        _progressSlider.Value = progress ?? 0;
        _tickImage.SetActive(isCompleted);
        bool hasRegionPass = Definition.HasMilestone && !Context.GetModel<IMilestoneModel>().IsLocked(Definition.MilestoneId, out _);
        _progressFill.Sprite = _settings.GetSuitableGradient(isCompleted, hasRegionPass);
    }

    public override void OnRevealed() => ShowMap(Definition.HasMap);

    public override void OnReturnToPool() => _notification.ClearIdentifiers();

    void ShowMap(bool isShown)
    {
        _progressionMapButton.SetActive(isShown && Context.Popups.Has(PopupIds.QuestMap));
        _progressionMapButton.SetOnClickListener(() => Context.Popups.Open(new QuestMapParameters(Definition.Id)));
    }

    IEnumerable<string> Matters()
    {
        yield return Notification.RegionProgressionX + Definition.MapId;
        if (Definition is { ContentCategoryId: ContentCategory.Regular, HasMilestone: true })
            yield return Notification.ClaimablePremiumPass + Definition.MilestoneId;
    }
}
