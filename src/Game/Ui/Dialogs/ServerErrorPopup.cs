namespace Hollowmere.Ui;

/// <summary>An error that the player cannot work around.</summary>
/// <param name="Hash">The id by which the support finds the failed request.</param>
[PopupData(PopupIds.ServerError)]
public sealed record ServerErrorParameters(
    string Message, string ActionName, Action? Action = null, string? Hash = null, bool ShowRestart = false,
    string? CustomRestartMessage = null)
{
    /// <summary>The title, for errors that are shown before the game has loaded its texts.</summary>
    public string? Title { get; init; }
}

/// <summary>Shows an error above all other popups, also while the game starts: it needs nothing that has to be loaded first.</summary>
public sealed class ServerErrorPopup : MerrowPopup<ServerErrorParameters>
{
    [Wire] Text _titleText = null!;
    [Wire] Text _messageText = null!;
    [Wire] Text _restartGameText = null!;
    [Wire] Button _actionButton = null!;
    [Wire] Text _actionText = null!;

    public override uint Priority => PopupPriority.High;
    public override string FaderCategory => "black_80";

    protected override void Init()
    {
        var shown = Parameters;
        _titleText.Value = shown.Title ?? "error.title".Translate();
        _messageText.Value = string.IsNullOrEmpty(shown.Hash) ? shown.Message : $"{shown.Message} ({shown.Hash})";
        _restartGameText.Object.Active = shown.ShowRestart;
        if (shown.ShowRestart)
            _restartGameText.Value = string.IsNullOrEmpty(shown.CustomRestartMessage) ? "SYS010".Translate() : shown.CustomRestartMessage;
        _actionText.Value = shown.ActionName;
        _actionButton.SetOnClickListener(OnAction);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Object.Active = false;
    }

    void OnAction()
    {
        var action = Parameters.Action;
        CloseSelf();
        action?.Invoke();
    }
}
