namespace Hollowmere.Ui;

/// <summary>Shows the avatars that the player can choose, followed by those that they can still win.</summary>
public sealed class AvatarPickerBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] UiRect _avatarParent = null!;
    [Wire] SelectableAvatarView _avatarPrefab = null!;

    readonly List<SelectableAvatarView> _views = [];
    int _newAvatar;

    public void Init(int avatarId, Action<int> onSelected)
    {
        Context.Pool.ReturnChildren(_avatarPrefab, _avatarParent);
        _views.Clear();
        var avatars = from avatar in Context.Definitions.Get<AvatarDefinition>()
                      let isLocked =
                          avatar.HasCustomUnlock && !Context.GetModel<IUnlockedContentModel>().IsClaimed(avatar.UnlockedBy, out _)
                      where !isLocked || avatar.Visible
                      orderby isLocked, avatar.Ordering, avatar.Id
                      select (avatar, isLocked);
        foreach (var (avatar, isLocked) in avatars)
        {
            _views.Add(Context.Pool.Retrieve(_avatarPrefab, _avatarParent)!);
            _views[^1].Init(avatar, isLocked, () => { Select(avatar.Id); onSelected(avatar.Id); });
        }
        Select(avatarId);
    }

    public void Apply()
    {
        if (_newAvatar != Context.GetModel<IPlayerModel>().Avatar) Context.ProcessCommand(new PlayerChangeAvatarInput(_newAvatar));
    }

    public void MarkAsSeen()
    {
        Context.Player.ClearRecentUnlocks();
        Context.GameNotifications.MarkAsSeen(Notification.NewAvatar);
    }

    void Select(int avatarId)
    {
        _newAvatar = avatarId;
        foreach (var view in _views) view.ShowSelection(avatarId);
    }
}

public sealed class SelectableAvatarView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Button _selectButton = null!;
    [Wire] Image _avatarImage = null!;
    [Wire] SceneObject _newPanel = null!, _tickPanel = null!, _lockPanel = null!;

    int _id;

    public void Init(AvatarDefinition definition, bool isLocked, Action onSelected)
    {
        _id = definition.Id;
        Context.Assets.LoadSprite(_avatarImage, definition);
        (_avatarImage.Effect, _lockPanel.Active) = (isLocked ? UiLook.Gray : UiLook.Plain, isLocked);
        _newPanel.Active = Context.Player.IsRecentlyUnlocked(_id);
        _selectButton.SetOnClickListener(isLocked ? () => ExplainLock(definition) : onSelected);
    }

    public void ShowSelection(int avatarId) => _tickPanel.Active = avatarId == _id;

    void ExplainLock(AvatarDefinition definition)
    {
        if (Context.Definitions.Get<UnlockedContentDefinition>(definition.UnlockedBy).NameLocaKey is { Length: > 0 } key)
            Context.Notifications.ShowTranslated(key);
    }
}
