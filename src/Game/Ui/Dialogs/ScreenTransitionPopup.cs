using Corvane.Common.AssetProvider;

namespace Hollowmere.Ui;

/// <summary>The transition has ended: the player sees the new place.</summary>
public readonly record struct OnScreenTransitionFinished : IEvent;

/// <summary>Something that must end before the place may change, such as an advert.</summary>
public interface ILock
{
    bool WasLocked { get; }
    bool IsLocked { get; }
    void Lock();
}

/// <summary>
/// Covers the screen between two places. Once it hides everything, it waits for the new place, changes to it, and opens again. If the place
/// can't be loaded, the player stays where they are.
/// </summary>
public sealed class ScreenTransitionPopup : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>
    /// The shortest time for which the transition covers everything, in seconds: the player sees the place's picture and reads its name.
    /// </summary>
    const float RideTime = 0.4f;

    /// <summary>
    /// How much longer the transition covers everything if a popup is open, in seconds: the player then doesn't see one popup replace
    /// another.
    /// </summary>
    const float WindowTime = 0.2f;

    /// <summary>After how many seconds of loading the progress bar appears.</summary>
    const float ProgressDelay = 1;

    readonly List<Action> _onTransition = [];
    IAssetInstanceHandle? _assetHandle;
    ILock? _transitionLock;
    Routine? _change;

    [Wire] Image _picture = null!;
    [Wire] public Text TransitionLabel { get; private set; } = null!;
    [Wire] public Text ErrorLabel { get; private set; } = null!;
    [Wire] public Text LoadProgressText { get; private set; } = null!;
    [Wire] public Slider DownloadInProgressBar { get; private set; } = null!;

    /// <summary>The text on the progress bar if nothing has to be downloaded.</summary>
    [Wire, LocaKey] public string DefaultLoadProgressKey { get; private set; } = "";
    [Wire, Plays("Open Arrive Close", Reports = "OnOpened OnClosed")] MotionGraph _popupRivu = null!;

    /// <summary>Whether the transition is opening again, so that the new place is already visible.</summary>
    public bool IsLifting { get; private set; }

    /// <summary>Opens the transition. If one is already shown, it is reused and leads only to the newer place.</summary>
    public static ScreenTransitionPopup Open(ScreenTransitionPopup? shown, string text, string pictureId, Action transitionAction)
    {
        var popup = shown.Alive() ? shown : EngineObject.Clone(Assets.Load<ScreenTransitionPopup>(nameof(ScreenTransitionPopup)));
        popup.Init(text, pictureId, transitionAction);
        return popup;
    }

    public void AddTransitionAction(Action action) => _onTransition.Add(action);
    public void AddTransitionLock(ILock transitionLock) => _transitionLock = transitionLock;

    public void WaitForAssetHandle(IAssetInstanceHandle handle, string operationFailedText) =>
        (_assetHandle, ErrorLabel.Value) = (handle, operationFailedText);

    void Init(string text, string pictureId, Action transitionAction)
    {
        Context.Assets.LoadSprite(_picture, pictureId);
        TransitionLabel.Value = text;
        _onTransition.Clear();
        _onTransition.Add(transitionAction);
        (_assetHandle, _transitionLock, IsLifting) = (null, null, false);
        ShowError(false);
        DownloadInProgressBar.SetActive(false);
        _change?.Stop();
        _change = null;
        _popupRivu.Stop();
        _popupRivu.Listen("OnOpened", () => _change = Run(Change()), alone: true);
        _popupRivu.Send("Open");
    }

    IEnumerator<Wait> Change()
    {
        yield return Wait.Seconds(RideTime);
        if (_assetHandle is { } handle)
        {
            double showAt = Clock.Now + ProgressDelay;
            yield return Wait.Until(() => !handle.IsLoading || Clock.Now >= showAt);
            DownloadInProgressBar.SetActive(handle.IsLoading);
            DownloadInProgressBar.Value = 0.1f;
            while (handle.IsLoading)
            {
                ShowProgress(handle);
                yield return Wait.Frame;
            }
            DownloadInProgressBar.SetActive(false);
        }
        if (_assetHandle is { IsFailed: true })
        {
            ShowError(true);
            yield return Wait.Until(static () => Pointer.Began);
            Close();
            yield break;
        }
        if (_transitionLock is { } held)
        {
            if (!held.WasLocked) held.Lock();
            yield return Wait.Until(() => !held.IsLocked);
        }
        foreach (var action in _onTransition.ToArray())
        {
            action();
            if (_change == null) yield break;                            // the action has opened a transition to another place
        }
        _popupRivu.Send("Arrive");
        yield return Wait.Frame;                                         // drawing the first frame of a place takes long
        yield return Wait.Frame;
        if (!Context.Popups.IsEmpty()) yield return Wait.Seconds(WindowTime);
        Close();
    }

    /// <summary>
    /// Moves the bar. Its first half fills up by itself, so that the player sees that something happens even without a download.
    /// </summary>
    void ShowProgress(IAssetInstanceHandle handle)
    {
        float goal = (1 + handle.GetDownloadProgress()) / 2;
        DownloadInProgressBar.Value = float.Lerp(DownloadInProgressBar.Value, goal, MathF.Min(1, Clock.Delta));
        LoadProgressText.Value = handle.GetReadableDownloadProgress() is { Length: > 0 } text ? text : DefaultLoadProgressKey.Translate();
    }

    void Close()
    {
        IsLifting = true;
        _popupRivu.Listen("OnClosed", () => EngineObject.Destroy(Object), alone: true);
        _popupRivu.Send("Close");
    }

    void ShowError(bool value) => (TransitionLabel.Object.Active, ErrorLabel.Object.Active) = (!value, value);

    protected override void WhenDestroyed() => TriggerEventAsync(new OnScreenTransitionFinished());
}
