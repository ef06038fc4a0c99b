/*
 * Asks once more before a choice between two companies takes effect, and holds the card that shows
 * a company both here and in PlayerRestorePopup. There a handler makes the card selectable and
 * receives it, and its Data and Action then travel to the confirmation, which shows them on a card
 * of its own without a handler.
 */
namespace Hollowmere.Ui;

[PopupData(PopupIds.RestoreConfirmation)]
public sealed record RestoreConfirmationParameters(RestorePlayerData<QorinRestoreGameData> Data, string Action, Action? OnConfirmed);

/// <summary>Shows the chosen company alone, and asks the player to confirm the choice.</summary>
public sealed class RestoreConfirmationPopup : MerrowPopup<RestoreConfirmationParameters>
{
    [Wire] PlayerRestoreDataBehaviour _player = null!;
    [Wire] Button _confirmButton = null!;

    protected override void Init()
    {
        _player.Init(Parameters.Data, Parameters.Action, null, showEmail: false);
        _confirmButton.SetOnClickListener(() =>
        {
            // Closes first, because OnConfirmed may go on to close the popup underneath or restart
            // the application.
            CloseSelf();
            Parameters.OnConfirmed?.Invoke();
        });
    }
}

/// <summary>The card of one of the two companies.</summary>
public sealed class PlayerRestoreDataBehaviour : Behaviour
{
    [Wire] Text _saveLocationText = null!, _pid = null!, _level = null!, _guildName = null!, _gems = null!, _email = null!;
    [Wire] SceneObject _selectedImage = null!, _discardOverlay = null!;
    [Wire] Button _selectButton = null!;

    /// <summary>The action that is sent to the server if this company is chosen.</summary>
    public string Action { get; private set; } = "";
    public RestorePlayerData<QorinRestoreGameData> Data { get; private set; } = null!;

    public void Init(
        RestorePlayerData<QorinRestoreGameData> data, string action, Action<PlayerRestoreDataBehaviour>? onSelected, bool showEmail)
    {
        (Data, Action) = (data, action);
        _saveLocationText.Value = (action == RestoreAction.Replace ? "GUI337" : "GUI338").Translate();
        _pid.Value = $"{"GUI092".Translate()} {data.Profile?.PlayerId}";
        (_level.Value, _gems.Value) = ($"{data.GameData?.Level}", $"{data.GameData?.Gems:N0}");
        // A missing or empty guild name shows a dash, while missing game data leaves level and
        // gems blank.
        _guildName.Value = data.GameData?.GuildName is { Length: > 0 } guild ? guild : "-";
        _email.Value = showEmail ? data.Profile?.Email ?? "" : "";
        // Before a choice neither mark is shown; Select later turns on exactly one of them.
        _selectedImage.Active = _discardOverlay.Active = false;
        _selectButton.SetActive(onSelected != null);
        _selectButton.SetOnClickListener(() => onSelected?.Invoke(this));
    }

    public void Select(bool state) => (_selectedImage.Active, _discardOverlay.Active) = (state, !state);
}
