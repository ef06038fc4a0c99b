using Corvane.Common.Utils;
using Hollowmere.Models;
using Hollowmere.Models.Events;
using Hollowmere.Models.Player;
using Hollowmere.Models.Regions;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>A region as a stop on the line: a click travels there. Each of its modules sees to one matter of it.</summary>
public sealed class RegionCard : OrvelKestraBehavior<PresentationContext>, IPoolable
{
    const string TravelPlacement = "int_enter_region";

    readonly List<RegionCardModule> _modules = [];

    /// <summary>The card itself, and the word on it that says so.</summary>
    [Wire] Button _navigateToRegionButton = null!;
    [Wire] Button _goButton = null!;

    /// <summary>For a region where the player has never been.</summary>
    [Wire] ButtonBehaviour _unlockButton = null!;

    /// <summary>The way from the region before.</summary>
    [Wire] UiRect _line = null!;
    [Wire, Plays("FadeIn Reveal", Reports = "OnRevealed")] MotionGraph _rivu = null!;

    RegionDefinition _definition = null!;
    bool _isAvailable;

    public void Init(RegionDefinition definition)
    {
        (_definition, _isAvailable) = (definition, IsReached(definition));
        if (_modules.Count == 0) GetAllInChildren(_modules, inactive: true);
        foreach (var module in _modules) module.Init(definition, _isAvailable);
        _navigateToRegionButton.SetOnClickListener(Travel);
        _goButton.SetOnClickListener(Travel);
        _unlockButton.Init(() => _rivu.StopAndSendEvent("Reveal"));
        ShowButtons(isUnlocked: Context.GetModel<IRegionModel>().IsVisited(definition.Id));
        _line.SetActive(Transform.SiblingIndex > 0);
        _rivu.Vars["sibling_index"] = Transform.SiblingIndex;
        _rivu.Listen("OnRevealed", OnRevealed, alone: true);
        _rivu.StopAndSendEvent("FadeIn");
    }

    public void OnRetrieveFromPool() { }

    public void OnReturnToPool()
    {
        _rivu.Stop();
        foreach (var module in _modules) module.OnReturnToPool();
    }

    /// <summary>The region of an event is open while that runs.</summary>
    bool IsReached(RegionDefinition region)
    {
        if (Context.GetModel<IPlayerModel>().Level < region.LevelFrom) return false;
        var activity = region.ContentCategoryId == ContentCategory.Event ? Context.GetModel<IEventModel>()?.GetByRegionId(region.Id)?.Activity : null;
        return activity?.IsRunning(Context.ServerTime) != false;
    }

    void ShowButtons(bool isUnlocked)
    {
        _unlockButton.SetActive(_isAvailable && !isUnlocked);
        _goButton.SetActive(_isAvailable && isUnlocked);
    }

    void OnRevealed()
    {
        ShowButtons(isUnlocked: true);
        foreach (var module in _modules) module.OnRevealed();
    }

    void Travel()
    {
        bool isVisited = Context.GetModel<IRegionModel>().IsVisited(_definition.Id);
        if (_isAvailable || Context.Settings.LockedRegionVisitMode)
            Context.ScreenNavigator.NavigateToRegion(_definition, welcomeMessage: !isVisited, interstitialPlacement: TravelPlacement);
        else if (_definition.ContentCategoryId == ContentCategory.Regular)
            FloatingNotificationTextProvider.ShowText(Context.Localization.Translate("GUI078", _definition.LevelFrom));
    }
}
