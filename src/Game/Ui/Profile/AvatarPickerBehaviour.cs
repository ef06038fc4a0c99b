namespace Hollowmere.Ui;

/// <summary>Shows the avatars that the player can choose, followed by those that they can still win.</summary>
public sealed class AvatarPickerBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] public UiRect AvatarParent { get; private set; } = null!;
    [Wire] public SelectableAvatarView AvatarPrefab { get; private set; } = null!;

    readonly List<SelectableAvatarView> _views = [];
    int _newAvatar;

    public void Init(int avatarId, Action<int> onSelected)
    {
        Context.Pool.ReturnChildren(AvatarPrefab, AvatarParent);
        _views.Clear();
        var avatars = from avatar in Context.Definitions.Get<AvatarDefinition>()
                      let isLocked =
                          avatar.HasCustomUnlock && !Context.GetModel<IUnlockedContentModel>().IsClaimed(avatar.UnlockedBy, out _)
                      where !isLocked || avatar.Visible
                      orderby isLocked, avatar.Ordering, avatar.Id
                      select (avatar, isLocked);
        foreach (var (avatar, isLocked) in avatars)
        {
            _views.Add(Context.Pool.Retrieve(AvatarPrefab, AvatarParent)!);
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
    [Wire] public Button SelectButton { get; private set; } = null!;
    [Wire] public Image AvatarImage { get; private set; } = null!;
    [Wire] public SceneObject NewPanel { get; private set; } = null!;

    /// <summary>Marks the avatar that the player has now. <see cref="ChosenPanel"/> marks the one that they have selected.</summary>
    [Wire] public SceneObject TickPanel { get; private set; } = null!;
    [Wire] public SceneObject ChosenPanel { get; private set; } = null!;
    [Wire] public SceneObject LockPanel { get; private set; } = null!;

    int _id;

    public void Init(AvatarDefinition definition, bool isLocked, Action onSelected)
    {
        _id = definition.Id;
        Context.Assets.LoadSprite(AvatarImage, definition);
        (AvatarImage.Effect, LockPanel.Active) = (isLocked ? UiLook.Gray : UiLook.Plain, isLocked);
        NewPanel.Active = Context.Player.IsRecentlyUnlocked(_id);
        SelectButton.SetOnClickListener(isLocked ? () => ExplainLock(definition) : onSelected);
    }

    public void ShowSelection(int avatarId) =>
        (TickPanel.Active, ChosenPanel.Active) = (Context.GetModel<IPlayerModel>().Avatar == _id, avatarId == _id);

    void ExplainLock(AvatarDefinition definition)
    {
        if (Context.Definitions.Get<UnlockedContentDefinition>(definition.UnlockedBy).NameLocaKey is { Length: > 0 } key)
            Context.Notifications.ShowTranslated(key);
    }
}
