namespace Hollowmere.Ui;

[PopupData(PopupIds.ProgressSynced)]
public readonly record struct ProgressSyncedParameters;

[PopupData(PopupIds.ProgressSyncedWrongApp)]
public readonly record struct ProgressSyncedWrongAppParameters;

[PopupData(PopupIds.NoSavedProgress)]
public readonly record struct NoSavedProgressParameters;

/// <summary>Tells what came of loading a company. Its template may add the ways to an account and to the support.</summary>
public abstract class RestoreResultPopup<TData> : MerrowPopup<TData>
{
    [Wire] Button _acceptButton = null!;
    [Wire] Button? _orvelIdButton, _supportButton;

    protected override void Init()
    {
        _acceptButton.SetOnClickListener(CloseSelf);
        _supportButton?.SetOnClickListener(() => Context.OpenSupport([]));
        _orvelIdButton.SetActiveSafe(Context.HasFeature(Feature.OrvelId));
        _orvelIdButton?.SetOnClickListener(() =>
        {
            CloseSelf();
            Context.Popups.Open(new OrvelIdParameters());
        });
    }
}

/// <summary>It makes way for a lesson.</summary>
public sealed class ProgressSyncedPopup : RestoreResultPopup<ProgressSyncedParameters>
{
    protected override void OnUpdate()
    {
        if (State == PopupState.Open && Context.Tutorial.IsTutorialActive()) CloseSelf();
    }
}

public sealed class ProgressSyncedWrongAppPopup : RestoreResultPopup<ProgressSyncedWrongAppParameters>;

public sealed class NoSavedProgressPopup : RestoreResultPopup<NoSavedProgressParameters>;
