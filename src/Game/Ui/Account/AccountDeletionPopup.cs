namespace Hollowmere.Ui;

/// <param name="ValidUntil">Until when the account can still be kept.</param>
[PopupData(PopupIds.AccountDeletion)]
public sealed record AccountDeletionParameters(HollowmereApplication App, DateTime? ValidUntil, bool ScheduledForDeletion);

/// <summary>
/// Lets the player delete their company, or keep one that is about to be deleted. It also works while the game starts, when there are no
/// models yet.
/// </summary>
public sealed class AccountDeletionPopup : MerrowPopup<AccountDeletionParameters>
{
    const string SupportNode = "qorin_delete";

    /// <summary>The width of the close button. If the close button is hidden, the support button takes its place.</summary>
    const float CloseWidth = 72;

    [Wire] Text _titleText = null!;
    [Wire] Button _contactSupportButton = null!;
    [Wire] LayoutItem _supportPlace = null!;
    [Wire] DeleteAccountQnBehaviour _questionnaire = null!;
    [Wire] string _privacyPolicyUrlKey = "";

    bool _isSending;

    BackendFacade Backend => Parameters.App.Backend;

    protected override void Init()
    {
        bool isScheduled = Parameters.ScheduledForDeletion;
        (IgnoreBackButton, CloseOnFaderClick) = (isScheduled, !isScheduled);
        _titleText.Value = (Parameters.ValidUntil == null ? "account.delete" : "deletion.title").Translate();
        InitCloseButtons();
        foreach (var button in CloseButtons) button.SetActive(!isScheduled);
        _supportPlace.Shift = new(isScheduled ? CloseWidth : 0, 0);
        _contactSupportButton.SetOnClickListener(() => Backend.OpenSupport(SupportNode));
        _questionnaire.Init(new()
        {
            // The pages count down by this machine's clock, so the end is converted from the server's time to that clock.
            ValidUntil = Parameters.ValidUntil is { } end ? Clock.Utc + (end - Context.ServerTime) : default,
            LocalizationTextDay = "GUI1079".Translate(),
            LocalizationTextDays = "GUI1078".Translate(),
            LocalizationTextLastChance = Parameters.ValidUntil <= Context.ServerTime ? "deletion.last".Translate() : null,
            BackToGameCallback = CloseSelf,
            OpenPrivacyPolicyCallback = OnOpenPrivacyPolicy,
            DeleteConfirmationCallback = OnDeleteConfirmation,
            KeepAccountCallback = OnKeepAccount,
            RestartGameCallback = Parameters.App.Restart,
        });
    }

    void OnOpenPrivacyPolicy() => OpenURLButton.Open(Backend, _privacyPolicyUrlKey);
    void OnDeleteConfirmation() => Send(new DeleteAccountInput(_questionnaire.Parameters.OutputWhyDeleteOption)).Forget();
    void OnKeepAccount() => Send(new KeepAccountInput()).Forget();

    /// <summary>Sends a command, and restarts the game to show the result.</summary>
    async Task Send(ICommandInputData command)
    {
        if (_isSending) return;
        _isSending = true;
        var response = await Backend.SendApiCommandAsync<ResponseData>(command);
        _isSending = response.Success;
        if (response.Success)
        {
            Parameters.App.Restart();
            return;
        }
        if (Parameters.ScheduledForDeletion)
        {
            Backend.HandleResponseData(response);                        // no game is running behind the popup, so only a restart can help
            return;
        }
        ShowError(response.Error.Code == OrvelRequestSender.HttpFailed ? "SYS003" : "SYS004");
    }

    void ShowError(string message) => Context.Popups.Open(new GenericInfoParameters("GUI321", message, translate: true));
}
