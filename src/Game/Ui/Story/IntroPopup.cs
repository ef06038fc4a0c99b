using Corvane.Common.AssetProvider;

namespace Hollowmere.Ui;

/// <param name="AssetName">A template of the folder Intros.</param>
[PopupData(PopupIds.Intro)]
public readonly record struct IntroParameters(string AssetName);

/// <summary>Loads content by its name and shows it until it has finished. If it can't be loaded, the popup closes at once.</summary>
public abstract class PresentationPopup<TParameters> : MerrowPopup<TParameters>
{
    [Wire] UiRect _parent = null!;

    IAssetInstanceHandle? _handle;

    public override string FaderCategory => "";

    protected abstract string Asset { get; }

    protected override void Init()
    {
        _handle?.Release();
        _handle = Context.Assets.InstantiateAsset(Asset, _parent, content =>
        {
            if (content?.Get<IPresentation>() is { } presentation) presentation.Init(CloseSelf);
            else CloseSelf();
        });
    }

    protected override void OnClosed()
    {
        _handle?.Release();
        _handle = null;
    }
}

public interface IPresentation
{
    void Init(Action onFinished);
}

public sealed class IntroPopup : PresentationPopup<IntroParameters>
{
    protected override string Asset => "Intros/" + Parameters.AssetName;
}

/// <summary>Shows the steps of an introduction one after the other, each with a motion of its own.</summary>
public class IntroElement : OrvelKestraBehavior<PresentationContext>, IPresentation
{
    const string StartInput = "StartInput";

    [Wire] List<Button> _continueButtons = [];
    [Wire, Plays(StartInput)] List<MotionGraph> _controllers = [];

    /// <summary>Whether the last step ends by itself, and how many seconds after it began.</summary>
    [Wire] bool _autoClose = true;
    [Wire] float _finishAfterSeconds;

    int _activeStepIndex;
    CrossFader? _before;
    Action? _onFinished;

    CanvasGroup GroupOfActiveStep => _controllers[_activeStepIndex].Get<CanvasGroup>()!;

    public virtual void Init(Action onFinished)
    {
        _onFinished = onFinished;
        foreach (var button in _continueButtons) button.SetOnClickListener(OnClickContinue);
        Play(0);
    }

    protected virtual void OnFinished()
    {
        Unschedule(EndByItself);
        foreach (var button in _continueButtons) button.RemoveOnClickListener();
        _onFinished?.Invoke();
    }

    void OnClickContinue()
    {
        if (_activeStepIndex + 1 == _controllers.Count)
        {
            OnFinished();
            return;
        }
        var shown = GroupOfActiveStep;
        Play(_activeStepIndex + 1);
        (_before ??= CrossFader.In(Transform)).Replace(shown, GroupOfActiveStep);
    }

    void Play(int step)
    {
        _activeStepIndex = step;
        for (int i = 0; i < _controllers.Count; i++) _controllers[i].SetActive(i == step);
        _controllers[step].StopAndSendEvent(StartInput);
        if (_autoClose && step == _controllers.Count - 1) ScheduleOnce(EndByItself, _finishAfterSeconds);
    }

    void EndByItself()
    {
        Pointer.ExpectLateClick();
        OnFinished();
    }
}

/// <summary>An introduction that is followed by the player's first train.</summary>
public sealed class FirstIntroElement : IntroElement
{
    const int FakeContainerId = 1000;

    protected override void OnFinished()
    {
        base.OnFinished();
        FirstTrain.Present(Context, FakeContainerId);
    }
}

/// <summary>
/// Presents a train that the player already owns as if it came out of a container. Only events are raised, the models don't change.
/// </summary>
static class FirstTrain
{
    public static void Present(PresentationContext context, int containerId)
    {
        if (!context.Screens.HasScreens) return;                         // the game is ending
        List<TrainData> trains = [];
        context.GetModel<ITrainModel>().GetTrains(trains);
        if (trains is not [var train, ..]) return;
        context.ScreenNavigator.NavigateToTrainRoulette();
        context.EventAggregator.TriggerAsync(new ContainerEvents.OnContainerReceived([new(containerId, new(train.InstanceId, train.DefinitionId), [])]));
    }
}
