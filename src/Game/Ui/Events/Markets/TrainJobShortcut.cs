using System.Diagnostics.CodeAnalysis;

namespace Hollowmere.Ui;

/// <summary>Shows the engine that a job is certain to pay, and leads to the job.</summary>
public sealed class TrainJobShortcut : OrvelKestraBehavior<PresentationContext>, IPoolable
{
    [Wire] Text _debugText = null!;
    [Wire] Image _trainImage = null!;
    [Wire] TrainStatsBehaviour _trainStats = null!;
    [Wire] Button _previewButton = null!;
    [Wire] ButtonBehaviour _shortcutButton = null!;

    JobData? _job;
    Action? _onTurntableClosed;
    TrainDefinition? _train;
    int _power;

    public void Init(JobData job, Action? onTurntableClosed)
    {
        (_job, _onTurntableClosed) = (job, onTurntableClosed);
        _debugText.Value = Context.DescribeIds(job);
        if (TryGetEngine(Context, job, out _train, out _power))
        {
            Context.Assets.LoadSprite(_trainImage, _train.PreviewSpriteId);
            _trainStats.Init(_train, _power, region: 0);
        }
        _previewButton.SetOnClickListener(OnPreviewClicked);
        _shortcutButton.Init(OnShortcutClicked);
    }

    public void OnRetrieveFromPool() { }

    public void OnReturnToPool() => (_job, _train, _power) = (null, null, 0);

    void OnPreviewClicked()
    {
        if (_train != null) Context.ScreenNavigator.NavigateToTrainView(_train, _power, _onTurntableClosed);
    }

    void OnShortcutClicked()
    {
        if (_job != null) Context.ScreenNavigator.NavigateToLocation(_job, LocationParameters.OpenAndZoomIn);
    }

    /// <summary>Finds the engine that the job's reward contains for certain.</summary>
    public static bool TryGetEngine(PresentationContext context, JobData job, [NotNullWhen(true)] out TrainDefinition? train, out int power)
    {
        (train, power) = (null, 0);
        var box = job.Reward.FirstOrDefault(static item => item.Id == ItemCategory.Container);
        if (context.Definitions.Find<ContainerDefinition>(box.Value)?.TryGetUniqueTrain(out int id, out power) != true) return false;
        train = context.Definitions.Get<TrainDefinition>(id);
        return true;
    }
}
