namespace Hollowmere.Ui;

/// <summary>Shows a player's avatar, level and name. In their own profile, players can edit them.</summary>
public sealed class PlayerCard : RefreshingView
{
    [Wire] Image _avatarImage = null!;
    [Wire] Text _nameText = null!, _levelText = null!, _lastVisitText = null!;
    [Wire] Button _editButton = null!;

    PlayerData? _player;
    bool _isLocalPlayer;

    public void Init(PlayerData player, bool isLocalPlayer)
    {
        _player = player;
        _isLocalPlayer = isLocalPlayer;
        _editButton.SetActive(isLocalPlayer);
        _editButton.SetOnClickListener(() => Context.Popups.Open(new ProfileEditParameters()));
        Refresh();
    }

    protected override void WhenCreated()
    {
        RefreshOn<PlayerEvents.OnPlayerNameChanged>();
        RefreshOn<PlayerEvents.OnPlayerAvatarChanged>();
    }

    protected override void Refresh()
    {
        if (_player == null) return;
        Context.Assets.LoadSprite(_avatarImage, Context.Definitions.GetOrDefaultAvatar(_player.AvatarId));
        (_nameText.Value, _levelText.Value) = (_player.Name ?? "", _player.Level.ToString(CultureInfo.InvariantCulture));
        var lastVisit = _isLocalPlayer ? default : (Context.Player.Latest(_player.StorageId) ?? _player).LastActiveAt;
        _lastVisitText.Value = lastVisit == default ? "" : Context.LastVisit(lastVisit);
        if (!_isLocalPlayer) RefreshAt(Context.ServerTime.AddMinutes(1));
    }
}
