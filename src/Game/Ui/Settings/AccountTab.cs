namespace Hollowmere.Ui;

/// <summary>Shows who plays, in which folder the progress is stored, and the button to delete the account.</summary>
public sealed class AccountTab : PopupTab
{
    [Wire] PlayerCard _playerCard = null!;
    [Wire] Text _folderText = null!, _orvelIdButtonText = null!, _orvelIdText = null!;
    [Wire] Button _copyFolderButton = null!, _dataRemovalButton = null!, _orvelIdButton = null!;
    [Wire] SceneObject _orvelIdHolder = null!;
    [Wire] RestoreAccountBehaviour _loadProgress = null!;

    Login Login => Context.CommonApplication!.Backend.Login;

    protected override void OnShow()
    {
        _playerCard.Init(Context.GetModel<IPlayerModel>().GetPlayer(), isLocalPlayer: true);
        _folderText.Value = Device.DataFolder;
        _copyFolderButton.SetOnClickListener(CopyFolder);
        _dataRemovalButton.SetOnClickListener(() =>
            Context.Popups.Open(new AccountDeletionParameters(Context.CommonApplication!, null, ScheduledForDeletion: false)));
        _orvelIdButton.SetOnClickListener(OpenAccount);
        _loadProgress.SetActive(PlatformServices.Current.GameService != null);
        UpdateVisuals();
    }

    void UpdateVisuals()
    {
        bool hasAccount = Login.HasOrvelId();
        _orvelIdHolder.Active = Context.HasFeature(Feature.OrvelId);
        _orvelIdButtonText.Value = (hasAccount ? "GUI1375" : "GUI1543").Translate();
        _orvelIdText.Value = hasAccount ? $"{"GUI1545".Translate()} {Login.Profile!.Email}" : "GUI1544".Translate();
    }

    void CopyFolder()
    {
        Device.Clipboard = Device.DataFolder;
        Context.Notifications.ShowTranslated("account.folder_copied");
    }

    void OpenAccount()
    {
        Context.EventTracking.SendPopupEvent(new("settings_orvel_id_opened", "gamehub"));
        Context.Popups.Open(new OrvelIdParameters(UpdateVisuals));
    }
}
