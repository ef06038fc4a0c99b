using Corvane.Common.Localization;
using Corvane.Common.Utils;
using Hollowmere.Models.Jobs;
using Hollowmere.Models.Player;
using Hollowmere.Models.Warehouse;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>How a job stands. The template of its card says how that looks.</summary>
public enum JobMarkerState { Standard, TimeLocked, LevelLocked, Inactive, New, Waiting, Collectable }

/// <summary>A job's card over the map: it shows at a glance how the job stands, and leads to it.</summary>
public abstract class JobMarkerView<TJob> : RefreshingView where TJob : class, IJob
{
    [Wire] Button _button = null!;
    [Wire] Text _nameText = null!;
    [Wire] Text _amountText = null!;

    /// <summary>In place of the amount where that says nothing.</summary>
    [Wire] Text _statusText = null!;
    [Wire] Image _icon = null!, _field = null!;
    [Wire] Slider _progressSlider = null!;
    [Wire] CountdownBehaviour _countdown = null!;
    [Wire] StateMachineComponent _states = null!;
    [Wire, Plays("Jump Reset")] MotionGraph _rivu = null!;

    JobMarkerState? _state;

    protected TJob? Job { get; private set; }

    public void Init(TJob job)
    {
        (Job, _state) = (job, null);
        _nameText.Value = job.LocaKey.Translate();
        _button.SetOnClickListener(OnClick);
        Refresh();
    }

    protected abstract JobMarkerState GetState();
    protected abstract int GetLevelFrom();

    /// <summary>What is there of what is needed.</summary>
    protected abstract (int Amount, int Of) GetProgress();

    /// <summary>The end of what the card waits for; none when it waits for the player.</summary>
    protected abstract DateTime GetNextChange(JobMarkerState state);

    protected override void WhenCreated()
    {
        RefreshOn<WarehouseEvents.OnArticleChanged>();
        RefreshOn<PlayerEvents.OnPlayerLeveledUp>();
        RefreshOn<PlayerPrefsManager.OnPlayerPrefsChangedEvent>();
    }

    protected override void Refresh()
    {
        if (Job == null) return;
        var state = Job.UnlocksAt > Context.ServerTime ? JobMarkerState.TimeLocked : GetState();
        var (amount, of) = GetProgress();
        _progressSlider.Value = (float)amount / Math.Max(of, 1);
        _amountText.Value = $"{amount}/{of}";
        _statusText.Value = state switch
        {
            JobMarkerState.LevelLocked => Context.Localization.Translate("GUI078", GetLevelFrom()),
            JobMarkerState.Inactive => "GUI656".Translate(),
            JobMarkerState.Collectable => "GUI004".Translate(),
            _ => "",
        };
        WaitFor(state == JobMarkerState.TimeLocked ? Job.UnlocksAt : GetNextChange(state));
        if (state == _state) return;
        _state = state;
        _states.SetState($"{state}");
        _rivu.StopAndSendEvent(state is JobMarkerState.Inactive or JobMarkerState.New or JobMarkerState.Collectable ? "Jump" : "Reset");
    }

    protected void ShowArticle(int articleId, Color color)
    {
        Context.Assets.LoadArticleSprite(_icon, articleId);
        _field.Color = color;
    }

    void WaitFor(DateTime time)
    {
        if (time <= Context.ServerTime) return;
        _countdown.Init(time, "");
        ScheduleOnce(Refresh, time - Context.ServerTime);
    }

    void OnClick()
    {
        if (!Context.Input.IsMarkerSelectable()) return;
        int levelFrom = Job!.JobLocation.LevelFrom;
        if (Context.GetModel<IPlayerModel>().Level < levelFrom) FloatingNotificationTextProvider.ShowText(Context.Localization.Translate("GUI078", levelFrom));
        else if (Job.UnlocksAt <= Context.ServerTime) Context.ScreenNavigator.ToLocation(Job, LocationParameters.OpenAndZoomIn, returnTransition: UseTransition.No);
    }
}
