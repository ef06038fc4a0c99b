namespace Hollowmere.Ui;

/// <summary>Shows the player's avatar. A click opens their profile, on the page that has news for them.</summary>
public sealed class ProfileHudButton : FeatureHudButton
{
    [Wire] Image _face = null!;

    protected override string PopupId => PopupIds.Profile;

    IPlayerModel Player => Context.GetModel<IPlayerModel>();

    protected override void OnClick() =>
        Context.Popups.Open(new ProfileParameters(Player.GetPlayer(), ProfileTabs.FindNews(Context.GameNotifications)));

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        RegisterEvent<PlayerEvents.OnPlayerAvatarChanged>(OnAvatarChanged);
        OnAvatarChanged(new(Player.Avatar));
    }

    void OnAvatarChanged(PlayerEvents.OnPlayerAvatarChanged e) =>
        Context.Assets.LoadSprite(_face, Context.Definitions.GetOrDefaultAvatar(e.AvatarId));
}
