namespace Hollowmere.Ui;

[PopupData(PopupIds.ProgressSynced)]
public readonly record struct ProgressSyncedParameters;

[PopupData(PopupIds.ProgressSyncedWrongApp)]
public readonly record struct ProgressSyncedWrongAppParameters;

[PopupData(PopupIds.NoSavedProgress)]
public readonly record struct NoSavedProgressParameters;

/// <summary>Shows the result of restoring a company. Templates may add a button for an account.</summary>
public abstract class RestoreResultPopup<TData> : MerrowPopup<TData>
{
    [Wire] Button _acceptButton = null!;
    [Wire] Button? _orvelIdButton;

    protected override void Init()
    {
        _acceptButton.SetOnClickListener(CloseSelf);
        _orvelIdButton.SetActiveSafe(Context.HasFeature(Feature.OrvelId));
        _orvelIdButton?.SetOnClickListener(() =>
        {
            CloseSelf();
            Context.Popups.Open(new OrvelIdParameters());
        });
    }
}

/// <summary>The popup closes by itself when a lesson begins.</summary>
public sealed class ProgressSyncedPopup : RestoreResultPopup<ProgressSyncedParameters>
{
    protected override void OnUpdate()
    {
        if (State == PopupState.Open && Context.Tutorial.IsTutorialActive()) CloseSelf();
    }
}

public sealed class ProgressSyncedWrongAppPopup : RestoreResultPopup<ProgressSyncedWrongAppParameters>;

public sealed class NoSavedProgressPopup : RestoreResultPopup<NoSavedProgressParameters>
{
    /// <summary>Called by the link in the text.</summary>
    public void OpenSupport(string _) => Context.OpenSupport([]);
}
