namespace Hollowmere.Ui;

/// <summary>
/// Shows the selected place of the quest map: its story, its progress and its reward, with the buttons to go there and to claim the reward.
/// </summary>
public sealed class QuestSpotPreviewBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _headerText = null!, _descriptionText = null!;
    [Wire] Image _locationImage = null!, _regionImage = null!;
    [Wire] QuestStateHandlerBehaviour _stateHandler = null!;
    [Wire] UiRect _noSelectionPanel = null!, _details = null!;
    [Wire] CanvasGroup _shown = null!;
    [Wire] CrossFader _before = null!;
    [Wire] Button _goButton = null!, _claimButton = null!;
    [Wire, Plays("Still Collectable")] MotionGraph _rivu = null!;

    Action _onClaimed = static () => { };

    /// <summary>The selected place; null for none.</summary>
    public SpotData? Spot { get; private set; }

    /// <param name="region">The region of the quest map.</param>
    /// <param name="onClaimed">Called when the player has got a reward.</param>
    public void SetRegion(RegionDefinition region, Action onClaimed)
    {
        _onClaimed = onClaimed;
        Context.Assets.LoadSprite(_regionImage, region);
    }

    public void Init(SpotData? spot)
    {
        Spot = spot;
        Refresh();
        _rivu.StopAndSendEvent("Still");
        if (_claimButton.Object.Active) _rivu.Send("Collectable");
    }

    /// <summary>Claims the reward of the selected place. Returns false if there is none to claim.</summary>
    public bool Claim()
    {
        if (QuestSpot.Of(Spot, Context) is not { IsClaimable: true } spot) return false;
        ClaimReward(spot);
        return true;
    }

    void Refresh()
    {
        _before.Replace(_shown);
        var spot = QuestSpot.Of(Spot, Context);
        _noSelectionPanel.SetActive(spot == null);
        _details.SetActive(spot != null);
        if (spot == null) return;

        _headerText.Value = spot.Name;
        _descriptionText.Value = (spot.IsSecret ? "quest_map.secret" : spot.Spot.Definition.DescriptionLocaKey).TranslateOrDefault();
        Context.Assets.LoadSprite(_locationImage, spot.SpriteId);
        _locationImage.Effect = spot.IsUnlocked || spot.IsSecret ? UiLook.Plain : UiLook.Gray;
        _stateHandler.Init(spot);
        _goButton.SetActive(spot is { IsUnlocked: true, Progress.IsFinished: false });
        _goButton.SetOnClickListener(() => GoToLocation(spot));
        _claimButton.SetActive(spot.IsClaimable);
        _claimButton.SetOnClickListener(() => ClaimReward(spot));
        if (spot.OpensAt is { } time) ScheduleOnce(Refresh, time - Context.ServerTime);
    }

    void GoToLocation(QuestSpot spot)
    {
        if (spot.NextPlace is not { } place) return;
        if (!spot.HasWork) Context.Notifications.ExplainClosing("quest_map.later", GetNextLevel(place));
        if (Context.GetModel<IJobModel>().GetJobByJobLocationId(place.Id) is { } job)
            Context.ScreenNavigator.NavigateToLocation(job, LocationParameters.OpenAndZoomIn);
        else Context.ScreenNavigator.NavigateToLocation(place.LocationId, LocationParameters.OpenAndZoomIn);
    }

    /// <summary>Returns the player level from which the next chapter of a place's story comes.</summary>
    int GetNextLevel(JobLocationDefinition place)
    {
        int chapter = Context.GetModel<IJobLocationModel>().GetLine(place.Id)?.Level ?? 1;
        return Context.Definitions.Find<JobLineDefinition>(line => line.JobLocationId == place.Id && line.Level == chapter)?.LevelFrom
            ?? place.LevelFrom;
    }

    /// <summary>Claims the reward and shows it, then its train. Containers show their contents by themselves.</summary>
    void ClaimReward(QuestSpot spot)
    {
        if (!spot.IsClaimable) return;
        Context.ProcessCommand(new ResolveSpotInput(spot.MapId, spot.Spot.Id));
        Refresh();
        if (!spot.Spot.IsResolved) return;
        var reward = spot.Content.Reward;
        if (reward.HasItems(ItemCategory.Container)) _onClaimed();
        else Context.Popups.Open(new RewardReceivedParameters("GUI880".Translate(), reward, OnClose: OnRewardShown) { ClosesByItself = true });

        void OnRewardShown()
        {
            _onClaimed();
            if (reward.HasItems(ItemCategory.Train)) Context.Turntable.Invite();
        }
    }
}
