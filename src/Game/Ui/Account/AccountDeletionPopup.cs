namespace Hollowmere.Ui;

/// <param name="ValidUntil">Until when the account can still be kept.</param>
[PopupData(PopupIds.AccountDeletion)]
public sealed record AccountDeletionParameters(HollowmereApplication App, DateTime? ValidUntil, bool ScheduledForDeletion);

/// <summary>
/// Deletes the player's company, or keeps one that is about to go. It also speaks while the game starts, before any model.
/// </summary>
public sealed class AccountDeletionPopup : MerrowPopup<AccountDeletionParameters>
{
    const string SupportNode = "qorin_delete";

    /// <summary>The room of the close button, which the one for help takes where there is none.</summary>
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
            // The pages count by this machine's clock, which need not be the server's.
            ValidUntil = Parameters.ValidUntil is { } end ? Clock.Utc + (end - Context.ServerTime) : default,
            LocalizationTextDay = "GUI1079".Translate(),
            LocalizationTextDays = "GUI1078".Translate(),
            LocalizationTextLastChance = Parameters.ValidUntil <= Context.ServerTime ? "deletion.last".Translate() : null,
            BackToGameCallback = CloseSelf,
            OpenPrivacyPolicyCallback = () => OpenURLButton.Open(Backend, _privacyPolicyUrlKey),
            DeleteConfirmationCallback = () => Send(new DeleteAccountInput(_questionnaire.Parameters.OutputWhyDeleteOption)).Forget(),
            KeepAccountCallback = () => Send(new KeepAccountInput()).Forget(),
            RestartGameCallback = Parameters.App.Restart,
        });
    }

    /// <summary>The next start shows what has become of it.</summary>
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
            Backend.HandleResponseData(response);                        // no game goes on behind it: only a new start can help
            return;
        }
        string reason = response.Error.Code == OrvelRequestSender.HttpFailed ? "SYS003" : "SYS004";
        Context.Popups.Open(new GenericInfoParameters("GUI321", reason, translate: true));
    }
}
