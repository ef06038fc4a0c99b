using Hollowmere.Models.Jobs;
using Hollowmere.Presentation;
using Corvane.Common.Utils;

namespace Hollowmere.Ui;

/// <summary>Over a place with a job: what it needs and how much is done.</summary>
public sealed class JobMarker : Marker
{
    [Wire] Button _button = null!;
    [Wire] Image _icon = null!;
    [Wire] Text _mainText = null!, _progressText = null!;
    [Wire] Slider _progressSlider = null!;

    JobData? _job;

    public void Init(IJob job)
    {
        _job = job as JobData;
        _button.SetOnClickListener(() => Context.ScreenNavigator.ToLocation(job, LocationParameters.OpenAndZoomIn));
        _mainText.Value = Context.Localization.Translate(job.LocaKey);
        ShowProgress();
    }

    protected override void WhenEnabled() => RegisterEvent<JobEvents.OnJobProgressChanged>(OnJobProgressChanged);
    protected override void WhenDisabled() => UnregisterEvent<JobEvents.OnJobProgressChanged>(OnJobProgressChanged);

    void OnJobProgressChanged(JobEvents.OnJobProgressChanged e)
    {
        if (e.Job == _job) ShowProgress();
    }

    void ShowProgress()
    {
        if (_job == null) return;
        Context.Assets.LoadArticleSprite(_icon, _job.ArticleId);
        _progressText.Value = $"{_job.Progress}/{_job.RequiredArticle.Amount}";
        _progressSlider.Value = (float)_job.Progress / _job.RequiredArticle.Amount;
    }
}
